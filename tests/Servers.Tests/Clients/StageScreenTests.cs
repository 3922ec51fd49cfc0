namespace Servers.Tests.Clients;

/// <summary>Whole games show each other the stages that their players have built.</summary>
public sealed class StageScreenTests
{
    private const string FoundGuild = """
        tap SNSMenu/Community
        tap CommunityPanel/Guild
        tap GuildMyGuildView/Create
        tap NameInput
        type Pier Builders
        tap ShortNameInput
        type PB
        tap GuildCreateView/Submit
        until @MAIN.TX_GUILD_CREATE_SUCCESS_MSG
        wait 15
        tap ButtonOk
        until GuildTopView/Pier Builders
        wait 20
        tap CloseAll
        wait 45
        """;

    private const string PostStage = """
        tap StageMakerMenu/Lists
        tap StageLists/Published
        tap StageRow(Clone)
        tap StageDetail/Post
        tap InviteBattleRoom/ToGuild
        until GuildConfirmSelectPost/Pier Builders
        wait 20
        tap GuildConfirmSelectPost/Post
        gone GuildConfirmSelectPost
        wait 20
        """;

    private const string EnterRoomOutOfPosts = """
        tap SNSMenu/TimeLine
        wait 30
        tap Tabs/PB
        tap GuildTimeLinePanel/@MAIN.TX_MAIN_SNSVIEW_ROOT_JOIN_BATTLE
        tap SearchRoom/Enter
        tap StageDetail/Play
        until CustomRoom/Ben
        wait 30
        """;

    /// <summary>From the room in which the player waits.</summary>
    private const string ToStageOutOfPosts = """
        tap Bar/Card
        tap MyProfile/Friends
        tap CommunityPanel/Guild
        tap Guilds/Pier Builders
        until GuildTopView/Pier Builders
        wait 20
        tap ForMembers/TimeLine
        until TimeLineView/Tabs
        wait 30
        tap GuildTimeLinePanel/@MAIN.TX_MAIN_SNSVIEW_ROOT_OPEN_STAGEMAKER_DETAIL
        until StageDetail/Windmill pier
        wait 20
        """;

    [Test]
    public void One_publishes_a_stage_and_another_finds_it_by_a_tag_fights_the_first_on_it_likes_it_and_watches_the_replay()
    {
        using var party = new Party();
        if (party.Start("Anna", "Ben") is not [var anna, var ben]) throw new InvalidOperationException();
        party.Publish(anna, "Windmill pier", ground: "harbour");
        party.Walk(ben, """
            tap SNSMenu/StageMaker
            tap StageMakerMenu/Search
            tap Recommended/Windmill pier
            until StageDetail/Play
            wait 20
            tap ButtonClose
            wait 30
            tap StageSearch/ByTags
            tap EditTags/#Maze
            tap EditTags/Submit
            tap Found/Windmill pier
            tap StageDetail/Play
            tap BattleTime/Switch
            tap BattleTime/Minus
            tap BattleTime/Minus
            tap OpenRoom
            until CustomRoom/Ben
            tap Invite
            tap InviteBattleRoom/Share
            wait 30
            tap ButtonOk
            tap Window/Close
            gone InviteBattleRoom
            """);
        party.Walk(anna, $"""
            tap ButtonClose
            link {ben.Ask(static () => Application.Machine.Clipboard).Split('\n')[^1]}
            tap SearchRoom/Enter
            tap StageDetail/Play
            until CustomRoom/Ben
            wait 30
            """);
        party.Walk(ben, "tap StartAnyway");
        party.Begin([anna, ben]);
        Assert.That(BattleOn(anna), Is.EqualTo(BattleOn(ben)).And.StartsWith("Windmill pier"));
        string[] ends = party.PlayToEnd(anna, ben);
        Assert.That(ends.Distinct().Count(), Is.EqualTo(1));

        party.Walk(ben, "tap Results/Next until StageRating/Windmill pier\nwait 15\ntap StageRating/Like\nwait 5");
        party.GoHome(anna, ben);
        party.Walk(anna, "tap SNSMenu/StageMaker\ntap StageMakerMenu/Lists\ntap StageLists/Published\nuntil Windmill pier/1");

        party.Servers.Replays.Flush();
        ben.Do(static () =>
        {
            KyStageMakerBattleStageDataManager.Instance.BattleStageIdList.Clear();
            Wires.WebDelay = 1;
        });
        party.Walk(ben, "tap ButtonBattle\ntap ButtonClose until Records/Replays\ntap Records/Replays\ntap Play\nkey Escape\nwait 15");
        Assert.That(ben.Ask(static () => Main.Common.MainContentViewManager.Instance.CurrentView is Main.Battle.Replay.ReplayView), "nobody leaves before the stage is there");
        ben.Do(static () => Wires.WebDelay = 0);
        party.UntilAll([ben], static () => KyBattleGuiBattleWatch.IsShow() && WholeGame.IsFighting, "the replay runs", 60);
        Assert.That(BattleOn(ben), Does.StartWith("Windmill pier"));
        ben.Do(static () => KyBattleGuiBattleWatch.Instance.SpeedControlSlider.Value = 6);
        Assert.That(party.PlayToEnd(ben), Is.EqualTo(ends[..1]));

        // The only replay follows itself.
        party.Walk(ben, "tap Following");
        party.UntilAll([ben], static () => !WholeGame.IsFighting, "the next one loads");
        party.UntilAll([ben], static () => KyBattleGuiBattleWatch.IsShow() && WholeGame.IsFighting, "it runs", 60);
        Assert.That(BattleOn(ben), Does.StartWith("Windmill pier"));
    }

    [Test]
    public void A_stage_and_a_room_on_it_that_are_posted_to_a_guild_are_opened_by_another_member()
    {
        using var party = new Party();
        if (party.Start("Anna", "Ben") is not [var anna, var ben]) throw new InvalidOperationException();
        party.Walk(anna, FoundGuild);
        party.Walk(ben, """
            tap SNSMenu/Community
            tap CommunityPanel/Guild
            tap GuildMyGuildView/Search
            tap Recommended/Pier Builders
            tap Join
            until @MAIN.TX_GUILD_JOIN_SUCCESS_MSG
            wait 15
            tap ButtonOk
            until MemberList/Anna
            wait 20
            tap CloseAll
            wait 45
            """);
        party.Publish(anna, "Windmill pier", ground: "harbour");
        party.Walk(anna, PostStage);
        party.Walk(anna, """
            tap StageDetail/Play
            tap OpenRoom
            until CustomRoom/Anna
            tap Invite
            tap InviteBattleRoom/ToGuild
            until GuildConfirmSelectPost/Pier Builders
            wait 20
            tap GuildConfirmSelectPost/Post
            gone GuildConfirmSelectPost
            """);

        party.Walk(ben, EnterRoomOutOfPosts);
        party.Walk(anna, "until CustomRoom/Ben");
        party.Walk(ben, $"{ToStageOutOfPosts}\ntap StageDetail/TryIt");
        party.UntilAll([ben], static () => WholeGame.IsFighting, "Ben tries the stage", 60);
        Assert.That(BattleOn(ben), Does.StartWith("Windmill pier"));
        party.Walk(anna, "gone CustomRoom/Ben");            // nobody waits for who is elsewhere

        party.Walk(ben, "tap MenuButton\ntap ConfigMenu/Leave\nuntil StageMakerMenu/Lists within 3000\nwait 30\ntap ButtonClose");
        party.Walk(ben, EnterRoomOutOfPosts);
        party.Walk(anna, $"until CustomRoom/Ben\n{ToStageOutOfPosts}\ntap StageDetail/TryIt");
        party.Walk(ben, "until @MAIN.TX_ARENA_WAITING_MSG_01\ntap ButtonOk\nuntil PlayRanked");
        party.UntilAll([anna], static () => WholeGame.IsFighting, "the room's host tries the stage", 60);
    }

    [Test]
    public void Cross_leads_out_of_a_second_room_and_not_into_the_first_one(
        [Values("CreateTeam\nuntil ArenaRoom/Anna", "CreateRoom\ntap StageRow\ntap OpenRoom\nuntil CustomRoom/Anna")] string firstRoom,
        [Values("", "tap ButtonClose until TimeLineView/Tabs\nwait 30\n")] string wayToCross)
    {
        using var party = new Party();
        Client anna = party.Start("Anna")[0];
        party.Walk(anna, FoundGuild);
        party.Publish(anna, "Windmill pier", ground: "harbour");
        party.Walk(anna, $"{PostStage}\ntap ButtonClose until ButtonBattle\ntap ButtonBattle\ntap {firstRoom}\nwait 30");
        party.Walk(anna, $"{ToStageOutOfPosts}\ntap StageDetail/Play\ntap OpenRoom\nuntil CustomRoom/Anna\nwait 30");
        party.Walk(anna, $"{wayToCross}tap CloseAll\nuntil PlayRanked\nwait 30");
        Assert.That(anna.Ask(static () => RoomScreens.Number), Is.Empty);
    }

    /// <summary>What is fought on, of how many pieces it is made, and by how many heroes.</summary>
    private static string BattleOn(Client client) => client.Ask(static () =>
    {
        KyGameStatus.StageMakerStageData stage = KyGameStatus.Instance.stageMakerStageData;
        int pieces = KyStageMakerBuildManager.Instance.CreateStageSaveData().stageItem.Length;
        return $"{stage.ClientStageInfo!.stageInfo!.stageName} {pieces} {WholeGame.Places().Count}";
    });
}
