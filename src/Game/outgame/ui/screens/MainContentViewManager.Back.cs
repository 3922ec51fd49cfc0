using System.Reactive.Linq;

namespace Main.Common;

public sealed partial class MainContentViewManager
{
    /// <summary>Goes back one screen without asking anybody. There must be one.</summary>
    public void BackwardView() => BackTo(viewStack.Pop());

    /// <param name="skip">so many screens are left out</param>
    public void BackwardView(int skip)
    {
        if (skip >= viewStack.Count)
        {
            viewStack.Clear();
            return;
        }
        for (int i = 0; i < skip; i++) viewStack.Pop();
        BackwardView();
    }

    /// <summary>Back by one screen, if the present one lets the player go.</summary>
    public void OnClickBackButton()
    {
        if (CurrentView == null) return;
        MainContentView current = CurrentView;
        if (current.hideBackButton && !current.BtnBack2BtnOther)
        {
            if (!current.HideInvalidBackKeyMessage)
                CacheData.ObservableMasterData.LoadText(TEXT_GROUP_INDEX.COMMON)
                    .Subscribe(static _ => YbUtility.ShowToastMessage(
                        KyMasterDataText.GetText(TEXT_ID_COMMON.TX_COMMON_INVALID_BACK_KEY), isRefusal: true));
            return;
        }
        current.OnBackButton(GetPreviousContentView()).Subscribe(mayGo =>
        {
            if (!mayGo || this == null || CurrentView != current) return;       // else it has been left meanwhile
            current.OnBackPrev.Raise();
            if (viewStack.Count > 0) BackwardView();
            else rootView.Show();
        }, Network.RequestFailure.LogOthers);           // the screen stays
    }

    /// <summary>Back to the first screen. Each screen on the way can save its work, but not refuse.</summary>
    public void OnClickCloseAllButton()
    {
        if (CurrentView == null)
        {
            ShowRoot();
            return;
        }
        if (CurrentView.hideBackButton || CurrentView == rootView) return;
        SetBlocking(true);
        LeaveAll(() =>
        {
            SetBlocking(false);
            ShowRoot();
        });
    }

    /// <summary>
    /// For another scene, or another screen. The last one stays in sight. The caller has blocked input, which is released here when a
    /// screen cannot save its work.
    /// </summary>
    public void LeaveAll(Action goOn) => Ask(CurrentView == null ? [] : [CurrentView], () => Ask(PopDownTo(0), goOn));

    /// <summary>Back to the lowest screen. The caller has blocked input, which is released here.</summary>
    public void BackToTopView() => BackDownTo(1);

    /// <summary>Back to a screen below. Each one on the way can save its work, but not refuse.</summary>
    public void ReturnTo(MainContentView below, Action? goOn = null)
    {
        SetBlocking(true);
        Ask([CurrentView!], () => BackDownTo(viewStack.Count - viewStack.ToList().IndexOf(below), goOn));
    }

    /// <summary>Leaves all screens for another one. The caller has blocked input, which is released here.</summary>
    public void JumpToOtherTopView(MainContentView? topView) => Ask(PopDownTo(0), () =>
    {
        SetBlocking(false);
        if (topView != null) topView.ShowNoStack();
    });

    /// <summary>Asks a screen that is closed with others, and goes whatever it answers.</summary>
    public static IObservable<bool> AskToGo(MainContentView screen) => Observable.Defer(() => screen.OnBackButton(null))
        .Take(1)
        .Do(isWilling =>
        {
            if (!isWilling) Log.Error($"{screen.GetType().Name} refuses to go, but is closed all the same: what it holds stays behind.");
        });

    private void BackTo(MainContentView view)
    {
        MainContentView current = CurrentView!;
        view.BeforeDisplayOnBack(current);
        current.SetVisible(FadeType.BACKWARD_OUT);
        view.SetVisible(FadeType.BACKWARD_IN);
        WithBannerView(current.withBanner, FadeType.BACKWARD_OUT, view.withBanner, FadeType.BACKWARD_IN);
        viewChangedReactiveProperty.Value = view;
    }

    /// <param name="depth">how many screens are left, with the one that is shown</param>
    private void BackDownTo(int depth, Action? goOn = null) => Ask(PopDownTo(depth), () =>
    {
        SetBlocking(false);
        if (viewStack.Count > 0) BackwardView();
        goOn?.Invoke();
    });

    private void ShowRoot()
    {
        if (rootView != null) rootView.ShowNoStack();
    }

    private List<MainContentView> PopDownTo(int depth)
    {
        var popped = new List<MainContentView>();
        while (viewStack.Count > depth) popped.Add(viewStack.Pop());
        return popped;
    }

    /// <summary>
    /// Goes on when all screens have answered, whatever they say. When one fails, the present screen stays and input is released.
    /// </summary>
    private void Ask(List<MainContentView> screens, Action goOn) =>
        Streams.WhenAll(screens.Select(AskToGo)).Subscribe(_ =>
        {
            if (this != null) goOn();
        }, error =>
        {
            Network.RequestFailure.LogOthers(error);
            if (this != null) SetBlocking(false);
        });
}
