namespace Vandrix;

/// <summary>How the stick looks: a foot where the finger came down, a head where it is, and a line between them.</summary>
public sealed partial class KyBattleStickInput
{
    private const float AtOnce = 0, Smoothly = 8, Quickly = 16;

    public Tweener m_hideTweener = null!;
    public RectTransform m_StickRoot = null!, m_PlayerPivotCircleHead = null!, m_PlayerPivotLine = null!, m_PlayerPivotCircleTail = null!;

    /// <summary>Slides sideways while a dash is aimed.</summary>
    public RectTransform m_transReactionRing = null!;
    public float m_maxReactionRingMoveDist = 120;

    /// <summary>They take the end colour from a drag of <see cref="m_maxMoveDragDist"/> units on.</summary>
    public Image[] m_PlayerPivotImageList = [];
    public Color m_beginColor = Color.White, m_endColor = Color.White;
    public float m_maxMoveDragDist = 400, m_colorChangeInter = 8;
    public CanvasGroup m_StickCanvasGroup = null!;
    public float m_interStickFade = 8;
    private float m_stickColorRate;

    public void Show(bool aIsShow) => m_hideTweener.Play(aIsShow);
    public void Hide() => Show(false);

    protected override void StartStep() => Paint();

    private static float Ease(float now, float target, float rate) =>
        KyGameUtility.CalcInterpolation(now, target, rate, KyTimer.GetTimer(TIMER.SYSTEM).unscaledDeltaTime);

    private void DrawRest()
    {
        Draw(Vector2.Zero, 1, Smoothly);
        MoveRing(0, Quickly);
    }

    private void DrawDrag(Vector2 drag)
    {
        PointLine(drag);
        Draw(drag, 1, AtOnce);
        MoveRing(0, Quickly);
    }

    private void DrawDash(Vector2 aim, float sideways)
    {
        PointLine(aim);
        Draw(Vector2.Zero, 0, Smoothly);
        if (KyBattleController.IsManualPlayerCapturing()) MoveRing(0, Quickly);
        else MoveRing(Math.Clamp(sideways, -m_maxReactionRingMoveDist, m_maxReactionRingMoveDist), Smoothly);
    }

    private void PointLine(Vector2 way) => m_PlayerPivotLine.SetAngle(-MathF.Atan2(way.X, way.Y) * Maths.RadiansToDegrees);

    private void MoveRing(float x, float rate) =>
        m_transReactionRing.AnchoredPosition =
            m_transReactionRing.AnchoredPosition with { X = Ease(m_transReactionRing.AnchoredPosition.X, x, rate) };

    private void Draw(Vector2 head, float scale, float rate)
    {
        // Who steers by keys has no thumb on the stage, and would only have it covered.
        bool isShown = IsPressing && !KeyFinger.IsKey(TouchId);
        if (isShown) m_StickRoot.Position = new Vector3(m_dragArea.m_dragBeginPos, 0);
        m_StickCanvasGroup.Alpha = Ease(m_StickCanvasGroup.Alpha, isShown ? 1 : 0, m_interStickFade);

        Vector2 headNow = m_PlayerPivotCircleHead.AnchoredPosition;
        m_PlayerPivotCircleHead.AnchoredPosition = new Vector2(Ease(headNow.X, head.X, rate), Ease(headNow.Y, head.Y, rate));
        m_PlayerPivotLine.SizeDelta = m_PlayerPivotLine.SizeDelta with { Y = Ease(m_PlayerPivotLine.SizeDelta.Y, head.Length(), rate) };
        var size = new Vector3(Ease(m_PlayerPivotCircleHead.LocalScale.X, scale, rate));
        m_PlayerPivotCircleHead.LocalScale = m_PlayerPivotLine.LocalScale = m_PlayerPivotCircleTail.LocalScale = size;

        float colorRate = Ease(m_stickColorRate, head.Length() >= m_maxMoveDragDist ? 1 : 0, m_colorChangeInter);
        if (colorRate == m_stickColorRate) return;
        m_stickColorRate = colorRate;
        Paint();
    }

    private void Paint()
    {
        foreach (Image image in m_PlayerPivotImageList) image.Color = Color.Lerp(m_beginColor, m_endColor, m_stickColorRate);
    }
}
