using common;
using message;
using Protocol;
using Servers.Relay;

namespace Servers.Tests;

/// <summary>An organiser with paid gems, and players who may take part in competitions.</summary>
public abstract class CompetitionFixture : ServerFixture
{
    protected const int Gems = 1000, Rank = 5, Delay = 10, Length = 30, Counting = 5;

    // Rows of the prizes, and what the choices below cost.
    protected const int ForJoining = 101, ForWinning = 102, ForTheBest = 201, ForWins = 303;
    protected const int Cost = 20 + 60 + 80;

    private readonly List<TestClient> _players = [];

    protected TestClient Organiser { get; private set; } = null!;

    [SetUp]
    public void SignUp()
    {
        _players.Clear();
        Organiser = Entrant("Olga");
        Grant(Organiser, static account => account.User.moneyCharge = Gems);
    }

    protected internal static ReqCreateCompetition Wish(string password = "", bool isJoinHost = false) => new()
    {
        startAfterMinutes = Delay,
        room = new CompetitionRoom
        {
            name = "Evening cup",
            password = password,
            distType = TeamDistributeType.DIST_RANDOM,
            capacity = 12,
            isJoinHost = isJoinHost,
            competitionTermMinutes = Length,
            rankLimitLower = 3,
            rankLimitUpper = 11,
            rewardList =
            {
                new CompetitionReward { id = ForJoining, rewardIndex = 1 },
                new CompetitionReward { id = ForWinning, rewardIndex = 1 },
                new CompetitionReward { id = ForTheBest, rewardIndex = 1 },
            },
        },
        regulationList = new BattleRegulationList(),
    };

    protected TestClient Entrant(string name)
    {
        TestClient player = Player(name);
        Grant(player, static account => account.User.battleRank = account.User.mostBattleRank = (structure.BattleRank)Rank);
        _players.Add(player);
        return player;
    }

    /// <summary>Three in each team, the blue ones first.</summary>
    protected List<TestClient> Fill(int competition)
    {
        List<(TestClient Player, CompetitionTeam Team)> joined = [];
        for (int i = 0; i < 6; i++)
        {
            TestClient player = Entrant("Player" + (char)('A' + i));
            joined.Add((player, player.Ask(new ReqJoinCompetition { roomId = competition }).team));
        }
        return [.. joined.OrderBy(static entrant => entrant.Team).Select(static entrant => entrant.Player)];
    }

    /// <summary>All of them wait, are called, and play. Blue wins.</summary>
    protected string Play(int competition, List<TestClient> players, int blueLands = 3, int redLands = 2)
    {
        string battle = Match(competition, players);
        End(battle, winner: 1, blueLands, redLands);
        foreach ((int i, TestClient player) in players.Index()) player.Ask(Report(battle, score: 100 * (i + 1)));
        return battle;
    }

    protected void End(string battle, int winner, int blueLands, int redLands) => Rooms.Ends[battle] =
        new BattleEnd(winner, [])
        {
            Played = TimeSpan.FromMinutes(3),
            BlueLands = blueLands,
            RedLands = redLands,
            Scores = Praise(_players),
        };

    protected string Match(int competition, List<TestClient> players)
    {
        foreach (TestClient player in players) player.TakeRoomPushes();
        foreach (TestClient player in players)
            player.Ask(new ReqEntryCompeBattle { compeRoomId = competition, heroId = StarterHero });
        Pass(Settings.MatchingWait);
        string battle = $"{players[0].TakeRoomPushes().OfType<PshCompeBattle>().Single().battleRoomId}";
        foreach (TestClient player in players) player.Ask(new ReqPrepareBattle { battleId = battle });
        return battle;
    }

    protected static ReqFinishBattle Report(string battle, int score) => new()
    {
        roomId = battle,
        teamRank = 1,
        score = new BattleScore { battleScore = score, killCount = 1 },
    };

    /// <summary>The jobs that are due take some ticks, and tickets are renewed.</summary>
    protected void PassMinutes(double minutes)
    {
        Pass(TimeSpan.FromMinutes(minutes));
        for (int tick = 0; tick < 10; tick++) Servers.Game.Tick();
        foreach (TestClient player in _players) player.Authenticate();
    }

    protected CompetitionState StateOf(int competition, TestClient member) =>
        member.Ask(new ReqGetCompetitionInfo { roomId = competition }).room!.competitionState;

    protected static List<int> PresentsOf(TestClient player) =>
        player.Ask(new ReqGetRewardBox()).rewardBoxList.ConvertAll(static present => present.rewardId);
}
