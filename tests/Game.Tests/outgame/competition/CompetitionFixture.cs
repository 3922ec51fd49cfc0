using common;
using Main.CacheData;
using Main.Competition;
using Network.WebSocket;

namespace Game.Tests;

/// <summary>A player at home who may take part in competitions, and has gems for prizes.</summary>
public abstract class CompetitionFixture
{
    protected const string ToList = "tap ButtonBattle\nuntil PlayRanked\nwait 40\ntap Competition\nuntil CompeListView/Create\nwait 30\n";
    protected const string ToForm = ToList + "tap CompeListView/Create\nuntil CompeCreateView/Prizes\nwait 30\n";

    /// <summary>Prizes of which an organiser chooses: always given, for the best player, and for a number of wins.</summary>
    protected const int ForJoining = 101, ForWinning = 102, ForTheBest = 201, ForWins = 303;

    protected Collector Player { get; private set; } = null!;
    protected static CompeMenuManager Menus => CompeMenuManager.Instance;
    protected static int Now => ServerDateTime.Now().ToUnixTime();

    [SetUp]
    public void ComeHome()
    {
        Player = new Collector();
        Collector.Change(static user =>
        {
            user.battleRank = user.mostBattleRank = structure.BattleRank.BATTLE_RANK_S1;
            user.moneyCharge = 100;
        });
    }

    [TearDown]
    public void Leave() => Player.Dispose();

    protected static string Text(TEXT_ID_MAIN id) => KyMasterDataText.GetText(id);

    /// <summary>An hour long.</summary>
    protected static CompetitionRoom Room(int id, int minutesToStart) =>
        new() { roomId = id, name = $"Cup {id}", competitionStartTime = Now + 60 * minutesToStart, competitionTermMinutes = 60, capacity = 12 };

    protected static int MyId => ObservableUserData.User!.userId;
}
