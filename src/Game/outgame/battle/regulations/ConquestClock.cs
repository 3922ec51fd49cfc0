using common;
using static common.BattleRegulation.RegulationType;

namespace Main.Battle.Common;

/// <summary>
/// The rule under which a match goes on, by a faster clock, while a team holds all lands. Two a side on three lands, and five a side on
/// five, that can be after nine seconds, before anybody has fought, so a list of rules begins with it there. What the player has set himself
/// stays, for teams of any size.
/// </summary>
internal static class ConquestClock
{
    /// <summary>Who has set the rule. It is kept with the rule, in the field for whole numbers, which has no other use there.</summary>
    private enum Setter { Nobody, TeamSize, Player }

    /// <summary>After the size of the teams has changed, or may have.</summary>
    public static void Suit(BattleRegulationList rules)
    {
        if (Find(rules) is not { } clock) return;
        var setter = (Setter)clock.valueInt;
        bool isUsualSize = rules.TeamSize() == KyMasterDataUtility.BATTLE_ROOM_TEAM_MEMBER_NUM;
        if (!isUsualSize && !clock.enabled && setter == Setter.Nobody) Set(clock, isOn: true, Setter.TeamSize);
        else if (isUsualSize && setter == Setter.TeamSize) Set(clock, isOn: false, Setter.Nobody);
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
