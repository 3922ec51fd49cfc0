using System.Reactive;
using System.Reactive.Linq;

namespace Main.Common;

/// <summary>
/// A screen of the menus. It never shows itself: <see cref="Show"/> and <see cref="Back"/> ask the screen stack, which lets the
/// screen load its data first, and fades it in and out.
/// </summary>
public abstract partial class MainContentView : Component
{
    /// <summary>Their tweens are the fades. The screen gets copies of them; none: it appears or goes at once.</summary>
    public SceneObject? forFowardIn, forFowardOut, forBackwardIn, forBackwardOut;

    /// <summary>A second screen that comes and goes with this one.</summary>
    public MainContentView? withBanner;

    /// <summary>While this screen is shown, the player's panel at the top is not.</summary>
    public bool hideTopProfile;

    /// <summary>There is no way back: neither the back button nor close-all leave the screen.</summary>
    public bool hideBackButton;

    /// <summary>It can be left by the back button only.</summary>
    public bool hideCloseAllButton;

    /// <summary>A link does not take the player away from it, but waits.</summary>
    public bool isKeptFromLinks;

    /// <summary>The screen has become visible.</summary>
    public UiEvent OnViewGo = new();

    /// <summary>The screen is asked whether it may be left, by whatever button.</summary>
    public UiEvent OnViewBack = new();

    /// <summary>It has come in, and stands still.</summary>
    public UiEvent OnViewComplate = new();

    /// <summary>It was to be shown, and is already.</summary>
    public UiEvent OnSameViewGo = new();

    /// <summary>The stack is about to go back from it.</summary>
    public UiEvent OnBackPrev = new();

    /// <summary>The back key asks the screen, although its back button is hidden.</summary>
    public bool BtnBack2BtnOther { get; set; }

    /// <summary>A back key that leads nowhere says nothing.</summary>
    public bool HideInvalidBackKeyMessage { get; set; }

    public bool IsVisible { get; private set; }

    public MainContentViewManager Manager => MainContentViewManager.Instance;

    public RectTransform CachedRectTransform => (RectTransform)Transform;

    /// <summary>Goes on to this screen; the present one can be come back to.</summary>
    public void Show() => Manager.InternalShowContentView(this, stack: true);

    /// <summary>Puts this screen in place of the present one.</summary>
    public void ShowNoStack() => Manager.InternalShowContentView(this, stack: false);

    /// <summary>As the back button.</summary>
    public void Back() => Manager.OnClickBackButton();

    /// <summary>Whether the screen reads <see cref="MainViewArgs"/>: it then waits until they are ready.</summary>
    public virtual bool UseMainArgs() => false;

    public virtual IObservable<Unit> OnReady() => MainViewArgs.Instance.OnReady();

    /// <summary>The place to load what the screen shows. One answer: whether it can be shown.</summary>
    /// <param name="preview">the present screen; none for the first one</param>
    public virtual IObservable<bool> BeforeDisplay(MainContentView? preview) => Observable.Return(true);

    /// <summary>The player comes back to the screen. It must not leave before the next frame.</summary>
    /// <param name="preview">the screen that is left</param>
    public virtual void BeforeDisplayOnBack(MainContentView? preview) { }

    /// <summary>
    /// The place to ask, to save or to refuse. One answer: whether the screen may be left. A no is heeded only where the screen
    /// <see cref="CanStay"/>.
    /// </summary>
    /// <param name="preview">the screen below, if the player goes back to it</param>
    public virtual IObservable<bool> OnBackButton(MainContentView? preview)
    {
        OnViewBack.Raise();
        return Observable.Return(true);
    }

    /// <summary>
    /// Whether the player goes back from this screen alone, and stays if it refuses. A screen that is closed with others goes whatever
    /// it answers, and has to leave everything in order.
    /// </summary>
    /// <param name="preview">as <see cref="OnBackButton"/> was told</param>
    protected bool CanStay(MainContentView? preview) => Manager.CurrentView == this && Manager.GetPreviousContentView() == preview;

    /// <summary>The screen has become visible, or has faded out.</summary>
    public virtual void OnActive(bool active) { }

    public virtual void SetVisible(bool visible)
    {
        IsVisible = visible;
        SceneObject.SetActive(visible);
        if (!visible) return;
        OnActive(true);
        OnViewGo.Raise();
    }

    /// <summary>A window takes the screen's place for a while.</summary>
    public virtual void Hide(bool hide) => SetCanvasGroupAlpha(hide ? 0 : 1);

    /// <summary>The connection to the game server has come or gone while this is the present screen.</summary>
    public virtual void OnConnect(bool connect) { }

    public void SetCanvasGroupAlpha(float alpha)
    {
        var group = GetComponent<CanvasGroup>();
        if (group != null) group.Alpha = alpha;
    }

    public void SetLocalScaleOne() => Transform.LocalScale = Vector3.One;

    public void SetAnchoredPositionXZero() => CachedRectTransform.AnchoredPosition = CachedRectTransform.AnchoredPosition with { X = 0 };

    protected override void CreationStep()
    {
        InitTweener();
        BtnBack2BtnOther = false;
    }

    /// <summary>Every screen begins hidden.</summary>
    protected override void StartStep() => SceneObject.SetActive(false);
}
