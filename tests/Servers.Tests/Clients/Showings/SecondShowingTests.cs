/*
 * Compares what Poor sees after Rich has used the same client with what Poor sees in a sitting of
 * his own. Sit prepares a fresh party with both players, then lets one client visit everything for
 * each player in turn and returns the lines of the last. Visit opens each showing, records what
 * stays still and leaves again. Differences in either direction, and errors reported while
 * sitting, gather in _faults, which must be empty at the end.
 */
using System.Text.RegularExpressions;
using Main.CacheData;
using Servers.Game;

namespace Servers.Tests.Clients;

/// <summary>
/// Whatever can be opened at home is opened twice in one sitting, the second time with another player's contents. It has to look as in a sitting
/// in which it is opened for the first time, and can be left.
/// </summary>
public sealed class SecondShowingTests
{
    private const string Rich = "Mira", Poor = "Noor";
    private const int FramesToOpen = 24, FramesBetweenLooks = 8, FramesBetweenKeys = 8, Patience = 10;

    /// <summary>What is drawn is chance, but it has to be shown to its end each time.</summary>
    private const string Draws = """
        tap ButtonGacha
        tap CardGachaList/Play1
        until CardButton00
        wait 60
        touch 270 720
        move 270 600
        move 270 300
        lift
        until NextButton
        wait 45
        tap NextButton
        until ToCard
        wait 45
        tap ButtonClose
        tap HeroButton
        tap HeroGachaList/Play1
        tap CardButtonRoot/Window
        tap HeroGachaStartRoot/SkipButton
        until ButtonReturn
        wait 45
        tap ButtonReturn
        tap SimpleRewardGet/ButtonClose
        tap CardButton
        wait 20
        tap ButtonHome
        wait 45
        """;

    /// <summary>
    /// Matches ages, clock times, quoted codes of 10 to 12 capitals or digits, and the room number.
    /// The lookbehind keeps the path before that number, so RoomHead/Number: "4711" becomes
    /// RoomHead/Number: "..".
    /// </summary>
    private static readonly Regex s_moving = new("""-?\d+ min ago|\d+:\d\d(:\d\d)?|"[A-Z0-9]{10,12}"|(?<=RoomHead/Number: ")\d+""");

    private readonly List<string> _faults = [];

    [Test]
    public void Every_screen_and_window_looks_the_second_time_as_if_it_were_the_first()
    {
        Dictionary<string, string[]> again = Sit(Rich, Poor);
        foreach ((string name, string[] fresh) in Sit(Poor))
        {
            // Except compares sets, so a line shown twice in one sitting and once in the other
            // makes no difference.
            _faults.AddRange(fresh.Except(again[name]).Select(line => $"{name} lacks {line}"));
            _faults.AddRange(again[name].Except(fresh).Select(line => $"{name} has {line}"));
        }
        Assert.That(_faults, Is.Empty);
    }

    /// <returns>what the last of the players sees</returns>
    private Dictionary<string, string[]> Sit(params string[] players)
    {
        using var party = new Party(hasVeterans: true);
        Dictionary<string, string> serials = [];
        // Both players are prepared even if only one will sit, so that the server holds the same
        // in either sitting.
        foreach (string player in new[] { Rich, Poor })
        {
            Client client = party.Start(player)[0];
            // Read while the client still runs, because ChangePlayer later needs the serial to log
            // in as this player.
            serials[player] = client.Ask(static () => KyGameStatus.Instance.userSno!);
            int id = client.UserId;
            party.Servers.Game.Run(call => Furnish(call, id, player));
            party.Quit(client);
        }
        using TestClient olga = new TestClient(party.Servers.Sockets, Party.Addresses, "SERIAL-Olga").SignUp("Olga").LogIn();
        // Gives the competition screen a room that exists on the server; its id reaches the client
        // through Showings.Competition.
        int competition = olga.Ask(CompetitionFixture.Wish()).roomId;
        DateTimeOffset start = party.Clock.Now + TimeSpan.FromMinutes(1);

        Client sitting = party.Add(players[0]);
        sitting.Do(static () => WholeGame.Open());
        party.PassPopups(sitting);
        sitting.Do(competition, static id => Showings.Competition = id);
        party.OnError = error => _faults.Add(error);
        Dictionary<string, string[]> seen = [];
        foreach (string player in players)
        {
            sitting.Do(serials[player], static sno => Showings.ChangePlayer(sno));
            party.Until(() => sitting.Ask(static () => ObservableUserData.User?.name) == player, $"{player} is in");
            // Showings reads the first guild of the user's list before it shows any screen, so the
            // list is asked for ahead of the visit.
            sitting.Do(static () => ObservableUserData.GetGuildList().Subscribe());
            party.Step(FramesToOpen);
            // Each player's visit begins at the same clock reading, however long the one before
            // took.
            party.Clock.Now = start;
            // Overwritten for each player, so only the last one's lines are returned. Poor has the
            // second samples in both sittings; otherwise the contents themselves would differ.
            seen = Visit(party, sitting, isSecond: player == Poor);
            // Follows the visit, so Rich's draws are already behind the client when Poor's visit
            // begins.
            party.Walk(sitting, Draws);
        }
        return seen;
    }

    /// <summary>
    /// Everybody gets a guild, but only Rich gets a rank, friends and posts, so that whatever is
    /// left over from Rich stands out in Poor's visit.
    /// </summary>
    internal static void Furnish(Call call, int account, string name)
    {
        GuildScreenTests.Found(call, account, name == Rich ? "Harbour Choir" : "Sand");
        if (name != Rich) return;
        call.Rank(account, 4005);
        for (int i = 0; i < 12; i++)
        {
            // Ranks rise from 3000 to 3110. The friend at i = 3 has 3030 and a post dated 180
            // before now; only the first is a favourite.
            int friend = call.AddRanked(3000 + i * 10);
            call.Store.Follows.Add(account, friend, isFavorite: i == 0, call.Now);
            call.Store.Follows.Add(friend, account, isFavorite: false, call.Now);
            call.Store.Posts.Add(friend, 0, call.Now - 60 * i, "Good morning", []);
        }
    }

    /// <summary>Without the clock, and without numbers that the server draws.</summary>
    private static string Timeless(string line) => s_moving.Replace(line, "..");

    private Dictionary<string, string[]> Visit(Party party, Client client, bool isSecond)
    {
        Dictionary<string, string[]> seen = [];
        foreach (string name in client.Ask(static () => Showings.All()))
        {
            client.Do((name, isSecond), static what => Showings.Open(what.name, what.isSecond));
            party.Until(() => client.Ask(static () => Showings.IsOpen()), $"{name} opens", Patience);
            party.Step(FramesToOpen);
            string[] first = client.Ask(static () => Showings.Look());
            party.Step(FramesBetweenLooks);
            // Only lines found in both looks count, which drops what is still moving. Timeless
            // comes before the comparison, so a countdown going from 0:59 to 0:58 is kept as the
            // same line.
            IEnumerable<string> still = first.Select(Timeless).Intersect(client.Ask(static () => Showings.Look()).Select(Timeless));
            seen[name] = [.. still];
            int frames = 0;
            party.Until(() =>
            {
                // One call of Leave closes at most one layer, so it is repeated at the first check
                // and every eighth after it, until home is reached.
                if (frames++ % FramesBetweenKeys == 0) client.Do(static () => Showings.Leave());
                return client.Ask(static () => Showings.IsHome);
            }, $"{name} is left", Patience);
        }
        return seen;
    }
}
