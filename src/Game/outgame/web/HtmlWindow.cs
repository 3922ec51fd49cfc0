using System.Collections;
using Main.Common;

namespace Main.Windows;

/// <summary>A web page over the screen. It is shown at once, and waits for no other window.</summary>
public class HtmlWindow : Component, IHasWays
{
    /// <summary>From the end of a load until the close button reacts.</summary>
    public const int FramesToSettle = 30;

    private static readonly ReactiveProperty<bool> visibility = new(false);

    public Image? imgBackground;
    public KyWebViewBase webView = null!;
    public TextLabel txtErrorRes = null!;
    public Button? btnClose;
    public UiEvent OnOpen = new(), OnClose = new();
    public bool IsPlayTweenOnOpen = true, IsPlayTweenOnClose = true;

    private Tweener[] tweeners = [];
    private IDisposable? m_closing, m_settling;

    public static IObservable<bool> VisibilityAsReactiveProperty => visibility;
    public static bool IsAnyVisible => visibility.Value;

    UiEvent IHasWays.WayIn => OnOpen;
    UiEvent IHasWays.WayOut => OnClose;

    public void Open(string url, bool isClickToActivateBrowser) => Appear(() => webView.Open(url, isClickToActivateBrowser));

    public void LoadHtmlText(string text, bool transBg) => Appear(() => webView.LoadHtmlText(text, transBg));

    public virtual void Close()
    {
        if (!SceneObject.ActiveSelf || m_closing is not null) return;
        m_settling?.Dispose();
        OnClose.Raise();
        if (IsPlayTweenOnClose)
        {
            Play(forwards: false);
            m_closing = Streams.FromRoutine(Tweening).Subscribe(static _ => { }, Hide);
        }
        else Hide();
        visibility.Value = false;
    }

    protected override void CreationStep()
    {
        tweeners = GetComponents<Tweener>();
        foreach (Tweener tween in tweeners) tween.Enabled = false;
    }

    protected override void StartStep()
    {
        if (btnClose != null) btnClose.Click.Add(Close);
        webView.OnJavaScript.Raised += FromJavaScript;
        webView.OnError.Raised += _ =>
        {
            ShowError(KyMasterDataText.GetText(TEXT_ID_COMMON.TX_COMMON_WEBVIEW_ERROR));
            AllowClosing(true);
        };
        webView.OnWebLoad.Raised += message => m_settling = Streams.Frames(FramesToSettle).Subscribe(_ =>
        {
            AllowClosing(true);
            OnWebLoad(message);
        });
        Hide();
    }

    protected override void DestructionStep()
    {
        m_closing?.Dispose();
        m_settling?.Dispose();
        if (SceneObject.ActiveSelf) visibility.Value = false;
    }

    protected virtual void FromJavaScript(string aMsg) { }

    protected virtual void OnWebLoad(string aMsg) { }

    private void Appear(Action load)
    {
        m_closing?.Dispose();
        m_closing = null;
        m_settling?.Dispose();
        ShowError("");
        if (imgBackground != null) imgBackground.SceneObject.SetActive(true);
        SceneObject.SetActive(true);
        load();
        OnOpen.Raise();
        if (IsPlayTweenOnOpen) Play(forwards: true);
        visibility.Value = true;
    }

    private void Play(bool forwards)
    {
        foreach (Tweener tween in tweeners) tween.PlayFromStart(forwards);
        AllowClosing(false);
    }

    private IEnumerator Tweening()
    {
        foreach (Tweener tween in tweeners)
            while (tween != null && tween.Style == LoopStyle.Once && tween.Enabled) yield return null;
    }

    private void Hide()
    {
        webView.Close();
        ShowError("");
        SceneObject.SetActive(false);
        if (imgBackground != null) imgBackground.SceneObject.SetActive(false);
    }

    private void AllowClosing(bool isAllowed)
    {
        if (btnClose != null) btnClose.Interactable = isAllowed;
    }

    private void ShowError(string text)
    {
        txtErrorRes.Text = text;
        txtErrorRes.SceneObject.SetActive(text.Length > 0);
    }
}
