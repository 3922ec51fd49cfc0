/*
 * Carries a hero through death and return on the control itself, with exceptions chosen by hero id
 * through Is. ActionDead starts the death with BeginDeath, which announces it, and asks for the
 * respawn when the time is over; Respawn then restores the hero and its gear, and ActionRespawn
 * ends the cycle. On copies a death can be put off with DelayDead until a special is over. The
 * flags for dead, reserved and waiting are shared with the control's other code, and the Sync
 * methods write them from outside.
 */
using System.Collections;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// Dying, waiting, and coming back.
public partial class KyBattleHeroControl
{
    private const float DefaultRespawnTime = 5;

    private bool m_isLyingDead;

    private static float RespawnTime => KyMasterDataAll.GetById(vdx_Param_All_ID.HR_RESPAWN_TIME)?.param1 ?? DefaultRespawnTime;

    /// <summary>
    /// Gates both the choice of the motion and its handover to the hero; for other heroes the death
    /// leaves otherRespawn as it was.
    /// </summary>
    public static bool HasOtherRespawnMotion(int heroId) => heroId == (int)FM00;

    public void Dead()
    {
        SetDeadState(true);
        Forget(Moment.Death);
        m_hero.ClearPersonalBuffDebuff();

        // The body collider goes off, and a collider that is off leaves no area.
        KyBattleController.LeaveEnteredBattleObjectArea(this);
        // The death of this hero wakes the passive of certain others, see AngerAvengers.
        if (Is(GN_MG00)) AngerAvengers();
        RemoveHeroRelatedEffects();
    }

    public void SetDeadState(bool isDead)
    {
        // Both are written together, so that the synced flag and the hero's own state do not drift
        // apart.
        m_syncDead = isDead;
        m_hero.SetAlive(!isDead);
    }

    public void SyncDeadState(bool isDead) => m_syncDead = isDead;
    public void SyncDeadReserve(bool deadReserve) => m_syncDeadReserve = deadReserve;

    public void RemoveHeroRelatedEffects()
    {
        foreach (SceneObject effect in heroRelatedEffects)
        {
            if (effect == null || !effect.ActiveSelf) continue;
            if (effect.TryGetComponent(out KyDestroyTimer? timer)) timer.Suspend();
            else effect.SetActive(false);
        }
        heroRelatedEffects.Clear();
    }

    /// <summary>Holds the death of a hero without hit points back; only who has begun the wait ends it early.</summary>
    public void SetDeadWait(bool deadWait, int userId)
    {
        // A release counts only with the id that began the wait; a start is accepted from anybody
        // and renews the time limit.
        if (!deadWait && userId != m_deadWaitUserId) return;
        m_deadWait = deadWait;
        m_deadWaitUserId = deadWait ? userId : 0;
        if (deadWait) m_deadWaitTimer = m_deadWaitForcedReleaseTime;
    }

    public void SyncDeadWait(bool deadWait)
    {
        // The local player keeps its own wait and ignores synced ones. On copies both start and
        // release use id 0, so a synced release fits a synced start but does not end a wait begun
        // under another id.
        if (!IsLocalPlayer) SetDeadWait(deadWait, 0);
    }

    /// <summary>The copy plays its special to the end before it dies.</summary>
    public bool IsDeadDelay() => !IsLocalPlayer && Is(DN00) && m_hero.IsSpecialAttaking();

    public void DelayDead(KyBattleHeroControl player, AttackParam attack, bool isWeak, bool respawnOther)
    {
        // Without this an earlier delayed death would still be running and be notified as well.
        StopDelayDead();
        if (attack.param is not null) attack.param = [.. attack.param];
        delayDeadCoroutine = StartRoutine(DieLater(player, attack, isWeak, respawnOther));
    }

    public void StopDelayDead()
    {
        StopRoutine(delayDeadCoroutine);
        delayDeadCoroutine = null;
    }

    public void Respawn(Vector3 position, Quaternion rotation)
    {
        m_trgRespawn = true;
        // While the result is being cut in, being alive is enough; the hero is not moved and its
        // gear is not restored.
        if (KyBattleController.IsGameResultCutting)
        {
            SetDeadState(false);
            return;
        }
        Warp(position, rotation, updateTargetPosition: false);
        m_hero.ResetDamage();
        SetDeadState(false);
        m_hero.GenerateCount++;
        Marks.ResetHideTargetUIFlag(HideTargetUIFlag.Dead);
        m_hero.ResetDeadReserve();
        m_syncDeadReserve = false;
        m_hero.SetMuteki(true);
        // Must follow the raising of GenerateCount, which it reads to recognise the first return.
        RestoreOwnGear();
    }

    /// <summary>Plays the arrival of a hero that has not died.</summary>
    public void RespawnState()
    {
        m_hero.Respawn();
        VuvudiruSpecialKill = false;
    }

    private void ActionDead(float dt)
    {
        if (m_hero.TrigChangeStateTag() && m_hero.IsDeading()) BeginDeath();
        // Counts game time from the timer rather than the dt passed in.
        m_RespawnTimer += KyGameTimer.Game.deltaTime;
        bool isDue = m_RespawnTimer >= RespawnTime - float.Epsilon || (m_hero.IsEnableRebirthBuff && m_hero.IsDeadWaiting());
        // The request repeats on each call until Respawn sets m_trgRespawn.
        if (isDue && IsLocalPlayer && !m_trgRespawn)
            KyBattleController.NotifyRespawnPlayer(this, false, m_ignoreResetSpecialAttackEndTimer);
    }

    private void BeginDeath()
    {
        ResetStateFlag();
        m_RespawnTimer = 0;
        // Has to come before the reset of the last damage, which it still reads, and before
        // otherRespawn is handed to the hero, which it may change.
        if (IsLocalPlayer) AnnounceDeath();
        Blows.GetLastDamage().Reset();
        if (HasOtherRespawnMotion(HeroId)) m_hero.SetOtherRespawn(otherRespawn);
        Marks.SetHideTargetUIFlag(HideTargetUIFlag.Dead);
        LeaveAllBuffDebuffArea();
        Aim.Abort();
        Targets.ClearVandrixTarget();
        SetSkillTargetObj(null, isRequiredSync: true);
    }

    private void AnnounceDeath()
    {
        // Decided before sending, so the packet and the session get the same motion.
        if (HasOtherRespawnMotion(HeroId)) ChooseRespawnMotion();
        AttackParam attack = Blows.GetLastDamage().atk_param;
        bool isWeak = Blows.GetLastDamage().is_weak;
        battle.MltDamage damage = KyNetworkUtility.CreateMltDamage(in attack, m_hero, isWeak, m_hero.IsMuteki(true));
        KyNetworkController.SendActionDead(damage, UserId, otherRespawn);
        KyBattleController.NotifyDeadPlayer(this, ref attack, isWeak, otherRespawn);
    }

    /// <summary>Without its collider a dead hero would sink through the floor.</summary>
    private void KeepFallenOnGround(float dt)
    {
        if (m_isLyingDead && !IsDead) m_isLyingDead = m_hero.IgnoreGravity = false;
        // A hero still thrown upwards is left alone until it comes down; one already laid on the
        // ground needs no further rays.
        if (m_isLyingDead || !IsDead || m_hero.Speed.Y > 0) return;
        float reach = KneeHeight.Y - m_hero.Speed.Y * dt + HeightTolerance;
        if (!HitsStage(Position + KneeHeight, -Vector3.UnitY, out RayHit floor, reach)) return;
        m_hero.Warp(floor.Point);
        m_isLyingDead = m_hero.IgnoreGravity = true;
    }

    private void ChooseRespawnMotion()
    {
        KyMasterDataAllRecord? conditions = KyMasterDataAll.GetById(vdx_Param_All_ID.AMAIRO_ANOTHER_MOTION_CONDITIONS);
        // param2 is the chance from 0 to 1: with 0.3, about three deaths in ten lead to the other
        // motion. Without the record nothing is drawn.
        if (conditions is not null && Randoms.Range(0f, 1f) <= conditions.param2) otherRespawn = true;
        // A hero with this component gets the other motion in any case, whatever the draw has
        // given, and shows its mask model.
        if (!SceneObject.TryGetComponent(out KyBattleSkillFoxFire? foxFire)) return;
        foxFire.ShowMaskModel();
        otherRespawn = true;
    }

    private static void AngerAvengers()
    {
        // Each machine does this for its own local hero alone, so a passive is not started on
        // copies.
        foreach (KyBattleHeroControl hero in KyBattleController.GetAllPlayer())
            if (hero.Is(LR00) && hero.IsLocalPlayer) hero.Passive.Await();
    }

    private IEnumerator DieLater(KyBattleHeroControl player, AttackParam attack, bool isWeak, bool respawnOther)
    {
        while (IsDeadDelay()) yield return null;
        KyBattleController.NotifyDeadPlayer(player, ref attack, isWeak, respawnOther);
    }

    private void RestoreOwnGear()
    {
        // A timed special still running is broken off here, and the passive is executed again with
        // the number that fits the base type.
        if (HasThreeWeapons && SpecialSkill.IsTimed)
        {
            SpecialSkill.StopTimer();
            Passive.ExecPassiveSkill([IsVezodidaBaseTypeAS ? 2 : 1]);
        }
        // Respawn has raised the count already, so 2 here means it was 1 before this return.
        bool isFirstRespawn = m_hero.GenerateCount == 2;
        if (Is(FS00) && CostumeNo == 0 && isFirstRespawn) StartRoutine(BreakMask());
        if (Is(SL00) && SceneObject.TryGetComponent(out KyBattleSkillRoseRoad? road)) road.DisableRoseEffect();
    }

    private IEnumerator BreakMask()
    {
        yield return null;
        Transform? head = m_hero.HeroAnimation.FindTransform("Character1_Head");
        // Without the head bone the whole scene is left out: no effect, no sound, and the mask
        // stays.
        if (head == null) yield break;
        KyBattleFactory.CreateEffect("fx_fs00_mask_break", new Vector3(0, 0.05f, 0.075f), Quaternion.Identity, Vector3.One, 1, head, true);
        // The mask is part of the model, so it is hidden by scaling its bone to nothing.
        m_hero.HeroAnimation.SetBoneScale("mask", Vector3.Zero);
        SendSE("se_fs00_respawn02");
        UpdateFaceUI();
    }

    private void ActionRespawn(float dt)
    {
        // Acts on the change into the arrival state only, so the effect does not start anew each
        // frame.
        if (!m_hero.TrigChangeStateTag()) return;
        ResetStateFlag();
        otherRespawn = false;
        if (Is(LA00) && CreateLayerStand() is var stand && stand != null) stand.RespawnEffect();
    }

    private KyBattleSkillLayerStand? CreateLayerStand()
    {
        // Gives null when the effect could not be made or lacks the stand component; callers must
        // check. The win pose uses it as well.
        SceneObject? effect = SkillFx.At(Position, Transform.Rotation, "fx_la00_special_en", selfManage: true);
        if (effect == null) return null;
        KyBattleUtility.AdaptTeamColor(effect, m_hero.GroupColorId);
        return effect.GetComponent<KyBattleSkillLayerStand>();
    }
}
