/*
 * Decides whether an operator notice is due, then shows it as HTML in the shared in-menu page with
 * a separate close button over it. A caller can ask NeedToDiaplay first; opening then locks the
 * button, loads the page and saves the notice as shown. The button unlocks when the page has
 * loaded and settled or when the time limit runs out, whichever comes first. Tap and back key both
 * end in Close, which also closes the page.
 */
using System.Reactive.Linq;
using Main.Util;
using Network.WebSocket;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

/// <summary>An urgent notice of the operators: the frame around a page of the in-menu web window.</summary>
public sealed class EmergencyMessageWindow : BaseWindow<EmergencyMessageWindow.Content>
{
    /// <summary>After so many seconds the window can be closed, whether or not its page has come.</summary>
    private const float LongestWait = 5;

    public TextLabel txtHeader = null!;
    public TextLabel? txtSubject;
    public WebViewCloseButton webViewCloser = null!;
    public Vector2 margineLeftRight, margineTopBottom;
    public Color backgroundColor;
    public Vector3 closeButtonPos;

    private static InMenuHtmlWindow Page => MainControl.Instance.InMenuHtmlWindow;

    /// <summary>A new message is shown once, a repeating one again after its interval.</summary>
    public static bool NeedToDiaplay(int messageId)
    {
        SaveInfo last = KySave.LoadEmergencyMessageInfo();
        // Only the last id is stored, so going from notice 7 to 8 and back to 7 shows 7 again,
        // even if it does not repeat.
        if (messageId != last.messageId) return true;
        if (!last.Repeats) return false;
        // Without a master data entry a repeating notice is due at once. With param1 at 3600, it
        // stays hidden after 3599 seconds and returns at 3600.
        return KyMasterDataAll.GetById("EMERGENCY_MESSAGE_REPEAT_INTERVAL_SEC") is not { } interval
            || (ServerDateTime.Now() - last.DateTime).TotalSeconds >= interval.param1;
    }

    /// <summary>
    /// The message goes in as an argument, so braces in it are harmless; literal braces in the
    /// format text must be doubled.
    /// </summary>
    public static string BuildHtmlText(string htmlText) => string.Format(
        KyMasterDataText.GetText(TX_MAIN_EMERGENCY_MESSAGE_HTML_FORMAT),
        KyMasterDataText.GetText(TX_MAIN_EMERGENCY_MESSAGE_HTML_HEADER),
        KyMasterDataText.GetText(TX_MAIN_EMERGENCY_MESSAGE_HTML_HEADER_CSS),
        KyMasterDataText.GetText(TX_MAIN_EMERGENCY_MESSAGE_HTML_JAVASCRIPT),
        htmlText);

    public override void Close()
    {
        base.Close();
        Page.Close();
    }

    public override void OnBackKey()
    {
        // Raising the button's own click also hides the closer, which Close alone leaves visible.
        if (webViewCloser.CloseButton.IsInteractable) webViewCloser.CloseButton.Click.Raise();
    }

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        Page.OnLoadAsObservable()
            .SelectMany(static _ => Streams.Frames(HtmlWindow.FramesToSettle))
            .Subscribe(_ => AllowClosing())
            .BindTo(this);
        webViewCloser.CloseButton.OnClickUniqueAsObservable().Subscribe(_ =>
        {
            Close();
            webViewCloser.SetActive(false);
        }).BindTo(this);
        OnOpen.Add(() => webViewCloser.SetActive(true));
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen()
    {
        webViewCloser.SetPosition(closeButtonPos);
        // Locked before the load and the timer start, since either of them may unlock it.
        webViewCloser.CloseButton.Interactable = false;
        if (txtSubject != null) txtSubject.Text = item.Subject;
        txtHeader.Text = KyMasterDataText.GetText(TX_MAIN_SNSVIEW_EMERGENCY_MESSAGE_TITLE);
        Page.SetMargine(margineLeftRight.X, margineLeftRight.Y, margineTopBottom.X, margineTopBottom.Y);
        Page.LoadHtmlText(BuildHtmlText(item.HtmlText), backgroundColor, transWebViewBg: true);
        // Saved on opening, so a notice whose page never loads still counts as shown.
        KySave.SaveEmergencyMessageInfo(new SaveInfo { messageId = item.Id, Repeats = item.Repeats, DateTime = ServerDateTime.Now() });
        Streams.Timer(LongestWait, Streams.RealTime).Subscribe(_ => AllowClosing()).BindTo(this);
    }

    private void AllowClosing() => webViewCloser.CloseButton.Interactable = true;

    /// <summary>A message. One that repeats may be shown again after the interval.</summary>
    public readonly record struct Content(int Id, string Subject, string HtmlText, bool Repeats);

    /// <summary>Which notice was shown last, and when.</summary>
    public struct SaveInfo
    {
        /// <summary>
        /// Bit 62 lies above the largest tick count of a DateTime, so it can be added and masked
        /// off without changing the time.
        /// </summary>
        private const long UtcMark = 1L << 62;

        public int messageId;
        public bool repeats;
        public long dateTime;

        [System.Text.Json.Serialization.JsonIgnore]
        public DateTime DateTime
        {
            // The cap keeps a damaged saved number from making the constructor throw; 0 reads as
            // the first day of year 1.
            readonly get => new(Math.Min(dateTime & (UtcMark - 1), DateTime.MaxValue.Ticks), DateTimeKind.Utc);
            set => dateTime = value.Ticks | UtcMark;
        }

        [System.Text.Json.Serialization.JsonIgnore]
        public bool Repeats { readonly get => repeats; set => repeats = value; }

        public readonly string Plot() => $"messageId : {messageId}\nrepeats : {repeats}\ndateTime : {DateTime:s}";
    }
}
