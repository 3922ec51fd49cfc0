/*
 * Works out one moment of a skill: whom it reaches, which effects run at once, and which go out as
 * an attack. The constructor settles the receivers, and Resolve works on the list it left. Resolve
 * walks the attack's effects, lets RunOwnStep take what it can, and gathers the rest in a copy of
 * the attack that NotifyAttack sends to one receiver after another. AimStrike may still change the
 * receivers while the effects are being walked. The static GrowLike, Draw and Limit also serve the
 * code that handles hits.
 */
using battle;
using static Vandrix.MASTER_CARD_ID;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

/// <summary>One moment at which a hero's skill takes effect. What no other step takes of its effects is the strike.</summary>
internal sealed partial class SkillCast
{
    private readonly KyBattleHeroControl m_caster;
    private readonly KySkillParamGrowth m_skill;
    private readonly KyMasterDataCardSkillRecord m_record;
    private readonly KyBattleObject? m_selected;
    /// <summary>
    /// ChooseReceivers puts in no null and no duplicate. AimStrike may later refill or thin the
    /// list, so it is final only when the loop over the effects in Resolve has ended.
    /// </summary>
    private readonly List<KyBattleObject> m_receivers = [];
    private AttackParam m_attack;

    public SkillCast(KyBattleHeroControl caster, AttackParam attack, KySkillParamGrowth skill, List<KyBattleObject>? targets,
        KyBattleObject? selected, bool takesMovables)
    {
        m_caster = caster;
        m_attack = attack;
        m_skill = skill;
        m_record = skill.SkillParamLink!;
        m_selected = selected;
        // A zero from_pos counts as not set and becomes the caster's place, because a hit measures
        // pulls and facings from it.
        if (m_attack.from_pos == Vector3.Zero) m_attack.from_pos = caster.Transform.Position;
        ChooseReceivers(targets, takesMovables);
    }

    /// <summary>Another row at the level of a skill; at the first level without one.</summary>
    public static KySkillParamGrowth GrowLike(KyMasterDataCardSkillRecord record, KySkillParamGrowth? model)
    {
        var skill = new KySkillParamGrowth();
        // Level and growth both come from the model, so a row called by a skill of level 7 also
        // counts at level 7.
        int growth = model?.GrowthType ?? (int)MASTER_HERO_ID.GROWTH_MEDIOCRE;
        skill.SetParamAndCalcGrowth(record, model?.Level ?? KyGameDefine.MIN_LEVEL, growth, KySkillParamGrowth.Type.Skill, record.id);
        return skill;
    }

    /// <summary>Picks one of the six weights of a parameter row by a value from 0 to 1; the first without that row.</summary>
    public static int Draw(string weightsRow, float chance)
    {
        if (KyMasterDataAll.GetById(weightsRow) is not { } row) return 0;
        float[] weights = [.. Enumerable.Range(0, KyMasterDataAll.NUM_PARAMS).Select(row.GetParamByIndex)];
        // The chance becomes a point on the line of all weights laid end to end. With weights 1,
        // 3, 0, 0, 0, 0 and chance 0.5, left starts at 2, falls to 1, then to -2, and index 1 is
        // drawn.
        float left = chance * weights.Sum();
        for (int i = 0; i < weights.Length; i++)
        {
            left -= weights[i];
            if (left < 0) return i;
        }
        // Reached when left never falls below zero, as with a chance of exactly 1 or with weights
        // that are all 0. The last index with a positive weight wins, so an entry of weight 0 is
        // not drawn by rounding; without any such weight the answer is 0.
        return Math.Max(0, Array.FindLastIndex(weights, static weight => weight > 0));
    }

    /// <summary>Counts an object among those of its card, if the attack says how many there may be.</summary>
    public static void Limit(SceneObject placed, IBattleSkillObjectLimitterObject limited, KyBattleHeroControl caster, in AttackParam attack)
    {
        int index = attack.IndexOfEffect((int)SKILL_SET_LIMIT);
        if (index < 0) return;
        // A card that FindCard does not find is counted under slot 0.
        int slot = caster.BattlePlayer.FindCard(attack.card_id)?.SlotNo ?? 0;
        placed.AddComponent<KyBattleSkillRangeLimiter>().Init(caster.SkillRangeLimiterId(slot), (int)attack.GetParam1(index), limited);
    }

    public void Resolve(Action<KyBattleObject>? onHit)
    {
        // The strike keeps the attack's power, attributes and positions but starts without
        // effects. The loop still reads them from m_attack, so clearing the strike must leave that
        // one as it is.
        AttackParam strike = m_attack;
        strike.ClearParam();
        for (int i = 0; i < m_attack.GetParamNum(); i++)
        {
            KySkillParamGrowth.Parameter effect = m_attack.GetSkillParameter(i);
            // Drawn before the steps run, so that they and the strike work with the same number.
            if (effect.skillType == (int)SKILL_FALLEN_ANGEL_WING_EFFECT) effect.param4 = DrawFeathers();
            // RunOwnStep comes first because it acts as well as answers. Only an effect it has not
            // used up is asked whether the receivers should get it.
            if (!RunOwnStep(effect) && IsForReceivers((MASTER_CARD_ID)effect.skillType)) strike.AddParam(effect);
        }
        // Without power and without effects there is nothing to send, and onHit is not called
        // either.
        if (m_hasPlacedOnReceivers || (strike.power <= 0 && !strike.HasParam())) return;

        // The receiver looks up the skill by this id. An attack without effects may not name its
        // row, so the cast's own row stands in.
        strike.SetSkillRecordId(m_attack.HasParam() ? m_attack.GetSkillRecordId() : m_record.id);
        foreach (KyBattleObject receiver in m_receivers)
        {
            // One strike is reused for the whole list and passed by ref, so what depends on the
            // receiver is set anew before each call.
            strike.hit_pos = KyBattleUtility.CalcAttackHitPosition(m_caster.Hero, receiver);
            strike.to_pos = receiver.Transform.Position;
            strike.targetGenerateCount = receiver.GenerateCount;
            KyBattleController.NotifyAttack(m_caster, receiver, ref strike, m_record);
            onHit?.Invoke(receiver);
        }
    }

    private void ChooseReceivers(List<KyBattleObject>? targets, bool takesMovables)
    {
        var target = (MASTER_CARD_ID)m_record.target;
        if (target == TARGET_ME)
        {
            // A skill aimed at the caster ignores the given targets. If it has a prepare step, the
            // list stays empty and the strike reaches nobody.
            if (!m_record.IsTargetMeAndHasPrepare()) m_receivers.Add(m_caster.Hero);
            return;
        }
        foreach (KyBattleObject candidate in targets ?? [])
        {
            // A candidate can be listed more than once, and without the Contains check it would be
            // struck as often.
            if (candidate == null || m_receivers.Contains(candidate) || !m_caster.CheckSkillTargetMatching(candidate, m_skill)) continue;
            if (candidate.m_Type == TARGET_TYPE.MOVABLEOBJECT && !takesMovables) continue;
            if (target != TARGET_EXCEPT_SELF || candidate != m_caster.Hero) m_receivers.Add(candidate);
        }
        // Kinds of target from TARGET_ENEMYONE to TARGET_LAND allow a single receiver. Without a
        // target list there is nothing to test reach against, so the hero's selection then only
        // has to match the skill.
        if (target is >= TARGET_ENEMYONE and <= TARGET_LAND) KeepOneReceiver(isInReachOnly: targets is not null && HasReach());
    }

    /// <summary>The skill strikes where the hero stands, and the target that the hero has chosen may be too far for it.</summary>
    private bool HasReach() => !m_record.HasTeleportSkillType()
        && (MASTER_HERO_ID)m_record.area_shape is AREA_FAN or AREA_SQUARE or AREA_CIRCLE or AREA_SQUARE_OFFSET or AREA_CIRCLE_OFFSET;

    private void KeepOneReceiver(bool isInReachOnly)
    {
        // With receivers at 3 and 5 and a selected target at 9 outside the list, a skill with
        // reach takes the one at 3, while one without reach takes the selected target if it
        // matches. With no usable selection and an empty list, MinBy gives null and nobody is
        // left.
        Vector3 origin = m_caster.Transform.Position;
        KyBattleObject? one = m_selected != null
            && (isInReachOnly ? m_receivers.Contains(m_selected) : m_caster.CheckSkillTargetMatching(m_selected, m_skill))
            ? m_selected
            : m_receivers.MinBy(receiver => Vector3.DistanceSquared(receiver.Transform.Position, origin));
        m_receivers.Clear();
        if (one != null) m_receivers.Add(one);
    }

    /// <returns>whether that was all that the effect does</returns>
    private bool RunOwnStep(KySkillParamGrowth.Parameter effect)
    {
        var code = (MASTER_CARD_ID)effect.skillType;
        // These codes only set the end of the special attack here and then go on through the steps
        // below, as does the freezing of time.
        if (code is SKILL_HERO_MODE_CHANGE or SKILL_HERO_MODE_CHANGE_ONI or SKILL_HERO_MODE_CHANGE_13 or SKILL_HERO_MODE_CHANGE_LIRA
            or SKILL_FREEZING_AREA or SKILL_HERO_MODE_CHANGE_NH_BK or SKILL_HERO_SCALE_UP or SKILL_HERO_MODE_CHANGE_FM
            or SKILL_HERO_MODE_CHANGE_ONI_RA)
            m_caster.SetSpecialAttackEndTime(effect.param1, 0);
        if (code == SKILL_HERO_FREEZE_TIME) KyBattleTimeScaleManager.StartFreezeTime(effect.param1, m_caster);
        // A placed effect is used up by Place, so it neither aims the strike nor travels with it.
        if (EffectRules.IsPlaced(code))
        {
            Place(effect);
            return true;
        }
        // Changes the receivers but does not use up the effect, which may still go into the
        // strike.
        AimStrike(code);
        // The first step that answers true ends the chain, so the order decides who gets a code
        // that two of them would take.
        return MoveCaster(code) || ActOnLands(code, effect) || ActOnTeam(code, effect) || RunSpecial(code, effect)
            || PutOnShow(code, effect);
    }

    private bool IsForReceivers(MASTER_CARD_ID code)
    {
        if (code == 0 || OnlyCarriesNumbers(code)) return false;
        // The limit normally stays with the caster. It travels only beside
        // SKILL_RANDOM_SHOW_EFFECT, because the figure is made where the hit lands and Limit reads
        // the number from that attack.
        if (code == SKILL_SET_LIMIT) return m_attack.ContainEffectId(SKILL_RANDOM_SHOW_EFFECT);
        // For a record that the buff manager serves, lasting effects and instant aid are kept out
        // of the strike. Other effects still go with it.
        return !(KyBattleBuffDebuffManager.Serves(m_record) && (EffectRules.IsLasting(code) || EffectRules.IsInstantAid(code)));
    }

    /// <summary>Other code reads its values, or the skill's clip makes its object.</summary>
    private static bool OnlyCarriesNumbers(MASTER_CARD_ID code) =>
        code is SKILL_GROWTH_RANGE or SKILL_DASH_ATTACK_BREAK_UP or SKILL_HITBOX_EXPANSION or SKILL_UP_DASH_DASHATTACK
            or SKILL_DOWNWARD_HIT_EXTENSION or SKILL_HERO_FREEZING_WAVE or SKILL_HERO_PULL_FIELD or SKILL_HERO_SUMMON_DRAGON
            or SKILL_HERO_CANNONBALL or SKILL_HERO_JUMP_ASSAULT or SKILL_HERO_SMOKE_FIRE
            or SKILL_HERO_FRONT_EXTEND_DAMAGE_AREA_CONSTANT_MOVE or SKILL_HERO_FRONT_LONG_MULTIPLE_BEAM or SKILL_HERO_WARP_JUMP_ATTACK
            or SKILL_HERO_POD_SPEAR or SKILL_HERO_GATLINGGUN_SETTING or SKILL_HERO_EAGLE_POINT_ATTACK
            or SKILL_HERO_MAP_POINTING_ATTACK_MISSILE or SKILL_HERO_SUMMON_SPIRIT_ZEREVI or SKILL_MINE_BOMB
            or SKILL_THROW_REMOTE_SET_SKILL or SKILL_TRUNK_DAMAGE_FIELD;

    /// <summary>Two strikes find their own targets.</summary>
    private void AimStrike(MASTER_CARD_ID code)
    {
        var enemies = (EGroupId)KyBattleUtility.GetGroupIdInverse(m_caster.Hero.m_GroupId);
        if (code == SKILL_HERO_ATTACK_LANDPOINT)
        {
            // The receivers chosen before are dropped, and the heroes of the other team that stand
            // in the area take their place, however far away they are.
            m_receivers.Clear();
            foreach (KyBattlePlayer enemy in KyBattlePlayerManager.GetTeamMemberList(enemies, true))
                if (KyBattleUtility.IsInArea(enemy.m_heroLink, enemies, false)) m_receivers.Add(enemy.m_heroLink);
        }
        // Only narrows the list: a receiver stays if it carries smoke from this caster.
        if (code == SKILL_SMOKE_FIRE_EXTRA_ATTACK) m_receivers.RemoveAll(receiver => !receiver.GetBuffDebuffList().Exists(IsOwnSmoke));
    }

    /// <summary>
    /// Smoke that another hero laid does not count, so the sender is compared as well as the
    /// effect.
    /// </summary>
    private bool IsOwnSmoke(KyBattleObjectBuffDebuff entry) => entry.Effect == SKILL_SMOKE_DEBUF && entry.SenderId == m_caster.UserId;
}
