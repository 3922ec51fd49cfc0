/*
 * On each client that runs it, the hero goes into its respawn state; the owner's client alone then
 * reports the respawn, heals the hero and, if a speed-up was configured, sends it to the hero as
 * an attack. That attack is built once in Initialize and reused at each release.
 */
namespace Vandrix;

/// <summary>Takes the hero home to its respawn point with full life, and may speed it on its way back.</summary>
public sealed class KyHeroActionEndRespawn(int skillRecordId, float chargeTime, float upSpeedSec, float upSpeedRate)
    : ChargedHeroAction(chargeTime)
{
    private AttackParam selfAttackParam;

    protected override bool HasChargeFx => false;
    protected override bool CountsAtRelease => false;

    public override void Initialize()
    {
        base.Initialize();
        selfAttackParam = NewAttack(ATK_ATTR.NONE, EffectList.Of(MASTER_CARD_ID.SKILL_UP_SPEED, skillRecordId, upSpeedSec, upSpeedRate));
        selfAttackParam.from_pos = Position;
    }

    /// <summary>
    /// Zero or negative seconds mean that no speed-up is sent.
    /// </summary>
    public bool IsValidSelfBuff() => upSpeedSec > float.Epsilon;

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        heroControl.RespawnState();
        // Copies stop here, with only the state change done.
        if (!heroControl.IsLocalPlayer || !KyBattleController.IsGameRunning) return;
        KyBattleController.NotifyRespawnPlayer(heroControl, ignoreRebirthBuff: true, ignoreResetSpecialAttackEndTimer: true);
        var heal = new AttackParam { sender = Hero, power = Hero.MaxHp, attr = ATK_ATTR.HEAL };
        // Healing runs through the damage path, marked by the HEAL attribute.
        heroControl.BattlePlayer.OnDamage(heal, Hero.MaxHp, false, Hero.Hp);
        if (IsValidSelfBuff()) Send(Hero, selfAttackParam);
    }
}
