/*
 * Works out the numbers of an attack from its making to its landing.
 * CreateAttackParamFromSkillParam builds the AttackParam, adding up the effects of a skill through
 * TakeEffect and applying the attacker's buffs to the sum. CheckAttackReduceObjByPosition can then
 * set a reducing rate on it, CalcAttackPower turns its power into what one hero loses, and
 * CalcPushParam gives the throw of a single effect. The effect list inside the attack ties these
 * steps together, since the later ones read their ratios and flags from it. The two query buffers
 * are static and overwritten by each reduction check.
 */
using battle;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// How strong an attack is when it is made, what is left of it when it meets a hero, and how far it throws.
public static partial class KyBattleUtility
{
    /// <summary>The shares of a placed object's force that go upward and outward when it throws somebody up.</summary>
    private const float UpwardShare = 0.949f, OutwardShare = 0.316f;

    private const string ReducingVolumeTag = "BattleArea/ReduceObj";
    /// <summary>
    /// The buffers are shared to avoid an allocation per attack, and their contents mean something
    /// only up to the count that the latest query returned.
    /// </summary>
    private static readonly RayHit[] s_reducingHits = new RayHit[10];
    private static readonly Collider[] s_reducingVolumes = new Collider[20];

    /// <summary>
    /// One shared bit is enough, so a check made of several flags asks for any of them and not for
    /// all; an empty check gives false.
    /// </summary>
    public static bool HasAttackAttribute(ATK_ATTR total, ATK_ATTR check) => (total & check) != 0;
    public static bool HasAttackAttribute(ATK_ATTR_2 total, ATK_ATTR_2 check) => (total & check) != 0;

    /// <summary>Cut to a whole number that cannot wrap around; what is no number gives 0.</summary>
    public static int FixOverflow(float value) => float.IsNaN(value) ? 0 : (int)Math.Clamp((double)value, int.MinValue, int.MaxValue);

    /// <inheritdoc cref="FixOverflow"/>
    public static int ClampToMaxInt(float value) => FixOverflow(value);

    public static bool IsMountType(int effectType) => EffectRules.IsPlaced((MASTER_CARD_ID)effectType);
    public static ATK_ATTR ElementOf(EAttributeType attribute) => (ATK_ATTR)KyGameUtility.ConvertCardAttrToAtkAttr(attribute);

    // Making an attack

    /// <summary>The power of a whole skill. All three of its effects and its row's id are appended to the list.</summary>
    public static int CalcSkillPower(KyBattlePlayer? aBattlePlayer, KyMasterDataCardSkillRecord? skRecord,
        KySkillParamGrowth? skParamGrowth, float aAttackRate, ref List<float>? aParamList, ATK_ATTR aAtkAttr)
    {
        // This exit comes before the list is touched, so a caller that passed null still has null
        // afterwards.
        if (aBattlePlayer is null || skRecord is null || skParamGrowth is null || !skParamGrowth.IsValid()) return 0;
        aParamList ??= [];
        float power = 0;
        for (int slot = 0; slot < KyGameDefine.SKILL_TYPE_MAX; slot++)
            power += TakeEffect(aBattlePlayer, skParamGrowth.EffectAt(slot), aAttackRate, aParamList);
        // The row's id goes behind the effects, the same layout that SkillRecordToParamList
        // writes.
        aParamList.Add(skRecord.id);
        // Buffs work once on the sum and not on each effect, so the lower limit of 1 also holds
        // for the skill as a whole.
        return ApplyAttackBuffs(aBattlePlayer, power, aAtkAttr, skRecord);
    }

    /// <summary>What one effect adds to the power of its skill.</summary>
    public static float CalculateAttackPower(
        KyBattlePlayer? player, int skillType, float param1, float param2, float param3, float param4, float attackRate) =>
        player is not null && EffectRules.HasAttackRatio((MASTER_CARD_ID)skillType)
            ? attackRate * param1 * player.m_battleHeroReal.TotalAttack : 0;

    /// <param name="selectedSkill">the effects that strike at this moment of the clip; without any, all do</param>
    public static AttackParam CreateAttackParamFromSkillParam(KyBattleHeroControl from, KySkillParamGrowth? skill, int objectId,
        List<HeroSkillTrig>? selectedSkill, float attackRate)
    {
        // The target point lies two units ahead of the hero. GetPushDirection uses the line
        // between the two points, so by default the blow pushes the way the hero faces.
        Transform place = from.Hero.Transform;
        var attack = new AttackParam
        {
            owner = from.Hero,
            sender = from.Hero,
            from_pos = place.Position,
            to_pos = place.Position + place.Forward * 2,
            object_id = objectId,
        };
        // Without a player or a skill row the attack goes back with only its owner, places and
        // object id filled in here.
        if (from.BattlePlayer is not { } player || skill?.SkillParamLink is not { } record) return attack;

        bool isCard = skill.SkillType == KySkillParamGrowth.Type.Card;
        attack.id = player.GetRoleType();
        attack.card_id = isCard ? skill.DataId : 0;
        attack.attr_ratio = player.m_battleHeroReal.TotalAttributeRatio;
        // A card strikes with its own attribute, every other kind of skill with that of the
        // current equipment.
        attack.attr = ElementOf(isCard ? player.GetAttributeOfCard(skill.DataId) : player.GetCurrentEquipAttribute());
        attack.AddSkillSourceType(SourceOf(skill));
        // Without triggers the whole skill counts at the plain attackRate, and CalcSkillPower
        // fills the effect list and adds the row's id.
        if (selectedSkill is not { Count: > 0 })
        {
            attack.power = CalcSkillPower(player, record, skill, attackRate, ref attack.param, attack.attr);
            return attack;
        }

        float power = 0;
        // The list must be emptied before the loop, which adds to attack.param without testing it
        // for null.
        attack.ClearParam();
        foreach (HeroSkillTrig trigger in selectedSkill)
        {
            // Trigger indexes start at 1 and effect slots at 0. A trigger outside the range is
            // skipped altogether, its attribute bits included.
            if (trigger.index is < 1 or > KyGameDefine.SKILL_TYPE_MAX) continue;
            // The trigger's rate multiplies the attack's: with attackRate 1, atk_rate 0.5, param1
            // 2 and a total attack of 300, an effect with an attack ratio adds 0.5 * 2 * 300 =
            // 300.
            power += TakeEffect(player, skill.EffectAt(trigger.index - 1), attackRate * trigger.atk_rate, attack.param!);
            attack.attr |= (ATK_ATTR)trigger.atk_attr;
        }
        attack.SetSkillRecordId(record.id);
        // This has to follow the loop, because buffs are chosen by attribute and the triggers may
        // have added bits to attack.attr.
        attack.power = ApplyAttackBuffs(player, power, attack.attr, record);
        return attack;
    }

    /// <summary>
    /// A skill type without a source of its own gives None.
    /// </summary>
    public static ESkillSourceType SourceOf(KySkillParamGrowth skill) => skill.SkillType switch
    {
        KySkillParamGrowth.Type.Card => ESkillSourceType.Card,
        KySkillParamGrowth.Type.HeroSkill => ESkillSourceType.Special,
        KySkillParamGrowth.Type.HeroPassive => ESkillSourceType.Passive,
        KySkillParamGrowth.Type.HeroAction => ESkillSourceType.HeroAction,
        _ => ESkillSourceType.None,
    };

    /// <summary>Appends a row's three effects, grown by a rate from 0 to 1, and its id.</summary>
    public static void SkillRecordToParamList(KyMasterDataCardSkillRecord record, float rate, ref List<float>? list)
    {
        // Only the first two parameters of an effect grow with the rate; the third and fourth are
        // passed on as the row has them.
        float Grown(float min, float max) => KyGameUtility.CalcGrowthParamFloat(min, max, rate);

        list ??= [];
        list.AddEffect((MASTER_CARD_ID)record.skill_type1, Grown(record.skill_type1_param1_min, record.skill_type1_param1_max),
            Grown(record.skill_type1_param2_min, record.skill_type1_param2_max), record.skill_type1_param3, record.skill_type1_param4);
        list.AddEffect((MASTER_CARD_ID)record.skill_type2, Grown(record.skill_type2_param1_min, record.skill_type2_param1_max),
            Grown(record.skill_type2_param2_min, record.skill_type2_param2_max), record.skill_type2_param3, record.skill_type2_param4);
        list.AddEffect((MASTER_CARD_ID)record.skill_type3, Grown(record.skill_type3_param1_min, record.skill_type3_param1_max),
            Grown(record.skill_type3_param2_min, record.skill_type3_param2_max), record.skill_type3_param3, record.skill_type3_param4);
        list.Add(record.id);
    }

    /// <summary>
    /// Lets the first volume that weakens attacks on the way between two points, or around the first, set the attack's rate.
    /// </summary>
    public static void CheckAttackReduceObjByPosition(Vector3 from, Vector3 to, ref AttackParam attack)
    {
        // The rate is reset first, so an attack that meets no valid volume leaves with 0 and not
        // with a value from an earlier check.
        attack.reduceRate = 0;
        Vector3 way = to - from;
        // Two equal points give no direction to cast along, so in that case only the test around
        // the start is made.
        int hits = way == Vector3.Zero
            ? 0 : Physics.RayCastAll(from, way.Normalized(), s_reducingHits, way.Length(), LayerFlag.BattleArea);
        for (int i = 0; i < hits; i++)
            if (TryReduce(s_reducingHits[i].Collider, s_reducingHits[i].Point, ref attack)) return;

        // This is reached only when no volume on the way took effect. The tiny sphere finds
        // volumes that the start point itself lies in.
        int volumes = Physics.OverlapSphere(from, 0.01f, s_reducingVolumes, LayerFlag.BattleArea);
        for (int i = 0; i < volumes; i++)
            if (TryReduce(s_reducingVolumes[i], from, ref attack)) return;
    }

    /// <summary>Where a blow shows on its target: on the side of the attacker, at half its height.</summary>
    public static Vector3 CalcAttackHitPosition(KyBattleObject? from, KyBattleObject to)
    {
        // With a radius of 0.5, a distance rate of 0.8 and a height of 2, the point lies 0.4
        // towards the attacker and 1 up. Without an attacker it stays on the target's own axis.
        Vector3 position = to.Transform.Position;
        Vector3 towardsAttacker = from != null ? Flat(from.Transform.Position - position).Normalized() : Vector3.Zero;
        return position + towardsAttacker * (to.Radius * to.HitEffectPosDistRate) + Vector3.UnitY * (to.Height / 2);
    }

    // Meeting a hero

    /// <summary>What an attack takes from this hero: the sum of power and fixPower.</summary>
    public static void CalcAttackPower(ref AttackParam attack, KyBattleHeroControl damaged, KyBattlePlayer? damagedPlayer,
        ref bool isWeak, ref int power, ref int fixPower, ref bool defenceIgnored)
    {
        // All four results are set before the first return, so nothing the caller had in them
        // survives. A heal leaves with its power unchanged.
        isWeak = false;
        defenceIgnored = false;
        fixPower = 0;
        power = attack.power;
        if (attack.HasAttr(ATK_ATTR.HEAL)) return;

        KyBattleHero hero = damaged.Hero;
        bool isShare = attack.HasAttr(ATK_ATTR.DAMAGE_HP_PER);
        // These attacks pass by every ratio below. An attack that also carries DAMAGE_HP_PER does
        // not come in here and is handled as a share.
        if (!isShare && (attack.HasAttr(ATK_ATTR.DAMAGE_SET_HP_PER) || IsCostOrVerdict(attack)))
        {
            defenceIgnored = true;
            // The power is what brings life down to the share: with 800 of 1000 life and a share
            // of 0.2 it is 800 - 200 = 600. A hero already below that level would give a negative
            // number, which becomes 0, so the attack cannot heal.
            if (attack.HasAttr(ATK_ATTR.DAMAGE_SET_HP_PER)) power = Math.Max(0, FixOverflow(hero.Hp - ShareOf(attack) * hero.MaxHp));
            return;
        }

        KyBattlePlayer? attacker = PlayerOf(attack.owner);
        // A share is taken from the player's total life, or from the hero's own maximum when there
        // is no player.
        float value = isShare ? ShareOf(attack) * (damagedPlayer?.m_battleHeroReal.TotalLife ?? hero.MaxHp) : attack.power;
        if (!isShare && attack.power > 0)
        {
            // Element counts even when defence is ignored. IGNORE_GUARD_RATE, in contrast,
            // switches off the guard alone and leaves defence at work.
            value *= GetElementRatio(attack, attacker, damagedPlayer, out isWeak);
            defenceIgnored = IsDefenceIgnored(attack);
            if (!defenceIgnored) value *= GetDefenceRatio(attack, attacker, hero, damagedPlayer);
            if (!defenceIgnored && !attack.HasAttr_2(ATK_ATTR_2.IGNORE_GUARD_RATE)) value *= GetGuardRatio(hero);
        }
        // These two ratios lie outside the block above, so they also change shares of life and
        // attacks that ignore defence.
        value *= GetDamageTakenRatio(hero) * GetEagleRatio(attack, attacker, hero);

        // Penetrating damage is added up apart from the power, so none of the ratios above weakens
        // it: parameters of 200 and 0.3 add 60.
        for (int i = 0; i < attack.GetParamNum(); i++)
            if (attack.GetSkillId(i) == (int)SKILL_NORMAL_DAMAGE_PENETRATE_CALC)
                fixPower += FixOverflow(attack.GetParam1(i) * attack.GetParam2(i));
        // An attack that had at least 1 power still takes 1 after all ratios: 5 * 0.1 = 0.5 is cut
        // to 0 and raised to 1. Otherwise the lower limit is 0.
        power = Math.Max(attack.power >= 1 ? 1 : 0, FixOverflow(value));
    }

    /// <summary>Neither defence nor guard helps against it.</summary>
    public static bool IsDefenceIgnored(in AttackParam attack)
    {
        // One such effect is enough to free the whole attack from defence, not just its own part
        // of the power.
        for (int i = 0; i < attack.GetParamNum(); i++)
            if (EffectRules.IgnoresDefence((MASTER_CARD_ID)attack.GetSkillId(i))) return true;
        return attack.HasAttr(ATK_ATTR.PENETRATION);
    }

    /// <summary>
    /// The result lies slightly above the true quotient: 50 out of 200 gives 0.251. A base of 0 or
    /// less gives 1, which avoids the division.
    /// </summary>
    public static float CalcDamageRatio(float aBaseAttackPower, float aCalcedAttackPower) =>
        aBaseAttackPower > 0 ? aCalcedAttackPower / aBaseAttackPower + 0.001f : 1;

    /// <summary>The push that one effect of an attack gives its target; zero for an effect that gives none.</summary>
    /// <param name="time">the seconds over which it works; 0 for at once</param>
    public static void CalcPushParam(KyBattleObject target, ref AttackParam attack, ref KySkillParamGrowth.Parameter effect,
        ref Vector3 push, ref float rate, ref float time)
    {
        Vector3 outward = GetPushDirection(attack, target);
        float pushRate = target.ReceivePushRate, riseRate;
        KyBattlePlayer? attacker = PlayerOf(attack.owner);
        // The ratio of the attacker's hero is multiplied in before riseRate is copied, so it
        // counts for outward and upward throws alike.
        if (attacker is not null && attacker.IsValid()) pushRate *= attacker.m_battleHeroReal.HeroRecordLink.at_push_ratio;
        riseRate = pushRate;
        // Only here can the two rates part, and only for a player's hero as target. The card id is
        // 0 for skills that are not cards.
        if (target.m_Type == TARGET_TYPE.PLAYER && attacker is not null && attacker.IsHeroControllerLinked())
            attacker.m_heroControlLink.Pushes.SetExtraPushPowerRate(attack.card_id, ref pushRate, ref riseRate);

        // No case below changes the rate, and only the first one sets a time; every other push
        // works at once.
        rate = 1;
        time = 0;
        // Which parameter holds the strength depends on the family of the effect, so a new effect
        // must join the case whose parameter layout it shares. One that is listed nowhere pushes
        // nothing.
        switch ((MASTER_CARD_ID)effect.skillType)
        {
            case SKILL_LARGE_DAMAGE or SKILL_MID_DAMAGE or SKILL_LARGE_SUICIDE or SKILL_LARGE_DAMAGE_NODEFENCE
                or SKILL_LARGE_DAMAGE_NODEFENCE_ENEMY_PUSH or SKILL_DESTROY_BUFF_LARGE_DAMAGE or SKILL_DESTROY_BUFF_MID_DAMAGE
                or SKILL_PUSH_LARGE_DAMAGE or SKILL_MID_DAMAGE_MOVE_INVALID_DEBUFF or SKILL_MID_DAMAGE_NODEFENCE
                or SKILL_IGNORE_BUFF_MID_DAMAGE or SKILL_IGNORE_BUFF_LARGE_DAMAGE or SKILL_LARGE_DAMAGE_NODEFENCE_WITH_SELF_HARM:
                push = outward * (effect.param2 * pushRate);
                time = effect.param3;
                break;
            case SKILL_MID_DAMAGE_STEAL_LIFE or SKILL_LARGE_DAMAGE_STEAL_LIFE or SKILL_MID_DAMAGE_STEAL_SKILLPOW
                or SKILL_LARGE_DAMAGE_STEAL_SKILLPOW:
                push = outward * (effect.param2 * pushRate);
                break;
            // Height and distance have separate parameters but share riseRate: 8 and 3 at a rate
            // of 1.5 give 12 up and 4.5 outward.
            case SKILL_UPPER_DAMAGE or SKILL_UPPER_SUICIDE or SKILL_UPPER_DAMAGE_NODEFENCE or SKILL_DESTROY_BUFF_UPPER_DAMAGE
                or SKILL_UPPER_DAMAGE_STEAL_LIFE or SKILL_JUMP or SKILL_UPPER_DAMAGE_MOVE_INVALID_DEBUFF or SKILL_HERO_CARD_PUSH_UP
                or SKILL_STATE_IGNORE_UPPER_DAMAGE or SKILL_DELAYED_JUMP or SKILL_SAME_PUSH_UPPER_DAMAGE:
                push = (Vector3.UnitY * effect.param2 + outward * effect.param3) * riseRate;
                break;
            // For placed and remote effects the strength stands in the fourth parameter.
            case SKILL_SET_LARGE_DAMAGE or SKILL_SET_TIMER_LARGE_DAMAGE or SKILL_REMOTE_LARGE_DAMAGE:
                push = outward * (effect.param4 * pushRate);
                break;
            case SKILL_SET_UPPER_DAMAGE or SKILL_SET_TIMER_UPPER_DAMAGE or SKILL_REMOTE_UPPER_DAMAGE:
                // A single strength is split by the two shares, whose squares add up to about 1,
                // so the throw keeps its length: 10 becomes 9.49 up and 3.16 outward.
                push = (Vector3.UnitY * UpwardShare + outward * OutwardShare) * (effect.param4 * riseRate);
                break;
            case SKILL_PUSH or SKILL_PUSH_TESLA_COIL:
                push = outward * (effect.param1 * pushRate);
                break;
            default:
                push = Vector3.Zero;
                break;
        }
    }

    /// <summary>None unless the object is a hero: lands and titans have ids that a player may have too.</summary>
    public static KyBattlePlayer? PlayerOf(KyBattleObject? battleObject) => battleObject != null ? battleObject.HeroPlayer : null;

    /// <inheritdoc cref="PlayerOf"/>
    public static KyBattleHeroControl? ControlOf(KyBattleObject? battleObject) =>
        PlayerOf(battleObject) is { } player && player.IsHeroControllerLinked() ? player.m_heroControlLink : null;

    private static float TakeEffect(KyBattlePlayer player, KySkillParamGrowth.Parameter effect, float rate, List<float> list)
    {
        // Every effect is listed, also one without an attack ratio that adds 0 power, because
        // pushes and special rules are looked up in this list later.
        list.AddEffect(effect);
        return CalculateAttackPower(player, effect.skillType, effect.param1, effect.param2, effect.param3, effect.param4, rate);
    }

    private static int ApplyAttackBuffs(KyBattlePlayer player, float power, ATK_ATTR attr, KyMasterDataCardSkillRecord record)
    {
        // A skill without power must leave here, or the lower limit below would turn it into an
        // attack of 1.
        if (power <= 0) return 0;
        List<KyBattleObjectBuffDebuff>? entries = player.m_heroLink != null ? player.m_heroLink.GetBuffDebuffList() : null;
        // A skill that had any power keeps at least 1, however far debuffs press it down.
        return Math.Max(1, FixOverflow(CalcBuffDebuffParam(power, entries, EBuffDebuffPotencyType.AnyAttack, attr, record)));
    }

    private static bool TryReduce(Collider collider, Vector3 point, ref AttackParam attack)
    {
        // The tag is compared first, so the component is looked up only on colliders meant for
        // this.
        if (collider.SceneObject.Tag != ReducingVolumeTag) return false;
        var volume = collider.GetComponent<KyBattleSkillAttackReduceObj>();
        if (volume == null || !volume.IsValidReduceAttack(attack.sender, attack.GetSkillRecordId())) return false;
        KyBattleManagerBase? manager = KyBattleController.BattleManager;
        // The manager's limit is a lower bound for the rate: a volume's 0.3 under a limit of 0.5
        // becomes 0.5. Without a manager the bound is 0.
        attack.reduceRate = MathF.Max(volume.GetReduceRate(), manager != null ? manager.LimitAttackReduceRate : 0);
        // Only the volume that set the rate reacts, since both callers stop at the first success.
        volume.InvokeReduceAction(point);
        return true;
    }

    /// <summary>Nothing weakens it: a price, a fall or a penalty.</summary>
    internal static bool IsCostOrVerdict(in AttackParam attack) =>
        attack.HasAttr_2(ATK_ATTR_2.DECREASE_HP) || attack.HasAttr(ATK_ATTR.SUICIDE | ATK_ATTR.SUSPEND_PENALTY | ATK_ATTR.FALL);

    /// <summary>A share of the maximum life stands in an effect without a code.</summary>
    private static float ShareOf(in AttackParam attack) => attack.GetParam1(attack.IndexOfEffect(0));

    /// <summary>
    /// The advantage counts only when the attack's element beats the defender's, the resistance in
    /// either case: 1.5 and 0.8 give 1.2 against a weak defender and 0.8 against another. Without a
    /// defending player the ratio is 1.
    /// </summary>
    private static float GetElementRatio(in AttackParam attack, KyBattlePlayer? attacker, KyBattlePlayer? defender, out bool isWeak)
    {
        isWeak = false;
        if (defender is null) return 1;
        EAttributeType element = KyGameUtility.ConvertAtkAttrToCardAttr((int)attack.attr);
        isWeak = KyGameUtility.IsWinAttributeType(element, defender.GetCurrentEquipAttribute(), attacker?.m_heroControlLink);
        // A ratio stored in the attack when it was made goes before the attacker's present one;
        // with neither it is 1.
        float advantage = attack.attr_ratio > 0 ? attack.attr_ratio : attacker?.m_battleHeroReal.CustomAttributeRatio ?? 1;
        float resistance = element switch
        {
            EAttributeType.Fire => defender.m_battleHeroReal.TotalDefenseFireRatio,
            EAttributeType.Water => defender.m_battleHeroReal.TotalDefenseWaterRatio,
            EAttributeType.Tree => defender.m_battleHeroReal.TotalDefenseWoodRatio,
            _ => 1,
        };
        return (isWeak ? advantage : 1) * resistance;
    }

    /// <summary>A half when attack equals defence; it never reaches 0, and many small hits do as much as one large one.</summary>
    private static float GetDefenceRatio(in AttackParam attack, KyBattlePlayer? attacker, KyBattleHero hero, KyBattlePlayer? defender)
    {
        // The attacker's total attack is weighed against defence, not the power of this blow,
        // which only stands in when there is no attacking player. An attack of 300 against a
        // defence of 100 lets 0.75 through.
        float offence = attacker?.m_battleHeroReal.TotalAttack ?? attack.power;
        float defence = CalcBuffDebuffParam(defender?.m_battleHeroReal.TotalDefense ?? 0, hero.GetBuffDebuffList(),
            EBuffDebuffPotencyType.Defence);
        // When both are 0 there is nothing to weigh, and 1 avoids dividing zero by zero.
        return offence + defence > 0 ? offence / (offence + defence) : 1;
    }

    /// <summary>
    /// Guards do not multiply; the strongest, with the smallest parameter, wins. Guards of 0.5 and
    /// 0.7 give 0.5, and a guard-up entry of 0.8 makes that 0.4. Without a guard the guard-up entry
    /// has no effect.
    /// </summary>
    private static float GetGuardRatio(KyBattleHero hero)
    {
        if (!hero.IsGuardBuff) return 1;
        float share = 1;
        foreach (KyBattleObjectBuffDebuff entry in hero.GetBuffDebuffList())
            if (entry.IsEnable && EffectRules.FlagOf(entry.Effect) == EBuffDebuffFlag.GUARD) share = MathF.Min(share, entry.param);
        return share * (hero.GetEnabledBuffDebuff(SKILL_CARD_GURAD_UP)?.param ?? 1);
    }

    private static float GetDamageTakenRatio(KyBattleHero hero)
    {
        // Unlike guards, these entries all multiply: 1.5 and 0.8 give 1.2. Both kinds must be
        // enabled to count.
        float ratio = 1;
        foreach (KyBattleObjectBuffDebuff entry in hero.GetBuffDebuffList())
            if (entry.IsEnable && entry.Effect is SKILL_AMPLIFY_DAMAGE or SKILL_DECREASE_DAMAGE) ratio *= entry.param;
        // Running hero actions can change the damage too, and their modifiers multiply with those
        // of the entries.
        foreach (KyHeroActionWork work in hero.m_heroActionWorks)
            if (work is IHeroActionDamageModifierWork modifier) ratio *= modifier.GetModifier();
        return ratio;
    }

    /// <summary>A normal attack has this factor in its power already.</summary>
    private static float GetEagleRatio(in AttackParam attack, KyBattlePlayer? attacker, KyBattleHero hero)
    {
        if (attack.HasAttr(ATK_ATTR.NORMAL) || attacker is null || !attacker.IsHeroControllerLinked()) return 1;
        if (attacker.m_heroLink.GetEnabledBuffDebuff(SKILL_INCREASE_DAMAGE_EAGLE_TARGET) is not { } entry) return 1;
        // With this setting above 0 the bonus holds only for the player who gave the entry;
        // otherwise anyone carrying it profits.
        bool isOwnBlowsOnly = KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_SKILL_INCREASE_DAMAGE_EAGLE_TARGET_FIX) is { param1: > 0 };
        if (isOwnBlowsOnly && entry.UserId != attacker.m_id) return 1;
        KyHeroActionEagleControl? eagle = attacker.m_heroControlLink.FindHeroAction<KyHeroActionEagleControl>();
        // The entry alone is not enough: the attacker's own eagle action must be hunting this very
        // hero, or the ratio stays 1.
        return eagle is not null && eagle.IsHunting(hero, attack.HasAttr(ATK_ATTR.SPECIAL)) ? entry.Param2 : 1;
    }

    private static Vector3 GetPushDirection(in AttackParam attack, KyBattleObject target)
    {
        // The line of the attack comes first. If it has no length on the ground, the way from
        // sender to target is used, and if both stand on one spot, the sender's facing. Without a
        // sender the direction stays zero, and so does any outward push.
        Vector3 direction = Flat(attack.to_pos - attack.from_pos).Normalized();
        if (direction != Vector3.Zero || attack.sender == null) return direction;
        direction = Flat(target.Transform.Position - attack.sender.Transform.Position).Normalized();
        return direction != Vector3.Zero ? direction : Flat(attack.sender.Transform.Forward).Normalized();
    }

    /// <summary>
    /// Dropping the height keeps pushes level and lets distances ignore how high somebody stands.
    /// </summary>
    private static Vector3 Flat(Vector3 way) => way with { Y = 0 };
}
