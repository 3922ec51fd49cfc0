/*
 * Checks two look-ups around single challenges: a board found by hero and number, and a rule text
 * filled with numbers from its row. TableStage is made anew for each test, because loaded tables
 * and texts are reached through static members.
 */
namespace Game.Tests;

public sealed class ChallengeTests
{
    private TableStage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new TableStage();

    [TearDown]
    public void End() => _stage.Dispose();

    [Test]
    public void Boards_belong_to_heroes()
    {
        // The second row swaps 40 and 15, so mixed-up arguments would give stage 2. The third
        // repeats the first key, and the first row wins.
        KyMasterDataSingleChallenge challenges = TableStage.Ready<KyMasterDataSingleChallenge, KyMasterDataSingleChallengeList,
            KyMasterDataSingleChallengeRecord>(
            new() { hero_id = 40, challenge_no = 15, stage_id = 1 }, new() { hero_id = 15, challenge_no = 40, stage_id = 2 }, new() { hero_id = 40, challenge_no = 15, stage_id = 3 });
        Assert.That((challenges.GetRecordByKey(40, 15)?.stage_id, challenges.GetRecordByKey(40, 16)),
            Is.EqualTo((1, (KyMasterDataSingleChallengeRecord?)null)));
    }

    [Test]
    public void Rules_are_told_with_their_numbers()
    {
        const string Asset = "MasterData/vdx_Text_Challenge_cn_t";
        _stage.Put(Asset, new KyMasterDataTextList { recordList = [new KyMasterDataTextRecord { key = 5, text = "{0} times skill {1}" }] });
        _ = new SceneObject("Texts", typeof(KyMasterDataText));
        KyMasterDataText.RequestLoad(TEXT_GROUP_INDEX.CHALLENGE);
        _stage.Step(2);
        // Placeholders start at the second parameter: rule_param_2 fills {0} and rule_param_3
        // fills {1}.
        Assert.That(new KyMasterDataSingleChallengeRecord { rule_text_id = 5, rule_param_2 = 3, rule_param_3 = 10 }.GetRuleText(),
            Is.EqualTo("3 times skill 10"));
    }
}
