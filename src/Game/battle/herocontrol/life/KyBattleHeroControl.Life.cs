/*
 * Gives the session one face for a hero's life and passes the calls on to the topics Death,
 * Ceremony and Hindrances, which hold the state. Most members are plain forwards, so behaviour is
 * to be changed in the topic. Two do a little more: SyncDeadWait leaves out the local player, and
 * RespawnState joins two steps.
 */
namespace Vandrix;

// A hero's life, told and asked by the session: each topic does and answers its own.
public partial class KyBattleHeroControl
{
    public KyBattleObject? KillerObj => Death.Killer;
    public KyBattleObject? KilledObj => Death.LastVictim;

    /// <summary>Every return follows a death.</summary>
    public bool IsRespawnByDead { get; } = true;
    public bool VuvudiruSpecialKill => Hindrances.WasCarriedOff;
    public bool TrgRespawn => Death.TrgRespawn;
    /// <summary>
    /// Reading and writing both go to the death topic, so a value set here is the one that the next
    /// death announces.
    /// </summary>
    public bool OtherRespawn { get => Death.OtherRespawn; set => Death.ChooseRespawn(value); }
    public bool IsSyncDeadReserve => Death.IsSyncDeadReserve;
    public bool OtherWinAnimation => Ceremony.OtherWinAnimation;
    public bool IsResetResultPosition => Ceremony.IsResetResultPosition;

    public void Dead() => Death.Dead();
    public bool GetDeadWait() => Death.IsWaiting;
    public void SetDeadState(bool isDead) => Death.SetDeadState(isDead);
    public void SyncDeadState(bool isDead) => Death.SyncDeadState(isDead);
    public void SyncDeadReserve(bool deadReserve) => Death.SyncDeadReserve(deadReserve);
    public void SetDeadWait(bool deadWait, int userId) => Death.SetDeadWait(deadWait, userId);

    public void SyncDeadWait(bool deadWait)
    {
        // Id 0 stands for a wait that came by sync, so a synced release matches a synced start.
        if (!IsLocalPlayer) SetDeadWait(deadWait, 0);
    }

    public bool IsDeadDelay() => Death.IsDeadDelay();
    public void DelayDead(KyBattleHeroControl player, AttackParam attack, bool isWeak, bool respawnOther) =>
        Death.DelayDead(player, attack, isWeak, respawnOther);
    public void StopDelayDead() => Death.StopDelayDead();
    public void Respawn(Vector3 position, Quaternion rotation) => Death.Respawn(position, rotation);

    /// <summary>Plays the arrival of a hero that has not died.</summary>
    public void RespawnState()
    {
        // Goes past Death.Respawn, so the hero is not warped, its generate count stays and it does
        // not become muteki.
        m_hero.Respawn();
        Hindrances.Return();
    }

    public void GameStartEvent(bool isFront) => Ceremony.GameStartEvent(isFront);
    public void UpdateOtherWinAnimationFlagOnGameResult(int rank) => Ceremony.UpdateOtherWinAnimationFlagOnGameResult(rank);
    public void GameWin(int rank) => Ceremony.GameWin(rank);
    public void GameLose() => Ceremony.GameLose();
}
