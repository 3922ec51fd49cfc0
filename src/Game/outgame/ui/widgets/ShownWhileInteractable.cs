namespace Main.Common;

/// <summary>Hides the widget on its object while that is switched off.</summary>
[Requires(typeof(CanvasGroup))]
public sealed class ShownWhileInteractable : Component
{
    private Selectable m_widget = null!;
    private CanvasGroup m_group = null!;

    protected override void CreationStep()
    {
        m_widget = GetComponent<Selectable>()!;
        m_group = GetComponent<CanvasGroup>()!;
    }

    protected override void AfterFrameStep()
    {
        m_group.Alpha = m_widget.Interactable ? 1 : 0;
        m_group.BlocksTouches = m_widget.Interactable;
    }
}
