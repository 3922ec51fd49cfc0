using minigame.shooting.events;
using static minigame.shooting.state.GameSystemStateController;

namespace minigame.shooting;

/// <summary>The five best scores, a new one among them blinking.</summary>
public sealed class ResultUIController : Component
{
    public ShootingController owner = null!;
    public CanvasGroup canvasGroup = null!;
    public int scoreDigit = 6;

    /// <summary>A line for each place.</summary>
    public TextLabel[] rankings = [];
    private AlphaTween[] rankingTweenAlphas = [];

    public void InitializeRankingTweenAlphas() =>
        rankingTweenAlphas = Array.ConvertAll(rankings, static line => line.GetComponent<AlphaTween>()!);

    public void ApplyRankingList()
    {
        for (int i = 0; i < rankings.Length; i++)
            rankings[i].Text = Sbt.ToString(owner.ScoreController.RankingList[i], scoreDigit, allowOverDigit: true);
    }

    /// <param name="activeIndex">-1: none</param>
    public void ActiveRankingTweenAlpha(int activeIndex)
    {
        for (int i = 0; i < rankingTweenAlphas.Length; i++)
        {
            rankingTweenAlphas[i].Value = 1;
            rankingTweenAlphas[i].Enabled = i == activeIndex;
        }
    }

    protected override void CreationStep()
    {
        InitializeRankingTweenAlphas();
        owner.Broker.Receive<ChangedGameState>().Subscribe(change =>
        {
            canvasGroup.Alpha = change.State == State.Result ? 1 : 0;
            if (change.State != State.Result) return;
            ApplyRankingList();
            ActiveRankingTweenAlpha(owner.ScoreController.RegistedHiScoreIndex);
        }).BindTo(this);
    }
}
