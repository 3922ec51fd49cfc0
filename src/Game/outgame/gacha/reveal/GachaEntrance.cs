using Main.Common;

namespace Vandrix;

/// <summary>Leads from a draw's answer to the screen that lies over its reveal. Nothing can be touched on the way.</summary>
public sealed class GachaEntrance : Component
{
    [TemplateField(Required = true)] public GachaSequence m_sequence = null!;
    [TemplateField(Required = true)] public MainContentView m_startView = null!;

    private static MainContentViewManager Screens => MainContentViewManager.Instance;

    public void Begin()
    {
        Screens.SetBlocking(true);
        m_sequence.StartIdleSequence();
    }

    /// <summary>The menu of draws stays below; the result of a former draw gives way.</summary>
    public void Arrive()
    {
        Screens.SetBlocking(false);
        Screens.InternalShowContentView(m_startView, stack: MainContentViewManager.IsGacha());
    }
}
