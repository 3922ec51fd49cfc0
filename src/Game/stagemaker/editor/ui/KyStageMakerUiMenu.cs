using Main.Common;
using Main.Windows;

namespace Vandrix;

/// <summary>Leads from the editor to its settings and to the backgrounds. The back key leads out of everything again.</summary>
public sealed class KyStageMakerUiMenu : Component
{
    [TemplateField(Required = true)] public Button m_btnMenu = null!, m_btnMaterial = null!;

    /// <summary>Shows the help. The scene names it.</summary>
    public SimpleHtmlWindow m_page = null!;

    private static MainContentViewManager Screens => MainContentViewManager.Instance;

    protected override void StartStep()
    {
        m_btnMenu.OnClickUniqueAsObservable().Subscribe(static _ => KyConfigMenueWindow.Open()).BindTo(this);
        m_btnMaterial.OnClickUniqueAsObservable().Subscribe(static _ => KyStageMakerUiStageItemWindow.Instance.Open()).BindTo(this);
    }

    /// <summary>While nothing lies over the stage, the key does nothing.</summary>
    protected override void FrameStep()
    {
        if (!Bindings.Take(Command.Back)) return;
        if (TopmostWindow.CloseDialog() || Screens.BlockInput.IsBlocking()) return;
        if (TopmostWindow.Close() || CloseTool()) return;
        if (Screens.CurrentView != null && !Screens.CurrentView.hideBackButton) Screens.OnClickBackButton();
    }

    private bool CloseTool()
    {
        if (m_page.SceneObject.ActiveSelf) m_page.Close();
        else if (KyStageMakerUiStageItemWindow.Instance.IsOpen) KyStageMakerUiStageItemWindow.Instance.Close();
        else if (KyStageMakerUiSelectStageItemMenu.Instance.IsOpen) KyStageMakerUiSelectStageItemMenu.Instance.Close();
        else return false;
        return true;
    }
}
