using common;
using Main.CacheData;
using Main.Competition;
using message;
using packet;
using static Main.Competition.ECompeWatchState;

namespace Game.Tests;

/// <summary>In the queue for a competition's battles, and out of it.</summary>
public sealed class RoomMatchingTests : RoomFixture
{
    private static CompeTopMatchingManager Matching => RoomVisit.Screen.m_matchingManager;

    /// <summary>The player is queued by himself a few seconds after the room has opened.</summary>
    private void Queue()
    {
        Visit.Begin(CompetitionState.STATE_BATTLE);
        Visit.Open();
        Assert.That(Visit.Moves, Is.Empty);
        Visit.Wait(6);
        Assert.That((Visit.Moves, Matching.IsEntryState()), Is.EqualTo(("EntryCompeBattle", true)));
    }

    [Test]
    public void Player_is_queued_as_long_as_the_room_is_shown()
    {
        Queue();
        Visit.Wait(20);
        Assert.That(Visit.Moves, Is.EqualTo("EntryCompeBattle EntryCompeBattle"), "a place is asked for again from time to time");
        Visit.Walk("tap Head/Rules\nuntil CompeDetailView/Board\nwait 30");
        Assert.That(Visit.Moves, Does.EndWith("EntryCompeBattle LeaveCompeBattle"));
        Visit.Walk("key Escape\nuntil CompeTopView/Head\nwait 30");
        Assert.That(Visit.Moves, Does.EndWith("LeaveCompeBattle EntryCompeBattle"));
        Visit.Walk("tap Footer/Leave\ngone CompeTopView");
        Assert.That(Visit.Moves, Does.EndWith("EntryCompeBattle LeaveCompeBattle LeaveCompetitionRoom"));
    }

    [Test]
    public void Entry_that_is_taken_back_before_its_answer_is_left_again()
    {
        Visit.Begin(CompetitionState.STATE_BATTLE);
        Visit.On<ReqEntryCompeBattle>(static _ => null);
        Visit.Open();
        Visit.Wait(6);
        bool isOut = false;
        using IDisposable stop = Matching.Stop(false).Subscribe(_ => isOut = true);
        Visit.Wait(1);
        Assert.That((Visit.Moves, isOut), Is.EqualTo(("EntryCompeBattle", false)));
        Visit.Reply(new ResEntryCompeBattle());
        Visit.Wait(1);
        Assert.That((Visit.Moves, isOut), Is.EqualTo(("EntryCompeBattle LeaveCompeBattle", true)));
        Visit.Wait(25);
        Assert.That(Visit.Moves, Is.EqualTo("EntryCompeBattle LeaveCompeBattle"), "nobody enters him again");
    }

    [TestCase(Result.ERROR_COMPE_ALREADY_END, "until @NETWORK.ERROR_COMPE_ALREADY_END\nwait 15\ntap ButtonOk\nuntil CompeTopView/Head")]
    [TestCase(Result.ERROR_COMPE_ALREADY_DISSOLVE, "until @NETWORK.ERROR_COMPE_ALREADY_DISSOLVE\nwait 15\ntap ButtonOk\ngone CompeTopView")]
    public void Refused_entry_is_told_and_a_room_that_is_gone_is_left(Result refusal, string walk)
    {
        Visit.Begin(CompetitionState.STATE_BATTLE);
        Visit.Refuse<ReqEntryCompeBattle>(refusal);
        Visit.Open();
        Visit.Wait(6);
        Visit.Walk(walk);
        Assert.That((Matching.IsDisplayMatching(), Visit.Moves), Is.Not.EqualTo((true, "EntryCompeBattle")));
    }

    [Test]
    public void Servers_end_of_the_search_is_told_and_a_late_leave_counts()
    {
        Queue();
        Visit.Push(new PshCompeBattle { type = PshCompeBattle.EventType.EVENT_DELETE });
        Visit.Walk("until @MAIN.TX_COMPE_TOP_MATCHING_FORCE_STOP\nwait 15\ntap ButtonOk\nwait 15\ntap Footer/Act\n"
            + "until @MAIN.TX_COMPE_TOP_MATCHING_START\nwait 15\ntap ButtonOk\nwait 15");
        Visit.Refuse<ReqLeaveCompeBattle>(Result.ERROR_COMPE_ALREADY_END);
        Visit.Walk("tap Footer/Cancel\nuntil @MAIN.TX_COMPE_TOP_MATCHING_STOP\nwait 15\ntap ButtonOk");
        Assert.That(Matching.IsDisplayMatching(), Is.False);
    }

    [Test]
    public void Watching_is_chosen_among_those_who_play_and_kept_with_the_room()
    {
        Queue();
        Visit.On<ReqGetCompeBattleAudience>(static _ => new ResGetCompeBattleAudience
        {
            entryInfoList =
            {
                new CompeBattleEntryInfo { userId = RoomVisit.FirstMember, lastEntryTime = RoomVisit.Now - 30 },
                new CompeBattleEntryInfo { userId = RoomVisit.FirstMember + 1, lastEntryTime = RoomVisit.Now - 3600 },
                new CompeBattleEntryInfo { userId = RoomVisit.FirstMember + 2, lastEntryTime = RoomVisit.Now - 30 },
            },
            audienceList = { new CompeAudienceInfo { userId = RoomVisit.FirstMember, audienceCnt = 10 } },
        });
        const string Choose = "tap Footer/Other\nuntil WatchSelectPlayer/Member 1002\nwait 15\ntap Member 1002/Choose\nwait 10\n";
        Visit.Walk("tap Footer/Cancel\nuntil @MAIN.TX_COMPE_TOP_MATCHING_STOP\nwait 15\ntap ButtonOk\nwait 15\n" + Choose);
        var list = Engine.SceneObject.FindFirst<CompeWatchPlayerList>()!;
        Assert.That(
            list.DataSource.Select(static row => (row.Profile?.userId ?? 0, row.CongestionIndex)),
            Is.EqualTo(new[] { (0, 0), (1000, 2), (1002, 0) }), "who has not played for long is not there");

        Main.Windows.WindowsManager.Instance.CloseWindow();
        Visit.Walk("gone WatchSelectPlayer");
        Assert.That(Visit.Moves, Does.EndWith("LeaveCompeBattle"), "a window that is closed for the player chooses nothing");

        Visit.Walk(Choose + "tap WatchSelectPlayer/Take\ngone WatchSelectPlayer\nwait 10");
        int watched = Visit.Asked.OfType<ReqEntryCompeBattleAsAudience>().Single().targetUserId;
        Assert.That((watched, Matching.IsDisplayWatch()), Is.EqualTo((1002, true)));
        Visit.Walk("tap Footer/Leave\ngone CompeTopView\nwait 30");
        Visit.Asked.Clear();
        Visit.Open();
        Visit.Wait(6);
        Assert.That(Visit.Moves, Is.EqualTo("EntryCompeBattleAsAudience"));
        ObservableUserData.CompeWatchInfo[RoomVisit.RoomId].Clear();
    }

    [TestCase(SelectedWait, false, true, true)]
    [TestCase(SelectedOnlyDisplay, false, true, false)]
    [TestCase(Unselected, true, false, false)]
    public void Announced_battle_is_entered_as_what_the_player_waits_for(
        ECompeWatchState choice, bool isListedAsAudience, bool isEntered, bool isAudience)
    {
        Visit.Begin(CompetitionState.STATE_BATTLE);
        Visit.Refuse<ReqPrepareBattle>(Result.ERROR_GAME_ROOM_LOST);
        Visit.Open();
        ObservableUserData.CompeWatchInfo[RoomVisit.RoomId].State = choice;
        var push = new PshCompeBattle { type = PshCompeBattle.EventType.EVENT_COMPLETE_MATCHING, battleRoomId = 99 };
        if (isListedAsAudience) push.audiences.Add(new structure.Profile { userId = RoomVisit.Me });
        Visit.Prepared.Clear();
        Visit.Push(push);
        Visit.Wait(0.5f);
        ObservableUserData.CompeWatchInfo[RoomVisit.RoomId].Clear();
        ReqPrepareBattle? asked = Visit.Prepared.SingleOrDefault();
        Assert.That(asked is not null, Is.EqualTo(isEntered));
        if (asked is null) return;
        Assert.That(
            (asked.battleType, asked.sourceId, asked.battleId, asked.isAudience),
            Is.EqualTo((BattleType.BATTLE_TYPE_COMPETITION, RoomVisit.RoomId, "99", isAudience)));
    }
}
