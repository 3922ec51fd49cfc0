using common;
using static common.BattleRegulation.RegulationType;

namespace Main.Battle.Common;

/// <summary>
/// The rule under which a match goes on, by a faster clock, while a team holds all lands. Two a side, and where the lands lie as close as on
/// stages that players have built, that can be after nine seconds, before anybody has fought, so a list of rules begins with it there. What the
/// player has set himself stays everywhere.
/// </summary>
internal static class ConquestClock
{
    /// <summary>Who has set the rule. It is kept with the rule, in the field for whole numbers, which has no other use there.</summary>
    private enum Setter { Nobody, Beginning, Player }

    /// <summary>After the stage or the size of the teams has changed, or may have.</summary>
    public static void Suit(BattleRegulationList rules, bool isOnBuiltStage)
    {
        if (Find(rules) is not { } clock) return;
        var setter = (Setter)clock.valueInt;
        bool isNeeded = isOnBuiltStage || rules.Is2on2();
        if (isNeeded && !clock.enabled && setter == Setter.Nobody) Set(clock, isOn: true, Setter.Beginning);
        else if (!isNeeded && setter == Setter.Beginning) Set(clock, isOn: false, Setter.Nobody);
    }

    /// <summary>The player has changed the rule.</summary>
    public static void Leave(BattleRegulationList rules)
    {
        if (Find(rules) is { } clock) clock.valueInt = (int)Setter.Player;
    }

    private static BattleRegulation? Find(BattleRegulationList rules) =>
        rules.regulations.Find(static rule => rule.type == TIME_AFTER_CONQUERED);

    private static void Set(BattleRegulation clock, bool isOn, Setter setter)
    {
        clock.enabled = isOn;
        clock.valueInt = (int)setter;
        clock.SetValue(KyMasterDataCustomRule.Instance.GetRecordByType((int)clock.type)!.DefaultValue());
    }
}
