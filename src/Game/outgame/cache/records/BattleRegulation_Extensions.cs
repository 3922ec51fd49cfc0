/*
 * Reads, writes, compares and copies the rules of a room, and carries them from table rows into
 * the arrays that a battle uses. FieldOf decides which value field a type uses, and both
 * ToFloatValue and SetValue go through it, so they agree on where a value is. FromCustomRuleList
 * turns rows into regulations, and WriteGameRules lays regulations out as numbers by their type.
 * The lookups on a list count a rule only while it is enabled.
 */
using common;
using static common.BattleRegulation.RegulationType;

namespace Vandrix;

/// <summary>Every kind of regulation keeps its value in one of three fields.</summary>
public static class BattleRegulation_Extensions
{
    private enum Field { None, Int, Float, Bool }

    public static float ToFloatValue(this BattleRegulation regulation) => FieldOf(regulation.type) switch
    {
        Field.Int => regulation.valueInt,
        Field.Float => regulation.valueFloat,
        Field.Bool => regulation.valueBool ? 1 : 0,
        _ => 0,
    };

    /// <summary>
    /// A whole-number field drops the fraction, so 2.9 becomes 2. A switch is on for exactly 1 and
    /// off for any other number. A type without a field ignores the value.
    /// </summary>
    public static void SetValue(this BattleRegulation regulation, float value)
    {
        Field field = FieldOf(regulation.type);
        // This type is switched by enabled while its valueBool stays true: 0 gives a rule that is
        // off, 1 one that is on. It must be tested before the fields, since FieldOf counts it
        // among the switches.
        if (regulation.type == SYSTEM_UPDATE_PROFILE) (regulation.enabled, regulation.valueBool) = (value == 1, true);
        else if (field == Field.Int) regulation.valueInt = (int)value;
        else if (field == Field.Float) regulation.valueFloat = value;
        else if (field == Field.Bool) regulation.valueBool = value == 1;
    }

    /// <summary>
    /// Two nulls are not the same. All three value fields count, also those the type does not use,
    /// and the options must be in the same order.
    /// </summary>
    public static bool IsSame(this BattleRegulation? regulation, BattleRegulation? target) =>
        regulation is not null && target is not null
        && regulation.type == target.type
        && regulation.enabled == target.enabled
        && regulation.valueBool == target.valueBool
        && regulation.valueFloat == target.valueFloat
        && regulation.valueInt == target.valueInt
        && regulation.options.SequenceEqual(target.options);

    /// <summary>A copy that shares nothing with it.</summary>
    public static BattleRegulationList ToCommon(this BattleRegulationList? aStructure) => YbUtility.Clone(aStructure) ?? new();

    /// <summary>
    /// The arms are tried from the top, so a type named early keeps its field even if a later range
    /// covers it. The ranges rest on the enum's numbers: a type added between two bounds takes that
    /// range's field.
    /// </summary>
    private static Field FieldOf(BattleRegulation.RegulationType type) => type switch
    {
        CARD_LEVEL_MIN or CARD_LEVEL_MAX or BATTLE_TIME or TEAM_MEMBERS => Field.Int,
        CARD_UR_NUM or CARD_SR_NUM or CARD_R_NUM or HERO_GENGER or SYSTEM_MAX_AUDIENCE => Field.Int,
        HERO_MEDAL or (>= CARD_TYPE and <= CARD_COMPETITION_LIMITED) => Field.Bool,
        (>= HERO_ATTCKER_LIMITED and <= TEAM_SAME_HERO_LIMITED) or (>= SYSTEM_BOT and <= SYSTEM_UPDATE_PROFILE) => Field.Bool,
        >= GAME_SPEED and <= TIME_AFTER_CONQUERED => Field.Float,
        _ => Field.None,
    };
}

/// <summary>Messages of both families carry the same kind of list.</summary>
public static class commonBattleRegulationList_Extensions
{
    public static BattleRegulationList ToStructure(this BattleRegulationList? aCommon) => aCommon.ToCommon();
}

/// <summary>The rules of a room, on their way from the tables and into a battle.</summary>
public static class BattleRegulationList_Extensions
{
    public static void ToCustomRuleValue(this BattleRegulationList regulationList) =>
        WriteGameRules(regulationList, KyGameStatus.Instance.customRuleValue);

    public static void ToCompeRuleValue(this BattleRegulationList regulationList) =>
        WriteGameRules(regulationList, KyGameStatus.Instance.compeRuleValue);

    /// <summary>Adds a regulation for each row.</summary>
    public static BattleRegulationList FromCustomRuleList(
        this BattleRegulationList regulationList, List<KyMasterDataArenaCustomRuleRecord> rules)
    {
        foreach (KyMasterDataArenaCustomRuleRecord row in rules)
        {
            var regulation = new BattleRegulation { enabled = true, type = (BattleRegulation.RegulationType)row.type };
            // Comes after enabled is set, because SetValue may switch the rule off again.
            regulation.SetValue(row.param);
            regulation.options.AddRange(row.options);
            regulationList.regulations.Add(regulation);
        }
        return regulationList;
    }

    /// <summary>None when the rule is off, or not in the list.</summary>
    public static BattleRegulation? Enabled(this BattleRegulationList regulationList, BattleRegulation.RegulationType type) =>
        regulationList.regulations.Find(rule => rule.enabled && rule.type == type);

    /// <summary>For the rules that are nothing but a switch.</summary>
    public static bool IsOn(this BattleRegulationList regulationList, BattleRegulation.RegulationType type) =>
        regulationList.Enabled(type) is { valueBool: true };

    public static int TeamSize(this BattleRegulationList regulationList) =>
        regulationList.Enabled(TEAM_MEMBERS)?.valueInt ?? KyMasterDataUtility.BATTLE_ROOM_TEAM_MEMBER_NUM;

    /// <summary>
    /// Without an enabled rule for the team size this is false; the default that TeamSize falls
    /// back on is not looked at.
    /// </summary>
    public static bool Is2on2(this BattleRegulationList regulationList) =>
        regulationList.regulations.Exists(static rule => rule is { type: TEAM_MEMBERS, valueInt: 2, enabled: true });

    /// <summary>
    /// Changes the given array in place. Types that the list lacks keep the number they had, and of
    /// two rules with one type the later wins.
    /// </summary>
    private static void WriteGameRules(BattleRegulationList list, float[] values)
    {
        foreach (BattleRegulation rule in list.regulations)
            if ((uint)rule.type < values.Length) values[(int)rule.type] = rule.enabled ? rule.ToFloatValue() : 0;
    }
}
