using Network.WebSocket;

namespace Game.Tests;

/// <summary>Until when missions run, and what they ask for.</summary>
public sealed class MissionTests
{
    private static readonly DateTime s_first = new(2026, 4, 1, 5, 0, 0);
    private EconomyStage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new EconomyStage();

    [TearDown]
    public void End() => _stage.Dispose();

    /// <param name="accepted">hours after the first day's start</param>
    /// <param name="start">days after it; -1 for no term</param>
    [TestCase(1, MASTER_MISSION_ID.LIMIT_TYPE_DAY, 1, 47.9, 1, 24, Description = "a mission for each day")]
    [TestCase(1, MASTER_MISSION_ID.LIMIT_TYPE_DAY, 1, 48, 2, 24)]
    [TestCase(7, MASTER_MISSION_ID.LIMIT_TYPE_DAY, 10, 24 * 8, 7, 240, Description = "terms that overlap")]
    [TestCase(7, MASTER_MISSION_ID.LIMIT_TYPE_HOUR, 3, 2.9, 0, 3)]
    [TestCase(7, MASTER_MISSION_ID.LIMIT_TYPE_HOUR, 3, 3, -1, 0)]
    [TestCase(7, MASTER_MISSION_ID.LIMIT_TYPE_DAY, 7, -0.1, -1, 0)]
    [TestCase(30, MASTER_MISSION_ID.LIMIT_TYPE_DAY, 20, 24 * 31, 30, 480, Description = "a term goes on after the mission's last day")]
    [TestCase(7, MASTER_MISSION_ID.LIMIT_TYPE_DAY, 7, 24 * 36, -1, 0)]
    [TestCase(0, MASTER_MISSION_ID.LIMIT_TYPE_DAY, 1, 24 * 99, 0, 24 * 30)]
    [TestCase(-1, MASTER_MISSION_ID.LIMIT_TYPE_DAY, 1, 0, 0, 24 * 30)]
    [TestCase(7, MASTER_MISSION_ID.LIMIT_NONE, 1, 24 * 8, 0, 24 * 30)]
    public void Term_is_that_in_which_the_mission_was_accepted(
        int rotation, MASTER_MISSION_ID unit, int length, double accepted, int start, int hours)
    {
        var mission = new KyMasterDataMissionRecord { start_day = s_first.Ticks, end_day = s_first.AddDays(30).Ticks, rotation_day = rotation, limit_type = (int)unit, limit_param = length };
        DateTime expected = s_first.AddDays(start);
        Assert.That(mission.Term(s_first.AddHours(accepted).ToUnixTime()),
            Is.EqualTo(start < 0 ? (DateTime.MinValue, DateTime.MinValue) : (expected, expected.AddHours(hours))));
    }

    [Test]
    public void Random_missions_last_for_the_day()
    {
        var mission = new KyMasterDataRandomMissionRecord { start_day = EconomyStage.In(-49) };
        Assert.That(mission.Term(0), Is.EqualTo((EconomyStage.Now.AddHours(-1), EconomyStage.Now.AddHours(23))));
    }

    [Test]
    public void Texts_name_what_there_is_to_do()
    {
        TableStage.Ready<KyMasterDataHero, KyMasterDataHeroList, KyMasterDataHeroRecord>(new KyMasterDataHeroRecord { id = 7, text_name = 1 });
        _stage.Texts(TEXT_GROUP_INDEX.HERO, "1=Kim");
        _stage.Texts(TEXT_GROUP_INDEX.MISSION, "1=For %param", "2=%param wins with %hero and %card in %limit days");
        var mission = new KyMasterDataMissionRecord { title_id = 1, info_id = 2, param0 = 5, param1 = 7, limit_param = 3 };
        Assert.That(mission.GetInfoText(), Is.EqualTo("5 wins with Kim and %card in 3 days"));
        Assert.That(new KyMasterDataMissionForAllRecord { info_id = 2, param0 = 5, param1 = 8 }.GetInfoText(),
            Is.EqualTo("5 wins with %hero and %card in %limit days"));
        Assert.That((mission.GetTitleTextAsGuildShortName("ABC"), mission.GetTitleTextAsGuildShortName("")),
            Is.EqualTo(("For ABC", "For --")));
        Assert.That(new KyMasterDataMissionRecord().GetInfoText(), Is.Empty);
    }
}
