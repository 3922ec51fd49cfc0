using System.Reflection;
using Main.CacheData;
using message;
using Network.WebSocket;
using packet;
using structure;
using static Vandrix.KyBattleGuiResultInfoPlayer.EHonorButtonIndex;

namespace Game.Tests;

/// <summary>The screens after an online battle, over a loaded scene, with a game server that the test plays.</summary>
public sealed class ResultScreenTests
{
    private OnlineBattle _online = null!;
    private ScriptedSockets _server = null!;

    private BattleStage Battle => _online.Battle;
    private static KyBattleGuiResultInfo Board => KyBattleGuiResultInfo.Instance;
    private List<ReqRegistHonor> Honors => [.. _server.Got.Select(static packet => packet.rpc?.reqRegistHonor).OfType<ReqRegistHonor>()];

    [TearDown]
    public void End() => _online.Dispose();

    private static KyBattleGuiResultInfoPlayer RowOf(int userId) =>
        Board.m_resultInfoPlayerList.Single(row => row.BattlePlayerLink?.m_id == userId);

    private void Load(common.BattleType type = common.BattleType.BATTLE_TYPE_RANKING, EGroupId side = EGroupId.Blue)
    {
        _online = new OnlineBattle(side, type);
        _online.Until(() => _online.Manager.CanProcessPacket && KySceneManager.Instance.IsOpened(), "the battle has loaded");
        _online.Manager.Enabled = false;        // it would leave a battle whose relay has fallen silent
        ObservableSocket.Close();
        WebSocket.Transport = _server = new ScriptedSockets();
    }

    private void OpenBoard()
    {
        KyBattleGuiResultInfo.OpenResult();
        Battle.Until(KyBattleGuiResultInfo.IsOpen, "the board is open");
    }

    private static void Keep(ResFinishBattle answer) =>
        typeof(KyBattleGuiController)
            .GetField("m_battleResult", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(KyBattleGuiController.Instance, answer);

    private void AnswerHonor()
    {
        Battle.Until(() => Honors.Count > 0, "the marks are sent");
        var session = new Session { reqestId = _server.Ids.Last() };
        var rpc = new Rpc { resRegistHonor = new ResRegistHonor() };
        _server.Last.Client.Received(ScriptedSockets.Seal(new GamePacket { session = session, rpc = rpc }));
    }

    [Test]
    public void Rows_are_ranked_by_points_and_kills_and_the_own_teams_lands_come_first()
    {
        Load(side: EGroupId.Red);
        foreach ((int userId, int points, int kills) in new[] { (100, 900, 2), (101, 900, 3), (103, 1200, 0) })
            KyBattlePlayerManager.GetBattlePlayerByUserId(userId)!.m_battlePlayerScore
                .CopyFromBattleScoreStructure(new common.BattleScore { battleScore = points, killCount = kills });
        Battle.Capture(EGroupId.Blue, Battle.Lands[0], Battle.Lands[2]);
        Battle.Capture(EGroupId.Red, Battle.Lands[3], Battle.Lands[4]);
        Battle.Step(2);
        OpenBoard();

        string[] Names(int team) => [.. Board.m_goTeamRootList[team].GetComponentsInChildren<KyBattleGuiResultInfoPlayer>()
            .Select(static row => row.m_txtName.Text)];
        Assert.That(Names(0), Is.EqualTo(new[] { "Bot 1", "Bot 0" }));
        Assert.That(Names(1), Is.EqualTo(new[] { "Bot 3", "玩家" }));
        Assert.That(RowOf(103).m_txtResultPoint.Text, Is.EqualTo("1200pt"));
        Assert.That(KyBattleGuiResultInfoBaseDestruction.Instance.m_goBaseList.OrderBy(static marker => marker.Transform.SiblingIndex)
            .Select(static marker => marker.Name),
            Is.EqualTo(new[] { "D", "E", "B", "A", "C" }));
    }

    [Test]
    public void Marks_are_sent_once_but_none_for_bots_and_too_many_follows_keep_the_board_open()
    {
        Load();
        KyBattlePlayerManager.GetBattlePlayerByUserId(102)!.m_playerInfoLink!.isBot = false;
        KyBattlePlayerManager.GetBattlePlayerByUserId(103)!.m_playerInfoLink!.isBot = false;
        User own = ObservableUserData.User!;
        own.followNum = KyGameUtility.GetFollowLimit(0) - 1;
        OpenBoard();
        Board.OnClickNext();
        Assert.That(RowOf(own.userId).m_honorButtonList[(int)Good].TargetButtonList[0]!.Interactable, Is.False);

        Board.OnClickLikeIt();
        RowOf(103).OnButtonBad();
        Board.OnClickFollow();
        Board.OnClickNext();
        Assert.That((KyBattleGuiResultInfo.IsOpen(), Board.m_twtgtFollowLimit.m_goTarget!.ActiveSelf), Is.EqualTo((true, true)));

        Board.OnClickFollow();
        RowOf(101).OnButtonFollow();
        RowOf(103).OnButtonFollow();
        Board.OnClickNext();
        Board.OnClickNext();
        Battle.Until(() => Honors.Count > 0, "the marks are sent");
        Battle.Wait(1);
        ReqRegistHonor sent = Honors.Single();
        Assert.That(new[] { sent.followUserId, sent.goodUserId, sent.badUserId }, Is.EqualTo(new int[][] { [103], [102], [103] }));
        Assert.That(KyBattleGuiResultBattleRank.IsValid, Is.False, "the next panel waits for the answer");
    }

    [Test]
    public void Who_has_dropped_out_can_be_followed_but_neither_the_computer_nor_who_blocks_the_player()
    {
        Load();
        foreach (int userId in new[] { 102, 103 })
        {
            Player gone = KyBattlePlayerManager.GetBattlePlayerByUserId(userId)!.m_playerInfoLink!;
            (gone.isBot, gone.cpuLevel) = (true, 0);        // as the servers tell of a person who was not there at the end
        }
        ObservableUserData.BlockedId.Put(102);
        OpenBoard();
        Board.OnClickNext();
        Board.OnClickFollow();
        Assert.That(Board.m_resultInfoPlayerList.Where(static row => row.IsPushedFollow).Select(static row => row.BattlePlayerLink!.m_id),
            Is.EqualTo(new[] { 103 }));
    }

    [TestCase(BattleRank.BATTLE_RANK_S1, 2210, 310, "+310", "10/800", 0, false)]
    [TestCase(BattleRank.BATTLE_RANK_B, 1000, -520, "-520", "0/500", 1, true)]
    [TestCase(BattleRank.BATTLE_RANK_S9, 15040, 0, "0", "40/－", -1, false)]
    [TestCase(BattleRank.BATTLE_RANK_E, 100, 100, "+100", "0/200", 0, false)]
    public void A_ranked_battle_leads_through_rank_radar_and_missions_and_takes_the_new_record_home(
        BattleRank rank, int points, int gain, string gainText, string pointsText, int change, bool isWarned)
    {
        Load();
        var after = new User { userId = KyGameStatus.Instance.userId, battleRank = rank, battlePoint = points };
        Keep(new ResFinishBattle { user = after, addBattlePoint = gain });
        OpenBoard();
        Board.OnClickNext();
        Board.OnClickNext();
        AnswerHonor();

        Battle.Until(KyBattleGuiResultBattleRank.IsOpen, "the rank is shown");
        Battle.Wait(2);
        KyBattleGuiResultBattleRank panel = KyBattleGuiResultBattleRank.Instance;
        Assert.That((panel.m_txtAddBattlePoint.Text, panel.m_txtBattlePoint.Text), Is.EqualTo((gainText, pointsText)));
        Assert.That((Array.FindIndex(panel.m_goRankFlashList, static flash => flash.ActiveSelf), panel.m_goRankDownWarning.ActiveSelf),
            Is.EqualTo((change, isWarned)));

        Battle.Stage.Press(Key.Escape);
        Battle.Wait(2);
        Battle.Stage.Press(Key.Escape);
        Battle.Until(static () => KyBattleGuiResultRewardInfo.IsOpen(), "the missions are shown");
        KyBattleGuiResultRewardInfo.Instance.OnButtonRematch();
        Battle.Until(static () => KySceneManager.Instance.IsClosing(), "the battle is left");
        Assert.That((ObservableUserData.User, KyGameStatus.Instance.IsRequestRematch()), Is.EqualTo((after, true)));
    }

    [Test]
    public void A_custom_battle_sends_nothing_unmarked_and_shows_only_the_radar()
    {
        Load(common.BattleType.BATTLE_TYPE_CUSTOM);
        Battle.Own.BattlePlayer.m_battlePlayerScore.CopyFromBattleScoreStructure(new common.BattleScore { killCount = 4 });
        OpenBoard();
        Board.OnClickNext();
        Board.OnClickNext();
        Battle.Wait(3);

        KyBattleGuiResultRadarGraph radar = KyBattleGuiResultRadarGraph.Instance;
        Assert.That(radar.m_radarGraph.Values, Is.EqualTo(new[] { 0.1f, 0.1f, 1, 0.1f }));
        radar.OnButtonGoMain();
        Battle.Until(static () => KySceneManager.Instance.IsClosing(), "the battle is left", seconds: 1);
        Assert.That(Honors, Is.Empty);
    }

    [Test]
    public void Missions_are_listed_by_kind_and_state_and_stamped_when_the_battle_has_completed_them()
    {
        Load(common.BattleType.BATTLE_TYPE_ENJOY);
        (int Id, MASTER_MISSION_ID Kind, Mission.State State, int Total)[] missions =
        [
            (1, MASTER_MISSION_ID.TYPE_DAILY, Mission.State.RUNNING, 3), (2, MASTER_MISSION_ID.TYPE_DAILY, Mission.State.RECV_WAIT, 5),
            (3, MASTER_MISSION_ID.TYPE_WEEKLY, Mission.State.RUNNING, 2), (4, MASTER_MISSION_ID.TYPE_TUTORIAL, Mission.State.RUNNING, 4),
        ];
        KyMasterDataMission.Instance.m_masterData = new KyMasterDataMissionList
        {
            recordList = [.. missions.Select(static m =>
                new KyMasterDataMissionRecord { id = m.Id, type = (int)m.Kind, param0 = 5, count = 1, reward00 = 1 })],
        };
        var answer = new ResFinishBattle();
        answer.missionResults.AddRange(missions.Select(static m =>
            new Mission { missionType = Mission.Type.PERSONAL, missionId = m.Id, state = m.State, total = m.Total, add = 1 }));
        answer.missionResults.Add(new Mission { missionType = Mission.Type.PERSONAL, missionId = 99 });
        Keep(answer);

        KyBattleGuiResultRoot.StartResultSequence();
        Battle.Wait(1);
        KyBattleGuiResultRadarGraph.Instance.OnButtonNext();
        Battle.Wait(3);
        Assert.That(KyBattleGuiResultRewardInfo.Instance.GetComponentsInChildren<KyBattleGuiResultRewardCell>()
                .Select(static cell => (cell.m_txtValue.Text, cell.m_goTitle.ActiveSelf, cell.m_twtgtGet.m_goTarget!.ActiveSelf)),
            Is.EqualTo(new[] { ("4/5", true, false), ("2/5", true, false), ("5/5", true, true), ("3/5", false, false) }));
    }

    [Test]
    public void Each_grade_of_box_that_a_battle_brings_has_an_effect_of_its_own()
    {
        Load();
        List<string> effects = [];
        foreach (TimeReward.Type grade in Enum.GetValues<TimeReward.Type>())
        {
            var answer = new ResFinishBattle();
            answer.newTimeReward.Add(new TimeReward { type = grade });
            Keep(answer);
            KyBattleGuiGameCallManager.CallReward();
            Battle.Wait(0.2f);
            KyBattleGuiResultTimeReward call = KyBattleGuiGameCallManager.Instance.GetComponentsInChildren<KyBattleGuiResultTimeReward>()[^1];
            effects.AddRange(call.m_goEffectList.Where(static effect => effect.ActiveSelf).Select(static effect => effect.Name));
        }
        Assert.That(effects, Is.EqualTo(Enum.GetNames<TimeReward.Type>()));
    }
}
