/*
 * Gives each kind of object what makes it work, in three passes that SetupByKind runs. SetupAttack
 * fills m_attackParam, the hit that is sent when the object goes off; SetupZone binds buffs, ticks
 * or poison to m_area for whoever stands inside; SetupDriver hands the object to a component that
 * moves or runs it. A kind may appear in one pass, in several or in none. SetupByKind needs the
 * area, the base attack and LifeTime, so Setup calls it after those are ready.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// What each kind of object is set up with: its attack, the buffs of its area, or a driver of its own.
public partial class KyBattleSkillRange
{
    private const ATK_ATTR_2 FromAfar = ATK_ATTR_2.NO_HIT_STOP | ATK_ATTR_2.REMOTE_ATTACK;
    /// <summary>
    /// The distance runs along the floor from the target towards the owner; the delay is in
    /// seconds.
    /// </summary>
    private const float AirDropDistance = 4, ErosionEffectDelay = 0.1f;

    /// <summary>The owner's attack times the object's ratio.</summary>
    private float BasePower => HeroControl.HeroReal.TotalAttack * m_SkillParam.param2;

    private int TargetGroup
    {
        get
        {
            // A target on land does not by itself say whom the skill is for, so these two harmful
            // kinds are turned on the other group here, while a heal on land stays with the
            // owner's.
            bool hurtsOnLand = (MASTER_CARD_ID)Record.target is TARGET_LAND or TARGET_ENEMYLAND
                && Kind is SKILL_REMOTE_DAMAGE_OVER_TIME or SKILL_REMOTE_SILENT_OVER_TIME;
            return AimsAtEnemies || hurtsOnLand ? KyBattleUtility.GetGroupIdInverse(GroupId) : GroupId;
        }
    }

    /// <summary>The kinds whose life the owner's buffs lengthen.</summary>
    private bool IsSetDown => Kind is (>= SKILL_SET_DAMAGE and <= SKILL_SET_UP_TIME) or SKILL_SET_LIFE or SKILL_REMOTE_DAMAGE
        or SKILL_REMOTE_LARGE_DAMAGE or SKILL_REMOTE_UPPER_DAMAGE or SKILL_SET_DOWN_ATTACK_DEFENCE_SPEED or SKILL_SET_DAMAGE_CONTINUOUS
        or SKILL_SET_CONTINUOUS_BUFF or SKILL_SET_SURPRISE_BOX;

    private void SetupByKind()
    {
        // Starting from 1, the buffs yield a plain factor: if they make it 1.5, a life of 20
        // seconds becomes 30. A life of 0, as SetupTimes gives SKILL_REMOTE_DAMAGE, stays 0.
        if (IsSetDown) LifeTime *= KyBattleUtility.CalcBuffDebuffParam(1, Owner.GetBuffDebuffList(), EBuffDebuffPotencyType.SkillSetTime);
        SetupAttack();
        SetupZone();
        SetupDriver();
    }

    /// <summary>
    /// Kinds without a case here, or in the cooldown field's case of SetupZone, get no attack from
    /// these passes; UpdateFire ends an object without a sender and delivers nothing.
    /// </summary>
    private void SetupAttack()
    {
        switch (Kind)
        {
            case SKILL_SET_DAMAGE or SKILL_SET_LARGE_DAMAGE or SKILL_SET_UPPER_DAMAGE or SKILL_SET_TIMER_DAMAGE
                or SKILL_SET_TIMER_LARGE_DAMAGE or SKILL_SET_TIMER_UPPER_DAMAGE or SKILL_REMOTE_DAMAGE or SKILL_REMOTE_LARGE_DAMAGE
                or SKILL_REMOTE_UPPER_DAMAGE:
                bool isBoosted = IsExplosiveSkill() && HeroControl.Rule.ThrowsTraps;
                // Only for explosive cards of a hero who throws traps. It multiplies the base
                // power before the owner's buffs and the clamp: 200 with a boost of 1.5 goes in as
                // 300.
                float boost = isBoosted ? HeroControl.HeroReal.HeroPassiveParamGrowth.Skill01Param04 : 1;
                m_attackParam = NewObjectAttack(BasePower * boost, ATK_ATTR.DAMAGE_SKILL, FromAfar);
                break;
            case SKILL_SET_DAMAGE_CONTINUOUS or SKILL_SET_CONTINUOUS_BUFF:
                m_attackParam = NewObjectAttack(BasePower, ATK_ATTR.DAMAGE_SKILL, FromAfar);
                // Keeps the attributes and the copied params but takes the power away, so the hit
                // carries only its effects.
                if (Kind == SKILL_SET_CONTINUOUS_BUFF) m_attackParam.power = 0;
                else if (RecordId == SP_SKILL45) SetEffectObject("fx_la00_special_03");
                break;
            case SKILL_SET_SURPRISE_BOX:
                // The base power is a bare 1, independent of the owner's attack; Deliver hands
                // this attack to the box when it opens.
                m_attackParam = NewObjectAttack(1, ATK_ATTR.DAMAGE_SKILL, FromAfar | ATK_ATTR_2.IGNORE_MUTEKI);
                if (SurpriseBox != null) SurpriseBox.CreateNewSurpriseBox(this, IsThrownCard);
                break;
            case SKILL_REMOTE_HEAL:
                // Built from the owner alone, without the base attack; the amount is not in it, as
                // Deliver passes param2 separately.
                m_attackParam = new AttackParam { owner = Owner, sender = Owner, attr = ATK_ATTR.HEAL, param = [] };
                break;
            case SKILL_HERO_TELEPORT_RANGE:
                m_attackParam = NewBaseAttack(ATK_ATTR.SKILL);
                m_attackParam.param = EffectList.Of(SKILL_RETURN_NO_HEAL, Record.id);
                break;
            case SKILL_SET_MINI_WALL:
                m_attackParam = NewBaseAttack();
                m_attackParam.attr2 = ATK_ATTR_2.IGNORE_STATE_FOR_PUSH | ATK_ATTR_2.IGNORE_GUARD_FOR_PUSH
                    | ATK_ATTR_2.IGNORE_MUTEKI_FOR_PUSH;
                break;
        }
    }

    private void SetupZone()
    {
        switch (Kind)
        {
            case SKILL_SET_DAMAGE_OVER_TIME or SKILL_REMOTE_DAMAGE_OVER_TIME:
                BindArea(NewPoison());
                break;
            case SKILL_FREELAND_DAMAGE_OVER_TIME:
                // Until the delay is over this case has given the object nothing to show, though
                // its area is bound at once.
                this.CallAfterTime(ErosionEffectDelay, () => SetEffectObject("fx_skill_ruvoruza_base_erosion"));
                AttackParam erosion = NewPoison();
                KyBattleBuffDebuffManager.ExecSkill(HeroControl, SkillParam, m_SkillParam, TargetGroup, m_area, ref erosion, false);
                break;
            case SKILL_REMOTE_SILENT_OVER_TIME:
                BindArea(NewTickAttack(SKILL_SILENT));
                break;
            // The first pattern is a range of card ids, so it takes in whatever id is numbered
            // between its two ends.
            case (>= SKILL_SET_DOWN_ATTACK and <= SKILL_SET_UP_TIME) or SKILL_SET_LIFE or SKILL_SET_DOWN_ATTACK_DEFENCE_SPEED
                or SKILL_AROUND_PARMANENT_HEAL or SKILL_REMOTE_HEAL_OVER_TIME or SKILL_AROUND_FRIEND_SELF_HEAL:
                var source = new AttackParam { card_id = m_baseAttackParam.card_id };
                // The entries get only the card and the kind of source, with neither sender nor
                // power, since they hold buffs and do not strike.
                source.CopySkillSourceTypeAttr(ref m_baseAttackParam);
                // An area that moves with its owner would hold the owner all the time, so the
                // owner is left out, except for HR_PASSIVE15 and the heal that is meant for the
                // owner too.
                BindArea(source, ignoreSelf: GetMoveType() == EMoveType.Owner && RecordId != HR_PASSIVE15
                    && Kind != SKILL_AROUND_FRIEND_SELF_HEAL);
                break;
            case SKILL_HERO_COOLDOWN_FIELD:
                m_attackParam = NewBaseAttack();
                // Overrides the place that Setup chose. Setup notes its last positions only after
                // this, so they already hold the new place.
                Transform.Position = Owner.Transform.Position + Owner.Transform.Forward * Record.area_param3;
                SetEffectObject("fx_sd00_special_03");
                BindArea(m_attackParam);
                break;
            case SKILL_SET_LANDPOINT_ON:
                SetRigidbody(Vector3.Zero, freezeRotation: true);
                // Without gravity it stays at the height where it was set.
                m_rigidbody!.UseGravity = false;
                break;
        }
    }

    private void SetupDriver()
    {
        switch (Kind)
        {
            case SKILL_TRACKING_NEAR: SetupTracking(); break;
            case SKILL_RUVORUZA_SUMMON: SetupDoll(); break;
            case SKILL_HERO_TURRET: SetupTurret(); break;
            case SKILL_HERO_TURRET_MOVE_MYSELF: SetupCarriedTurret(); break;
            case SKILL_HERO_AIRDROP: SetupAirDrop(); break;
            case SKILL_HERO_TRACKING_NEAR_LA: SetupStalker(); break;
        }
    }

    /// <summary>From now on whoever of the target group is in the area holds the skill's buffs and debuffs.</summary>
    private void BindArea(AttackParam attack, bool ignoreSelf = false) =>
        KyBattleBuffDebuffManager.ExecSkill(HeroControl, SkillParam, TargetGroup, m_area, ref attack, ignoreSelf);

    /// <summary>
    /// Takes over who attacks, with what attributes and for which card. Power, attr2 and params are
    /// left for the caller to fill, and from_pos is the place at the time of the call.
    /// </summary>
    private AttackParam NewBaseAttack(ATK_ATTR added = ATK_ATTR.NONE) => new()
    {
        owner = m_baseAttackParam.owner,
        sender = m_baseAttackParam.sender,
        attr_ratio = m_baseAttackParam.attr_ratio,
        attr = m_baseAttackParam.attr | added,
        card_id = m_baseAttackParam.card_id,
        from_pos = Transform.Position,
        param = [],
    };

    private AttackParam NewObjectAttack(float basePower, ATK_ATTR added, ATK_ATTR_2 attr2 = ATK_ATTR_2.NONE)
    {
        AttackParam attack = NewBaseAttack(added);
        attack.attr2 = attr2;
        // The added attributes must already be in attr, because the owner's buffs are chosen by
        // it; the clamp comes after the buffs and so limits the final power.
        attack.SetAndClampPower(WithOwnersBuffs(basePower, attack.attr));
        attack.CopyParam(ref m_baseAttackParam);
        return attack;
    }

    private float WithOwnersBuffs(float power, ATK_ATTR attr) =>
        KyBattleUtility.CalcBuffDebuffParam(power, Owner.GetBuffDebuffList(), SkillPotency.OfObjects, attr);

    /// <summary>What the area's entries send at each of their ticks.</summary>
    private AttackParam NewTickAttack(MASTER_CARD_ID effect)
    {
        AttackParam attack = NewBaseAttack();
        attack.CopySkillSourceTypeAttr(ref m_baseAttackParam);
        // The effect travels with the id of the skill's record and param2 as its value.
        attack.param = EffectList.Of(effect, m_baseAttackParam.GetSkillRecordId(), m_SkillParam.param2);
        return attack;
    }

    /// <summary>
    /// The power comes straight from the base attack, without the object's ratio or the owner's
    /// buffs that NewObjectAttack applies. Effect 0 leaves the tick to its attributes and power.
    /// </summary>
    private AttackParam NewPoison()
    {
        AttackParam attack = NewTickAttack(0);
        attack.attr |= ATK_ATTR.DAMAGE_HP_PER | ATK_ATTR.DOT;
        attack.power = m_baseAttackParam.power;
        return attack;
    }

    private void SetupTracking()
    {
        SetEffectObject("fx_dn00_ability_01");
        // The body has to exist before the driver's SetUp, which is handed m_rigidbody.
        SetRigidbody(Vector3.Zero, freezeRotation: true);
        SetDamageDelay(KyHeroActionBombObject.UsualDelay);
        SceneObject.GetOrAddComponent<KyConveyableObject>();
        m_tracking = m_goObj.Part<KyBattleSkillTracking>();
        if (m_tracking == null) return;
        m_tracking.SetUp(HeroControl, SkillParam, FindNearestEnemy(), m_SkillParam.param1, m_SkillParam.param2, m_rigidbody!,
            OnTrackingEnd, IsAirWaitSkill(), true, null);
    }

    /// <summary>The object itself when there is none.</summary>
    private KyBattleObject FindNearestEnemy()
    {
        KyBattleObject nearest = this;
        float shortest = float.MaxValue;
        foreach (KyBattleHeroControl other in KyBattleController.GetAllPlayer())
        {
            KyBattleHero hero = other.Hero;
            if (hero.GroupId == Owner.GroupId || hero.IsHide() || hero.IsDead() || hero.IsInvisible()) continue;
            // Squares are enough to compare: distances of 3 and 4 give 9 and 16, in the same
            // order. At a tie the first hero found stays.
            float distance = Vector3.DistanceSquared(hero.Transform.Position, Transform.Position);
            if (distance >= shortest) continue;
            nearest = hero;
            shortest = distance;
        }
        return nearest;
    }

    /// <summary>The skill's second effect takes over, under the same id.</summary>
    private void OnTrackingEnd()
    {
        // Without an owner the new object would only refuse its Setup.
        if (HeroControl == null) return;
        // The old object is passed as the selected target, so the new one starts at its position
        // and rotation. That is why it must be made before SkillDestroy.
        new SceneObject("TrackingEndObject").AddComponent<KyBattleSkillRange>()
            .Setup(HeroControl, ref m_baseAttackParam, SkillParam, SkillParam.EffectAt(1), m_Id, 0, this);
        SkillDestroy();
    }

    private void SetupDoll()
    {
        SetEffectObject("fx_skill_ruvoruza_group");
        SceneObject.GetOrAddComponent<KyConveyableObject>();
        var doll = m_goObj.Part<KyBattleFxRuvoruza>();
        if (doll == null) return;
        KySkillParamGrowth.Parameter values = m_SkillParam;
        doll.SetUp(HeroControl, SkillParam, values.param2, values.param3, values.param4, m_baseAttackParam.card_id);
        // Registered so that the doll's state goes into the object's record.
        m_synchronizableHeroComponents.Add(doll);
    }

    private void SetupAirDrop()
    {
        // Effect and object are the same thing here, so when the ending clears m_goEffect, m_goObj
        // still tells SkillDestroy where to show the last effect.
        m_goObj = m_goEffect = CreateEffect("fx_nh00_special_01");
        if (SelectedTarget == null) return;
        Vector3 there = SelectedTarget.Transform.Position;
        // With the target at X 0 and the owner at X 10 it comes down at X 4; with the owner at X 2
        // it is still X 4, beyond the owner. The height is the target's.
        Transform.Position = there + ((Owner.Transform.Position - there) with { Y = 0 }).Normalized() * AirDropDistance;
    }

    private void SetupStalker()
    {
        m_goEffect = CreateEffect("fx_la00_special_en");
        SetRigidbody(Vector3.Zero, freezeRotation: true);
        KyBattleUtility.AdaptTeamColor(m_goEffect, GroupColorId);
        m_layerStand = m_goEffect.Part<KyBattleSkillLayerStand>();
        // The layer stand drives the object from here on, through the body made above; OnFire also
        // passes the firing on to it.
        if (m_layerStand != null) m_layerStand.SetUp(HeroControl, SkillParam, m_SkillParam, m_Id, this, m_rigidbody!);
    }
}
