/*
 * Runs one player against servers in memory, on a clock that moves only when told to. The
 * constructor signs the player up and makes the first draws; Live then goes through the days, each
 * split into visits that collect, fight, take challenges and spend. Requests go through the
 * client, while Read looks straight into the game for what the rows and decisions need. Time
 * passes through Pass, which lets the game act on it. Dispose has to follow, as the data lies in a
 * temporary folder.
 */
using System.Globalization;
using message;
using packet;
using Protocol;
using Servers.Content;
using Servers.Game;
using Servers.Relay;
using Servers.Storage;
using structure;
using Vandrix;

namespace Servers.Tests;

/// <summary>Follows a player from the sign-up on, day by day, with the requests that the game sends.</summary>
internal sealed partial class PlayerLife : IDisposable
{
    public const string Columns = "day matches wins rank level gems energy heroes cards deck missions events";

    private static readonly ServerAddresses s_addresses = new("127.0.0.1", 1443);

    private readonly string _folder = Directory.CreateTempSubdirectory("life-").FullName;
    private readonly Rooms _rooms = new();
    private readonly SteppedTime _clock = new();
    /// <summary>
    /// Emptied each day, unlike the counts of matches and wins, which run on from the first day.
    /// </summary>
    private readonly List<string> _events = [];
    private readonly MemoryServers _servers;
    private readonly TestClient _me;
    private readonly Habit _habit;
    private readonly Aims _aims;
    private readonly Random _luck;
    private readonly Tables _tables;
    private int _matches, _wins;

    public PlayerLife(Habit habit, Aims aims, int seed, string? bundles = null)
    {
        (_habit, _aims, _luck) = (habit, aims, new Random(seed));
        // The server gets its own generator with the same seed. Draws by the player therefore do
        // not shift those of the server, and a run can be repeated.
        var settings = new GameServerSettings(s_addresses, _folder) { Chance = new Random(seed), TicketLife = TimeSpan.FromDays(1) };
        _servers = new MemoryServers(settings, _rooms, _clock, bundles);
        _me = new TestClient(_servers.Sockets, s_addresses, "SERIAL-" + habit.Name).SignUp(habit.Name).LogIn();
        // Needs the servers but no account, unlike what goes through Mine, which relies on the
        // sign-up above.
        _tables = Read(static call => call.Tables);
        _me.Ask(new ReqPlayCardGacha { gachaId = 1, pattern = 1, playNum = 1 });
        _me.Ask(new ReqPlayHeroGacha { gachaId = 1, pattern = 1, playNum = 1 });
    }

    /// <returns>what each day has brought, in the order of <see cref="Columns"/></returns>
    public IEnumerable<string> Live(int days)
    {
        // This is an iterator: nothing happens until the rows are enumerated, and the judgement
        // after the loop comes only if they are read to the end.
        DateTimeOffset dawn = _clock.Now;
        for (int day = 0; day < days; day++)
        {
            // Moves on to the same hour of the next day, whatever the visits have taken. They have
            // to fit into 24 hours, or the clock would go back; the keen player needs a little
            // over 7.
            Pass(dawn.AddDays(day) - _clock.Now);
            _events.Clear();
            int matches = _habit.Matches[day % _habit.Matches.Length];
            // Spreads the matches, with the remainder on the first visits: 3 matches on 2 visits
            // make 2 and 1. A day without matches has no visits, but still gives a row.
            for (int visit = 0; visit < _habit.Visits && matches > 0; visit++)
                Visit(matches / _habit.Visits + (visit < matches % _habit.Visits ? 1 : 0), isFirst: visit == 0, daysLeft: days - day);
            yield return Row(day + 1);
        }
        JudgeWhatIsLeft();
    }

    public void Dispose()
    {
        // The client goes before its servers, and the folder goes last, when the servers that were
        // given it are disposed.
        _me.Dispose();
        _servers.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private void Visit(int matches, bool isFirst, int daysLeft)
    {
        _me.Authenticate();
        _me.LogIn();
        ResGetHighlight home = _me.Ask(new ReqGetHighlight());
        foreach (ResGetHighlight.RewardLoginSerial campaign in home.rewardLoginSerial) Judge(campaign, daysLeft);
        Collect();
        for (int match = 0; match < matches; match++)
        {
            Fight();
            Collect();
        }
        // Challenges are counted per day, so only the first visit takes them.
        for (int count = 0; isFirst && count < _habit.Challenges; count++)
        {
            TakeChallenge();
            Collect();
        }
        Spend();
        Pass(TimeSpan.FromHours(2));
    }

    /// <summary>
    /// Hands a question to the game and carries the answer out of the callback, which has to run
    /// before Run returns. Lazy sequences should be turned into arrays or lists inside the
    /// question, as Fight does, or they would be enumerated outside of it.
    /// </summary>
    private T Read<T>(Func<Call, T> question)
    {
        T answer = default!;
        _servers.Game.Run(call => answer = question(call));
        return answer;
    }

    private Account Mine(Call call) => call.Accounts.Find(_me.UserId)!;

    /// <summary>
    /// The whole span is one step with one tick at its end; nothing happens at the moments between.
    /// </summary>
    private void Pass(TimeSpan time)
    {
        _clock.Now += time;
        _servers.Game.Tick();
    }

    /// <returns>none when the server has refused it</returns>
    private T? Try<T>(IRequest<Rpc, T> request) where T : Record
    {
        // An answer has the message number of its request plus one. Refused requests return null
        // here instead of a message.
        GamePacket answer = _me.Exchange(request);
        return answer.session!.result == Result.SUCCESS ? (T)answer.rpc!.Get(request.GetMessageId() + 1)! : null;
    }

    private string Row(int day) => Read(call =>
    {
        Account me = Mine(call);
        // Shows the highest levels among all cards, not the cards that Grow has picked.
        IEnumerable<int> deck = me.Cards.All().Select(_tables.LevelOf).OrderDescending().Take(Decks.Size);
        int missions = call.MissionsOf(me).Listed.Count(static mission => !mission.isCompleted);
        return string.Create(CultureInfo.InvariantCulture,
            $"{day} {_matches} {_wins} {NameOf(me.User.battleRank)} {me.User.level} {me.User.moneyFree} {me.User.battleExp} "
                + $"{me.Heroes.All().Count} {me.Cards.All().Count} {string.Join('/', deck)} {missions} {string.Join(", ", _events)}");
    });

    private static string NameOf(structure.BattleRank rank) => $"{rank}"["BATTLE_RANK_".Length..];

    /// <summary>A relay that ends battles as they are told to end.</summary>
    private sealed class Rooms : IBattleRooms
    {
        /// <summary>
        /// Filled by Fight and read by the server through EndOf; a battle has no end until it is
        /// entered here.
        /// </summary>
        public Dictionary<string, BattleEnd> Ends { get; } = [];
        public int Port => 4711;

        public void Open(string battleId, IReadOnlyList<int> players, BattleTerms terms) { }
        public int KeyOf(string battleId, int userId) => 1;
        public void Admit(string battleId, IReadOnlyList<int> audience) { }
        public BattleEnd? EndOf(string battleId) => Ends.GetValueOrDefault(battleId);
        public bool? HasLoaded(string battleId, int player) => null;
        public bool IsAwaited(string battleId, int player) => false;
    }
}
