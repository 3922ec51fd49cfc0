/*
 * Checks that ConquestClock.Suit enables the TIME_AFTER_CONQUERED rule for teams of two, and for
 * teams of three only on a built stage.
 */
using common;
using Main.Battle.Common;
using static common.BattleRegulation.RegulationType;

namespace Game.Tests;

public sealed class ConquestClockTests
{
    [TestCase(2, false, true)]
    [TestCase(3, false, false)]
    [TestCase(3, true, true)]
    public void Rules_begin_with_it_where_a_team_can_take_all_lands_at_once(int teamSize, bool isOnBuiltStage, bool isOn)
    {
        using var stage = new TableStage();
        TableStage.Ready<KyMasterDataCustomRule, KyMasterDataCustomRuleList, KyMasterDataCustomRuleRecord>(
            new KyMasterDataCustomRuleRecord { type = (int)TIME_AFTER_CONQUERED, value00 = 3 });
        // The list receives this same object, so the assertion reads what Suit left in it. The
        // team size reaches Suit through the TEAM_MEMBERS rule beside it.
        var clock = new BattleRegulation { type = TIME_AFTER_CONQUERED };
        var rules = new BattleRegulationList();
        rules.regulations.AddRange([new BattleRegulation { type = TEAM_MEMBERS, valueInt = teamSize, enabled = true }, clock]);
        ConquestClock.Suit(rules, isOnBuiltStage);
        Assert.That(clock.enabled, Is.EqualTo(isOn));
    }
}
