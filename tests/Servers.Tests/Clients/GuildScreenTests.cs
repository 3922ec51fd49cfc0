using Main;
using Main.Battle.GuildRanking;
using Main.CacheData;
using Main.Common;
using Main.Community.UserGuild;
using Main.Sns.Follow;
using Main.Windows;
using Servers.Game.Guilds;
using Servers.Storage;

namespace Servers.Tests.Clients;

/// <summary>Three whole games share a guild, from its founding to its end. Each sees on its own screens what the others do.</summary>
public sealed class GuildScreenTests
{
    private const string ToGuilds = "tap SNSMenu/Community\ntap CommunityPanel/Guild\nuntil GuildMyGuildView/Create\nwait 20\n";
    private const string ToGuild = "tap Guilds/Harbour Choir\nuntil GuildTopView/Harbour Choir\nwait 20\n";

    private static string FindAndFollow(string name) => $"""
        tap SNSMenu/Community
        tap CommunityPanel/Find
        tap SearchUserView/Board/Name
        type {name}
        tap SearchUserView/Search
        tap {name}/Follow
        until FollowWindow/{name}
        wait 20
        tap FollowWindow/Deed
        gone FollowWindow
        wait 30
        tap CloseAll
        wait 45
        """;

    [Test]
    public void Open_pages_learn_who_has_come_and_gone()
    {
        using var party = new Party();
        Client[] clients = party.Start("Mira", "Odo");
        (int master, int member) = (clients[0].UserId, clients[1].UserId);
        int guild = 0;
        party.Servers.Game.Run(call => guild = Found(call, master).Id);
        party.Walk(clients[0], ToGuilds + "tap GuildMyGuildView/Migration\nuntil @MAIN.TX_GUILD_MYGUILD_ERR_MIGRATION_MSG\nwait 20\ntap ButtonOk\nwait 20");
        party.Servers.Game.Run(call => new Memberships(call).Join(call.Store.Guilds.Find(guild)!, member));
        party.Walk(clients[0], "tap GuildMyGuildView/Migration\nuntil GuildMigrationView/Harbour Choir\nwait 20\ntap ButtonClose\nwait 30");

        party.Walk(clients[0], ToGuild + "until MemberList/Odo\ntap ForMaster/Remove\nuntil GuildForceLeaveView/Odo\nwait 400");
        party.Servers.Game.Run(call =>
            new Memberships(call).End(call.Store.Guilds.Find(guild)!, call.Store.GuildTies.Find(guild, member)!, TieState.Left));
        party.Walk(clients[0], "tap ButtonClose\nuntil GuildTopView/Harbour Choir\ngone MemberList/Odo");
    }

    [Test]
    public void Who_waits_in_a_room_looks_at_friends_and_the_guilds_posts_without_closing_it()
    {
        using var party = new Party();
        Client[] clients = party.Start("Mira", "Odo");
        (Client host, Client guest) = (clients[0], clients[1]);
        party.Servers.Game.Run(call => Found(call, host.UserId));
        party.Walk(host, "tap ButtonBattle\ntap CreateRoom\ntap StageRow\ntap OpenRoom\nuntil CustomRoom/Mira");
        string number = RoomScreens.Type(host.Ask(static () => RoomScreens.Number));
        party.Walk(guest, $"tap ButtonBattle\ntap JoinRoom\n{number}\ntap RoomNumber/Enter\nuntil CustomRoom/Mira");

        const string ToFriends = "tap Bar/Card\ntap MyProfile/Friends\nuntil CommunityPanel/Guild\nwait 20\n";
        party.Walk(host, ToFriends + "tap CloseAll\nuntil CustomRoom/Odo\nwait 30");
        party.Walk(host, ToFriends + "tap CommunityPanel/Guild\nwait 20\n" + ToGuild
            + "tap ForMembers/TimeLine\nuntil TimeLineView/Tabs\nwait 30\ntap ButtonClose\nuntil CustomRoom/Odo\nwait 30");
        Assert.That(guest.Ask(static () => RoomScreens.Number), Is.Not.Empty, "the guest is still in the room");
    }

    [Test]
    public void Three_players_follow_each_other_found_join_post_expel_dissolve_and_block()
    {
        using var party = new Party();
        Client[] clients = party.Start("Mira", "Noor", "Odo");
        (Client mira, Client noor, Client odo) = (clients[0], clients[1], clients[2]);

        party.Walk((mira, FindAndFollow("Noor")), (noor, FindAndFollow("Odo")), (odo, FindAndFollow("Mira")));
        party.Walk(mira, "tap SNSMenu/Community\ntap CommunityPanel/Followers\nuntil FollowerListView/Odo\nwait 20\ntap CloseAll\nwait 45");

        party.Walk(mira, ToGuilds + """
            tap GuildMyGuildView/Create
            tap NameInput
            type Harbour Choir
            tap ShortNameInput
            type HC
            tap GuildCreateView/Submit
            until @MAIN.TX_GUILD_CREATE_SUCCESS_MSG
            wait 15
            tap ButtonOk
            until GuildTopView/Harbour Choir
            """);

        // Found among those that are recommended.
        const string Join = "tap Join\nuntil @MAIN.TX_GUILD_JOIN_SUCCESS_MSG\nwait 15\ntap ButtonOk\nwait 15\nuntil MemberList/Mira";
        party.Walk(odo, ToGuilds + $"tap GuildMyGuildView/Search\ntap Recommended/Harbour Choir\n{Join}");

        party.Walk(mira, "tap ButtonClose\nwait 30\n" + ToGuild + """
            until MemberList/Odo
            tap ForMaster/Remove
            until GuildForceLeaveView/Odo
            wait 20
            tap Members/Remove
            until GuildConfirmForceLeave/Odo
            wait 20
            hold 60 GuildConfirmForceLeave/Ok
            until @MAIN.TX_GUILD_FORCE_LEAVE_SUCCESS_MSG
            wait 15
            tap ButtonOk
            until GuildTopView/Harbour Choir
            gone MemberList/Odo
            """);

        // Who was removed learns of it as soon as he touches the guild.
        party.Walk(odo, """
            tap MemberList/Write
            tap GuildCommentInput/Comment
            type Hello
            tap GuildCommentInput/Save
            until @NETWORK.ERROR_GUILD_ALREADY_FORCE_LEAVE
            wait 15
            tap ButtonOk
            gone GuildTopView
            """);
        Assert.That(odo.Ask(static () => ObservableUserData.User!.guildList.Count), Is.Zero);

        // Found by a part of its name.
        party.Walk(noor, ToGuilds + $"tap GuildMyGuildView/Search\ntap Word\ntype choir\ntap Go\ntap Found/Harbour Choir\n{Join}");

        // A member's card leads to his guilds, and is not opened again over what lies below them.
        party.Walk(noor, """
            wait 20
            tap MemberList/Mira
            until FollowWindow/Mira
            wait 20
            tap FollowWindow/HC
            gone FollowWindow
            wait 45
            tap ButtonClose
            wait 60
            """);
        Assert.That(noor.Ask(static () => WindowsManager.Instance.IsActiveWindow()), Is.False);
        party.Walk(noor, $"tap Found/Harbour Choir\nuntil GuildTopView/Harbour Choir\n{Post("Who sings along?")}" + """

            until GuildTimeLinePanel/Who sings along?
            """);
        party.Walk(mira, """
            tap ForMembers/TimeLine
            until GuildTimeLinePanel/Who sings along?
            wait 20
            tap ButtonClose
            wait 45
            tap ButtonBattle
            tap CreateTeam
            until ArenaRoom/Mira
            tap Invite
            tap InviteBattleRoom/ToGuild
            until GuildConfirmSelectPost/Harbour Choir
            wait 20
            tap GuildConfirmSelectPost/Post
            gone GuildConfirmSelectPost
            """);
        party.Walk(noor, "tap Tabs/@MAIN.TX_MAIN_SNSVIEW_ROOT_FOLLOW\nwait 30\ntap Tabs/HC\nuntil GuildTimeLinePanel/@MAIN.TX_ARENA_WAITING_FRIEND_INVITE_TITLE_01");

        party.Walk(mira, "tap ButtonClose\nwait 45\ntap ButtonHome\nwait 45\n" + ToGuilds + """
            tap GuildMyGuildView/Dissolve
            tap Guilds/Dissolve
            until GuildConfirmDissolve/Harbour Choir
            wait 20
            hold 60 GuildConfirmDissolve/Ok
            until @MAIN.TX_GUILD_DISSOLVE_SUCCESS_MSG
            wait 15
            tap ButtonOk
            until GuildMyGuildView/Create
            """);
        Assert.That(mira.Ask(static () => ObservableUserData.User!.guildList.Count), Is.Zero);

        party.Walk(mira, """
            tap CloseAll
            wait 45
            tap SNSMenu/Community
            tap CommunityPanel/Followers
            tap Odo/Follow
            until FollowWindow/Odo
            wait 20
            tap FollowWindow/Menu
            wait 20
            tap FollowWindow/Block
            wait 45
            """);
        (int blocker, int blocked) = (mira.UserId, odo.UserId);
        party.Servers.Game.Run(call => Assert.That(call.Store.Follows.Has(blocked, blocker), Is.False));

        // The guild goes while a member still writes: he is told, and its time line is left.
        party.Walk(noor, "wait 30\n" + WriteAndPost("Hello?") + """

            until @NETWORK.ERROR_GUILD_DISSOLVED
            wait 15
            tap ButtonOk
            gone GuildTimeLinePanel
            """);
    }

    [Test]
    public void Older_posts_come_below_those_that_are_read_and_nothing_jumps()
    {
        const int Posts = 45;
        using var party = new Party();
        Client mira = party.Start("Mira")[0];
        int own = mira.UserId;
        party.Servers.Game.Run(call =>
        {
            GuildEntry guild = Found(call, own);
            for (int i = 0; i < Posts; i++) call.Store.GuildPosts.Add(guild.Id, 0, own, call.Now + i, new string('x', 1 + i * 3));
        });
        party.Walk(mira, ToGuilds + "tap Guilds/Harbour Choir\ntap ForMembers/TimeLine\nuntil GuildTimeLinePanel/Mira\nwait 30");

        List<int> counts = [];
        for (int pull = 0; pull < 4; pull++)
        {
            (int count, float place) = mira.Ask(static () =>
            {
                Panel.GetScrollRect()!.VerticalNormalizedPosition = 0;
                return (Panel.m_followList.DataSource.Count, Panel.GetScrollRect()!.Content!.AnchoredPosition.Y);
            });
            counts.Add(count);
            party.Step(40);
            Assert.That(mira.Ask(static () => Panel.GetScrollRect()!.Content!.AnchoredPosition.Y), Is.EqualTo(place).Within(1));
        }
        Assert.That(counts, Is.EqualTo(new[] { 20, 40, Posts, Posts }));
    }

    [Test]
    public void Whose_guild_is_gone_comes_back_to_the_time_line_of_follows()
    {
        using var party = new Party();
        Client mira = party.Start("Mira")[0];
        int own = mira.UserId;
        GuildEntry guild = null!;
        party.Servers.Game.Run(call => guild = Found(call, own));
        party.Walk(mira, "tap SNSMenu/TimeLine\ntap Tabs/HC\ntap GuildTimeLinePanel/Info\nuntil GuildTopView/Harbour Choir\nwait 20");
        party.Servers.Game.Run(call => new Game.Guilds.Memberships(call).Dissolve(guild));
        party.Walk(mira, """
            tap MemberList/Write
            tap GuildCommentInput/Comment
            type Hello
            tap GuildCommentInput/Save
            wait 15
            tap ButtonOk
            gone GuildTopView
            until FollowPanel/Post
            """);
        Assert.That(mira.Ask(static () => Panel.SceneObject.ActiveSelf), Is.False);
    }

    [Test]
    public void A_guild_that_is_gone_takes_no_other_ones_place()
    {
        using var party = new Party();
        Client[] clients = party.Start("Mira", "Noor");
        (Client mira, int own, int other) = (clients[0], clients[0].UserId, clients[1].UserId);
        GuildEntry second = null!;
        party.Servers.Game.Run(call =>
        {
            new Memberships(call).Join(Found(call, own), other);
            second = Found(call, other, "Second Boat");
        });
        party.Walk(mira, ToGuilds + ToGuild + "tap MemberList/Noor\nuntil FollowWindow/SB\nwait 20");
        party.Servers.Game.Run(call => new Memberships(call).Dissolve(second));
        party.Walk(mira, """
            tap FollowWindow/SB
            until @NETWORK.ERROR_GUILD_DISSOLVED
            wait 20
            tap ButtonOk
            wait 30
            until GuildTopView/Harbour Choir
            tap ForMaster/Edit
            until GuildCreateView
            """);
    }

    [Test]
    public void What_masters_have_answered_meanwhile_counts_at_once()
    {
        using var party = new Party();
        Client mira = party.Start("Mira")[0];
        int own = mira.UserId;
        GuildEntry[] guilds = [];
        party.Servers.Game.Run(call =>
        {
            guilds = [.. new[] { "First Boat", "Second Boat", "Third Boat", "Last Boat" }
                .Select(name => Found(call, FriendScreenTests.AddPerson(call, "Master"), name))];
            foreach (GuildEntry asked in guilds[..3]) call.Store.GuildTies.Put(new GuildTie(asked.Id, own, TieState.Requested, call.Now));
        });

        party.Walk(mira, ToGuilds + "tap GuildMyGuildView/Search\ntap Recommended/Last Boat\nuntil GuildTopView/Last Boat\nwait 20");
        party.Servers.Game.Run(call => call.Store.GuildTies.Put(new GuildTie(guilds[0].Id, own, TieState.Rejected, call.Now)));
        party.Walk(mira, "tap Join\nuntil @MAIN.TX_GUILD_JOIN_SUCCESS_MSG\nwait 15\ntap ButtonOk\nwait 20\ntap CloseAll\nwait 45");

        const string Invite = "tap Invite\ntap InviteBattleRoom/ToGuild\nuntil GuildConfirmSelectPost/Second Boat\nwait 20\n";
        party.Walk(mira, $"tap ButtonBattle\ntap CreateTeam\nuntil ArenaRoom/Mira\n{Invite}tap GuildConfirmSelectPost/Post\ngone GuildConfirmSelectPost\nwait 400");
        party.Servers.Game.Run(call => new Memberships(call).Join(guilds[1], own));
        party.Walk(mira, Invite);
        Assert.That(mira.Ask(static () => WindowsManager.Instance.Get<GuildConfirmSelectPost>()!.m_guildList.DataSource
            .Where(static row => row.GuildInfo.CanPost()).Select(static row => row.GuildInfo!.name).ToArray()), Is.EqualTo(new[] { "Last Boat", "Second Boat" }));
    }

    [Test]
    public void A_seat_that_has_become_free_can_be_given_at_once()
    {
        using var party = new Party();
        Client mira = party.Start("Mira")[0];
        int own = mira.UserId, member = 0;
        GuildEntry guild = null!;
        party.Servers.Game.Run(call =>
        {
            call.Tables.Parameter(vdx_Param_All_ID.GUILD_PARAM).param1 = 2;
            guild = Found(call, own);
            member = FriendScreenTests.AddPerson(call, "Noor");
            new Memberships(call).Join(guild, member);
            call.Store.GuildTies.Put(new GuildTie(guild.Id, FriendScreenTests.AddPerson(call, "Odo"), TieState.Requested, call.Now));
        });
        const string LetIn = "tap Answer/Approve\n";
        party.Walk(mira, ToGuilds + ToGuild + "tap ForMaster/Requests\nuntil GuildCheckEntryView/Odo\nwait 20\n" + LetIn
            + "until @NETWORK.ERROR_GUILD_MEMBER_CAPACITY_OVER\nwait 15\ntap ButtonOk\nwait 15");
        party.Servers.Game.Run(call => new Memberships(call).End(guild, call.Store.GuildTies.Find(guild.Id, member)!, TieState.Left));
        party.Walk(mira, LetIn + "gone GuildCheckEntryView/Odo\ntap ButtonClose\nuntil MemberList/Odo");
    }

    [Test]
    public void The_ranking_has_no_tab_left_for_a_guild_that_was_given_up_on_its_page()
    {
        using var party = new Party();
        Client mira = party.Start("Mira")[0];
        int own = mira.UserId;
        party.Servers.Game.Run(call =>
        {
            Found(call, own);
            call.Store.GuildTies.Put(new GuildTie(Found(call, call.AddRanked(5000), "First Boat").Id, own, TieState.Requested, call.Now));
        });
        party.Walk(mira, """
            tap ButtonBattle
            until Records/GuildRanking
            wait 30
            tap Records/GuildRanking
            tap Guilds/First Boat
            tap ToGuild
            tap Join
            until @MAIN.TX_GUILD_CANCEL_ENTRY_SUCCESS_MSG
            wait 15
            tap ButtonOk
            wait 20
            tap ButtonClose
            wait 30
            tap ButtonClose
            wait 30
            """);
        Assert.That(mira.Ask(static () => ((GuildRankingView)MainContentViewManager.Instance.CurrentView!).myGuildTab
            .Select(static tab => tab.button.Interactable).ToArray()), Is.EqualTo(new[] { true, false, false }));
    }

    [Test]
    public void A_guilds_posts_are_reached_from_its_page_also_after_a_battle()
    {
        using var party = new Party();
        Client mira = party.Start("Mira")[0];
        int own = mira.UserId, guild = 0;
        party.Servers.Game.Run(call => guild = Found(call, own).Id);
        mira.Do(guild, static guild =>
        {
            ObservableUserData.User!.guildList.Clear();                   // the record that comes with a battle's result has none
            GuildMenuManager.Instance.ShowTop(true, guild, null);         // as a mission does
        });
        party.Walk(mira, "until GuildTopView/Harbour Choir\nwait 20\ntap ForMembers/TimeLine\nuntil GuildTimeLinePanel/Harbour Choir");
    }

    internal static GuildEntry Found(Game.Call call, int master, string name = "Harbour Choir")
    {
        GuildEntry guild = call.Store.Guilds.Add(new GuildEntry
        {
            Name = name,
            ShortName = string.Concat(name.Where(char.IsAsciiLetterUpper)),
            Description = "",
            Notice = "",
            IconId = 1,
            JoinType = structure.Guild.JoinType.FREE,
            JoinRank = structure.BattleRank.BATTLE_RANK_F,
            HidesMembers = false,
            Master = master,
            Founded = call.Now,
        });
        new Game.Guilds.Memberships(call).Join(guild, master);
        return guild;
    }

    private static GuildTimeLinePanel Panel => MainControl.Instance.SNSViewControl.GuildTimeLine;

    private static string Post(string text) => "wait 20\ntap ForMembers/TimeLine\n" + WriteAndPost(text);

    private static string WriteAndPost(string text) => $"""
        tap GuildTimeLinePanel/Post
        until TweetInput
        wait 15
        tap TweetInput/Words
        type {text}
        key Escape
        wait 10
        tap TweetInput/Post
        """;
}
