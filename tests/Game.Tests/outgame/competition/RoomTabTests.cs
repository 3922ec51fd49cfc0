using common;
using Engine;
using Main.CacheData;
using Main.Competition;
using Main.Windows;
using message;
using Vandrix;
using static common.CompetitionState;
using static message.PshMemberListUpdate.EventType;

namespace Game.Tests;

/// <summary>The talk, the battles and the members of a competition's room.</summary>
public sealed class RoomTabTests : RoomFixture
{
    private const int Rival = RoomVisit.FirstMember + 1, Mate = RoomVisit.FirstMember + 2;

    private static CompeTopTabMenu Tabs => RoomVisit.Screen.m_tabMenu;

    /// <summary>What members have said.</summary>
    private static IEnumerable<string> Lines =>
        Tabs.m_chatList.DataSource.Where(static line => line.Type != ECompeChatType.System).Select(static line => line.Message);

    [TearDown]
    public void HearEverybody() => ObservableUserData.CompeMuteChat.Clear();

    private static ChatMessage Line(string text, CompetitionTeam team, int userId = Mate, int date = 1) =>
        new() { chatMessage = text, team = team, userId = userId, playerName = $"Member {userId}", date = date };

    private static PshMemberListUpdate Joined(CompeMemberProfile member) =>
        new() { eventType = EVENT_TYPE_MEMBERIN, memberInfo = member, blueMemberSize = 4, redMemberSize = 4 };

    private static CompeBattleLog Battle(int blue, int red) => new() { blueTeamLandCount = blue, redTeamLandCount = red };

    private void Open(CompetitionState phase)
    {
        Visit.Begin(phase);
        Visit.Open();
    }

    [TestCase(STATE_RECRUIT, false, "blue red all none")]
    [TestCase(STATE_BATTLE, false, "blue all none")]
    [TestCase(STATE_BATTLE, true, "blue red all none", Description = "an organiser who does not play")]
    public void Teams_talk_among_themselves_during_the_battles(CompetitionState phase, bool isOrganiser, string heard)
    {
        Visit.Begin(phase);
        if (isOrganiser)
        {
            Visit.Room.createUserId = RoomVisit.Me;
            Visit.Info.memberList[0].team = CompetitionTeam.TEAM_NONE;
        }
        Visit.Open();
        ObservableUserData.CompeMuteChat[RoomVisit.RoomId] = ListIntWrapper.Create([99]);
        Visit.Push(new PshSendChat
        {
            chatMessageList =
            {
                Line("blue", CompetitionTeam.TEAM_BLUE),
                Line("red", CompetitionTeam.TEAM_RED, Rival),
                Line("all", CompetitionTeam.TEAM_ALL),
                Line("muted", CompetitionTeam.TEAM_BLUE, 99),
                Line("none", CompetitionTeam.TEAM_NONE),
            },
        });
        Assert.That(Lines.Count(), Is.LessThan(2), "they come one after another");
        Visit.Wait(3);
        Assert.That(string.Join(' ', Lines), Is.EqualTo(heard));
    }

    [Test]
    public void Player_talks_to_the_team_and_hides_whom_he_does_not_want_to_read()
    {
        Open(STATE_BATTLE);
        for (int i = 0; i < 4; i++)
            Visit.Push(new PshSendChat { chatMessageList = { Line($"Hm {i}", CompetitionTeam.TEAM_BLUE, i % 2 == 0 ? Mate : Rival) } });
        Visit.Walk("tap Names/Chat\nwait 60\ntap Chat/Field\ntype On my way\ntap Chat/Send\nwait 20");
        ReqSendChat said = Visit.Asked.OfType<ReqSendChat>().Single();
        Assert.That((said.chatMessage, said.chatSendType, Tabs.m_inputChat.Text), Is.EqualTo(("On my way", ChatSendType.TYPE_TEAM, "")));
        Visit.Walk("tap Member 1002/Hide\nwait 20\ntap ButtonOk\nwait 10");
        Assert.That(Lines, Is.EqualTo(new[] { "Hm 1", "Hm 3" }));
        Assert.That(KySave.LoadHomeCompeMuteChat()[RoomVisit.RoomId].Data, Is.EqualTo(new[] { Mate }));
    }

    [Test]
    public void Who_is_hidden_says_nothing_more_either()
    {
        Open(STATE_RECRUIT);
        var talk = new PshSendChat();
        for (int i = 0; i < 8; i++) talk.chatMessageList.Add(Line($"Hm {i}", CompetitionTeam.TEAM_BLUE, i % 2 == 0 ? Mate : Rival));
        Visit.Push(talk);
        Visit.Walk("tap Member 1002/Hide\nwait 15\ntap ButtonOk");
        Visit.Wait(6);
        Assert.That(Lines, Is.EqualTo(new[] { "Hm 1", "Hm 3", "Hm 5", "Hm 7" }));
    }

    [Test]
    public void Full_chat_lets_go_of_the_oldest_lines_and_leaves_a_reader_in_peace()
    {
        Visit.Begin(STATE_RECRUIT);
        for (int i = 0; i < 120; i++) Visit.Info.recentChatList.Add(Line($"{i}", CompetitionTeam.TEAM_ALL, date: RoomVisit.Now - 200 + i));
        Visit.Open();
        CompeChatList list = Tabs.m_chatList;
        Visit.Step(5);
        Assert.That((Lines.First(), list.ScrollView!.VerticalNormalizedPosition), Is.EqualTo(("21", 0f)), "with the room's own line");
        list.ScrollView.VerticalNormalizedPosition = 0.5f;
        Visit.Step(5);
        int seen = list.GetFirstVisibleIndex(true);
        string read = list.DataSource[seen].Message;
        Visit.Push(new PshSendChat { chatMessageList = { Line("new", CompetitionTeam.TEAM_ALL) } });
        Visit.Wait(1);
        Assert.That((list.DataSource.Count, list.DataSource[list.GetFirstVisibleIndex(true)].Message), Is.EqualTo((100, read)));
    }

    [Test]
    public void Battles_that_wait_to_be_shown_are_not_shown_twice_after_a_reload()
    {
        Open(STATE_BATTLE);
        CompeBattleLog[] battles = [Battle(3, 1), Battle(2, 2), Battle(0, 4), Battle(1, 2)];
        var push = new PshCompeBattleLogUpdate();
        push.battleLog.AddRange(battles);
        Visit.Push(push);
        Visit.Info.battleLogList.AddRange(battles);
        RoomVisit.Screen.OnReturnFromOtherView().Subscribe();
        Visit.Wait(4);
        Assert.That(
            Tabs.m_battleLogList.DataSource.Select(static battle => (battle.ScoreBlue, battle.ScoreRed)),
            Is.EqualTo(new[] { (1, 2), (0, 4), (2, 2), (3, 1) }), "the newest first");
    }

    [Test]
    public void A_new_comment_is_announced_and_guilds_show_their_emblems_when_they_meet()
    {
        Open(STATE_BATTLE);
        Visit.Push(new PshCompeCommentUpdate { comment = "Bring a hat." });
        Visit.Wait(1);
        Assert.That(Tabs.m_chatList.DataSource.Last().Message,
            Is.EqualTo(KyMasterDataText.GetText(TEXT_ID_MAIN.TX_COMPE_TOP_TAB_UPDATE_COMMENT)));
        Visit.Push(new PshCompeBattleStart
        {
            blueGuildInfo = new CompeGuildInfo { name = "Weavers", shortName = "WVR", iconId = 1 },
            redGuildInfo = new CompeGuildInfo { name = "Millers", shortName = "MLR", iconId = 2 },
        });
        Visit.Walk("until WVR\nuntil MLR");
    }

    [Test]
    public void Members_come_and_go_in_the_order_of_their_joining()
    {
        Open(STATE_RECRUIT);
        CompeMemberProfile early = RoomVisit.Member(5, CompetitionTeam.TEAM_RED);
        for (int i = 0; i < 2; i++)
            Visit.Push(Joined(early));
        Visit.Push(new PshMemberListUpdate
        {
            eventType = EVENT_TYPE_MEMBEROUT,
            memberInfo = new CompeMemberProfile { userId = Mate },
            blueMemberSize = 3,
            redMemberSize = 4,
        });
        Visit.Walk("tap Names/Members\nwait 5");
        int[] members = [.. Tabs.m_memberList.DataSource.Select(static member => member.Profile.userId)];
        Assert.That(members, Is.EqualTo(new[] { 5, 1000, 1001, 1003, 1004, 1005, RoomVisit.Me }));
        Visit.Walk("until Entries/3\nuntil Entries/4");
    }

    /// <summary>After a look at a member's guild his card lies over the room again. Closing it brings the room up to date.</summary>
    [Test]
    public void Card_that_has_come_back_goes_with_the_room()
    {
        Open(STATE_RECRUIT);
        var card = new FollowWindow.OpenContext
        {
            user2 = Visit.Info.memberList[1].ToProfile(),
            cardInfoList = [.. ObservableUserData.Card.List().Take(4)],
            isRedisplay = true,
            onReturnAndCloseWindow = RoomVisit.Screen.OnReturnFromOtherView,
        };
        WindowsManager.Instance.Show<FollowWindow, FollowWindow.OpenContext, structure.Profile>(card, static _ => { });
        Visit.Wait(1);
        Visit.Refuse<ReqGetCompetitionInfo>(packet.Result.ERROR_COMPE_ALREADY_DISSOLVE);
        RoomVisit.Screen.OnConnect(false);
        Visit.Walk("until @NETWORK.ERROR_COMPE_ALREADY_DISSOLVE\nwait 15\ntap ButtonOk\ngone CompeTopView\nwait 60");
        Assert.That(WindowsManager.Instance.IsActiveWindow(), Is.False);
    }

    [Test]
    public void Tabs_fold_open_over_the_stage_and_keep_what_comes_meanwhile()
    {
        Open(STATE_RECRUIT);
        float folded = ((RectTransform)Tabs.Transform).Rect.Height;
        Visit.Walk("tap Names/Members\nwait 10\ntap Fold\nwait 2");
        Visit.Push(Joined(RoomVisit.Member(2000, CompetitionTeam.TEAM_RED)));
        Visit.Walk("wait 15\nuntil Pages/Member 1000");
        Assert.That(((RectTransform)Tabs.Transform).Rect.Height, Is.GreaterThan(folded * 1.5f));
        Assert.That(Tabs.m_memberList.DataSource, Has.Count.EqualTo(8));
        Visit.Walk("tap Fold\nwait 15");
        Assert.That(((RectTransform)Tabs.Transform).Rect.Height, Is.EqualTo(folded));
    }

    [Test]
    public void Who_leaves_while_the_tabs_fold_finds_them_alive_in_the_next_room()
    {
        Open(STATE_RECRUIT);
        Tabs.m_btnExpansion.Expand(true, false);
        Visit.Walk("key Escape\ngone CompeTopView\nwait 30");
        Open(STATE_RECRUIT);
        Visit.Push(Joined(RoomVisit.Member(5, CompetitionTeam.TEAM_RED)));
        Visit.Walk("tap Names/Members\nuntil Pages/Member 5");
    }
}
