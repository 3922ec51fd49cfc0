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

    /// <summary>A score that is as good as another one comes after it.</summary>
    public void RegisterRanking()
    {
        RegistedHiScoreIndex = RankingList.FindIndex(entry => entry < Score.Value);
        if (RegistedHiScoreIndex < 0) return;
        RankingList.Insert(RegistedHiScoreIndex, Score.Value);
        RankingList.RemoveAt(RankingMax);
        KySave.SaveMiniGameShootingRanking(RankingList);
    }

    public void RegisterUpdateAddScore(ShootingController owner)
    {
        var counting = new SerialDisposable().BindTo(owner);
        owner.Broker.Receive<ChangedGameState>().Subscribe(change => counting.Disposable =
            change.State == GameSystemStateController.State.Game ? owner.EveryFrame().Subscribe(_ => Add(updateAddScore)) : null).BindTo(owner);
    }
}
