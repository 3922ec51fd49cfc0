using System.Collections;
using System.Reactive.Linq;
using Main.Common;

namespace Main.Windows;

/// <summary>
/// A window over the present screen. <see cref="WindowsManager"/> shows one at a time. <typeparamref name="T"/> is what it is
/// opened with.
/// </summary>
public abstract class BaseWindow<T> : Component, IOpenClose, IHasWays
{
    public Button? btnClose;

    /// <summary>While it is open, the footer's buttons are not shown.</summary>
    public bool hideBottomMenu;

    /// <summary>While it is open, the screen is not shown.</summary>
    public bool hideCurrentView;
    public UiEvent OnOpen = new(), OnClose = new();

    /// <summary>The way in, and backwards the way out; none: those on the own object.</summary>
    public List<Tweener> tweeners = [];

    /// <summary>Can be authored inactive, so that it is not in the way while others are edited.</summary>
    public SceneObject? contentsRoot;

    protected T item = default!;
    private Action? closeDelegate, onClickCloseButton;
    private bool opening, closing, tweeningHasCompleted, m_isInWindowMode;
    private IDisposable? m_way;

    UiEvent IHasWays.WayIn => OnOpen;
    UiEvent IHasWays.WayOut => OnClose;
    protected WindowsManager Manager => WindowsManager.Instance;

    /// <summary>Prepares the window to be opened without data.</summary>
    /// <param name="closeDelegate">called once, when the window has gone</param>
    public void Ready(Action? closeDelegate)
    {
        item = default!;
        this.closeDelegate = closeDelegate;
        BeforeOpen(item);
    }

    /// <param name="onClickCloseButton">called when the player closes the window by its button, before it goes</param>
    public void Ready(T item, Action? closeDelegate, Action? onClickCloseButton)
    {
        this.item = item;
        this.closeDelegate = closeDelegate;
        this.onClickCloseButton = onClickCloseButton;
        BeforeOpen(item);
    }

    public virtual void Open()
    {
        if (opening) return;
        opening = true;
        SceneObject.SetActive(true);
        BeforeOpen();
        OnOpen.Raise();
        Play(close: false);
        SetWindowMode(true);
        Manager.AddCurrent(this);
    }

    /// <summary>Also while the window is still on its way out.</summary>
    public virtual bool IsOpen() => SceneObject.ActiveSelf;

    /// <summary>The place to show what the window is opened with.</summary>
    protected virtual void BeforeOpen(T item) { }

    /// <summary>It is about to appear.</summary>
    protected virtual void BeforeOpen() { }

    public virtual void Close()
    {
        if (closing || !IsOpen()) return;
        closing = true;
        OnClose.Raise();
        Play(close: true);
        SetWindowMode(false);
    }

    /// <summary>Without the way out. Who waits for the window's end hears nothing.</summary>
    public void CloseImmediate()
    {
        if (closing) return;
        OnClose.Raise();
        SceneObject.SetActive(false);
        SetWindowMode(false);
    }

    /// <summary>Does what a tap on the close button would; without one the key does nothing.</summary>
    public virtual void OnBackKey()
    {
        if (btnClose != null && btnClose.IsInteractable) btnClose.Click.Raise();
    }

    /// <summary>Who waits for the end of this showing hears nothing.</summary>
    protected void DropCloseDelegate() => closeDelegate = null;

    protected override void CreationStep()
    {
        if (tweeners.Count == 0) tweeners = [.. GetComponents<Tweener>()];
        foreach (Tweener tween in tweeners) tween.Enabled = false;
    }

    protected override void StartStep()
    {
        if (contentsRoot != null) contentsRoot.SetActive(true);
        if (btnClose == null) return;
        btnClose.OnClickUniqueAsObservable().Subscribe(_ =>
        {
            onClickCloseButton?.Invoke();
            Close();
        }).BindTo(this);
    }

    /// <summary>Input is blocked until the tweens have ended or the window is hidden. A way that still runs is cut off.</summary>
    private void Play(bool close)
    {
        m_way?.Dispose();
        opening = !close;
        closing = close;
        tweeningHasCompleted = false;
        foreach (Tweener tween in tweeners) tween.PlayFromStart(!close);
        MainContentViewManager screens = MainContentViewManager.Instance;
        screens.SetBlocking(true);
        m_way = Streams.FromRoutine(Tweening).UntilDisabled(this).Finally(() =>
        {
            screens.SetBlocking(false);
            opening = closing = false;
        }).Subscribe(static _ => { }, () =>
        {
            if (close) HasGone();
        });
    }

    private IEnumerator Tweening()
    {
        foreach (Tweener tween in tweeners)
            while (tween != null && tween.Style == LoopStyle.Once && tween.Enabled) yield return null;
        tweeningHasCompleted = true;
    }

    private void HasGone()
    {
        Action? done = tweeningHasCompleted ? closeDelegate : null;
        if (done is not null) closeDelegate = null;
        try { done?.Invoke(); }
        finally
        {
            if (!opening) SceneObject.SetActive(false);
        }
    }

    /// <summary>Each window takes its own part of the backdrop away, and no other one's.</summary>
    private void SetWindowMode(bool isOn)
    {
        if (m_isInWindowMode == isOn) return;
        m_isInWindowMode = isOn;
        Manager.ShowWindowMode(isOn, hideBottomMenu, hideCurrentView);
    }
}
