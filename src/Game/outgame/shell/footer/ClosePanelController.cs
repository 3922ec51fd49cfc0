using Main.Battle;
using Main.Common;

namespace Main;

/// <summary>In the footer's place on a screen that lies on others: back, and from the second one on, back to the top screen.</summary>
public sealed class ClosePanelController : Component
{
    public AlphaTween backgroundTweener = null!;
    public SceneObject buttonPanelOneHierarchy = null!, buttonPanelOtherHierarchy = null!;
    private bool m_isVisible;

    protected override void StartStep()
    {
        backgroundTweener.SkipToEnd(forward: false);
        SetVisible(false);
    }

    public void SetVisible(bool visible)
    {
        if (m_isVisible != visible) backgroundTweener.Play(visible);
        m_isVisible = visible;
        backgroundTweener.GetComponent<CanvasGroup>()!.BlocksTouches = visible;

        MainContentViewManager screens = MainContentViewManager.Instance;
        bool offersCloseAll = visible && screens.ViewStack.Count > 1 && !screens.CurrentView!.hideCloseAllButton;
        buttonPanelOneHierarchy.SetActive(visible && !offersCloseAll);
        buttonPanelOtherHierarchy.SetActive(offersCloseAll);
    }

    public void GoBack() => MainContentViewManager.Instance.OnClickBackButton();

    /// <summary>Back to the room in which the player waits, or else to the top screen of the home's menu, or to the lounge.</summary>
    public void CloseAll()
    {
        MainContentView? room = WaitingRoom.Below;
        if (room != null) MainContentViewManager.Instance.ReturnTo(room);
        else if (FooterMenu.IsValid) FooterMenu.Instance.OnClickCloseMenuClose();
        else MainContentViewManager.Instance.OnClickCloseAllButton();
    }
}
