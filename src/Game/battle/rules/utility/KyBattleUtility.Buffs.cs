/*
 * Builds the lasting entries that skills leave on heroes and lands, and applies the factors of
 * such entries to a number. GiveBuffDebuff is the way in for a hero's own effect: it picks the
 * area, has the entry created and adds it to the hero. Creation fixes duration, strength and any
 * stored attack from the state of giver and receiver at that moment, so later changes to either do
 * not reach the entry. CalcBuffDebuffParam filters a list of entries, lets only the strongest of
 * rivals count and multiplies the value by what remains.
 */
using battle;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// Which entries skills leave, and what entries make of a number.
public static partial class KyBattleUtility
{
    /// <summary>
    /// Scratch space of CalcBuffDebuffParam, kept to spare a new list per call. It must be empty
    /// when a call starts, so nothing between filling and clearing may call that method again, and
    /// only one thread may use it.
    /// </summary>
    private static readonly List<KyBattleObjectBuffDebuff> s_countingEntries = [];

    public static EBuffOrDebuff GetBuffOrDebuff(int aSkillType) => EffectRules.KindOf((MASTER_CARD_ID)aSkillType);
    public static bool IsBuffDebuffAffectScale(int effectId) =>
        KyBattleObjectBuffDebuff.GetPotencyType(effectId) != EBuffDebuffPotencyType.None;

    /// <summary>Whether the entry's time has just crossed a multiple of the interval.</summary>
    public static bool IsContinuityBuffDebuffApplyTiming(KyBattleObjectBuffDebuff entry, float interval) =>
        interval > 0 && MathF.Floor(entry.PreLastTime / interval) < MathF.Floor(entry.LastTime / interval);

    /// <summary>Adds the entry; of two buffs, or two debuffs, of one category only the stronger stays.</summary>
    public static void AddParamListIgnoreSourceType(KyBattleObjectBuffDebuff entry, ref List<KyBattleObjectBuffDebuff> list) =>
        AddStrongest(entry, list);

    /// <summary>The value times the factors of all enabled entries that scale such a value.</summary>
    /// <param name="aAtkAttr">the flags of the attack in question, for entries that hold for one element or for cards only</param>
    /// <param name="ignoreSkills">ids of skill rows whose entries do not count</param>
    public static float CalcBuffDebuffParam(float aSrcParam, List<KyBattleObjectBuffDebuff>? list, EBuffDebuffPotencyType mask,
        ATK_ATTR aAtkAttr = ATK_ATTR.NONE, KyMasterDataCardSkillRecord? record = null, int[]? ignoreSkills = null)
    {
        if (list is null) return aSrcParam;
        foreach (KyBattleObjectBuffDebuff entry in list)
        {
            // An entry has to be enabled, share a potency flag with the mask and fit the attack;
            // the rest leave the value as it is.
            if (!entry.IsEnable || (entry.PotencyType & mask) == 0 || !HoldsFor(entry, aAtkAttr, record)) continue;
            if (ignoreSkills is null || Array.IndexOf(ignoreSkills, entry.SkillId) < 0) AddStrongest(entry, s_countingEntries);
        }
        // Say 100 meets three buffs of one potency type: 1.2 and 1.5 in category 5, and 1.1 in
        // category 0. The 1.2 loses to the 1.5, so the result is 100 × 1.5 × 1.1 = 165. The
        // product is kept in double and clamped at the end, so that large factors do not turn into
        // infinity on the way back to float.
        double value = aSrcParam;
        foreach (KyBattleObjectBuffDebuff entry in s_countingEntries) value *= entry.param;
        s_countingEntries.Clear();
        return (float)Math.Clamp(value, float.MinValue, float.MaxValue);
    }

    /// <summary>An entry for one effect of a skill; none when that effect does not last.</summary>
    /// <param name="aIndex">the effect's slot, from 0</param>
    /// <param name="aUserId">who gives it</param>
    /// <param name="aHeroControl">who gets it: its resistances shorten what harms it</param>
    public static KyBattleObjectBuffDebuff? CreateBattleObjectBuffDebuffFromSkill(int aId, KySkillParamGrowth? aSkillParam, int aIndex,
        int aUserId, EBuffDebuffArea aAreaType, int aShapeType, KyBattleBuffDebuffArea? aArea, ESkillSourceType sourceType,
        KyBattleHeroControl? aHeroControl)
    {
        // Without a skill row there is no category to read, hence no entry. The overload below
        // takes the category from its caller and so also works without a skill.
        if (aSkillParam?.SkillParamLink is not { } record) return null;
        KySkillParamGrowth.Parameter effect = aSkillParam.EffectAt(aIndex);
        return CreateBattleObjectBuffDebuffFromSkill(
            aId, aSkillParam, ref effect, aUserId, aAreaType, aShapeType, aArea, record.category, sourceType, aHeroControl);
    }

    public static KyBattleObjectBuffDebuff? CreateBattleObjectBuffDebuffFromSkill(int aId, KySkillParamGrowth? aSkillParam,
        ref KySkillParamGrowth.Parameter aParam, int aUserId, EBuffDebuffArea aAreaType, int aShapeType, KyBattleBuffDebuffArea? aArea,
        int aCategory, ESkillSourceType sourceType, KyBattleHeroControl? aHeroControl)
    {
        var effect = (MASTER_CARD_ID)aParam.skillType;
        if (!EffectRules.IsLasting(effect)) return null;
        // The first value of a passive that fills the gauge is its rate.
        bool isEndless = aArea != null || aParam.param1 <= 0 || (effect == SKILL_ADD_SKILLPOW && sourceType == ESkillSourceType.Passive);
        // An entry tied to an area, or one whose param1 is not positive, gets no time limit of its
        // own. The strength is normally param2; the wing effect has it in param4, and the time
        // freeze takes 1, which changes nothing when multiplied.
        var entry = new KyBattleObjectBuffDebuff
        {
            Id = aId,
            UserId = aUserId,
            SenderId = aUserId,
            ParamLink = aSkillParam,
            SkillParam = aParam,
            Category = aCategory,
            BuffArea = aAreaType,
            LinkArea = aArea,
            sourceType = sourceType,
            Duration = isEndless ? KyBattleObjectBuffDebuff.Endless : aParam.param1,
            param = effect switch { SKILL_FALLEN_ANGEL_WING_EFFECT => aParam.param4, SKILL_HERO_FREEZE_TIME => 1, _ => aParam.param2 },
        };
        // The giver may have left or have no linked hero. The entry is made all the same, but
        // without the giver's bonuses, and a stored attack then has no owner.
        KyBattlePlayer? giver = KyBattlePlayerManager.GetBattlePlayerByUserId(aUserId);
        KyBattleHero? giverBody = giver is not null && giver.IsHeroControllerLinked() ? giver.m_heroLink : null;
        // Only a positive duration is scaled, so the marker for endless entries is not altered.
        if (entry.Duration > 0) entry.Duration *= GetDurationRatio(entry, giverBody, aHeroControl);
        // The giver's healing bonus is worked in once, here: a heal of 50 with a factor of 1.2 is
        // stored as 60.
        if (giverBody != null && EffectRules.IsHealOverTime(effect))
            entry.param = CalcBuffDebuffParam(entry.param, giverBody.GetBuffDebuffList(), EBuffDebuffPotencyType.SkillHeal);
        StoreAttack(entry, giverBody);
        return entry;
    }

    public static KyBattleLandBuffDebuff CreateBattleLandBuffDebuffFromSkill(int aId, int aSkillLinkId, KySkillParamGrowth? aSkillParam,
        KySkillParamGrowth.Parameter aParam, int aUserId, ESkillSourceType sourceType, KyBattleHeroControl? aHeroControl)
    {
        // A land size change can carry its own time in param4, which then goes before param1:
        // param1 = 10 and param4 = 6 last 6 seconds, while param4 = 0 leaves 10. If the time
        // chosen is not positive, the entry is endless. No resistance shortens it, unlike the
        // entries of heroes.
        bool hasCounter = aParam.skillType == (int)SKILL_HERO_LANDSIZE_CHANGE && aParam.param4 > 0;
        float seconds = hasCounter ? aParam.param4 : aParam.param1;
        return new KyBattleLandBuffDebuff
        {
            Id = aId,
            SkillLinkId = aSkillLinkId,
            UserId = aUserId,
            ParamLink = aSkillParam,
            SkillParam = aParam,
            sourceType = sourceType,
            Param = aParam.param2,
            Duration = seconds > 0 ? seconds : KyBattleObjectBuffDebuff.Endless,
        };
    }

    /// <summary>Gives a hero a lasting effect of its own, with its next id. Every client does so on its copy.</summary>
    /// <returns>whether the effect lasts</returns>
    public static bool GiveBuffDebuff(KyBattleHeroControl receiver, KySkillParamGrowth? skill, KySkillParamGrowth.Parameter effect,
        int giverId, ESkillSourceType source)
    {
        if (!EffectRules.IsLasting((MASTER_CARD_ID)effect.skillType)) return false;
        KyMasterDataCardSkillRecord? record = skill?.SkillParamLink;
        // Both must hold: the hero gave the effect to itself, and the skill is one of the passives
        // that run only once. The same passive given by somebody else is plain Personal.
        bool outlastsDeath = record is not null && giverId == receiver.UserId && IsRunOncePassive(record);
        EBuffDebuffArea area = outlastsDeath ? EBuffDebuffArea.PersonalPermanent : EBuffDebuffArea.Personal;
        // The entry cannot be none here, as creation refuses only effects that do not last and
        // those were sent back above. Without a skill row the category is 0, which AddStrongest
        // lets stand beside everything.
        receiver.Hero.AddBuffDebuff(CreateBattleObjectBuffDebuffFromSkill(receiver.Hero.GetBuffDebuffIndex(), skill, ref effect, giverId,
            area, record?.area_shape ?? 0, null, record?.category ?? 0, source, receiver));
        return true;
    }

    /// <summary>Nothing gives its entries back after a death.</summary>
    private static bool IsRunOncePassive(KyMasterDataCardSkillRecord record) => record.IsPermanencePassiveSkillId()
        || (MASTER_CARD_ID)record.id is HR_PASSIVE03 or HR_PASSIVE07 or HR_PASSIVE32 or HR_PASSIVE33 or HR_PASSIVE40 or HR_PASSIVE45
            or HR_PASSIVE50 or HR_PASSIVE56 or HR_PASSIVE57 or HR_PASSIVE65 or HR_PASSIVE66 or HR_PASSIVE67;

    /// <summary>
    /// Category 0 means no rivals, so such an entry is simply added. Otherwise the first rival
    /// found decides: it is replaced in its place or kept, and the list does not grow.
    /// </summary>
    private static void AddStrongest(KyBattleObjectBuffDebuff entry, List<KyBattleObjectBuffDebuff> list)
    {
        for (int i = 0; entry.Category != 0 && i < list.Count; i++)
        {
            // One skill's effects share its category, so only those that do the same thing are rivals.
            KyBattleObjectBuffDebuff rival = list[i];
            if (rival.Category != entry.Category || rival.BuffOrDebuff != entry.BuffOrDebuff || !DoTheSame(rival, entry)) continue;
            // Strength is a factor, so a stronger buff is the larger one and a stronger debuff the
            // smaller: 1.3 replaces 1.2 among buffs, 0.7 replaces 0.8 among debuffs. On a tie the
            // older entry stays.
            if (entry.BuffOrDebuff == EBuffOrDebuff.Buff ? entry.param > rival.param : entry.param < rival.param) list[i] = entry;
            return;
        }
        list.Add(entry);
    }

    /// <summary>
    /// Sharing one potency flag is enough, even between different effects, and all heals over time
    /// count as the same thing.
    /// </summary>
    private static bool DoTheSame(KyBattleObjectBuffDebuff one, KyBattleObjectBuffDebuff other) => one.EffectId == other.EffectId
        || (one.PotencyType & other.PotencyType) != 0
        || (EffectRules.IsHealOverTime(one.Effect) && EffectRules.IsHealOverTime(other.Effect));

    private static bool HoldsFor(KyBattleObjectBuffDebuff entry, ATK_ATTR attr, KyMasterDataCardSkillRecord? record)
    {
        // For the two attack types Param3 narrows the entry, and 0 means no narrowing. A skill
        // bonus always asks for the SKILL flag; with a filter it also needs a matching row, so it
        // does not count when the caller passes no record.
        int filter = (int)entry.Param3;
        return entry.PotencyType switch
        {
            EBuffDebuffPotencyType.AttrAttack => filter == 0 || HasAttackAttribute(attr, ElementOf((EAttributeType)filter)),
            EBuffDebuffPotencyType.SkillAttack =>
                HasAttackAttribute(attr, ATK_ATTR.SKILL) && (filter == 0 || (record is not null && record.IsMatchSkillFilterType(filter))),
            _ => true,
        };
    }

    /// <summary>
    /// The receiver's resistances and the giver's bonus multiply. A stun of 4 seconds against a
    /// ratio of 0.5 and a time cut of 0.8, from a giver with 1.25, lasts 4 × 0.5 × 0.8 × 1.25 = 2
    /// seconds.
    /// </summary>
    private static float GetDurationRatio(KyBattleObjectBuffDebuff entry, KyBattleHero? giver, KyBattleHeroControl? receiver)
    {
        // Without a receiving player the time stays as the skill has it, and the giver's bonus is
        // left out as well.
        if (receiver == null || receiver.BattlePlayer is not { } player) return 1;
        KyBattleHeroReal status = player.m_battleHeroReal;
        float ratio = entry.Effect switch
        {
            SKILL_STAN => status.TotalStunTimeRatio * (receiver.Hero.GetEnabledBuffDebuff(SKILL_STUN_TIMECUT)?.param ?? 1),
            SKILL_SILENT => status.TotalSilentTimeRatio,
            SKILL_DAMAGE_OVER_TIME => status.TotalPoisonTimeRatio,
            _ => 1,
        };
        // The bonus lengthens only debuffs put on others; one that a hero puts on itself keeps its
        // time.
        if (giver == null || giver == receiver.Hero || entry.BuffOrDebuff != EBuffOrDebuff.Debuff) return ratio;
        return ratio * (giver.GetEnabledBuffDebuff(SKILL_SELF_DEBUFF_TIME_UP)?.param ?? 1);
    }

    /// <summary>Entries that hurt keep the attack that they send when their time comes.</summary>
    private static void StoreAttack(KyBattleObjectBuffDebuff entry, KyBattleHero? giver)
    {
        var attack = new AttackParam { owner = giver, sender = giver };
        if (EffectRules.IsDamageOverTime(entry.Effect))
        {
            attack.attr = ATK_ATTR.DOT | ATK_ATTR.DAMAGE_HP_PER;
            // The giver's bonus goes into the stored attack alone: 5 with a factor of 1.2 is sent
            // as 6, while the entry's own param keeps 5.
            float strength = giver != null ? giver.GetEnabledBuffDebuff(SKILL_SELF_DAMAGE_OVER_TIME_UP)?.param ?? 1 : 1;
            attack.AddParam(0, entry.Param2 * strength, 0, 0, 0);
        }
        else if (entry.Effect == SKILL_HERO_LATE_HP_SET)
        {
            attack.attr = ATK_ATTR.DAMAGE_SET_HP_PER;
            attack.AddParam(0, entry.Param2, 0, 0, 0);
        }
        else if (entry.Effect is SKILL_BALLOON_FLY_DEAD or SKILL_RUN_CHAIN_SAW) attack.attr = ATK_ATTR.SUICIDE;
        else return;

        // Only the kinds handled above get this far; for other effects the method has returned and
        // the entry has no stored attack.
        attack.AddSkillSourceType(entry.sourceType);
        attack.SetSkillRecordId(entry.SkillId);
        // Only skills of type Card have a card to name; for the others the id is 0.
        attack.card_id = entry.ParamLink is { SkillType: KySkillParamGrowth.Type.Card } card ? card.DataId : 0;
        entry.additionalAttackParam = attack;
    }
}
