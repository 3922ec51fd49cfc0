/*
 * Gives a bullet what its skill needs beyond the general values of its row. Setup calls UseSkill
 * first and then SetupBySkill, which keeps to one order: shape, attack, flags. A shape step may
 * load another row by UseRow or UseAttackOf, and both rebuild m_attackParam, so whatever was
 * written into it earlier would be lost. The beat, the delay and the lobby switch set here are
 * read later, by onUpdate, CheckHit and EnterFromSubCollider.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// What single skills make of their bullet: its shape, its beat and the flags of its attack.
public sealed partial class KyBattleSkillBullet
{
    private const float LobbyPullStrength = 4;

    private void SetupBySkill(KySkillParamGrowth skill, float customParam)
    {
        // Kept before the shape is set up, since Record may be another row afterwards: an
        // SP_SKILL55 that goes on with SP_SKILL55_1 still gets the flags of SP_SKILL55.
        var id = (MASTER_CARD_ID)Record.id;
        SetupShape(id, skill, customParam);
        SetupAttack(id, skill, customParam);
        (ATK_ATTR attr, ATK_ATTR_2 attr2) = FlagsOf(id);
        m_attackParam.attr |= attr;
        m_attackParam.attr2 |= attr2;
    }

    private static (ATK_ATTR, ATK_ATTR_2) FlagsOf(MASTER_CARD_ID id) => id switch
    {
        CS_MINI_GREED => (ATK_ATTR.SKILL, ATK_ATTR_2.NONE),
        SP_SKILL05 or SP_SKILL18 or SP_SKILL24 or SP_SKILL42 or SP_SKILL42_1 or SP_SKILL42_2 or SP_SKILL47 or SP_SKILL49
            or SP_SKILL54 or SP_SKILL66 => (ATK_ATTR.SPECIAL, ATK_ATTR_2.NONE),
        SP_SKILL35 or SP_SKILL53_1 or SP_SKILL55 or SP_SKILL57 or SP_SKILL58 or SP_SKILL59 or SP_SKILL60 or SP_SKILL60_1
            or SP_SKILL63 or SP_SKILL65 or SP_SKILL67 or SP_SKILL69 or SP_SKILL70 => (ATK_ATTR.SPECIAL, ATK_ATTR_2.NO_HIT_STOP),
        SP_SKILL64 or SP_SKILL64_1 =>
            (ATK_ATTR.SPECIAL, ATK_ATTR_2.NO_HIT_STOP | ATK_ATTR_2.IGNORE_COUNTER | ATK_ATTR_2.IGNORE_GUARD_RATE),
        HR_ACTION58 => (ATK_ATTR.HERO_ACTION, ATK_ATTR_2.NONE),
        HR_ACTION59 or HR_ACTION61 or HR_ACTION69 or HR_ACTION70 => (ATK_ATTR.HERO_ACTION, ATK_ATTR_2.NO_HIT_STOP),
        _ => (ATK_ATTR.NONE, ATK_ATTR_2.NONE),
    };

    /// <summary>Some skills go on with another row here, so this comes before all changes to the attack.</summary>
    private void SetupShape(MASTER_CARD_ID id, KySkillParamGrowth skill, float charge)
    {
        switch (id)
        {
            case SP_SKILL05 or SP_SKILL18 or SP_SKILL24 or SP_SKILL35 or SP_SKILL42 or SP_SKILL42_1 or SP_SKILL42_2 or SP_SKILL47:
                ShapeBox(isFlat: id == SP_SKILL47);
                break;
            case SP_SKILL49:
                SetRadius(skill.Skill01Param04);
                break;
            case SP_SKILL53_1:
                ShapeColumn();
                break;
            case SP_SKILL55 when Name.Contains("fx_fn00_special_99_end", StringComparison.Ordinal):
                ShapeLastBlow(skill);
                break;
            case SP_SKILL60 or SP_SKILL60_1:
                ShapeJetOrBurst(skill);
                break;
            case SP_SKILL64 or SP_SKILL64_1:
                UseRow(SP_SKILL64_1);
                break;
            case SP_SKILL66:
                ShapeLane();
                break;
            case SP_SKILL67 or SP_SKILL70:
                SetupSubColliders(fansOut: id == SP_SKILL67);
                break;
            case SP_SKILL69 when m_collider != null:
                // The two values are half extents, hence the 2: with 3 as Skill01Param02 the Y
                // scale is 6. isValidTargert spares those more than the same 3 above or below the
                // bullet.
                m_collider.Transform.LocalScale = 2 * new Vector3(skill.Skill01Param03, skill.Skill01Param02, skill.Skill01Param03);
                m_collider.Transform.LocalPosition = Vector3.Zero;
                break;
            case HR_ACTION58:
                ShapeChargedShot(skill, charge);
                break;
            case HR_ACTION70:
                SetRadius(skill.AreaRange);
                break;
        }
    }

    private void SetupAttack(MASTER_CARD_ID id, KySkillParamGrowth skill, float power)
    {
        switch (id)
        {
            case CS_MINI_GREED:
                m_attackParam.param = EffectList.Of(SKILL_DAMAGE, m_attackParam.GetSkillRecordId());
                m_attackParam.power = 1;
                m_attackParam.card_id = skill.DataId;
                break;
            case SP_SKILL47 when m_owner.Hero.HasBuffDebuffBySkillId(CS_RUN_CHAIN_SAW):
                BluntPiercingEffects();
                break;
            case SP_SKILL49:
                m_hitInterval = skill.Skill01Param03;
                break;
            case SP_SKILL54 or SP_SKILL63:
                m_hitInterval = id == SP_SKILL54 ? skill.Skill01Param02 : skill.Skill02Param01;
                // Takes the limit off the count, so the interval alone decides when the next hit
                // is due.
                m_maxHitCount = int.MaxValue;
                break;
            case SP_SKILL59:
                m_attackParam.SetAndFixOverflowPower(power);
                // AimAwayFromBullet measures to_pos from this point, so it has to be set before
                // the first target is checked.
                m_attackParam.from_pos = Transform.Position;
                break;
            case HR_ACTION59 when KyBattleController.IsLobby():
                m_attackParam.param = EffectList.Of(SKILL_PULL, m_attackParam.GetSkillRecordId(), LobbyPullStrength);
                m_attackParam.from_pos = Transform.Position;
                break;
        }
        if (id is HR_ACTION59 or HR_ACTION61 or HR_ACTION69) m_isCheckLobbyTarget = true;
    }

    /// <summary>
    /// Writes 0 into the second slot of each of the three NODEFENCE effects. Effects lie one after
    /// another, ValuesPerEffect slots each, so the one at i = 2 starts at 2 * ValuesPerEffect.
    /// </summary>
    private void BluntPiercingEffects()
    {
        for (int i = 0; i < m_attackParam.GetParamNum(); i++)
        {
            if ((MASTER_CARD_ID)m_attackParam.GetSkillId(i) is SKILL_DAMAGE_NODEFENCE or SKILL_DAMAGE_NODEFENCE_ENEMY_PUSH
                or SKILL_LARGE_DAMAGE_NODEFENCE_ENEMY_PUSH) m_attackParam.param![i * EffectList.ValuesPerEffect + 1] = 0;
        }
    }

    /// <returns>whether there is such a row</returns>
    private bool UseRow(MASTER_CARD_ID id)
    {
        if (KyMasterDataCardSkill.Instance.GetRecordById((int)id) is not { } record) return false;
        // Goes through UseSkill, not UseAttackOf, so that hit count and interval come from the new
        // row too. A missing row leaves them all as they were.
        UseSkill(Grow(record, KySkillParamGrowth.Type.HeroSkill));
        return true;
    }

    private KySkillParamGrowth Grow(KyMasterDataCardSkillRecord record, KySkillParamGrowth.Type type)
    {
        var skill = new KySkillParamGrowth();
        skill.SetParamAndCalcGrowth(record, m_owner.HeroReal.HeroLevel, m_owner.HeroReal.HeroRecordLink.at_growth, type, 0);
        return skill;
    }

    private void SetRadius(float radius)
    {
        // A radius of 0 counts as not given and keeps the ball as it is.
        if (m_collider is SphereCollider ball && radius > float.Epsilon) ball.Radius = radius;
    }

    private T AddTrigger<T>() where T : Collider
    {
        var trigger = SceneObject.AddComponent<T>();
        trigger.IsTrigger = true;
        return trigger;
    }

    private void ShapeBox(bool isFlat)
    {
        // A collider that is there already is kept, whatever its kind; one that is no box gets no
        // new size.
        if (m_collider == null) m_collider = AddTrigger<BoxCollider>();
        if (m_collider is not BoxCollider box) return;
        if (Record.area_param2 > float.Epsilon) box.Size = box.Size with { X = Record.area_param2 };
        if (!isFlat) return;
        box.Size = box.Size with { Z = 0 };
        box.Center = box.Center with { Z = 0 };
    }

    private void ShapeColumn()
    {
        // area_param2 is the reach above the bullet's place and area_param3 the reach below. With
        // 3 and 1 the column is 4 high and its middle lies at 3 - 4 / 2 = 1, so a mesh one unit
        // high spans -1 to 3.
        float above = Record.area_param2, height = above + Record.area_param3, width = 2 * m_skillParam.AreaRange;
        // onUpdate lets nothing be struck until this time has gone by; the timer below adds it to
        // effect_time, so the delay does not shorten the effect.
        m_delay = Record.effect_delay;
        Transform.LocalScale = new Vector3(width, height, width);
        Transform.LocalPosition = Vector3.UnitY * (above - height / 2);
        var volume = GetComponentInChildren<MeshCollider>();
        if (volume != null && volume.SceneObject.TryGetComponent(out KyDestroyTimer? timer))
            timer.DestroyTime = m_delay + Record.effect_time;
    }

    private void ShapeLastBlow(KySkillParamGrowth skill)
    {
        // Read first, because UseRow changes what Record points to: the lifetime is that of the
        // first row.
        float seconds = Record.effect_time;
        UseRow(SP_SKILL55_1);
        SetRadius(skill.AreaRange);
        if (seconds > 0 && SceneObject.TryGetComponent(out KyDestroyTimer? timer)) timer.DestroyTime = seconds;
    }

    /// <summary>
    /// The parent's name tells the burst from the jet. The burst gets a row of its own; the jet
    /// only hands its length to KyBattleSkillBeamBlastBeam, which grows the box to it over
    /// needTime.
    /// </summary>
    private void ShapeJetOrBurst(KySkillParamGrowth skill)
    {
        if (Transform.Parent != null && Transform.Parent.Name.Contains("fx_ar00_special_05_Exprosion_sphere", StringComparison.Ordinal))
        {
            UseRow(SP_SKILL60_1);
            if (skill.AreaRange > float.Epsilon) SetRadius(m_skillParam.AreaRange);
        }
        else if (SceneObject.TryGetComponent(out KyBattleSkillBeamBlastBeam? beam)) beam.BeamLength = skill.AreaRange;
    }

    private void ShapeLane()
    {
        bool hasOwnRow = UseRow(SP_SKILL66_2);
        if (m_collider is BoxCollider box)
        {
            box.Size = new Vector3(Record.area_param2, box.Size.Y, Record.area_length_max);
            // A length of 20 puts the middle at 20 / 5 * 2 - 2 = 6, so the box reaches from 4
            // behind the bullet to 16 ahead.
            box.Center = box.Center with { Z = Record.area_length_max / 5 * 2 - 2 };
        }
        var timer = SceneObject.GetOrAddComponent<KyDestroyTimer>();
        // area_param3 is taken for a lifetime only in the row SP_SKILL66_2; without that row the
        // timer keeps its own time.
        if (hasOwnRow && Record.area_param3 > 0) timer.DestroyTime = Record.area_param3;
        timer.IsDestroyOnGameResult = true;
    }

    /// <param name="fansOut">its parts go to the right and the left in turn, each pair farther out</param>
    private void SetupSubColliders(bool fansOut)
    {
        Transform[] parts = SceneObject.GetComponentsInChildrenWithoutSelf<Transform>();
        float spacing = Record.area_param2 + m_skillParam.Skill01Param01;
        for (int i = 0; i < parts.Length; i++)
        {
            // Children without this component are not set up, yet they count in the order and are
            // placed below.
            if (parts[i].SceneObject.TryGetComponent(out KyBattleSkillBulletSubCollider? sub)) sub.Setup(this, m_owner, m_skillParam);
            if (!fansOut) continue;
            float side = i % 2 == 0 ? 1 : -1;
            // With a spacing of 4 the parts go to X 2, -2, 6, -6: the half step keeps the middle
            // free and sets neighbours 4 apart.
            int pair = i / 2;
            parts[i].LocalPosition = new Vector3(side * (pair + 0.5f) * spacing, m_skillParam.Skill01Param02, parts[i].LocalPosition.Z);
        }
    }

    /// <summary>The row after the action's holds the weakest shot in its first slot and the strongest in its second.</summary>
    private void ShapeChargedShot(KySkillParamGrowth skill, float charge)
    {
        // Works on a copy, so that the blended values do not end up in the master data.
        if (KyMasterDataCardSkill.Instance.GetRecordById((int)HR_ACTION58_1)?.createCopy() is { } shot)
        {
            // Blended before Grow, which calculates from the row: 100 and 300 at a charge of 0.5
            // give 200. Nothing is clamped, so a charge over 1 goes beyond the strongest.
            shot.skill_type1_param1_min = MathEx.LerpWithoutClamp(shot.skill_type1_param1_min, shot.skill_type2_param1_min, charge);
            shot.skill_type1_param1_max = MathEx.LerpWithoutClamp(shot.skill_type1_param1_max, shot.skill_type2_param1_max, charge);
            shot.skill_type1_param2_min = MathEx.LerpWithoutClamp(shot.skill_type1_param2_min, shot.skill_type2_param2_min, charge);
            shot.skill_type1_param2_max = MathEx.LerpWithoutClamp(shot.skill_type1_param2_max, shot.skill_type2_param2_max, charge);
            shot.skill_type1_param3 = MathEx.LerpWithoutClamp(shot.skill_type1_param3, shot.skill_type2_param3, charge);
            // UseAttackOf leaves hit count and interval as the action's row set them. Record is
            // the shot's row from here on, which is why isValidTargert asks for HR_ACTION58_1.
            UseAttackOf(Grow(shot, KySkillParamGrowth.Type.HeroAction));
            m_isCheckLobbyTarget = true;
        }
        if (m_collider == null) m_collider = AddTrigger<SphereCollider>();
        m_collider.IsTrigger = true;
        SetRadius(skill.Skill02Param01);
    }
}
