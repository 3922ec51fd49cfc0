namespace Vandrix;

/// <summary>A widget, and the tweens that know how it looks before they have run: it is put into that pose first.</summary>
[TemplateRecord]
public sealed class KyTweenTarget : YbDisposable
{
    private RectTransform? m_trans;

    /// <summary>It is switched on and off.</summary>
    public SceneObject? m_goTarget;
    public PositionTween? m_twInitialPosition;
    public AnchoredPositionTween? m_twInitialAnchoredPosition;
    public ScaleTween? m_twInitialScale;
    public RotationTween? m_twInitialRotate;

    /// <summary>What gets the first alpha.</summary>
    public Graphic? m_alphaTarget;
    public CanvasGroup? m_alphaTargetCanvas;
    public AlphaTween? m_twInitialAlpha;

    /// <param name="aIsDisableTarget">the widget is hidden until somebody shows it</param>
    public void Initialize(bool aIsDisableTarget)
    {
        m_trans = GetTargetRectTransform();
        if (m_trans != null)
        {
            if (m_twInitialPosition != null) m_trans.LocalPosition = m_twInitialPosition.From;
            if (m_twInitialAnchoredPosition != null) m_trans.AnchoredPosition = m_twInitialAnchoredPosition.From;
            if (m_twInitialScale != null) m_trans.LocalScale = m_twInitialScale.From;
            if (m_twInitialRotate != null) m_trans.LocalEulerAngles = m_twInitialRotate.From;
        }
        if (aIsDisableTarget) SetIsTargetActive(false);
        if (m_twInitialAlpha == null) return;
        if (m_alphaTarget != null) m_alphaTarget.Color = m_alphaTarget.Color with { A = m_twInitialAlpha.Value };
        if (m_alphaTargetCanvas != null) m_alphaTargetCanvas.Alpha = m_twInitialAlpha.From;
    }

    public void SetIsTargetActive(bool aIsTargetActive)
    {
        if (m_goTarget != null) m_goTarget.SetActive(aIsTargetActive);
    }

    public RectTransform? GetTargetRectTransform() => m_goTarget == null ? null : m_goTarget.Transform as RectTransform;

    public void SetTarget(SceneObject? target) => m_goTarget = target;
}
