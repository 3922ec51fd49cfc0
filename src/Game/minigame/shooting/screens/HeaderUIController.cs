namespace minigame.shooting;

/// <summary>Score and high score above the field.</summary>
public sealed class HeaderUIController : Component
{
    public ShootingController owner = null!;
    public ScoreText score = null!;
    public TextLabel hiScore = null!;
    public int digit = 6;
    public string highScoreHeader = "Hi Score ";

    protected override void CreationStep()
    {
        highScoreHeader = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MINIGAME_HIGH_SCORE) + " ";
        owner.ScoreController.Score.Subscribe(score.Show).BindTo(this);
        owner.ScoreController.HighScore.Subscribe(value =>
            hiScore.Text = highScoreHeader + Sbt.ToString(value, digit, allowOverDigit: false)).BindTo(this);
    }
}
