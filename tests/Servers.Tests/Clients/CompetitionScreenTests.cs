/*
 * Drives whole game clients through competitions with scripts of taps and waits, put together from
 * the constants below. In the first test Olga makes a competition and watches while Mira and Noor
 * fight, and the servers' store is then checked for prizes. In the second Mira leaves a battle of
 * an official cup, and the watcher, the replay and the room's log must agree on it. Start, end and
 * counting are reached by setting the party's clock, so the order of walks and clock moves
 * matters.
 */
using Main.CacheData;
using message;
using Servers.Game.Competitions;
using Servers.Storage;

namespace Servers.Tests.Clients;

/// <summary>Whole games hold a competition: one makes it, invites and watches, two fight, and the winners find their prizes.</summary>
public sealed class CompetitionScreenTests
{
    /// <summary>
    /// SecondsOfBattle limits a single battle. Battles and Counting are minutes, multiplied by 60
    /// where the clock is set.
    /// </summary>
    private const int Gems = 1000, SecondsOfBattle = 45, Battles = 30, Counting = 5;
    private const string Name = "Evening Cup";

    /// <summary>
    /// The blank line at the end is needed: a raw string drops its last line break, and without one
    /// the next script's first command would run into "wait 30".
    /// </summary>
    private const string ToList = """
        tap ButtonBattle
        tap MenuBattle/Competition
        until CompeListView/Create
        wait 30

        """;

    /// <summary>The organiser takes no part, and adds a prize to those that are fixed.</summary>
    private const string Hold = ToList + $"""
        tap CompeListView/Create
        until CompeCreateView/Prizes
        wait 30
        tap NameInput
        type {Name}
        tap Entry/Join/Options
        tap List/@MAIN.TX_COMPE_ITEM_NOT_JOIN
        wait 20
        tap CompeCreateView/Prizes
        until CompeSelectPrize/Submit
        wait 20
        tap @MAIN.TX_COMPE_REWARD_BEST/Check
        tap CompeSelectPrize/Submit
        gone CompeSelectPrize
        wait 20
        tap CompeCreateView/Create
        until ButtonOk
        wait 15
        tap ButtonOk
        until @MAIN.TX_COMPE_CREATE_SUCCESS
        wait 15
        tap ButtonOk
        until CompeTopView/{Name}
        wait 30
        """;

    private const string Invite = """
        tap Footer/Other
        until InviteBattleRoom/ToTimeLine
        wait 20
        tap InviteBattleRoom/ToTimeLine
        gone InviteBattleRoom
        """;

    /// <summary>
    /// Needs its line break too, as Join is appended to it.
    /// </summary>
    private const string FindInList = ToList + $"tap CompeListView/{Name}\n";

    /// <summary>
    /// The other way in, by the post that Invite puts into the timeline. It works for Noor, who is
    /// made a follower of Olga, and only after Invite has been walked.
    /// </summary>
    private const string FindInTimeLine = """
        tap SNSMenu/TimeLine
        until TimeLineView/Olga
        wait 20
        tap Foot/@MAIN.TX_MAIN_SNSVIEW_ROOT_JOIN_COMPE

        """;

    /// <summary>
    /// The half that both ways share, from the competition's own view on. Name is baked in, so
    /// another cup has to replace it.
    /// </summary>
    private const string Join = $"""
        until CompeTopView/{Name}
        wait 60
        tap Footer/Act
        until ButtonOk
        wait 15
        tap ButtonOk
        wait 30
        """;

    /// <summary>
    /// Closes the notice of the start. The line break at its end lets WatchAnybody go on from here.
    /// </summary>
    private const string Start = "tap Start/Close within 1500\nwait 30\n";

    private const string WatchAnybody = Start + """
        tap Footer/Other
        until WatchSelectPlayer/Take
        wait 20
        tap Anybody/Choose
        wait 20
        tap WatchSelectPlayer/Take
        gone WatchSelectPlayer
        """;

    /// <summary>The result is shown, then the winners; the way home leads through the room and the list.</summary>
    private const string SeeWinnersAndPresents = $"""
        until CompePrizeWinnersView/@MAIN.TX_COMPE_REWARD_WIN within 6000
        wait 60
        tap ButtonClose
        until CompeTopView/{Name} within 900
        wait 60
        tap Footer/Leave
        until CompeListView/{Name} within 900
        wait 60
        tap ButtonClose
        wait 60
        tap ButtonHome
        until SNSMenu/Present within 900
        wait 60
        tap SNSMenu/Present
        until PresentRow
        """;

    [Test]
    public void A_competition_goes_from_its_making_to_its_prizes()
    {
        using var party = new Party();
        Client[] clients = party.Start("Olga", "Mira", "Noor");
        (Client olga, Client mira, Client noor) = (clients[0], clients[1], clients[2]);
        foreach (Client client in clients) Prepare(party, client);
        party.Servers.Game.Run(call => call.Store.Follows.Add(noor.UserId, olga.UserId, isFavorite: false, call.Now));

        party.Walk(olga, Hold);
        // Prepare gave exactly 1000, so 1 to 999 means that something was paid and that it did not
        // take everything.
        Assert.That(olga.Ask(static () => ObservableUserData.User!.moneyCharge), Is.InRange(1, Gems - 1), "the prizes are paid for");
        party.Walk(olga, Invite);
        party.Walk((mira, FindInList + Join), (noor, FindInTimeLine + Join));
        // The list has an entry only once Mira has joined, so the room is asked for after her
        // walk.
        int room = mira.Ask(static () => ObservableUserData.joinCompeList[0].CompeRoom.roomId);
        // Four more entrants who never fight. They must be missing among the winners at the end.
        for (int number = 1; number <= 4; number++) JoinOnly(party, room, $"Pat{number}");
        party.Walk(olga, "tap Names/Members\nuntil Pages/Members/Mira\nuntil Pages/Members/Noor");

        int start = 0;
        // The start is set by the servers, in Unix seconds, and later clock moves are counted from
        // it.
        party.Servers.Game.Run(call => start = call.Store.Competitions.Find(room)!.Start);
        // Fifteen seconds before the start, so that the clients live through it and get the notice
        // that Start closes.
        MoveClock(party, start - 15);
        party.Walk((olga, WatchAnybody), (mira, Start), (noor, Start));
        party.Begin([mira, noor]);
        party.UntilAll([olga], static () => WholeGame.IsFighting, "the organiser watches", 60);
        // One outcome per client, Olga's included: the watcher must have seen the same battle as
        // the fighters.
        string[] outcomes = party.PlayToEnd(clients);
        Assert.That(outcomes, Is.All.EqualTo(outcomes[0]));

        // At start + 1830 s the 30 minutes of battles have been over for half a minute, so no
        // further battle is due when the clients come back to the room.
        MoveClock(party, start + 60 * Battles + 30);
        party.UntilAll(clients, static () => WholeGame.HasPassedResults(), "all have left the battle", 120);
        party.Walk([.. clients.Select(static client => (client, $"until CompeTopView/{Name} within 3000"))]);
        // That is start + 2097 s, three seconds before the counting ends. The clients are in the
        // room by then and see the winners come up by themselves.
        MoveClock(party, start + 60 * (Battles + Counting) - 3);
        party.Walk([.. clients.Select(static client => (client, SeeWinnersAndPresents))]);
        party.Servers.Game.Run(call => AssertPrizes(call.Store, call.Accounts, room, [mira.UserId, noor.UserId]));
    }

    /// <summary>In the servers' own cup a player can be alone among the computer's.</summary>
    [Test]
    public void A_battle_that_its_last_player_leaves_is_lost_for_the_team_and_stands_in_the_rooms_log()
    {
        const string Cup = "Lantern Cup 燈籠盃", Enter = ToList + $"tap CompeListView/{Cup}\n";
        using var party = new Party();
        // The pattern takes the two clients apart and also insists that there are exactly two.
        if (party.Start("Mira", "Olga") is not [var mira, var olga]) throw new InvalidOperationException();
        Prepare(party, mira);
        party.Servers.Game.Run(OfficialCups.Announce);
        // Join names the first test's competition, so its name is swapped for this cup's before
        // the walk.
        party.Walk(mira, Enter + Join.Replace(Name, Cup));
        MoveClock(party, mira.Ask(static () => ObservableUserData.joinCompeList[0].CompeRoom.competitionStartTime) - 15);
        party.Walk(mira, Start);
        party.Begin([mira]);
        party.Spectate(olga, mira);
        party.UntilAll([olga], static () => WholeGame.IsFighting, "she is watched", 60);

        // Teams are numbered 1 and 2, so 3 - team is the other one: 3 - 1 = 2 and 3 - 2 = 1.
        int team = mira.Ask(static () => KyBattlePlayerManager.GetBattlePlayerOwnerGroupId());
        party.Walk(mira, "tap MenuButton\ntap ConfigMenu/Leave\ntap @NETWORK.TX_LEAVE_GAME_LEAVE");
        party.UntilAll([olga], static () => KyBattleController.IsReceivedGameEnd, "the watcher sees who has won", 15);
        Assert.That(olga.Ask(static () => KyBattleController.WinnerGroupId), Is.EqualTo(3 - team));
        // Asked for while Olga is still in the battle, as the replay is looked up by it later.
        string battle = olga.Ask(static () => WatchedGame.BattleId);
        party.UntilAll([olga], static () => WholeGame.HasPassedResults(), "she has left the battle", 120);
        party.PassPopups(olga);
        party.Servers.Replays.Flush();
        // The space after the number makes the match end there, so that 1 does not also fit 12.
        Assert.That(party.WatchReplay(olga, battle, speedStep: 7), Does.StartWith($"winner={3 - team} "), "the replay ends in the same way");
        // The last line waits until the note about there being no battles is gone: the lost battle
        // now stands in the log.
        party.Walk(mira, $"until @MAIN.TX_DISCONNECTION_WARNING00\nwait 15\ntap ButtonOk\nuntil CompeTopView/{Cup} within 3000\ngone @MAIN.TX_COMPE_TOP_NO_BATTLES");
    }

    private static void MoveClock(Party party, int time) => party.Clock.Now = DateTimeOffset.FromUnixTimeSeconds(time);

    /// <summary>Both have a prize for taking part, one the best player's, and all lie in their boxes. Nobody else has won anything.</summary>
    private static void AssertPrizes(Store store, Accounts accounts, int room, int[] players)
    {
        List<WonPrize> won = store.CompetitionPrizes.All(room);
        // Compares the set of winners, so a prize for Olga or for one who only joined would fail
        // here.
        Assert.That(won.Select(static prize => prize.Account).Distinct(), Is.EquivalentTo(players));
        Assert.That(won.Count(static prize => prize.Prize == 101), Is.EqualTo(players.Length));
        Assert.That(won.Count(static prize => prize.Prize == 201), Is.EqualTo(1));
        // At least as many, since a box may hold presents that are not prizes.
        foreach (int player in players)
            Assert.That(accounts.Find(player)!.Presents.All(), Has.Count.GreaterThanOrEqualTo(won.Count(prize => prize.Account == player)));
    }

    /// <summary>A rank that lets a player into competitions, gems for the prizes, and short battles.</summary>
    private static void Prepare(Party party, Client client)
    {
        // The client has loaded its user already, so rank and gems are set twice: in the servers'
        // data, which decides, and in the copy that the screens show.
        Promote(party, client.UserId);
        client.Do(static () => Promote(ObservableUserData.User!));
        party.LimitMatch(SecondsOfBattle, client);
    }

    private static void Promote(Party party, int userId)
    {
        using var store = new Store(party.Settings.DataFile);
        var accounts = new Accounts(store.Database);
        // This changes only the object in memory; SaveChanged has to follow for the servers' data
        // to hold it.
        Promote(accounts.Find(userId)!.User);
        accounts.SaveChanged();
    }

    private static void Promote(structure.User user)
    {
        user.battleRank = user.mostBattleRank = structure.BattleRank.BATTLE_RANK_B;
        user.moneyCharge = Gems;
    }

    /// <summary>One who takes part, and never comes to a battle.</summary>
    private static void JoinOnly(Party party, int room, string name)
    {
        using TestClient player = new TestClient(party.Servers.Sockets, Party.Addresses, "SERIAL-" + name).SignUp(name).LogIn();
        // The account exists only after the sign-up, and the rank must be there before the request
        // to join.
        Promote(party, player.UserId);
        player.Ask(new ReqJoinCompetition { roomId = room });
    }
}
