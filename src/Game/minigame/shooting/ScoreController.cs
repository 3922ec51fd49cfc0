using System.Reactive.Disposables;
using minigame.shooting.events;
using minigame.shooting.state;

namespace minigame.shooting;

/// <summary>Counts the score, and keeps the five best ones.</summary>
[TemplateRecord]
public sealed class ScoreController
{
    private const int RankingMax = 5;

    /// <summary>In each frame of play.</summary>
    public int updateAddScore = 1;

    public ReactiveProperty<int> Score { get; } = new(0);

    /// <summary>Since the console took the game in.</summary>
    public ReactiveProperty<int> HighScore { get; } = new(0);
    public List<int> RankingList { get; private set; } = [];

    /// <summary>Where the last result entered the ranking; -1 for nowhere.</summary>
    public int RegistedHiScoreIndex { get; private set; }

    public void Activate(ShootingController owner)
    {
        owner.Broker.Receive<DeadEnemy>().Subscribe(dead => Add(dead.Enemy.AcquirableScore)).BindTo(owner);
        owner.Broker.Receive<ChangedGameState>().Subscribe(change =>
        {
            if (change.State == GameSystemStateController.State.GameOver) SaveEarly();
        }).BindTo(owner);
        RegisterUpdateAddScore(owner);
        Load();
        Reset();
    }

    public void Load()
    {
        RankingList = KySave.LoadMiniGameShootingRanking();
        while (RankingList.Count < RankingMax) RankingList.Add(0);
    }

    public void Reset()
    {
        if (Score.Value > HighScore.Value) HighScore.Value = Score.Value;
        Score.Value = 0;
        RegistedHiScoreIndex = -1;
    }

    public void Add(int value) => Score.Value += value;

    public void RegisterRanking() => RegistedHiScoreIndex = Enter(RankingList);

    public void RegisterUpdateAddScore(ShootingController owner)
    {
        var counting = new SerialDisposable().BindTo(owner);
        owner.Broker.Receive<ChangedGameState>().Subscribe(change => counting.Disposable =
            change.State == GameSystemStateController.State.Game ? owner.EveryFrame().Subscribe(_ => Add(updateAddScore)) : null).BindTo(owner);
    }

    /// <summary>The last shots may still earn something, but whoever leaves before the ranking comes has played all the same.</summary>
    private void SaveEarly() => Enter([.. RankingList]);

    /// <summary>Saves the ranking with the score. One that is as good as another comes after it.</summary>
    /// <returns>its place; -1: it is not good enough</returns>
    private int Enter(List<int> ranking)
    {
        int place = ranking.FindIndex(entry => entry < Score.Value);
        if (place < 0) return place;
        ranking.Insert(place, Score.Value);
        ranking.RemoveAt(RankingMax);
        KySave.SaveMiniGameShootingRanking(ranking);
        return place;
    }
}
