using common;
using packet;
using Servers.Game;
using Servers.Relay;
using Servers.Storage;

namespace Servers.Tests;

/// <summary>The servers in memory, with the game's own tables, a file of their own and a clock that the test moves.</summary>
public abstract class ServerFixture
{
    /// <summary>The one that every new player owns.</summary>
    protected const int StarterHero = 1040;

    protected static readonly ServerAddresses Addresses = new("127.0.0.1", 1443);

    protected GameServerSettings Settings { get; private set; } = null!;
    protected MemoryServers Servers { get; private set; } = null!;
    protected OpenedRooms Rooms { get; private set; } = null!;
    protected SteppedTime Clock { get; private set; } = null!;

    [SetUp]
    public void Begin()
    {
        (Settings, Rooms, Clock) =
            (new GameServerSettings(Addresses, Directory.CreateTempSubdirectory("server-").FullName), new OpenedRooms(), new SteppedTime());
        Servers = new MemoryServers(Settings, Rooms, Clock);
    }

    [TearDown]
    public void End()
    {
        Servers.Dispose();
        Directory.Delete(Settings.DataFolder, true);
    }

    protected TestClient Connect(string sno = "SERIAL0001") => new(Servers.Sockets, Addresses, sno);

    /// <summary>Signed up and logged in.</summary>
    protected TestClient Player(string name = "Mira") => Connect("SERIAL-" + name).SignUp(name).LogIn();

    protected void Pass(TimeSpan time)
    {
        Clock.Now += time;
        Servers.Game.Tick();
    }

    /// <summary>Gives a player what no request hands out.</summary>
    private protected void Grant(TestClient player, Action<Account> change)
    {
        using var store = new Store(Settings.DataFile);
        var accounts = new Accounts(store.Database);
        change(accounts.Find(player.UserId)!);
        accounts.SaveChanged();
    }

    protected static void AssertRefused(TestClient client, Protocol.IMessage<Rpc> request, Result code)
    {
        GamePacket answer = client.Exchange(request);
        Assert.That((answer.session!.result, answer.rpc), Is.EqualTo((code, (Rpc?)null)));
    }

    /// <summary>All have heard more of these players than they can report.</summary>
    protected static Dictionary<int, BattleScore> Praise(IEnumerable<TestClient> players) => players.ToDictionary(
        static player => player.UserId,
        static _ => new BattleScore { battleScore = int.MaxValue, killCount = int.MaxValue, captureCount = int.MaxValue });

    protected sealed class OpenedRooms : IBattleRooms
    {
        public Dictionary<string, IReadOnlyList<int>> Players { get; } = [];
        public Dictionary<string, BattleTerms> Terms { get; } = [];
        public Dictionary<string, BattleEnd> Ends { get; } = [];

        /// <summary>Who has loaded, of the battles whose rooms are still there.</summary>
        public Dictionary<string, int[]> Loaded { get; } = [];

        /// <summary>Who can still come back.</summary>
        public HashSet<int> Awaited { get; } = [];
        public int Port => 4711;

        public void Open(string battleId, IReadOnlyList<int> players, BattleTerms terms)
        {
            Players.Add(battleId, players);
            Terms.Add(battleId, terms);
        }

        public void Admit(string battleId, IReadOnlyList<int> audience) { }
        public int KeyOf(string battleId, int userId) => userId;

        public BattleEnd? EndOf(string battleId) => Ends.GetValueOrDefault(battleId);
        public bool IsAwaited(string battleId, int player) => Awaited.Contains(player);
        public bool? HasLoaded(string battleId, int player) => Loaded.GetValueOrDefault(battleId)?.Contains(player);
    }
}
