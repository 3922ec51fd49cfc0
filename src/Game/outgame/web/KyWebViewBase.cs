/*
 * Loads a page or a piece of HTML into one web view, which the first load makes and later loads
 * use again. Open and LoadHtmlText go through BeginLoad, which resets the flags, and then wait
 * frame by frame until OnWebLoadCallback clears m_isLoading. Show then brings the view up, while a
 * failed wait ends in GiveUp. The wait lives in m_wait, so that a new load, Close or destruction
 * cancels it.
 */
using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.Common;
using Network.WebSocket;

namespace Vandrix;

/// <summary>Shows a web page or a piece of HTML in its rectangle, and holds input back while a page loads.</summary>
public class KyWebViewBase : Component
{
    private const string PackagedFiles = "file:///android_asset/";
    private const float UsualTimeout = 10, UsualMarkDelay = 0.5f;

    public bool m_isTransparentBG;
    public string m_url = "";
    public bool m_isOpenOnStart = true;
    public PageLook m_look = new();

    private readonly WebEvent onJavaScript = new(), onError = new(), onWebLoad = new();
    private readonly SerialDisposable m_wait = new();
    private Signal<Unit> viewCompletedSubject = new();
    private SceneObject? m_goWebViewObject;
    private WebView? m_webViewObject;
    private RectTransform m_rectTrans = null!;
    /// <summary>
    /// m_isVisible says that a page is wanted, not that it is on the screen: DisablingStep hides
    /// the view but leaves the flag, so that EnablingStep can bring it back.
    /// </summary>
    private bool m_isVisible, m_isLoading, m_isError;

    public WebEvent OnJavaScript => onJavaScript;
    public WebEvent OnError => onError;
    public WebEvent OnWebLoad => onWebLoad;

    /// <summary>A value for each page that is shown. A time-out ends it, and a new stream takes its place.</summary>
    public IObservable<Unit> OnViewCompleted => viewCompletedSubject;

    public bool IsSkipUpdateMargine { get; set; }

    public void Open(string aUrl, bool aIsClickToActivateBrowser)
    {
        WebView view = BeginLoad();
        view.SetVisibility(false);
        KyMasterDataAllRecord? times = KyMasterDataAll.GetById("HOME_WEBVIEW_TIMEOUT");
        IObservable<Unit> timeOut = Streams.Timer(times?.param1 ?? UsualTimeout, Streams.OutsideTime)
            .SelectMany(static _ => Observable.Throw<Unit>(new TimeoutException()));
        // Using ties the block on input to the wait, so it is lifted whether the page loads, the
        // time-out comes first or m_wait is replaced. Amb follows whichever side speaks first: a
        // page that loads in time silences the timer, and otherwise the TimeoutException goes to
        // GiveUp.
        m_wait.Disposable = Observable.Using(() => Block(times?.param2 ?? UsualMarkDelay), _ => WhenLoaded().Amb(timeOut))
            .Subscribe(_ => Show(), GiveUp);
        view.OpensLinksInBrowser = aIsClickToActivateBrowser;
        view.LoadUrl(AddressOf(aUrl));
    }

    /// <param name="transBg">counts only before the first page</param>
    public void LoadHtmlText(string htmlText, bool transBg)
    {
        m_isTransparentBG = transBg;
        WebView view = BeginLoad();
        // No time-out and no block on input here: the wait lasts until the load is reported, or
        // until Close or another load cancels it.
        m_wait.Disposable = WhenLoaded().Subscribe(_ => Show(), GiveUp);
        view.LoadHtml(htmlText);
    }

    public void Close()
    {
        m_isVisible = false;
        m_wait.Disposable = null;
        if (m_webViewObject == null) return;
        m_webViewObject.Stop();
        m_webViewObject.SetVisibility(false);
    }

    /// <summary>The margins count from a picture of the reference size in the middle of the parent.</summary>
    public void SetMargine(float aLeft, float aRight, float aTop, float aBottom)
    {
        // A parent 200 units wider than the reference picture gives an extra of 100 on each side,
        // so a left margin of 20 becomes an offset of 120. A smaller parent gives 0, never a
        // negative extra.
        Vector2 room = ((RectTransform)m_rectTrans.Parent!).Rect.Size;
        Vector2 extra = Vector2.Max(Vector2.Zero, room - KyGameDefine.ReferenceResolution) / 2;
        m_rectTrans.LowerLeftOffset = extra + new Vector2(aLeft, aBottom);
        m_rectTrans.UpperRightOffset = -(extra + new Vector2(aRight, aTop));
    }

    protected virtual void OnWebCallback(string aMsg) => onJavaScript.Raise(aMsg);

    protected virtual void OnWebErrorCallback(string aMsg)
    {
        m_isError = true;
        onError.Raise(aMsg);
    }

    protected virtual void OnWebLoadCallback(string aMsg)
    {
        m_isLoading = false;
        if (OutgameDialogManager.IsValid && OutgameDialogManager.Instance.IsOpenedModalDialog())
            OutgameDialogManager.Instance.CloseModalDialog();
        m_webViewObject!.AskForUserAgent();
        onWebLoad.Raise(aMsg);
    }

    protected override void CreationStep() => m_rectTrans = (RectTransform)Transform;

    protected override void StartStep()
    {
        if (m_isOpenOnStart && m_url.Length > 0) Open(m_url, aIsClickToActivateBrowser: false);
    }

    protected override void EnablingStep()
    {
        if (m_isVisible && !m_isLoading && !m_isError && m_webViewObject != null) m_webViewObject.SetVisibility(true);
    }

    protected override void FrameStep()
    {
        if (m_isVisible && !IsSkipUpdateMargine) Align();
    }

    protected override void DisablingStep()
    {
        if (m_webViewObject != null) m_webViewObject.SetVisibility(false);
    }

    protected override void DestructionStep()
    {
        m_wait.Dispose();
        Destroy(m_goWebViewObject);
    }

    /// <summary>The second keeps caches from answering with an old page.</summary>
    private static string AddressOf(string url)
    {
        // In second 42, an address that starts with "http" gets "?time=42", or "&time=42" if it
        // already has a query. Any other text is taken as the name of a packaged file and gets no
        // time.
        string address = url.Replace(" ", "%20", StringComparison.Ordinal);
        if (!url.StartsWith("http", StringComparison.Ordinal)) return PackagedFiles + address;
        return $"{address}{(url.Contains('?') ? '&' : '?')}time={DateTime.UtcNow.Second}";
    }

    /// <summary>Blocks input, and after a delay shows the loading mark, until the answer is disposed of.</summary>
    private static IDisposable Block(float markDelay)
    {
        MainContentViewManager screens = MainContentViewManager.Instance;
        screens.SetBlocking(true);
        IDisposable timer = Streams.Timer(markDelay, Streams.RealTime).Subscribe(static _ => ShowLoadingMark(true));
        return Disposable.Create(() =>
        {
            // The timer goes first, or the mark could still come up after it has been hidden.
            timer.Dispose();
            ShowLoadingMark(false);
            if (screens != null) screens.SetBlocking(false);
        });
    }

    private static void ShowLoadingMark(bool isShown)
    {
        if (ObservableSocketUI.IsValid) ObservableSocketUI.Instance.Loading(isShown);
    }

    private WebView BeginLoad()
    {
        // Cancelled before the next wait is subscribed to, because that subscription may block
        // input at once. Otherwise the old wait's release would come after the new block.
        m_wait.Disposable = null;
        m_isVisible = m_isLoading = true;
        m_isError = false;
        if (m_webViewObject == null)
        {
            m_webViewObject = WebView.Create(SceneObject.Name + "WebViewObject", m_rectTrans, m_look, m_isTransparentBG);
            m_webViewObject.MessageSent += OnWebCallback;
            m_webViewObject.Failed += OnWebErrorCallback;
            m_webViewObject.Loaded += OnWebLoadCallback;
            m_goWebViewObject = m_webViewObject.SceneObject;
        }
        m_webViewObject.Language = KyLanguageDefine.languageId == KyLanguageDefine.LanguageId.CN_T ? "zh-Hant" : "en";
        return m_webViewObject;
    }

    private IObservable<Unit> WhenLoaded() => Streams.EveryFrame.Where(_ => !m_isLoading).Take(1).Select(static _ => Unit.Default);

    private void Show()
    {
        if (m_isError) return;
        // A page that is ready while the component is disabled stays hidden until EnablingStep
        // shows it, but listeners are told now.
        m_webViewObject!.SetVisibility(Enabled && SceneObject.ActiveInHierarchy);
        Align();
        viewCompletedSubject.OnNext(Unit.Default);
    }

    private void GiveUp(Exception error)
    {
        m_webViewObject!.Stop();
        onError.Raise(error.Message);
        // The new stream is in place before the old one ends, so that a listener that subscribes
        // again on the error, as with Defer and Retry, gets the live stream and not the ended one.
        Signal<Unit> ended = viewCompletedSubject;
        viewCompletedSubject = new();
        ended.OnError(error);
    }

    /// <summary>The view is a child of the rectangle, so only its size has to follow.</summary>
    private void Align() => m_webViewObject!.RectTransform.SizeDelta = m_rectTrans.Rect.Size;

    /// <summary>Hands a text of the web view to its listeners.</summary>
    public sealed class WebEvent
    {
        public event Action<string>? Raised;

        public void Raise(string text) => Raised?.Invoke(text);
    }
}
