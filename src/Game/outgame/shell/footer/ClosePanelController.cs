using Main.Common;

namespace Main;

/// <summary>Over the footer of a screen that lies on others: back, and from the second one on, back to the top screen.</summary>
public sealed class ClosePanelController : Component
{
    public AlphaTween backgroundTweener = null!;
    public SceneObject buttonRootPanel = null!, buttonPanelOneHierarchy = null!, buttonPanelOtherHierarchy = null!;

    public void SetVisible(bool visible)
    {
        if (buttonRootPanel.ActiveSelf != visible) backgroundTweener.Play(visible);
        backgroundTweener.GetComponent<CanvasGroup>()!.BlocksTouches = visible;
        buttonRootPanel.SetActive(visible);
        if (!visible) return;
        MainContentViewManager screens = MainContentViewManager.Instance;
        bool offersCloseAll = screens.ViewStack.Count > 1 && !screens.CurrentView!.hideCloseAllButton;
        buttonPanelOneHierarchy.SetActive(!offersCloseAll);
        buttonPanelOtherHierarchy.SetActive(offersCloseAll);
    }

    protected override void StartStep()
    {
        backgroundTweener.SkipToEnd(forward: false);
        buttonRootPanel.SetActive(false);
        SetVisible(false);
    }
}
