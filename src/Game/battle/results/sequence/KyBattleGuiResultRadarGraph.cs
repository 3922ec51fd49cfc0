/*
 * Draws the result screen's radar of four point kinds and takes it through opening, waiting,
 * growing and closing. Open leads to Show, which fills m_toValueList with one target per axis and
 * plays the opening tween. That tween's end callback hands over to FrameStep, which counts the
 * delay and then lets GrowTo stretch the polygon to its targets. A button, or the back key once
 * the polygon is full, plays the closing tween, and its end sets Complete. KyBattleGuiResultRoot
 * polls IsComplete for that state before it goes on.
 */
namespace Vandrix;

/// <summary>Compares the player's points for support, captures, kills and good play with the battle's average.</summary>
public sealed class KyBattleGuiResultRadarGraph : Singleton<KyBattleGuiResultRadarGraph>
{
    /// <summary>How far an axis reaches for a player who has just the average.</summary>
    private const float Average = 0.5f;

    public KyTweenTarget m_twTarget = new();

    /// <summary>By <see cref="EOpenCloseIndex"/>.</summary>
    public KyUguiTweenGroupList m_twGroupList = new();
    public Button? m_btnNext;
    public Image m_imgHero = null!;
    public TextLabel m_txtBattlePoint = null!, m_txtBattlePointAverage = null!;

    /// <summary>Seconds before the polygon grows, and for which it does.</summary>
    public float m_delay = 0.5f, m_duration = 0.5f;
    public Ease m_easeType = Ease.InOutQuad;

    /// <summary>Its corners are support, captures, kills and good play.</summary>
    public RadarPolygon m_radarGraph = null!;
    public TextLabel m_txtPtBase = null!, m_txtPtKill = null!, m_txtPtSupport = null!, m_txtPtGood = null!;
    /// <summary>
    /// Both the start of the growth and the shortest axis. It must not be above 1, since Math.Clamp
    /// throws when its lower bound exceeds its upper one.
    /// </summary>
    public float m_minValue = 0.1f;
    public SceneObject[] m_goCustomBattleButtonList = [], m_goNormalBattleButtonList = [];

    /// <summary>
    /// The final reach of each axis, in the order of the polygon's corners; GrowTo pairs the two by
    /// index.
    /// </summary>
    private readonly List<float> m_toValueList = [];
    private EState m_state;
    private float m_elapsedTime;

    public enum EState { None, Opening, TweenWait, Tweening, CompleteTween, Complete }

    public enum EOpenCloseIndex { Open, Close }

    public static void Open()
    {
        if (IsValid) Instance.Show();
    }

    public static bool IsComplete() => IsValid && Instance.m_state == EState.Complete;

    public void OnButtonNext() => Close();
    public void OnButtonGoMain() => Close();

    /// <summary>
    /// The request is set before the closing tween starts, so it is already there when IsComplete
    /// turns true.
    /// </summary>
    public void OnButtonRematch()
    {
        KyGameStatus.Instance.SetIsRequestRematch(true);
        Close();
    }

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        m_twTarget.Initialize(aIsDisableTarget: true);
        m_twGroupList.Initialize();
        m_twGroupList.TweenGroupList![(int)EOpenCloseIndex.Open].RegistTweenListEndCallback(() =>
        {
            // The check keeps an opening tween that ends in any other state from starting the wait
            // again.
            if (m_state == EState.Opening) m_state = EState.TweenWait;
        });
        m_twGroupList.TweenGroupList[(int)EOpenCloseIndex.Close].RegistTweenListEndCallback(() =>
        {
            m_state = EState.Complete;
            m_twTarget.SetIsTargetActive(false);
        });
        // Both button sets start hidden, because Show only turns on the one that fits the kind of
        // battle.
        m_goCustomBattleButtonList.SetActive(false);
        m_goNormalBattleButtonList.SetActive(false);
    }

    protected override void FrameStep()
    {
        if (m_state == EState.CompleteTween && YbUtility.IsPushAndroidBackKey()) Close();
        if (m_state is not (EState.TweenWait or EState.Tweening)) return;
        m_elapsedTime += Time.Delta;
        if (m_state == EState.TweenWait)
        {
            if (m_elapsedTime < m_delay) return;
            m_state = EState.Tweening;
            // The growth is timed from zero, so what the delay ran over is not taken off it.
            m_elapsedTime = 0;
        }
        else if (m_elapsedTime < m_duration) GrowTo(Easing.Get(m_easeType, 0, 1, m_elapsedTime / m_duration));
        else
        {
            // The last frame rarely falls exactly on the duration, so the full reach is set here
            // outright.
            GrowTo(1);
            m_state = EState.CompleteTween;
        }
    }

    private void Show()
    {
        if (KyBattlePlayerManager.GetBattlePlayerOwner() is not { } player)
        {
            // Without a player nothing is shown, and Complete at once lets the result sequence
            // move on instead of waiting for a button.
            m_state = EState.Complete;
            return;
        }
        (KyGameUtility.IsCustomBattle() ? m_goCustomBattleButtonList : m_goNormalBattleButtonList).SetActive(true);
        KyBattlePlayerScore score = player.m_battlePlayerScore;
        m_toValueList.Clear();
        AddAxis(m_txtPtSupport, score.GetBattlePointAssist(), KyBattlePlayerManager.GetScoreAverageSupport());
        AddAxis(m_txtPtBase, score.GetBattlePointBaseCapture(), KyBattlePlayerManager.GetScoreAverageBaseCapture());
        AddAxis(m_txtPtKill, score.GetBattlePointKill(), KyBattlePlayerManager.GetScoreAverageKill());
        AddAxis(m_txtPtGood, score.GetBattlePointGood(), KyBattlePlayerManager.GetScoreAverageGood());
        // Clamping lifts the zero to m_minValue, so the polygon opens as a small even shape.
        GrowTo(0);
        m_txtBattlePoint.Text = $"{score.BattleScore()}";
        m_txtBattlePointAverage.Text = $"{(int)KyBattlePlayerManager.GetScoreAverageBattlePoint()}";
        KyBattleGuiResourceHolder.GetHeroPhoto(player.GetHeroShortcutName(), m_imgHero.Show);
        m_state = EState.Opening;
        m_twTarget.SetIsTargetActive(true);
        m_twGroupList.Play((int)EOpenCloseIndex.Open, true);
    }

    private void AddAxis(TextLabel label, int points, float average)
    {
        label.Text = $"{points}";
        int whole = (int)average;
        // With an average of 20.7, whole is 20: 20 points give 1 - 0.5 = 0.5, 25 give 0.75, 30 or
        // more reach the rim at 1, and 10 give 0, which is lifted to m_minValue. An average below
        // 1 would divide by zero, so that axis stays at the minimum whatever the points are.
        m_toValueList.Add(whole == 0 ? m_minValue : Math.Clamp((float)points / whole - (1 - Average), m_minValue, 1));
    }

    /// <summary>All axes grow together; the shorter ones stop at their ends.</summary>
    private void GrowTo(float reach)
    {
        for (int axis = 0; axis < m_toValueList.Count; axis++)
            m_radarGraph.Values[axis] = Math.Clamp(reach, m_minValue, m_toValueList[axis]);
        m_radarGraph.SetVerticesDirty();
    }

    /// <summary>
    /// The state changes only when the tween has ended, so IsComplete stays false while the panel
    /// is still closing.
    /// </summary>
    private void Close() => m_twGroupList.Play((int)EOpenCloseIndex.Close, true);
}
