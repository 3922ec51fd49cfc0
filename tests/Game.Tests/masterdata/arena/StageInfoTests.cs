/*
 * Checks the random choice of an arena stage and the names and sizes read from its row. Load only
 * has to create the table, since the look-ups are static methods that find it themselves. The
 * server clock is pinned in Begin, so opening times can be set a few ticks around now, and it is
 * put back in End.
 */
using Network.WebSocket;

namespace Game.Tests;

public sealed class StageInfoTests
{
    private TableStage _stage = null!;
    private long _now;

    [SetUp]
    public void Begin()
    {
        _stage = new TableStage();
        ServerDateTime.SetServerUnixTime(1_700_017_200);
        _now = ServerDateTime.Now().Ticks;
    }

    [TearDown]
    public void End()
    {
        ServerDateTime.SetServerUnixTime(0);
        _stage.Dispose();
    }

    private static void Load(params KyMasterDataArenaStageInfoRecord[] rows) =>
        TableStage.Ready<KyMasterDataArenaStageInfo, KyMasterDataArenaStageInfoList, KyMasterDataArenaStageInfoRecord>(rows);

    [TestCase(1, 1, 0, 0, true)]
    [TestCase(0, 1, 0, 0, false)]
    [TestCase(1, 0, 0, 0, false)]
    [TestCase(1, 2, 0, 0, false, Description = "for staff only")]
    [TestCase(1, 3, 0, 5, true, Description = "opens just now")]
    [TestCase(1, 3, -5, 0, true, Description = "closes just now")]
    [TestCase(1, 3, 1, 5, false)]
    [TestCase(1, 3, -5, -1, false)]
    public void Chance_draws_only_stages_that_everybody_can_choose(int random, int custom, int opens, int closes, bool isDrawn)
    {
        // Both flags must allow the stage. A custom_flg of 1 lets it be drawn, 2 does not, and 3
        // does so from custom_startdt to custom_enddt, both included. Offsets are ticks.
        Load(new KyMasterDataArenaStageInfoRecord { id = 1, random_flg = random, custom_flg = custom, custom_startdt = _now + opens, custom_enddt = _now + closes });
        // The row leaves team_members unset, which makes it a stage for three and not for two.
        Assert.That(KyMasterDataArenaStageInfo.GetRecordByRandom(3)?.id, Is.EqualTo(isDrawn ? 1 : null));
        Assert.That(KyMasterDataArenaStageInfo.GetRecordByRandom(2), Is.Null);
    }

    [Test]
    public void Chance_draws_all_stages_equally_often()
    {
        // The ids run from 0 to 2 so that they can serve as indexes into the counts.
        Load([.. Enumerable.Range(0, 3).Select(static id => new KyMasterDataArenaStageInfoRecord { id = id, random_flg = 1, custom_flg = 1, team_members = 2 })]);
        int[] drawn = new int[3];
        for (int i = 0; i < 3000; i++) drawn[KyMasterDataArenaStageInfo.GetRecordByRandom(2)!.id]++;
        // A fair draw gives about 1000 each with a standard deviation near 26, so the margin of
        // 100 is almost four deviations and chance will rarely break it.
        Assert.That(drawn, Is.All.InRange(900, 1100));
    }

    [Test]
    public void Stages_say_how_many_play_and_what_their_pictures_are_called()
    {
        // Id 5 appears twice and the first row answers, with two players and camera 1. The unknown
        // stage 6 is simply not two on two.
        Load(new() { id = 5, team_members = 2, camera_id = 1 }, new() { id = 5 }, new() { id = 999 });
        Assert.That((KyMasterDataArenaStageInfo.Is2on2Stage(5), KyMasterDataArenaStageInfo.Is2on2Stage(999), KyMasterDataArenaStageInfo.Is2on2Stage(6)), Is.EqualTo((true, false, false)));
        // Numbers are padded to two digits, and longer ones stay whole.
        Assert.That((KyMasterDataArenaStageInfo.GetById(5)!.Banner, KyMasterDataArenaStageInfo.GetById(999)!.Banner),
            Is.EqualTo(("Banner/banner_st_05", "Banner/banner_st_999")));
        Assert.That(KyMasterDataArenaStageInfo.GetById(5)!.CameraEventAnimationName,
            Is.EqualTo("Camera/ch_cam_anim_gamestart_Blue_Event_01"));
    }
}
