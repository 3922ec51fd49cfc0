using System.Reactive.Linq;
using Main.Common;

namespace Main;

/// <summary>What lies at the lower edge of a scene with a stage: over a panel it makes room for the buttons that lead back.</summary>
public abstract class FooterUnderScreens : Component
{
    /// <summary>Fades the group that holds the whole footer.</summary>
    public AlphaTween rootTweener = null!;
    public ClosePanelController closePanelController = null!;

    private CanvasGroup Group => rootTweener.GetComponent<CanvasGroup>()!;

    public void SetVisibleRoot(bool isVisible)
    {
        if (Group.Interactable == isVisible) return;
        rootTweener.Play(isVisible);
        SetReacting(isVisible);
    }

    public void SetVisibleRootImmediate(bool isVisible)
    {
        rootTweener.Enabled = false;
        Group.Alpha = isVisible ? 1 : 0;
        SetReacting(isVisible);
    }

    protected override void StartStep()
    {
        SetVisibleRootImmediate(true);
        MainContentViewManager.Instance.OnViewChangedAsObservable().Skip(1).Subscribe(OnViewChanged).BindTo(this);
    }

    /// <summary>As a rule the first screen leaves room for it.</summary>
    protected virtual bool IsShownWith(MainContentView view) => MainContentViewManager.Instance.ViewStack.Count < 1;

    private void OnViewChanged(MainContentView? view)
    {
        if (view == null) return;
        SetVisibleRoot(IsShownWith(view));
        closePanelController.SetVisible(!view.hideBackButton);
    }

    private void SetReacting(bool isVisible)
    {
        Group.Interactable = isVisible;
        Group.BlocksTouches = isVisible;
    }
}
