/*
 * Checks what the account table derives from a player's experience: level, progress, challenge
 * panels, slots and the card bonus. Begin loads three levels whose experience figures are totals,
 * and the second test adds the parameters that hold the starting slots.
 */
namespace Game.Tests;

public sealed class AccountTests
{
    private TableStage _stage = null!;
    private KyMasterDataAccount _levels = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new TableStage();
        _levels = TableStage.Ready<KyMasterDataAccount, KyMasterDataAccountList, KyMasterDataAccountRecord>(
            new() { level = 1, panel = 4 }, new() { level = 2, exp = 100, panel = 5, tm_slot = 1, exp_ratio = 1.15f }, new() { level = 3, exp = 250, panel = 6 });
    }

    [TearDown]
    public void End() => _stage.Dispose();

    [TestCase(0, 1, 0, 100)]
    [TestCase(99, 1, 99, 100)]
    [TestCase(100, 2, 0, 150)]
    [TestCase(250, 3, 150, 150)]
    [TestCase(9999, 3, 150, 150)]
    public void Experience_gives_level_and_progress(int exp, int level, int acquired, int required)
    {
        // With 100 experience level 2 has just begun, and 250 - 100 = 150 lead to the next. The
        // last level shows its final step as full, 150 of 150, however much more there is. The
        // panels of the rows, 4 to 6, are the level plus 3.
        KyMasterDataAccount.LevelData data = _levels.GetLevelData(exp);
        Assert.That((data.level, data.acquiredExp, data.requireExp, _levels.ChallengePanel(exp)),
            Is.EqualTo((level, acquired, required, level + 3)));
    }

    [Test]
    public void Level_grants_slots_and_a_bonus()
    {
        TableStage.Ready<KyMasterDataAll, KyMasterDataAllList, KyMasterDataAllRecord>(
        [
            new() { name = "ACCOUNT_INIT_PARAM00", param6 = 5 }, new() { name = "ACCOUNT_INIT_PARAM01", param1 = 2 },
            .. new[] { "LEVEL_INITIAL", "LEVEL", "NUM", "NUM_R01", "NUM_R02", "NUM_R03", "NUM_R04", "NUM_R05", "NUM_R06", "NUM_R07", "NUM_R08", "NUM_R09" }
                .Select(static name => new KyMasterDataAllRecord { name = "CARD_LIMIT_UNLOCK_" + name }),
        ]);
        // 120 experience means level 2. Its tm_slot of 1 adds to the starting 2 and makes 3, and
        // the ratio 1.15 is shown as the 15 percent on top.
        var user = new structure.User { exp = 120 };
        Assert.That((_levels.TimeRewardSlot(user), _levels.DeckSlot(user), _levels.CardExpBonusText(user), KyMasterDataAccount.LEVEL_MAX),
            Is.EqualTo((3, 5, "15", 3)));
    }
}
