/*
 * Builds a placed object in one call of Setup, whose steps depend on each other's order. It stores
 * the owner and the skill, finds the place, makes the area, works out the times, and shows the
 * warning or mark that belongs to them. SetupByKind then adds attack, buffs and driver, and
 * SetupByRecord the extras of single cards and hero skills. The object is registered with the
 * battle controller last, when it is complete.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// Where the object goes, how long it lives and what shows before it works.
public partial class KyBattleSkillRange
{
    /// <summary>
    /// The first two are distances ahead of the owner; the last is added to a stalker's life.
    /// </summary>
    private const float SetDistance = 0.7f, SummonDistance = 1.5f, StalkerExtraSeconds = 15;

    /// <summary>The radii that the warnings are made for.</summary>
    private const float TargetNoticeRadius = 2, LandNoticeRadius = 5;

    /// <summary>Starts the object. It is called once, right after the component is made.</summary>
    /// <param name="objId">the same on all clients; 0 for an object that only this client has</param>
    public void Setup(KyBattleHeroControl? heroControl, ref AttackParam attackParam, KySkillParamGrowth? skillParamGrowth,
        KySkillParamGrowth.Parameter skillParam, int objId, float prepareTime, KyBattleObject? selectedTarget)
    {
        // Only this component goes, not its scene object. As no area exists yet, DestructionStep
        // has nothing to undo.
        if (heroControl == null || skillParamGrowth?.SkillParamLink is null)
        {
            Destroy(this);
            return;
        }
        // These fields come first because the steps below read them, down to the choice of the
        // place.
        m_battleHeroControlLink = heroControl;
        m_skillParamGrowthLink = skillParamGrowth;
        m_SkillParam = skillParam;
        m_baseAttackParam.Clone(ref attackParam, CloneRule.ALL_COPY);
        m_state = EState.Emitting;
        IsRecievedFirstSync = false;
        SelectedTarget = selectedTarget;

        heroControl.AddSkillRangeObjectId(objId);
        SetObjectInfo(battle.TARGET_TYPE.RANGEOBJECT, objId, Owner.GroupId, Owner.m_Index);
        SetObjectGaugeParam(1);
        // A selected target decides the place, whatever the kind; GetPosition is asked only
        // without one.
        Transform.Position = selectedTarget != null ? selectedTarget.Transform.Position : GetPosition();
        Transform.Rotation = selectedTarget != null ? selectedTarget.Transform.Rotation : Owner.Transform.Rotation;

        // The order matters: SetupTimes may switch the area off, so the area must exist;
        // SetupByKind stretches LifeTime and binds buffs to the area, so it needs both.
        SetupArea();
        SetupLastingEffect();
        SetupTimes(prepareTime);
        SetupMarks();
        SetupByKind();
        m_isNeedGroundCheck = StandsOnFloor();
        // Comes after SetupByKind, which may still move the object, as it does for an air drop or
        // a cooldown field.
        SetupParent();
        // Comes after SetupByKind too, since the tossed bomb adds an attribute to the attack made
        // there.
        SetupByRecord();
        m_lastRemotePosition = m_lastLocalPosition = Transform.Position;
        KyBattleController.AddSkillRangeObject(this);
    }

    /// <summary>
    /// The first match wins: the shape goes before every kind, and HR_ACTION04 stays at the feet
    /// even if its move type is Stand. A thrown card appears where its trap landed, other standing
    /// objects ahead of the owner.
    /// </summary>
    private Vector3 GetPosition()
    {
        Vector3 feet = Owner.Transform.Position;
        if (Shape == MASTER_HERO_ID.AREA_ENEMY_ONE_SET_CIRCLE) return HeroControl.SkillRangeAnchorPoint;
        return Kind switch
        {
            SKILL_RUVORUZA_SUMMON or SKILL_RANDOM_SHOW_EFFECT => AheadOfOwner(SummonDistance),
            SKILL_HERO_TURRET => BesideOwner(),
            SKILL_HERO_TURRET_MOVE_MYSELF => feet + Vector3.UnitY * Owner.Height,
            _ when RecordId == HR_ACTION04 => feet,
            SKILL_HERO_TRACKING_NEAR_LA => feet + Vector3.UnitY * 0.01f,
            SKILL_HERO_AIRDROP => feet,
            _ when GetMoveType() == EMoveType.Stand => IsThrownCard ? HeroControl.DizizoSetSkillPosition : AheadOfOwner(SetDistance),
            _ => feet,
        };
    }

    /// <summary>On this side of walls, and of the fence along a brink.</summary>
    private Vector3 BesideOwner()
    {
        const int Walls = LayerFlag.BG | LayerFlag.StageCollider;
        return Owner.Transform.GetObjectSpawnPositionForHero(Vector3.UnitX, Owner.Height / 2, 0.5f, Walls);
    }

    /// <summary>Or at the wall, if there is one. The ray passes just above the floor, and through triggers.</summary>
    private Vector3 AheadOfOwner(float distance)
    {
        Vector3 feet = Owner.Transform.Position, forward = Owner.Transform.Forward;
        const int walls = LayerFlag.DefaultAndStageCollider;
        // The ray looks half a unit farther than needed, but a wall only ever shortens the way:
        // with a distance of 0.7, a wall at 0.4 gives 0.4, while one at 1.0 is hit and changes
        // nothing.
        if (Physics.RayCast(feet + Vector3.UnitY * 0.05f, forward, out RayHit wall, distance + 0.5f, walls, TriggerHits.Ignore))
            distance = MathF.Min(distance, wall.Distance);
        return feet + forward * distance;
    }

    private void SetupArea()
    {
        m_area = SceneObject.AddComponent<KyBattleBuffDebuffArea>();
        m_area.Setup(HeroControl, SkillParam, m_SkillParam);
        // On for now; SetupTimes switches it off again if the object has to prepare.
        m_area.SetEnable(true);
        if (Kind == SKILL_SET_LANDPOINT_ON && KyGameStatus.Instance.stageMakerStageData.IsUseStageMakerStage)
            m_area.SwitchColliderForStageMaker();
        if (Kind == SKILL_SET_MINI_WALL)
            SceneObject.AddComponent<KyBattleSkillMiniWallField>().Setup(HeroControl, ref m_baseAttackParam, SkillParam, m_SkillParam);
    }

    private void SetupLastingEffect()
    {
        if (GetEffectType() == EEffectType.Permanent) m_goEffect = CreateEffect(GetSkillEffectName());
        if (GetEffectType() != EEffectType.AttachPos) return;
        // Made upright at the object's place and then tied to its Transform by a component, while
        // a permanent effect is made by CreateEffect.
        m_goEffect = Dress(SkillFx.At(Transform.Position, Quaternion.Identity, GetSkillEffectName(), selfManage: true));
        if (m_goEffect != null) m_goEffect.GetOrAddComponent<KyAttachPosition>().AttachTransform = Transform;
    }

    private void SetupTimes(float prepareTime)
    {
        // A remote copy takes the time it is given, even for the kinds that otherwise read their
        // own from the skill.
        PrepareTime = IsRemoteCopy ? prepareTime : Kind switch
        {
            SKILL_REMOTE_DAMAGE or SKILL_REMOTE_LARGE_DAMAGE or SKILL_REMOTE_UPPER_DAMAGE or SKILL_REMOTE_HEAL
                or SKILL_REMOTE_HEAL_OVER_TIME or SKILL_REMOTE_DAMAGE_OVER_TIME or SKILL_REMOTE_SILENT_OVER_TIME => m_SkillParam.param1,
            SKILL_HERO_AIRDROP => m_SkillParam.param2,
            SKILL_SET_MINI_WALL => m_SkillParam.param3,
            _ => prepareTime,
        };
        if (PrepareTime > 0)
        {
            m_state = EState.Prepare;
            // While it prepares, the area must not yet hold anyone.
            m_area.SetEnable(false);
        }
        // Takes precedence over Prepare, but an area switched off above stays off.
        if (IsAirWaitSkill()) m_state = EState.AirWait;

        // The remote kinds that work over time use param1 for preparing, so their life is in
        // param4: with 2 and 6 they prepare for 2 seconds and live for 6. A stalker with a param1
        // of 10 gets 25. SetupByKind may still lengthen the result.
        LifeTime = Kind switch
        {
            SKILL_AROUND_PARMANENT_HEAL or SKILL_REMOTE_DAMAGE or SKILL_REMOTE_LARGE_DAMAGE
                or SKILL_REMOTE_UPPER_DAMAGE or SKILL_REMOTE_HEAL or SKILL_AROUND_FRIEND_SELF_HEAL => 0,
            SKILL_REMOTE_HEAL_OVER_TIME or SKILL_REMOTE_DAMAGE_OVER_TIME or SKILL_REMOTE_SILENT_OVER_TIME => m_SkillParam.param4,
            SKILL_HERO_TRACKING_NEAR_LA => m_SkillParam.param1 + StalkerExtraSeconds,
            _ => m_SkillParam.param1,
        };
    }

    /// <summary>
    /// Warnings are tried before the mark. A remote kind with no time to prepare fails its guard
    /// and falls to the last case, where it may still get a mark.
    /// </summary>
    private void SetupMarks()
    {
        bool prepares = PrepareTime > 0;
        switch (Kind)
        {
            case SKILL_REMOTE_DAMAGE or SKILL_REMOTE_LARGE_DAMAGE or SKILL_REMOTE_UPPER_DAMAGE
                or SKILL_REMOTE_DAMAGE_OVER_TIME when prepares:
                bool isOnTarget = Shape == MASTER_HERO_ID.AREA_ENEMY_ONE_SET_CIRCLE;
                // Scales the warning to the real area: a range of 3 gives 1.5 on a target and 0.6
                // on land. The height stays 1.
                float width = SkillParam.AreaRange / (isOnTarget ? TargetNoticeRadius : LandNoticeRadius);
                string notice = isOnTarget ? "fx_skill_target_notice" : "fx_skill_base_notice";
                var scale = new Vector3(width, 1, width);
                m_goPrepare =
                    Dress(KyBattleFactory.CreateEffect(notice, Vector3.Zero, Quaternion.Identity, scale, 1, Transform, true, true));
                m_PrepareDestroyTime = PrepareTime;
                break;
            case SKILL_REMOTE_HEAL or SKILL_REMOTE_HEAL_OVER_TIME when prepares:
                m_goPrepare = CreateEffect("fx_skill_base_ally_notice");
                break;
            case SKILL_SET_MINI_WALL when prepares:
                m_goPrepare = CreateEffect("fx_skill_wall_notice_01");
                break;
            case var _ when IsNeedMark():
                m_goMark = CreateEffect("fx_skill_set_mark");
                if (!prepares) break;
                m_goPrepare = CreateEffect("fx_skill_set_mark_starting");
                // The mark is made at once but hidden while the starting effect shows. As long as
                // it is hidden, the ending does not wait for it.
                if (m_goMark != null) m_goMark.SetActive(false);
                break;
        }
    }

    /// <summary>
    /// The shape must be a set one, and neither kind nor record an exception. Among the exceptions
    /// are objects that move by themselves, such as the tossed bombs and the tracker.
    /// </summary>
    private bool StandsOnFloor() =>
        Shape is MASTER_HERO_ID.AREA_SET_FAN or MASTER_HERO_ID.AREA_SET_SQUARE or MASTER_HERO_ID.AREA_SET_CIRCLE
            or MASTER_HERO_ID.AREA_ENEMY_ONE_SET_CIRCLE or MASTER_HERO_ID.AREA_SET_SQUARE_OFFSET
        && Kind is not (SKILL_TRACKING_NEAR or SKILL_HERO_TURRET or SKILL_HERO_TRACKING_NEAR_LA or SKILL_SET_MINI_WALL)
        && RecordId is not (CS_RUVORUZA or SP_SKILL49 or HR_PASSIVE04 or HR_ACTION04 or HR_ACTION37);

    /// <summary>
    /// Standing objects go under the battle's root and stay when the owner walks on; the others
    /// move with the owner.
    /// </summary>
    private void SetupParent()
    {
        if (GetMoveType() == EMoveType.Stand) KyBattle3dRoot.Regist(SceneObject, true);
        else if (Kind != SKILL_HERO_TURRET_MOVE_MYSELF) Transform.SetParent(Owner.Transform);
        else
        {
            // A carried turret gets a container between itself and the owner. The container takes
            // the owner's placement, and its component is added only when the turret is already
            // inside.
            Transform container = new SceneObject("HeroSkillContainer").Transform;
            container.SetParent(Owner.Transform, keepWorldPlacement: false);
            Transform.SetParent(container);
            container.SceneObject.AddComponent<KyDestroyAllChildDead>();
        }
    }

    private void SetupByRecord()
    {
        switch (RecordId)
        {
            case CS_PORTAL_BOM00:
                m_goEffect = CreateEffect("fx_skill_base_ballonbomb00_01");
                KyAudioManager.PlaySe3D("se_game_skill_portal_bomb_fall", Transform.Position);
                break;
            case HR_PASSIVE04 or HR_ACTION04:
                SetupTossedBomb();
                break;
            // A tracking object has its own effect from SetupTracking, which must not be replaced
            // here.
            case HR_PASSIVE37 when Kind != SKILL_TRACKING_NEAR:
                SetEffectObject("fx_dn00_ability_02");
                break;
            case HR_ACTION37:
                SetEffectObject("fx_dn00_action_01");
                m_growthEffect = m_goObj.Part<KyBattleSkillFxGrowthEffect>();
                break;
            case HR_ACTION48:
                SetEffectObject("fx_fa00_action_chain");
                break;
        }
    }

    private void SetupTossedBomb()
    {
        const float TossSpeed = 7;
        SetEffectObject("fx_cg00_passive_03");
        // A velocity that is already set is kept. Otherwise the bomb takes the owner's motion
        // along the floor, belt included, with a fixed upward speed: an owner moving at (3, 5, 0)
        // off a belt tosses it at (3, 7, 0).
        initialVelocity ??= (Owner.Speed + HeroControl.PreBeltConveyorSpeed) with { Y = TossSpeed };
        SetRigidbody(initialVelocity.Value, freezeRotation: false);
        SetDamageDelay(KyHeroActionBombObject.UsualDelay);
        SceneObject.GetOrAddComponent<KyConveyableObject>();
        // Added to the attack that SetupAttack has already made; set any earlier, it would be
        // overwritten there.
        if (RecordId == HR_ACTION04) m_attackParam.attr |= ATK_ATTR.HERO_ACTION;
    }
}
