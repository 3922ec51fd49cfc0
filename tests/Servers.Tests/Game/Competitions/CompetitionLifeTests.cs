/*
 * Runs whole competitions against the test servers, from the paid request through battles and
 * counting to prizes or a refund. A test usually has the organiser create a room, fills it, moves
 * the clock past Delay to open the battles, plays with Play (or with Match, End and Report where
 * it must step in between) and passes Length and Counting before it reads the result. That order
 * matters, since the same request is answered differently in each stage. In a filled room players
 * 0 to 2 are blue and 3 to 5 red, and many expected numbers rest on this.
 */
using common;
using message;
using Servers.Game;
using Servers.Game.Competitions;
using Servers.Relay;
using static packet.Result;

namespace Servers.Tests;

/// <summary>The battles of a competition, and what comes of it.</summary>
public sealed class CompetitionLifeTests : CompetitionFixture
{
    private const int Energy500 = 22, SilverBox = 32, FiveCardTickets = 62;

    /// <summary>
    /// Who reports a battle, and when: besides the plain FromAll, nobody does, all do so after a
    /// restart, players[0] was absent, or players[0] reports before the end.
    /// </summary>
    public enum Reports { FromAll, FromNobody, AfterRestart, FirstFromDeserter, FirstTooEarly }

    [Test]
    public void Those_in_the_room_hear_of_its_new_comment_and_of_its_beginning()
    {
        int room = Organiser.Ask(Wish()).roomId;
        TestClient guest = Fill(room)[0];
        guest.Ask(new ReqGetCompetitionInfo { roomId = room });
        Organiser.Ask(new ReqEditCompetitionComment { roomId = room, comment = "Bring a hat." });
        PassMinutes(Delay);
        List<Protocol.Record> told = guest.TakeRoomPushes();
        Assert.That(told.OfType<PshCompeCommentUpdate>().Single().comment, Is.EqualTo("Bring a hat."));
        Assert.That(told.OfType<PshCompeBattleStart>().Single().competitionRoomId, Is.EqualTo(room));
    }

    /// <summary>
    /// Blue wins 3 to 2, but the best score, 600, belongs to players[5] of the losing team, so the
    /// prizes for winning and for scoring must go to different people.
    /// </summary>
    [Test]
    public void Winners_get_each_prize_once()
    {
        int room = Organiser.Ask(Wish()).roomId;
        List<TestClient> players = Fill(room);
        AssertRefused(players[0], new ReqEntryCompeBattle { compeRoomId = room, heroId = StarterHero }, ERROR_BAD_PARAMERTER);
        PassMinutes(Delay);
        // The organiser does not play; asking for the info makes him hear the room. The pushes are
        // emptied once, so that those taken later stem from the battle.
        Organiser.Ask(new ReqGetCompetitionInfo { roomId = room });
        Organiser.TakeRoomPushes();
        Play(room, players);
        Pass(TimeSpan.FromSeconds(1));

        List<Protocol.Record> told = Organiser.TakeRoomPushes();
        CompeBattleLog log = told.OfType<PshCompeBattleLogUpdate>().Single().battleLog.Single();
        Assert.That((log.blueTeamLandCount, log.redTeamLandCount, log.winMember.Count), Is.EqualTo((3, 2, 3)));
        Assert.That(told.OfType<PshTopPlayer>().Last().playerScoreInfo!.score, Is.EqualTo(600));
        Assert.That(players[5].Ask(new ReqGetCompetitionInfo { roomId = room }).playerScore!.score, Is.EqualTo(600));

        // The term is over but not the counting, so the result is still open and its estimated
        // time lies ahead of the clock.
        PassMinutes(Length);
        ResGetCompetitionResult early = players[0].Ask(new ReqGetCompetitionResult { roomId = room });
        Assert.That(early.competitionState, Is.EqualTo(CompetitionState.STATE_AGGREGATE));
        Assert.That(early.roughlyAggregateTime, Is.GreaterThan((int)Clock.GetUtcNow().ToUnixTimeSeconds()));
        PassMinutes(Counting);

        ResGetCompetitionResult result = players[0].Ask(new ReqGetCompetitionResult { roomId = room });
        Assert.That(
            (result.competitionState, result.blueTeamLandCount, result.redTeamLandCount, result.winTeam, result.getRewardCount),
            Is.EqualTo((CompetitionState.STATE_FINISH, 3, 2, CompetitionTeam.TEAM_BLUE, 2)));
        Assert.That(result.prizeWinnerList.Single().member!.userId, Is.EqualTo(players[5].UserId));
        Assert.That(PresentsOf(players[0]), Is.SupersetOf(new[] { Energy500, SilverBox }));
        Assert.That(PresentsOf(players[5]), Is.SupersetOf(new[] { Energy500, FiveCardTickets }).And.No.Member(SilverBox));
        // Fetching the final result takes the room off a player's list. players[0] has done so
        // above, players[1] has not and still finds it.
        Assert.That(players[0].Ask(new ReqGetJoinCompetition()).joinRoomList, Is.Empty, "the result has been seen");
        Assert.That(players[1].Ask(new ReqGetJoinCompetition()).joinRoomList, Has.Count.EqualTo(1));

        int before = PresentsOf(players[0]).Count;
        PassMinutes(60);
        Assert.That(PresentsOf(players[0]), Has.Count.EqualTo(before));
        Assert.That(Organiser.User().moneyCharge, Is.EqualTo(Gems - Cost));
    }

    [Test]
    public void Two_guilds_meet_and_stay_the_ones_that_met_whoever_leaves_them()
    {
        ReqCreateCompetition wish = Wish();
        wish.room!.distType = TeamDistributeType.DIST_POSSIBLE_GUILD;
        int room = Organiser.Ask(wish).roomId;
        List<TestClient> choir = [], flyers = [];
        List<int> guilds = [];
        foreach ((string name, List<TestClient> members) in new[] { ("Harbour Choir", choir), ("Kite Flyers", flyers) })
        {
            // Gives Harb1 to Harb3 and Kite1 to Kite3. The first of them founds the guild, whose
            // id the others need to join.
            members.AddRange(Enumerable.Range(1, 3).Select(number => Entrant(name[..4] + number)));
            guilds.Add(Guilds.GuildFixture.Found(members[0], name).guildId);
            foreach (TestClient member in members[1..]) member.Ask(new ReqJoinGuild { guildId = guilds[^1] });
        }

        // The guilds join interleaved. Filling the teams simply in turn would put the fourth
        // entrant, choir[2], among the flyers, so the expected pattern holds only if members
        // follow the first of their guild.
        CompetitionTeam[] teams = [.. new[] { choir[0], flyers[0], choir[1], choir[2], flyers[1], flyers[2] }
            .Select(player => player.Ask(new ReqJoinCompetition { roomId = room }).team)];
        Assert.That(teams, Is.EqualTo(new[] { teams[0], teams[1], teams[0], teams[0], teams[1], teams[1] }).And.Not.All.EqualTo(teams[0]));
        // Which guild becomes blue is left open and read from the first answer. Play takes blue's
        // three players first and lets blue win, hence the order of the list.
        bool isChoirBlue = teams[0] == CompetitionTeam.TEAM_BLUE;
        List<TestClient> players = isChoirBlue ? [.. choir, .. flyers] : [.. flyers, .. choir];
        PassMinutes(Delay);
        AssertGuilds("at the start");

        TestClient leaver = choir[1];
        leaver.Ask(new ReqLeaveGuild { guildId = guilds[0] });
        flyers[0].Ask(new ReqCloseGuild { guildId = guilds[1] });
        AssertGuilds("one has left the choir, and the flyers are no more");
        Play(room, players);
        Assert.That(leaver.Ask(new ReqGetCompetitionInfo { roomId = room }).playerScore!.score, Is.Positive, "he still fights for his team");
        PassMinutes(Length + Counting);
        ResGetCompetitionResult result = leaver.Ask(new ReqGetCompetitionResult { roomId = room });
        // The leaver is rewarded for taking part and, if the choir is blue, for winning too: 2,
        // otherwise 1.
        Assert.That((result.winTeam, result.getRewardCount), Is.EqualTo((CompetitionTeam.TEAM_BLUE, isChoirBlue ? 2 : 1)));

        void AssertGuilds(string when)
        {
            ResGetCompetitionInfo info = Organiser.Ask(new ReqGetCompetitionInfo { roomId = room, isNeedGuildInfo = true });
            string[] expected = ["Harbour Choir", "Kite Flyers"];
            if (!isChoirBlue) Array.Reverse(expected);
            Assert.That(new[] { info.blueTeamGuild?.name, info.redTeamGuild?.name }, Is.EqualTo(expected), when);
        }
    }

    /// <summary>Each step is lost once, with all that it has done, before it succeeds.</summary>
    [Test]
    public void A_killed_server_neither_loses_nor_repeats_a_prize()
    {
        int room = Organiser.Ask(Wish()).roomId;
        List<TestClient> players = Fill(room);
        PassMinutes(Delay);
        Play(room, players);
        int[] before = [.. players.Select(static player => PresentsOf(player).Count)];
        // Sets the clock directly instead of calling PassMinutes, so that the due jobs still wait
        // and the loop can run them step by step.
        Clock.Now += TimeSpan.FromMinutes(Length + Counting);
        int steps = 0;
        for (bool isDue = true; isDue; steps++)
        {
            // Runs a step, saves the accounts and throws within the same call, as if the server
            // died at the last moment. The step's work must vanish with it, or the second run
            // would pay twice.
            Assert.That(() => Servers.Game.Run(static call =>
            {
                TimedJobs.RunStep(call);
                call.Accounts.SaveChanged();
                throw new IOException("killed");
            }), Throws.InstanceOf<IOException>());
            Servers.Game.Run(TimedJobs.RunStep);
            // The loop ends when the store has no job due any more. The demand for three steps
            // keeps the test from passing with nothing done.
            Servers.Game.Run(call => isDue = call.Store.Jobs.FirstDue(call.Now) is not null);
        }
        Assert.That(steps, Is.GreaterThanOrEqualTo(3));
        // Players 0 to 2 have won and player 5 has the best score, so they get 2 presents; players
        // 3 and 4 get 1 for taking part.
        foreach ((int i, TestClient player) in players.Index())
            Assert.That(PresentsOf(player).Count - before[i], Is.EqualTo(i is < 3 or 5 ? 2 : 1), $"player {i}");
        Assert.That(Organiser.User().moneyCharge, Is.EqualTo(Gems - Cost));
    }

    [Test]
    public void A_competition_without_players_or_battles_gives_the_gems_back([Values] bool hasPlayers, [Values] bool isServerOff)
    {
        int room = Organiser.Ask(Wish()).roomId;
        if (hasPlayers) Fill(room);
        if (isServerOff)
        {
            // The clock jumps a day while nothing runs, so start and end both come due and must be
            // caught up. Clients need a new connection and login after the restart.
            Servers.Stop();
            Clock.Now += TimeSpan.FromDays(1);
            Servers.Start();
            Organiser.Connect();
            Organiser.Authenticate();
        }
        else
        {
            PassMinutes(Delay);
            // An empty room is refunded at its start; with players the price is kept until the
            // results show that no battle was fought.
            Assert.That(Organiser.User().moneyCharge, Is.EqualTo(hasPlayers ? Gems - Cost : Gems));
            PassMinutes(Length + Counting);
        }
        // More than one stage may be overdue after the day's pause. Further ticks must not refund
        // twice, as the balance has to be exactly Gems.
        for (int tick = 0; tick < 3; tick++) Servers.Game.Tick();
        ResGetCompetitionInfo info = Organiser.Ask(new ReqGetCompetitionInfo { roomId = room });
        Assert.That((info.room!.competitionState, info.moneyCharge), Is.EqualTo((CompetitionState.STATE_FINISH, Gems)));
        ResGetCompetitionResult result = Organiser.Ask(new ReqGetCompetitionResult { roomId = room });
        Assert.That((result.blueTeamLandCount, result.redTeamLandCount, result.moneyCharge), Is.EqualTo((0, 0, Gems)));
    }

    [Test]
    public void A_maintenance_calls_off_what_is_being_fought()
    {
        int room = Organiser.Ask(Wish()).roomId;
        List<TestClient> players = Fill(room);
        PassMinutes(Delay);
        players[0].TakeRoomPushes();
        players[0].Ask(new ReqEntryCompeBattle { compeRoomId = room, heroId = StarterHero });
        // The running server takes up this file by itself: a second later the waiting player's
        // battle is deleted, the competition cancelled and the price returned.
        File.WriteAllText(Path.Combine(Settings.DataFolder, "operations.json"), """{ "maintenance": true }""");
        Pass(TimeSpan.FromSeconds(1));
        Assert.That(
            players[0].TakeRoomPushes().OfType<PshCompeBattle>().Select(static push => push.type),
            Is.EqualTo(new[] { PshCompeBattle.EventType.EVENT_DELETE }));
        Assert.That(StateOf(room, players[0]), Is.EqualTo(CompetitionState.STATE_CANCEL_FOR_MAINTENANCE));
        Assert.That(Organiser.User().moneyCharge, Is.EqualTo(Gems));
    }

    /// <summary>
    /// A battle begun within the term may end after it. If it ends during the counting, 4 + 0 to 1
    /// + 5 makes 4 to 6 and red wins; once the results are out, 4 to 1 stands and blue has won.
    /// </summary>
    [Test]
    public void A_battle_counts_until_the_results_are_due([Values] bool isInTime)
    {
        int room = Organiser.Ask(Wish()).roomId;
        List<TestClient> players = Fill(room);
        PassMinutes(Delay);
        Play(room, players, blueLands: 4, redLands: 1);
        string last = Match(room, players);
        PassMinutes(Length);
        AssertRefused(players[0], new ReqEntryCompeBattle { compeRoomId = room, heroId = StarterHero }, ERROR_COMPE_ALREADY_END);
        if (!isInTime) PassMinutes(Counting);
        End(last, winner: 2, blueLands: 0, redLands: 5);
        foreach (TestClient player in players) player.Ask(Report(last, score: 10));
        if (isInTime) PassMinutes(Counting);
        ResGetCompetitionResult result = players[0].Ask(new ReqGetCompetitionResult { roomId = room });
        Assert.That((result.blueTeamLandCount, result.redTeamLandCount), Is.EqualTo(isInTime ? (4, 6) : (4, 1)));
        Assert.That(result.winTeam, Is.EqualTo(isInTime ? CompetitionTeam.TEAM_RED : CompetitionTeam.TEAM_BLUE));
    }

    /// <summary>Blue wins twice. Each battle counts once, for the team and for each player who has stayed.</summary>
    [TestCase(Reports.FromAll, ExpectedResult = "7:3, 2 2 2 2 2 2")]
    [TestCase(Reports.FromNobody, ExpectedResult = "7:3, 2 2 2 2 2 2")]
    [TestCase(Reports.AfterRestart, ExpectedResult = "7:3, 2 2 2 2 2 2")]
    [TestCase(Reports.FirstFromDeserter, ExpectedResult = "7:3, 0 2 2 2 2 2")]
    [TestCase(Reports.FirstTooEarly, ExpectedResult = "7:3, 2 2 2 2 2 2")]
    public string A_battle_counts_whoever_reports_it(Reports reports)
    {
        int room = Organiser.Ask(Wish()).roomId;
        List<TestClient> players = Fill(room);
        PassMinutes(Delay);
        // The lands are added up: 4 + 3 for blue and 1 + 2 for red give the 7:3 of all cases. The
        // six numbers after it are the battles counted for each player.
        foreach ((int blue, int red) in new[] { (4, 1), (3, 2) })
        {
            string battle = Match(room, players);
            // A report before the end is refused and must leave nothing behind, as the same player
            // reports again below.
            if (reports == Reports.FirstTooEarly) AssertRefused(players[0], Report(battle, score: 10), ERROR_GAME_ROOM_LOST);
            End(battle, winner: 1, blue, red);
            List<TestClient> reporters = reports == Reports.FromNobody ? [] : players;
            if (reports == Reports.FirstFromDeserter)
            {
                // Changes the end before the server looks at it, so that players[0] counts as
                // absent. His reports are refused and he stays at 0 battles, while his team keeps
                // its lands.
                Rooms.Ends[battle] = Rooms.Ends[battle] with { Absent = [players[0].UserId] };
                AssertRefused(players[0], Report(battle, score: 10), ERROR_OUT_OF_TERM);
                reporters = players[1..];
            }
            // In this second the server takes up the end by itself, which is why FromNobody gives
            // the same numbers. Reports that follow must not count the battle again.
            Pass(TimeSpan.FromSeconds(1));
            if (reports == Reports.AfterRestart) StartServersAnew([.. players, Organiser]);
            foreach (TestClient player in reporters) player.Ask(Report(battle, score: 10));
        }
        PassMinutes(Length + Counting);
        ResGetCompetitionResult result = players[1].Ask(new ReqGetCompetitionResult { roomId = room });
        Assert.That(PresentsOf(players[1]), Has.Member(Energy500), "for taking part");
        List<int> battles = [];
        Servers.Game.Run(call => battles = players.ConvertAll(player => call.Store.CompetitionMembers.Find(room, player.UserId)!.Battles));
        return $"{result.blueTeamLandCount}:{result.redTeamLandCount}, {string.Join(" ", battles)}";
    }

    /// <summary>The relay has forgotten the battles.</summary>
    private void StartServersAnew(List<TestClient> players)
    {
        // The ends are cleared while no server runs, so the new one can rely only on what was
        // saved. Each client must connect and log in again before it asks.
        Servers.Stop();
        Rooms.Ends.Clear();
        Servers.Start();
        foreach (TestClient player in players)
        {
            player.Connect();
            player.Authenticate();
        }
    }

    /// <summary>
    /// players[5] is the late one. After a battle with him the five wait for him, and when he comes
    /// all six meet again. Once they have fought without him they wait no longer, so the last Play
    /// follows directly.
    /// </summary>
    [Test]
    public void Who_comes_late_from_a_battle_meets_the_others_again_and_keeps_them_waiting_once()
    {
        int room = Organiser.Ask(Wish()).roomId;
        List<TestClient> players = Fill(room), punctual = players[..5];
        PassMinutes(Delay);
        Play(room, players);
        WaitForLate();
        Play(room, players);
        WaitForLate();
        Play(room, punctual);
        Play(room, punctual);

        void WaitForLate()
        {
            foreach (TestClient player in punctual) player.Ask(new ReqEntryCompeBattle { compeRoomId = room, heroId = StarterHero });
            // One MatchingWait is enough to start a battle with places empty, as the next test
            // shows, so silence after two proves that the five are held back.
            Pass(2 * Settings.MatchingWait);
            Assert.That(punctual[0].TakeRoomPushes().OfType<PshCompeBattle>(), Is.Empty);
        }
    }

    [Test]
    public void A_watcher_is_called_to_the_battle_of_whom_he_has_chosen()
    {
        int room = Organiser.Ask(Wish()).roomId;
        List<TestClient> players = Fill(room);
        PassMinutes(Delay);
        // The chosen player has not entered yet, so the battle of players[0], filled up with bots,
        // must pass the waiting watcher by.
        Organiser.Ask(new ReqEntryCompeBattleAsAudience { compeRoomId = room, targetUserId = players[5].UserId });
        players[0].Ask(new ReqEntryCompeBattle { compeRoomId = room, heroId = StarterHero });
        Pass(Settings.MatchingWait);
        Assert.That(Organiser.TakeRoomPushes().OfType<PshCompeBattle>(), Is.Empty);
        Assert.That(players[0].TakeRoomPushes().OfType<PshCompeBattle>().Single().team2.TrueForAll(static bot => bot.isBot), Is.True);

        players[5].Ask(new ReqEntryCompeBattle { compeRoomId = room, heroId = StarterHero });
        ResGetCompeBattleAudience listed = Organiser.Ask(new ReqGetCompeBattleAudience { compeRoomId = room });
        Assert.That(listed.audienceList.Single(), Has.Property(nameof(CompeAudienceInfo.userId)).EqualTo(players[5].UserId));
        Assert.That(listed.entryInfoList, Has.Count.EqualTo(2));
        Pass(Settings.MatchingWait);
        PshCompeBattle push = Organiser.TakeRoomPushes().OfType<PshCompeBattle>().Single();
        Assert.That(push.audiences.Single().userId, Is.EqualTo(Organiser.UserId));
        Organiser.Ask(new ReqPrepareBattle { battleId = $"{push.battleRoomId}", isAudience = true });
    }

    [Test]
    public void Missions_advance_with_each_battle_and_pay_in_the_end()
    {
        Servers.Game.Run(OfficialCups.Announce);
        TestClient tam = Entrant("Tam");
        CompetitionRoom cup = tam.Ask(new ReqGetCompetitionList()).competitionRoomList.Single();
        Assert.That(Missions(), Is.EqualTo(new[] { "301: 0/10", "302: 0/10", "303: 0/3" }), "who has not joined sees them, too");
        int team = (int)tam.Ask(new ReqJoinCompetition { roomId = cup.roomId }).team;
        // Turns the seconds until the start into minutes; dividing by 60.0 keeps the fraction, so
        // the clock does not stop short.
        PassMinutes((cup.competitionStartTime - Clock.GetUtcNow().ToUnixTimeSeconds()) / 60.0);

        // Blue is 1 and red 2, so 3 - team is the opponent. Tam is the only person here, so the
        // three winners are bots, which need names but must not include him.
        Fight(winner: 3 - team);
        List<CompeBattleLog.WinMember> winners = tam.Ask(new ReqGetCompetitionInfo { roomId = cup.roomId }).battleLogList.Single().winMember;
        Assert.That(winners, Has.Count.EqualTo(3).And.None.Property(nameof(CompeBattleLog.WinMember.userId)).EqualTo(tam.UserId));
        Assert.That(winners, Has.All.Property(nameof(CompeBattleLog.WinMember.name)).Not.Empty);
        for (int won = 0; won < 4; won++) Fight(winner: team);
        // After five battles 301 stands at 5 of 10, while 303 shows 3 of 3 although four were won:
        // it stops at its total.
        Assert.That(Missions(), Is.EqualTo(new[] { "301: 5/10", "302: 0/10", "303: 3/3" }));

        List<int> before = PresentsOf(tam);
        PassMinutes(cup.competitionTermMinutes + Counting);
        Assert.That(tam.Ask(new ReqGetCompetitionResult { roomId = cup.roomId }).getRewardCount, Is.EqualTo(4));
        Assert.That(PresentsOf(tam).Count - before.Count, Is.EqualTo(4), "for joining, winning, the first place and the one mission");

        string[] Missions() =>
        [
            .. tam.Ask(new ReqGetCompetitionInfo { roomId = cup.roomId }).missionList
                .Select(static mission => $"{mission.compeRewardId}: {mission.current}/{mission.total}"),
        ];

        void Fight(int winner)
        {
            string battle = Match(cup.roomId, [tam]);
            (int blue, int red) = winner == 1 ? (4, 1) : (1, 4);
            End(battle, winner, blue, red);
            tam.Ask(Report(battle, score: 100));
        }
    }

    [Test]
    public void A_player_alone_wins_the_servers_own_cup()
    {
        // Announcing twice must leave one cup, or Single below fails.
        for (int look = 0; look < 2; look++) Servers.Game.Run(OfficialCups.Announce);
        TestClient tam = Entrant("Tam");
        CompetitionRoom cup = tam.Ask(new ReqGetCompetitionList()).competitionRoomList.Single();
        tam.Ask(new ReqJoinCompetition { roomId = cup.roomId });
        PassMinutes((cup.competitionStartTime - Clock.GetUtcNow().ToUnixTimeSeconds()) / 60.0);
        string battle = Match(cup.roomId, [tam]);
        // A draw with 3 lands each, so the teams end level in the whole cup. A winner must be
        // named all the same; which one is left open.
        End(battle, winner: 0, blueLands: 3, redLands: 3);
        tam.Ask(Report(battle, score: 100));
        PassMinutes(cup.competitionTermMinutes + Counting);
        ResGetCompetitionResult result = tam.Ask(new ReqGetCompetitionResult { roomId = cup.roomId });
        Assert.That((result.competitionState, result.blueTeamLandCount, result.redTeamLandCount), Is.EqualTo((CompetitionState.STATE_FINISH, 3, 3)));
        Assert.That(result.winTeam, Is.AnyOf(CompetitionTeam.TEAM_BLUE, CompetitionTeam.TEAM_RED), "there is always a winner");
        Assert.That(PresentsOf(tam), Has.Member(Energy500));
    }
}
