/*
 * Shows one box through its stages and, when it opens, sends its owner flying to the respawn
 * point. CreateNewSurpriseBox fixes the place that the later effects use, ReadySurpriseBox swaps
 * the effect, and OnOpen starts a delayed Launch. Launch deals the box's attack and, a frame
 * later, ThrowHome works out the flight. While IsPenetrateWall is set, FixedStep watches the
 * flight and ends it near home, on death, when the owner moves away from home again or when time
 * runs out. StopPenetrateWall undoes what the flight has set on the hero.
 */
namespace Vandrix;

/// <summary>The hero's side of the jack-in-the-box: it shows the box, and throws its owner home through all walls as it opens.</summary>
public sealed class KyBattleSkillSurpriseBox : Component
{
    private const KyBattleGuiFooter.SLIDE_OUT_TYPE Reason = KyBattleGuiFooter.SLIDE_OUT_TYPE.SLIDE_OUT_TYPE_SURPRISE_BOX;
    private const string Box = "fx_skill_surprizedbox_";
    private const float Radius = 2;

    /// <summary>This near its home the hero is solid again, after a short flight and after a long one.</summary>
    public float m_stopPenetrateWallDistanceNear = 5, m_stopPenetrateWallDistanceFar = 10;

    public float m_stopPenetrateWallTimeLimit = 6, m_pushDelayWhenOnOpen = 0.25f, m_pushEffectiveDistance = 10, m_respawnPointOffsetY = 2;

    private KyBattleHeroControl? m_heroControl;
    private SceneObject? m_effectObject, m_openEffectObject;
    private KyBattleSkillRange? m_skillRange;
    private Vector3 m_setPosition, m_respawnPoint;
    private Quaternion m_setRotation;
    private float m_stopPenetrateWallDistance, m_stopPenetrateWallTimer, m_beforeDistance;
    private int m_groundCheckFrameCounter;

    private KyBattleHeroControl Owner => m_heroControl!;

    public void Initialize(KyBattleHeroControl heroControl) => m_heroControl = heroControl;

    /// <param name="isDizizouSet">it was thrown, and lies where it has landed</param>
    public void CreateNewSurpriseBox(KyBattleSkillRange skillRange, bool isDizizouSet)
    {
        // Has to come before the new place is stored: the old box's disappear effect is shown at
        // the old m_setPosition, and its range is destroyed too.
        RemoveBox();
        if (m_heroControl == null) return;
        m_skillRange = skillRange;
        Vector3 place = skillRange.Transform.Position;
        m_setPosition = isDizizouSet ? place : KyBattleUtility.GetPositionAwayFromWall(place, m_heroControl, 0, Radius, true);
        m_setRotation = skillRange.Transform.Rotation;
        // The range moves along with the corrected place, so that its area and the effects stay
        // together.
        skillRange.Transform.Position = m_setPosition;
        m_effectObject = Show(Box + "appear");
    }

    public void ReadySurpriseBox()
    {
        Destroy(m_effectObject);
        m_effectObject = Show(Box + "ready");
    }

    /// <param name="surpriseBoxParam">its second value is the angle of the throw, its third the force straight up</param>
    public SceneObject? OnOpen(KySkillParamGrowth.Parameter surpriseBoxParam, AttackParam attackParam)
    {
        Destroy(m_effectObject);
        // Clearing this makes a later Disapper return null, so an opened box shows no disappear
        // effect there.
        m_effectObject = null;
        if (m_heroControl == null) return null;
        // For GB00 the box only opens, with its own effect: no damage effect, no attack and no
        // throw.
        bool throws = !m_heroControl.Is(MASTER_HERO_ID.GB00);
        m_openEffectObject = Show(Box + (throws ? "open01" : "open02"));
        if (throws) SkillFx.At(m_setPosition, m_setRotation, "fx_skill_set_damage02_01");
        // An owner who is invulnerable now is not thrown at all, even if that ends within the
        // delay. Launch checks again, since it can also begin within the delay.
        if (throws && !m_heroControl.Hero.IsMutekiNotHide(true))
            this.CallAfterTime(m_pushDelayWhenOnOpen, () => Launch(surpriseBoxParam.param2, surpriseBoxParam.param3, attackParam));
        if (m_openEffectObject == null) return null;
        foreach (KyBattleFxPlaySe sound in m_openEffectObject.GetComponents<KyBattleFxPlaySe>()) sound.PlaySe();
        return m_openEffectObject;
    }

    /// <summary>An opened box goes without an effect.</summary>
    public SceneObject? Disapper()
    {
        if (m_effectObject == null) return null;
        Destroy(m_effectObject);
        m_effectObject = null;
        return SkillFx.At(m_setPosition, m_setRotation, Box + "disappear");
    }

    protected override void FrameStep()
    {
        // Only an opened box is removed for want of ground, and only on the frames on which the
        // counter makes the check due.
        if (m_openEffectObject != null && ShowFx.IsGroundCheckDue(ref m_groundCheckFrameCounter) && !ShowFx.HasGround(m_setPosition))
            RemoveBox();
    }

    protected override void FixedStep()
    {
        if (m_heroControl == null || !m_heroControl.IsPenetrateWall) return;
        m_stopPenetrateWallTimer -= KyGameTimer.System.deltaTime;
        float distance = Vector3.Distance(Owner.Transform.Position, m_respawnPoint);
        // Reaching home or dying wins over the time limit, so a hero who arrives on the last step
        // is not respawned as well.
        bool isThere = Owner.IsDead || distance <= m_stopPenetrateWallDistance, isLost = !isThere && m_stopPenetrateWallTimer <= 0;
        // A growing distance means that the hero has passed its nearest point or was turned back,
        // and it becomes solid there. StopPenetrateWall clears IsPenetrateWall, so this runs once
        // for each flight.
        if (isThere || isLost || distance > m_beforeDistance) StopPenetrateWall();
        if (isLost) KyBattleController.NotifyRespawnPlayer(Owner, ignoreRebirthBuff: true, ignoreResetSpecialAttackEndTimer: true);
        m_beforeDistance = distance;
    }

    private SceneObject? Show(string name) => SkillFx.At(m_setPosition, m_setRotation, name, selfManage: true);

    private void RemoveBox()
    {
        if (m_effectObject != null || m_openEffectObject != null) SkillFx.At(m_setPosition, m_setRotation, Box + "disappear");
        Destroy(m_effectObject);
        Destroy(m_openEffectObject);
        m_effectObject = m_openEffectObject = null;
        if (m_skillRange != null) m_skillRange.SkillDestroy();
        m_skillRange = null;
    }

    private void Launch(float angle, float force, AttackParam attack)
    {
        // The distance is measured after the delay, so an owner can still walk out of reach while
        // the box opens.
        bool isNear = Vector3.Distance(Owner.Transform.Position, m_setPosition) <= m_pushEffectiveDistance;
        if (!isNear || Owner.Hero.IsMutekiNotHide(true) || KyBattleController.IsGameEnded) return;
        // The range is gone if the box was removed during the delay; the attack is then left out,
        // but the throw still happens.
        if (m_skillRange != null)
        {
            m_skillRange.Area.AddEnterdHero(Owner);
            m_skillRange.Area.NotifyAttack(ref attack);
        }
        // A hidden hero is thrown straight up and stays solid, so the footer comes back at once
        // instead of at the end of a flight.
        if (Owner.Hero.IsHide())
        {
            CancelBehaviour();
            SlideFooterIn();
            Throw(Vector3.UnitY * force);
            return;
        }
        // The colliders go off a frame before the throw. Each way out of ThrowHome must lead to
        // this flag being cleared, either directly or through StopPenetrateWall.
        Owner.DisableColliderReason.SetFlag(DISABLE_COLLIDER_REASON.TYPE_SURPRISE_BOX, true);
        m_stopPenetrateWallTimer = m_stopPenetrateWallTimeLimit;
        this.CallAfterOneFrame(() => ThrowHome(angle, force));
    }

    private void ThrowHome(float angle, float force)
    {
        Transform? home = KyBattleController.GetRespawnPoint(Owner.Hero.GroupId, Owner.RespawnPointId);
        if (home == null || Owner.Hero.IsMuteki(true))
        {
            Owner.DisableColliderReason.SetFlag(DISABLE_COLLIDER_REASON.TYPE_SURPRISE_BOX, false);
            return;
        }
        // Must precede StartPenetrateWall: that makes the hero invulnerable, and CancelBehaviour
        // would then leave out the UpperDamage reaction.
        CancelBehaviour();
        m_respawnPoint = home.Position + Vector3.UnitY * m_respawnPointOffsetY;
        (Vector3 direction, float speed) = (Vector3.Zero, 0);
        KyBattleUtility.CalcVelocityToPoint(Owner.Transform.Position, m_respawnPoint, angle, ref direction, ref speed);
        // Without a usable direction the throw goes straight up with the given force. With the
        // balloon effect the computed throw is kept, but the hero stays solid in both cases.
        if (direction == Vector3.Zero || Owner.Hero.HasBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_BALLOON_FLY_DEAD)) StopPenetrateWall();
        else StartPenetrateWall();
        Throw(direction == Vector3.Zero ? Vector3.UnitY * force : direction * speed);
    }

    private void Throw(Vector3 velocity) => Owner.Push(velocity, 0, aIsOverride: true, aIsIgnorePushGuardBuff: true);

    private void StartPenetrateWall()
    {
        Owner.IsPenetrateWall = true;
        // The largest value lets the first FixedStep pass, as no distance can exceed it.
        m_beforeDistance = float.MaxValue;
        // With the default distances, a flight that starts 12 from home turns solid within 10 of
        // it, and one that starts at 8 within 5.
        bool isFar = Vector3.Distance(Owner.Transform.Position, m_respawnPoint) > m_stopPenetrateWallDistanceFar;
        m_stopPenetrateWallDistance = isFar ? m_stopPenetrateWallDistanceFar : m_stopPenetrateWallDistanceNear;
        Owner.Hero.SetMuteki(true);
        // Old speed and pulls are cleared before Throw pushes, so that they do not wipe out the
        // new velocity.
        Owner.Hero.ClearSpeed();
        Owner.CancelPull(ignorePush: true);
        Owner.CancelBeltConveyor();
        KyBattleController.LeaveEnteredBattleObjectArea(Owner);
        Owner.Hero.IsOverrideGravity = false;
    }

    private void StopPenetrateWall()
    {
        Owner.Hero.ResetMuteki();
        Owner.DisableColliderReason.SetFlag(DISABLE_COLLIDER_REASON.TYPE_SURPRISE_BOX, false);
        Owner.IsPenetrateWall = false;
        SlideFooterIn();
    }

    private void SlideFooterIn()
    {
        if (KyBattleController.IsManualPlayer(Owner)) KyBattleGuiFooter.SlideIn(Reason);
    }

    private void CancelBehaviour()
    {
        if (KyBattleController.IsManualPlayer(Owner))
        {
            KyBattleGuiFooter.SlideOut(true, Reason);
            KyBattleDeckHeroManager.CancelSpecialSkill();
        }
        Owner.CancelHeroAction();
        Owner.CancelSkill();
        if (!Owner.Hero.IsMuteki(true)) Owner.Reactions.UpperDamage();
    }
}
