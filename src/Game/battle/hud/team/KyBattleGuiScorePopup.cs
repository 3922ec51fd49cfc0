namespace Vandrix;

/// <summary>A gain of points, which flies into the score.</summary>
public sealed class KyBattleGuiScorePopup : YbComponent
{
    public TextLabel m_txtScore = null!;
    public KyTweenTarget m_twTarget = new();
    public KyUguiTweenGroup m_twgrpEmit = new();
    public PositionTween m_twPos = null!;
    public float m_randomEmitPositionRangeX = 30, m_randomEmitPositionRangeY = 30;

    private bool m_isRunning;
    private Action<int>? m_callback;
    private int m_score;

    /// <summary>Where the template lets it begin.</summary>
    private Vector3 m_origin;

    /// <param name="aCb">gets the gain when it has arrived, or when the next one takes its place</param>
    public bool EmitScore(int aScore, Action<int>? aCb)
    {
        if (m_isRunning)
        {
            m_twgrpEmit.Stop();
            m_callback?.Invoke(m_score);
        }
        m_score = aScore;
        m_isRunning = true;
        m_txtScore.Text = $"{aScore}";
        m_callback = aCb;
        float x = Randoms.Range(-m_randomEmitPositionRangeX, m_randomEmitPositionRangeX);
        float y = Randoms.Range(-m_randomEmitPositionRangeY, m_randomEmitPositionRangeY);
        m_twPos.From = m_origin + new Vector3(x, y, 0);
        m_twPos.SetCurrentValueToStart();
        m_twTarget.SetIsTargetActive(true);
        m_twgrpEmit.Play(true);
        return true;
    }

    protected override void _onAwake()
    {
        m_origin = m_twPos.From;
        m_twTarget.Initialize(aIsDisableTarget: false);
        m_twgrpEmit.Initialize();
        m_twgrpEmit.RegistTweenListEndCallback(Arrive);
    }

    protected override void _onStart() => m_twTarget.SetIsTargetActive(m_isRunning);

    private void Arrive()
    {
        m_twTarget.SetIsTargetActive(false);
        m_callback?.Invoke(m_score);
        m_callback = null;
        m_isRunning = false;
    }
}
