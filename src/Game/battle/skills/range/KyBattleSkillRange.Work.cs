/*
 * Drives the object through its states: onUpdate calls one step for m_state in each frame, and the
 * step itself changes m_state when its part is over. Prepare and AirWait both lead to Emitting,
 * where UpdateEmitting does the work of the kind, counts the life and then looks for the floor.
 * Word from other clients arrives as the flags m_bRemoteFire, m_bRemoteDestroy and
 * m_bDestroyByGroundLost, which wait until a step tests them. FixedStep runs apart from this, with
 * the physics, and moves a copy towards its received place.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// The object's life up to its firing, frame by frame.
public partial class KyBattleSkillRange
{
    /// <summary>Rays for the floor start so far above the object.</summary>
    private const float ProbeLift = 0.1f;

    /// <summary>
    /// The first counts frames down to the next floor test; the second is the group that held the
    /// land when the poison area first showed.
    /// </summary>
    private int m_groundCheckFrameCounter, m_targetGroupId;
    /// <summary>
    /// Seconds since the last blow of a continuous kind, with what was left over from the one
    /// before.
    /// </summary>
    private float m_continueDamageTimer;
    /// <summary>
    /// Set once the teleport range has reached its moment, so that the hero's special is not ended
    /// again in later frames.
    /// </summary>
    private bool m_bChangeState;

    /// <summary>Once it has been tried, a missing effect is not asked for again in every frame.</summary>
    private bool m_hasShownWork;

    private KyBattleSkillSurpriseBox? SurpriseBox => HeroControl != null ? HeroControl.GetComponent<KyBattleSkillSurpriseBox>() : null;

    protected override void onUpdate()
    {
        float dt = KyGameTimer.Game.deltaTime;
        bool isUnfired = m_state is EState.AirWait or EState.Prepare or EState.Emitting;
        // This comes before the steps because they read the hero without a test. A remote firing
        // outweighs a remote removal, so an object with both flags still goes off; once fired, it
        // is not cut short here.
        if (isUnfired && (HeroControl == null || (m_bRemoteDestroy && !m_bRemoteFire))) m_state = EState.Ending;
        switch (m_state)
        {
            case EState.Prepare: UpdatePrepare(dt); break;
            case EState.AirWait: UpdateAirWait(); break;
            case EState.Emitting: UpdateEmitting(dt); break;
            case EState.Fire: UpdateFire(dt); break;
            case EState.Ending: UpdateEnding(); break;
            case EState.EndWait: UpdateEndWait(); break;
        }
        TotalElapsedTime += dt;
        // Zero or less means that no removal is planned; the field starts at -1.
        if (m_PrepareDestroyTime > 0 && m_PrepareDestroyTime < TotalElapsedTime) Destroy(m_goPrepare);
    }

    protected override void FixedStep()
    {
        // Emptied in each physics step, so nobody who has left stays listed.
        if (m_area != null) m_area.ClearEnterdList();
        m_awaitsPhysicsStep = false;
        FollowRemotePosition();
    }

    protected override void TriggerEnterStep(Collider other)
    {
        KyStageLand? land = LandOf(other);
        if (land != null) land.OnEnter(this);
    }

    protected override void TriggerExitStep(Collider other)
    {
        KyStageLand? land = LandOf(other);
        if (land != null) land.OnLeave(this);
    }

    /// <summary>Only the marker that makes lands grow enters them.</summary>
    private KyStageLand? LandOf(Collider other)
    {
        // Entering and leaving share this test, so a land that was told of the one is told of the
        // other by the same rule. Null means that the contact does not matter.
        SceneObject area = other.SceneObject;
        if (Kind != SKILL_SET_LANDPOINT_ON || area.Layer != LayerId.BattleArea
            || !area.Tag.Contains("LandPoint", StringComparison.Ordinal))
            return null;
        return area.TryGetComponent(out KyStageLandArea? landArea) ? landArea.m_land : null;
    }

    /// <summary>
    /// The ray starts 0.1 above, so that a floor level with the object is still hit, and is longer
    /// by as much: a depth of 0.4 casts 0.5 and reaches 0.4 below the object.
    /// </summary>
    private bool HasFloorWithin(float depth, int mask) =>
        Physics.RayCast(Transform.Position + Vector3.UnitY * ProbeLift, -Vector3.UnitY, out _, ProbeLift + depth, mask);

    private void UpdatePrepare(float dt)
    {
        PrepareTime -= dt;
        if (PrepareTime > 0) return;
        m_state = EState.Emitting;
        if (m_goMark != null) m_goMark.SetActive(true);
        m_area.SetEnable(true);
        if (Kind == SKILL_SET_SURPRISE_BOX && SurpriseBox != null) SurpriseBox.ReadySurpriseBox();
        // The body is set up only now, after the preparation, and can move only up and down.
        if (Kind == SKILL_HERO_AIRDROP) SetRigidbody(Vector3.Zero, freezeRotation: true, freezeXY: true);
    }

    private void UpdateAirWait()
    {
        // It waits for a floor within 1 below it; only then may it track again and start its work.
        if (!HasFloorWithin(1, LayerFlag.BG)) return;
        if (m_tracking != null) m_tracking.SetStopTracking(false);
        m_state = EState.Emitting;
    }

    private void UpdateEmitting(float dt)
    {
        if (MustVanish())
        {
            SkillDestroy();
            return;
        }
        if (RecordId == CS_POISON_GUY_AREA) UpdatePoisonArea();
        WorkByKind(dt);
        CountLife(dt);
        // The state is asked again here and below, since the work or the life count may just have
        // ended or fired the object.
        if (m_state == EState.Emitting && m_isNeedGroundCheck) CheckGround();
        if (m_state != EState.Emitting || m_hasShownWork || m_goEffect != null) return;

        EEffectType shows = GetEffectType();
        // An Emitting effect shows at once, while an OnWork one waits until somebody is inside the
        // area. Other types are not shown from here.
        if (shows == EEffectType.Emitting || (shows == EEffectType.OnWork && AimsAtEnemies && m_area.IsEntered(GroupId, false, false)))
            ShowWork(GetSkillEffectName());
    }

    /// <summary>Some kinds go without an end of their own when the game is over or their hero falls.</summary>
    private bool MustVanish()
    {
        // These two depend on their hero and go when he falls; the kinds below go only with the
        // end of the game.
        if (Kind is SKILL_HERO_TELEPORT_RANGE or SKILL_HERO_TURRET_MOVE_MYSELF)
            return KyBattleController.IsGameEnded || Owner.IsDeading() || Owner.IsDeadWaiting();
        return KyBattleController.IsGameEnded
            && (RecordId == HR_ACTION37 || Kind is SKILL_SET_DAMAGE_CONTINUOUS or SKILL_SET_CONTINUOUS_BUFF or SKILL_SET_MINI_WALL);
    }

    private void WorkByKind(float dt)
    {
        switch (Kind)
        {
            case SKILL_SET_LANDPOINT_ON:
                ChargeGauge(dt);
                break;
            case SKILL_SET_DAMAGE_CONTINUOUS or SKILL_SET_CONTINUOUS_BUFF:
                m_continueDamageTimer += dt;
                if (m_continueDamageTimer < m_SkillParam.param3) break;
                m_area.NotifyAttack(ref m_attackParam);
                // The interval is subtracted, not set to zero, so late frames do not slow the
                // rhythm. With an interval of 0.5 and a timer at 0.52, the blow falls and 0.02 is
                // kept.
                m_continueDamageTimer -= m_SkillParam.param3;
                break;
            case SKILL_RUVORUZA_SUMMON or SKILL_HERO_COOLDOWN_FIELD when KyBattleController.IsGameEnded:
            // A land that a team has taken ends it. A target that is null or no land does not
            // match, and the object goes on.
            case SKILL_FREELAND_DAMAGE_OVER_TIME when SelectedTarget is KyStageLand { GroupId: not (int)EGroupId.Free }:
                m_state = EState.Ending;
                break;
            case SKILL_HERO_TELEPORT_RANGE when !m_bChangeState && ElapsedTime >= m_SkillParam.param2:
                // Set even if the hero is attacking just then, so the special is not ended later
                // from here.
                m_bChangeState = true;
                if (!Owner.IsSkillAttacking()) Owner.EndSpecial();
                break;
            case SKILL_HERO_TURRET or SKILL_HERO_TURRET_MOVE_MYSELF:
                AimTurret();
                break;
            case SKILL_REMOTE_SILENT_OVER_TIME when !m_hasShownWork:
                // The name is fixed here, and the flag set by ShowWork keeps UpdateEmitting from
                // showing the record's effect as well.
                ShowWork("fx_skill_base_silent_area");
                break;
        }
    }

    private void ShowWork(string effect)
    {
        // Set before the effect is made, because that may give null.
        m_hasShownWork = true;
        m_goEffect = CreateEffect(effect);
        PlayTriggeredSe();
    }

    /// <summary>It lasts until its land changes hands. Two heroes show a sign above it whenever it bubbles.</summary>
    private void UpdatePoisonArea()
    {
        // The first frame shows the effect and notes the land's group; all later ones only compare
        // that group.
        if (m_hasShownWork)
        {
            if (SelectedTarget is KyStageLand && SelectedTarget.GroupId != m_targetGroupId) m_state = EState.Ending;
            return;
        }
        bool hasOwnLook = HeroControl.Is(MASTER_HERO_ID.AT_CM00);
        ShowWork(hasOwnLook ? KyBattleSkillPoisonGuyArea.CM00_AREA_EFFECT_NAME : KyBattleSkillPoisonGuyArea.COMMON_AREA_EFFECT_NAME);
        if (SelectedTarget is KyStageLand) m_targetGroupId = SelectedTarget.GroupId;

        var bubbling = m_goEffect.Part<KyBattleFxTriggerPlaySe>();
        if (bubbling == null || !(hasOwnLook || HeroControl.Is(MASTER_HERO_ID.PG00))) return;
        string sign = hasOwnLook ? KyBattleSkillPoisonGuyArea.PG00_ICON_EFFECT_NAME : KyBattleSkillPoisonGuyArea.CM00_ICON_EFFECT_NAME;
        // The place is worked out whenever the handler runs, so the sign appears where the object
        // is at that moment.
        bubbling.OnPlaySe = _ =>
            KyBattleSkillPoisonGuyArea.PlayIconEffect(sign, Transform.Position + Vector3.UnitY * SkillParam.Skill01Param01);
    }

    /// <summary>A marker in a land fills its owner's gauge as if the hero stood there itself.</summary>
    private void ChargeGauge(float dt)
    {
        KyBattlePlayer player = HeroControl.BattlePlayer;
        // A full gauge stops the work only after the effect has shown; until then the lands must
        // still be searched for the first team land.
        if (m_hasShownWork && !player.CanAddSkillGauge()) return;
        KyMasterDataAllRecord? rates = KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_ADD_SKILLGAUGE_RATIO);
        float ratio = 0;
        bool isInTeamLand = false;
        foreach (KyStageLand land in KyBattleController.GetEnteredBattleObjectArea(this))
        {
            isInTeamLand |= (EGroupId)land.GroupId is EGroupId.Blue or EGroupId.Red;
            // Such lands give no charge, yet they have already counted for isInTeamLand. A land
            // that holds the hero too is left out.
            if (rates is null || !land.CanAddSkillGauge(GroupId) || land.IsIn(Owner)) continue;
            bool isGrown = land.IsMaxAreaSize() || land.IsAreaSizeSpreadLock;
            // The best land counts, not the sum: ratios of 0.4 and 1 give 1.
            ratio = MathF.Max(ratio, isGrown ? rates.param2 : rates.param1 * KyBattleController.GetLandCaptureRatio());
        }
        if (isInTeamLand && !m_hasShownWork)
        {
            // The first touch of a team's land swaps the mark for the working effect, once.
            m_hasShownWork = true;
            if (GetEffectType() != EEffectType.None) m_goEffect = CreateEffect(GetSkillEffectName());
            PlayOut(m_goMark);
        }
        if (ratio > 0 && player.CanAddSkillGauge()) player.AddSkillGauge(dt, ratio, false);
    }

    private void CountLife(float dt)
    {
        ELifeType life = GetLifeType();
        // ElapsedTime stands still for these.
        if (life is ELifeType.Permanent or ELifeType.Unknown) return;
        ElapsedTime += dt;
        bool isOver = ElapsedTime >= LifeTime;
        // A trap whose time runs out just ends, while for TimerFire the same moment is the firing.
        if (life != ELifeType.TimerFire && isOver) m_state = EState.Ending;
        if (life == ELifeType.Time) return;

        // A trap goes off on the client that runs the hero who steps into it; a timer on all, and its owner says so.
        bool isTrap = life == ELifeType.Approach;
        bool goesOff = isTrap
            ? m_area.IsEntered(GroupId, aOnlyLocalHero: true, ignoreInvisible: Kind == SKILL_HERO_TRACKING_NEAR_LA)
            : isOver;
        if (!goesOff && !m_bRemoteFire) return;
        OnFire();
        // Sent only if it went off by this client's own test, so a received firing is not sent
        // back. An object with the id 0 is not announced.
        if (goesOff && m_Id != 0 && (isTrap || IsLocalPlayer())) KyNetworkControllerHub.SendActionSkillRangeExec(m_Id, 0);
    }

    private void CheckGround()
    {
        // The owner's client decides for all, and copies wait for the flag; with the id 0 each
        // client looks for itself. After a test the counter runs from 5 to 0, so the next comes
        // five frames later.
        if ((IsLocalPlayer() || m_Id == 0) && --m_groundCheckFrameCounter <= 0)
        {
            m_groundCheckFrameCounter = GROUND_CHECK_INTERVAL;
            // A thrown card needs a floor close beneath it, at most 0.4 below; the others may be
            // up to 30 above one.
            if (!HasFloorWithin(IsThrownCard ? 0.4f : 30, LayerFlag.DefaultAndStageCollider))
            {
                if (m_Id != 0) KyNetworkController.SendActionSkillRangeDestroyByGroundLost(m_Id, 0);
                m_bDestroyByGroundLost = true;
            }
        }
        if (m_bDestroyByGroundLost) m_state = EState.Ending;
    }
}
