/*
 * Slides the upper band in and out as one tween group and remembers its side in m_isIn, which the
 * start pose sets to false. Slide does nothing before the band is ready, and FrameStep passes the
 * top offset on as a negative height.
 */
namespace Vandrix;

/// <summary>The upper band of the battle's interface: lands and clock.</summary>
public sealed class KyBattleGuiHeader : HudBand<KyBattleGuiHeader>
{
    private const int WholeBand = 0;

    public Tweener? m_tweenScore;
    private readonly EdgeOffsets m_offsets = new();
    private bool m_isIn;

    public static bool SlideIn() => IsValid && Instance.Slide(true);
    public static bool SlideOut() => IsValid && Instance.Slide(false);
    public static void SlideInScore() => SlideScore(true);
    public static void SlideOutScore() => SlideScore(false);

    protected override void SlideInFirst() => Slide(true);

    protected override void TakeStartPose()
    {
        base.TakeStartPose();
        m_isIn = false;
    }

    protected override void FrameStep()
    {
        if (m_offsets.TryTakeTop(out float down)) SetRestingHeight(-down, IsReady && m_isIn);
    }

    private static void SlideScore(bool isIn)
    {
        // The score moves only while the game runs; at other times the call is dropped, not kept
        // for later.
        if (IsValid && Instance.IsReady && KyBattleController.IsGameRunning) KyGameUtility.PlayTweenBegining(Instance.m_tweenScore, isIn);
    }

    private bool Slide(bool isIn)
    {
        if (!IsReady) return false;
        // Already there counts as success: true comes back without a new tween.
        if (isIn == m_isIn) return true;
        m_isIn = isIn;
        if (isIn && KyBattleController.IsReplayOrSpectate()) m_twGroupList.PlaySkip(WholeBand, true);
        else m_twGroupList.Play(WholeBand, isIn);
        return true;
    }
}
