using System.Reactive;
using System.Reactive.Linq;

namespace Main.Windows;

/// <summary>A web page without a frame, laid over a part of a screen or of another window.</summary>
public sealed class InMenuHtmlWindow : HtmlWindow
{
    public Image? imgInMenuBackground;

    private Signal<Unit>? OnLoadSubject;

    public new void Open(string aUrl, bool aIsClickToActivateBrowser)
    {
        if (imgInMenuBackground != null) imgInMenuBackground.Enabled = true;
        base.Open(KyGameStatus.FillInWebViewUrl(aUrl), aIsClickToActivateBrowser);
    }

    public void SetMargine(float aLeft, float aRight, float aTop, float aBottom) => webView.SetMargine(aLeft, aRight, aTop, aBottom);

    public void LoadHtmlText(string htmlText, Color background, bool transWebViewBg)
    {
        if (imgInMenuBackground == null) return;
        imgInMenuBackground.Enabled = transWebViewBg && background.A != 0;
        if (imgInMenuBackground.Enabled) imgInMenuBackground.Color = background;
        LoadHtmlText(htmlText, transWebViewBg);
    }

    /// <summary>A value for each message of the page. Each page that has loaded sends one.</summary>
    public IObservable<Unit> OnLoadAsObservable() => OnLoadSubject ??= new();

    /// <summary>Calls back whenever a page is shown.</summary>
    public void OnViewCompleted(Action action) =>
        Observable.Defer(() => webView.OnViewCompleted).Retry().Subscribe(_ => action()).BindTo(this);

    protected override void FromJavaScript(string aMsg)
    {
        WebView.OpenInBrowser(KyGameStatus.FillInWebViewUrl(aMsg));
        OnLoadSubject?.OnNext(Unit.Default);
    }
}
