/*
 * Takes a hero from its last hit point to its return. Decide follows the synced dead flag and, for
 * the local player, tells whether the hero dies now or has its death reserved while time is frozen
 * or a wait is on. ActionDead runs the dead state: BeginDeath clears up and announces the death,
 * then a timer counts towards the respawn request. Respawn puts the hero back, and ActionRespawn
 * finishes once the arrival state has begun. SetDeadState writes m_syncDead and the hero's alive
 * flag together; SyncDeadState writes m_syncDead alone and leaves the rest to the next Decide.
 */
using System.Collections;
using static Vandrix.KyBattleHeroControl;

namespace Vandrix;

/// <summary>Dying, waiting, and coming back.</summary>
public sealed class HeroDeath(KyBattleHeroControl control) : HeroTopic(control)
{
    /// <summary>
    /// DefaultRespawnTime counts when master data has no respawn record. CertainDeath is the least
    /// power of a credited fall, and GroundTolerance lengthens the ray that looks for the floor.
    /// </summary>
    private const float DefaultRespawnTime = 5, m_deadWaitForcedReleaseTime = 3, CertainDeath = 99999, GroundTolerance = 0.05f;

    private readonly List<SceneObject> heroRelatedEffects = [];
    /// <summary>
    /// m_trgRespawn stops ActionDead from asking again once Respawn has run. m_isLyingDead
    /// remembers that gravity was switched off here, so that it is switched on again when the hero
    /// lives.
    /// </summary>
    private bool m_trgRespawn, m_syncDead, m_syncDeadReserve, m_isOutOfArea, m_isLyingDead, m_deadWait, otherRespawn;
    /// <summary>
    /// Once set it stays set in this class, and goes along with each respawn request.
    /// </summary>
    private bool m_ignoreResetSpecialAttackEndTimer;
    private float m_RespawnTimer, m_deadWaitTimer;
    /// <summary>
    /// The id whose release SetDeadWait accepts. A release sets it to 0; a wait that runs out in
    /// CountDown leaves it as it is.
    /// </summary>
    private int m_deadWaitUserId;
    private KyBattleObject? m_killerObj, m_killedObj;
    private Routine? delayDeadCoroutine;

    /// <summary>Who has killed the hero, until it is back.</summary>
    public KyBattleObject? Killer => m_killerObj;
    public KyBattleObject? LastVictim => m_killedObj;
    public bool TrgRespawn => m_trgRespawn;
    public bool IsSyncDeadReserve => m_syncDeadReserve;
    public bool IsOutOfArea => m_isOutOfArea;

    /// <summary>Something holds the death of a hero without hit points back.</summary>
    public bool IsWaiting => m_deadWait;

    /// <summary>The special goes on for its time after the hero has come back.</summary>
    public bool KeepsSpecialTimer => m_ignoreResetSpecialAttackEndTimer;

    /// <summary>The hero comes back in its other way.</summary>
    public bool OtherRespawn => otherRespawn;

    private static float RespawnTime => KyMasterDataAll.GetById(vdx_Param_All_ID.HR_RESPAWN_TIME)?.param1 ?? DefaultRespawnTime;

    public override void Forget(Moment moment)
    {
        if (moment == Moment.State) m_trgRespawn = false;
    }

    /// <summary>
    /// Called on the victim's side, and writes both ends: the victim's killer here, the killer's
    /// last victim in its own topic.
    /// </summary>
    public void NoteKiller(KyBattleHeroControl killer)
    {
        m_killerObj = killer.Hero;
        killer.Death.m_killedObj = Hero;
    }

    public void ForgetKiller() => m_killerObj = null;

    public void Dead()
    {
        // Comes first, so that whatever reacts to Moment.Death already finds the hero marked as
        // dead.
        SetDeadState(true);
        Control.Forget(Moment.Death);
        Hero.ClearPersonalBuffDebuff();

        // The body collider goes off, and a collider that is off leaves no area.
        KyBattleController.LeaveEnteredBattleObjectArea(Control);
        Rule.Die();
        RemoveHeroRelatedEffects();
    }

    public void SetDeadState(bool isDead)
    {
        m_syncDead = isDead;
        Hero.SetAlive(!isDead);
    }

    /// <summary>
    /// Leaves the hero's alive flag alone; Decide sees the difference and lets FollowSyncedDeath
    /// carry it over.
    /// </summary>
    public void SyncDeadState(bool isDead) => m_syncDead = isDead;
    public void ChooseRespawn(bool isOther) => otherRespawn = isOther;

    public void KeepSpecialTimer() => m_ignoreResetSpecialAttackEndTimer = true;

    public void SyncDeadReserve(bool deadReserve) => m_syncDeadReserve = deadReserve;

    /// <summary>An effect that is over when the hero dies.</summary>
    public void AddHeroRelatedEffect(SceneObject effect)
    {
        // Destroyed or inactive effects are dropped on each addition, so the list does not grow
        // with finished ones over a long life.
        heroRelatedEffects.RemoveAll(static known => known == null || !known.ActiveInHierarchy);
        if (!heroRelatedEffects.Contains(effect)) heroRelatedEffects.Add(effect);
    }

    private void RemoveHeroRelatedEffects()
    {
        foreach (SceneObject effect in heroRelatedEffects)
        {
            // An effect may have been destroyed or switched off since it was added. Those with a
            // KyDestroyTimer end through the timer, the others are just switched off.
            if (effect == null || !effect.ActiveSelf) continue;
            if (effect.TryGetComponent(out KyDestroyTimer? timer)) timer.Suspend();
            else effect.SetActive(false);
        }
        heroRelatedEffects.Clear();
    }

    /// <summary>Holds the death of a hero without hit points back; only who has begun the wait ends it early.</summary>
    public void SetDeadWait(bool deadWait, int userId)
    {
        // If user 7 has begun the wait, a release from user 4 is ignored and one from user 7 ends
        // it. A new start is not checked: it takes the wait over and sets the timer back to 3.
        if (!deadWait && userId != m_deadWaitUserId) return;
        m_deadWait = deadWait;
        m_deadWaitUserId = deadWait ? userId : 0;
        if (deadWait) m_deadWaitTimer = m_deadWaitForcedReleaseTime;
    }

    public void CountDown(float gameTime)
    {
        if (!m_deadWait) return;
        // The hero's own time nearly stands still during this wait.
        m_deadWaitTimer -= gameTime;
        // Frees the death even if no release arrives: with steps of 0.5 the wait of 3 is over at
        // the sixth call.
        m_deadWait = m_deadWaitTimer > 0;
    }

    /// <summary>The copy plays its special to the end before it dies.</summary>
    public bool IsDeadDelay() => !Control.IsLocalPlayer && Rule.SpecialOutlastsDeath && Hero.IsSpecialAttaking();

    public void DelayDead(KyBattleHeroControl player, AttackParam attack, bool isWeak, bool respawnOther)
    {
        // One delayed death at a time: a newer one replaces the one still pending.
        StopDelayDead();
        // The routine may run many frames later, so it gets its own array; later writes to the
        // caller's array do not reach it.
        if (attack.param is not null) attack.param = [.. attack.param];
        delayDeadCoroutine = Control.StartRoutine(DieLater(player, attack, isWeak, respawnOther));
    }

    public void StopDelayDead()
    {
        Control.StopRoutine(delayDeadCoroutine);
        delayDeadCoroutine = null;
    }

    /// <returns>whether the hero is dead, or dies in this frame</returns>
    public bool Decide()
    {
        // Must come before the test below, which relies on IsDead being up to date.
        if (Control.IsDead != m_syncDead) FollowSyncedDeath();
        // Copies are not judged by their hit points; they die through the synced flag alone.
        bool isDying = !Control.IsDead && Control.IsLocalPlayer && Hero.Hp < 1;
        // A local hero with 0 hit points gives true here, unless time is frozen or m_deadWait is
        // set. Then the death is reserved, the answer is false, and the next call judges again. A
        // hero already dead gives true even in frozen time.
        if (!isDying || (!KyBattleTimeScaleManager.IsFreezeTime() && !m_deadWait)) return Control.IsDead || isDying;
        ReserveDeath();
        return false;
    }

    /// <summary>Who leaves the stage dies, as soon as anything can hurt it.</summary>
    public void CheckOutOfArea()
    {
        // Y is a lower bound, X and Z are bounds to both sides of zero. With a limit of (50, -10,
        // 50), a hero at height -11 or at X = -51 is out, while there is no upper bound on height.
        Vector3 limit = BattleParam.RESTRICTED_PARAM, place = Position;
        if (place.Y >= limit.Y && MathF.Abs(place.X) <= limit.X && MathF.Abs(place.Z) <= limit.Z) return;
        m_isOutOfArea = true;
        // Copies get the mark too, but the damage comes from the local player, and not for a hero
        // that has no hit points left.
        if (!Control.IsLocalPlayer || Hero.Hp < 1) return;
        var fall = new AttackParam { owner = Hero, sender = Hero, power = Hero.MaxHp, attr = ATK_ATTR.FALL | ATK_ATTR.PENETRATION };
        if (Hero.IsFallDeathDebuff) CreditFall(ref fall);
        // A plain fall is held back while the hero is muteki. A fall credited to somebody else
        // carries IGNORE_MUTEKI and goes through at once.
        if (fall.HasAttr_2(ATK_ATTR_2.IGNORE_MUTEKI) || !Hero.IsMuteki(true)) Hero.SendAttack(ref fall);
    }

    /// <summary>Without its collider a dead hero would sink through the floor.</summary>
    public void KeepFallenOnGround(float dt)
    {
        // Gives gravity back, once, at the first call after the hero lives again.
        if (m_isLyingDead && !Control.IsDead) m_isLyingDead = Hero.IgnoreGravity = false;
        if (m_isLyingDead || !Control.IsDead || Hero.Speed.Y > 0) return;
        // The ray starts at the knee, so it must cover the knee height, this step's fall and the
        // tolerance. A knee height of 0.5, a speed of -4 and a dt of 0.05 give 0.5 + 0.2 + 0.05 =
        // 0.75.
        float reach = KneeHeight.Y - Hero.Speed.Y * dt + GroundTolerance;
        if (!Control.HitsStage(Position + KneeHeight, -Vector3.UnitY, out RayHit floor, reach)) return;
        Hero.Warp(floor.Point);
        m_isLyingDead = Hero.IgnoreGravity = true;
    }

    public void ActionDead(float dt)
    {
        // Runs on the change into the dead state, not on each frame, so the timer starts from 0
        // and the death is announced once.
        if (Hero.TrigChangeStateTag() && Hero.IsDeading()) BeginDeath();
        m_RespawnTimer += KyGameTimer.Game.deltaTime;
        // Due when the respawn time is over, or earlier with the rebirth buff as soon as the hero
        // is in its dead waiting.
        bool isDue = m_RespawnTimer >= RespawnTime - float.Epsilon || (Hero.IsEnableRebirthBuff && Hero.IsDeadWaiting());
        if (isDue && Control.IsLocalPlayer && !m_trgRespawn)
            KyBattleController.NotifyRespawnPlayer(Control, false, m_ignoreResetSpecialAttackEndTimer);
    }

    public void Respawn(Vector3 position, Quaternion rotation)
    {
        m_trgRespawn = true;
        // During the result cut the hero is only made alive again; place, damage, generate count
        // and muteki stay as they are.
        if (KyBattleController.IsGameResultCutting)
        {
            SetDeadState(false);
            return;
        }
        Control.Warp(position, rotation, updateTargetPosition: false);
        Hero.ResetDamage();
        SetDeadState(false);
        Hero.GenerateCount++;
        Control.Marks.ResetHideTargetUIFlag(HideTargetUIFlag.Dead);
        // A reservation from before this death must not outlive it, so both the hero's mark and
        // the synced one are cleared.
        Hero.ResetDeadReserve();
        m_syncDeadReserve = false;
        Hero.SetMuteki(true);
        if (Control.SceneObject.TryGetComponent(out KyBattleSkillRoseRoad? road)) road.DisableRoseEffect();
        Rule.Respawn();
    }

    public void ActionRespawn(float dt)
    {
        if (!Hero.TrigChangeStateTag()) return;
        Control.ResetStateFlag();
        // Cleared only now, so the choice made at death can still be read until the arrival has
        // begun.
        otherRespawn = false;
        Rule.Arrive();
    }

    private void BeginDeath()
    {
        Control.ResetStateFlag();
        Control.Reactions.Drop();
        m_RespawnTimer = 0;
        // Must run before the two steps below: it reads the last damage that is then reset, and
        // settles otherRespawn, which is then handed to the hero.
        if (Control.IsLocalPlayer) AnnounceDeath();
        Control.Blows.GetLastDamage().Reset();
        Hero.SetOtherRespawn(otherRespawn);
        Control.Marks.SetHideTargetUIFlag(HideTargetUIFlag.Dead);
        Control.Areas.LeaveBuffs();
        Control.Aim.Abort();
        Control.Targets.ClearVandrixTarget();
        Control.SetSkillTargetObj(null, isRequiredSync: true);
    }

    private void AnnounceDeath()
    {
        // The rule can switch the other way on, but not off: a choice already made through
        // ChooseRespawn stays. The rule is asked in either case.
        otherRespawn |= Rule.ChooseOtherRespawn();
        AttackParam attack = Control.Blows.GetLastDamage().atk_param;
        bool isWeak = Control.Blows.GetLastDamage().is_weak;
        battle.MltDamage damage = KyNetworkUtility.CreateMltDamage(in attack, Hero, isWeak, Hero.IsMuteki(true));
        KyNetworkController.SendActionDead(damage, Control.UserId, otherRespawn);
        // The session here gets the same attack and the same choice of respawn as the packet just
        // sent.
        KyBattleController.NotifyDeadPlayer(Control, ref attack, isWeak, otherRespawn);
    }

    private IEnumerator DieLater(KyBattleHeroControl player, AttackParam attack, bool isWeak, bool respawnOther)
    {
        while (IsDeadDelay()) yield return null;
        // Reached when the special has ended; without anything to wait for, no frame is skipped.
        KyBattleController.NotifyDeadPlayer(player, ref attack, isWeak, respawnOther);
    }

    /// <summary>Makes the fall the deed of whoever has taken the ground away.</summary>
    private void CreditFall(ref AttackParam fall)
    {
        // Without the debuff, or when its player has no hero, the fall stays the hero's own.
        if (Hero.GetBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_FALL_DEATH_DEBUFF) is not { } debuff) return;
        KyBattleHeroControl? culprit = KyBattleController.GetPlayerHero(debuff.UserId);
        if (culprit == null) return;
        fall.owner = fall.sender = culprit.Hero;
        // Replaces the attributes rather than adding to them, so FALL and PENETRATION no longer
        // apply.
        fall.attr = ATK_ATTR.SPECIAL;
        fall.attr2 = ATK_ATTR_2.IGNORE_COUNTER | ATK_ATTR_2.IGNORE_MUTEKI;
        // With 4000 hit points at most the power is 99999, with 120000 it is 120000.
        fall.SetAndFixOverflowPower(MathF.Max(CertainDeath, Hero.MaxHp));
        fall.AddParam(MASTER_CARD_ID.SKILL_LARGE_DAMAGE_NODEFENCE, CertainDeath, 1, 0, 0);
        fall.SetSkillRecordId(debuff.SkillId);
    }

    private void FollowSyncedDeath()
    {
        // Called only when the two flags differ, so a hero that is dead here is coming back: the
        // collider block and the voxel effect of its death are undone first.
        if (Control.IsDead)
        {
            Control.DisableColliderReason.SetFlag(DISABLE_COLLIDER_REASON.TYPE_DEAD, false);
            KyBattleFxHeroDeathVoxel.Revive(Control.UserId);
        }
        Hero.SetAlive(!m_syncDead);
    }

    private void ReserveDeath()
    {
        Hero.SetDeadReserve(true);
        m_syncDeadReserve = true;
        // A turret of the hero would go on firing while its death is held back.
        if (Control.SceneObject.TryGetComponent(out KyBattleSkillTurretHelper? turret) && turret.GetHeroSkillRange() != null)
            turret.GetHeroSkillRange()!.TurretFireStop = true;
    }
}
