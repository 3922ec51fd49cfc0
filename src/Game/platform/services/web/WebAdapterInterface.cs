namespace Vandrix;

/// <summary>The place of a web view that this game does not bring: whatever is asked of it, it says that it is missing.</summary>
public abstract class WebAdapterInterface
{
    public virtual bool HasWebAdapter() => Missing();
    public virtual void Initialize() => Missing();
    public virtual bool IsOpenWebview() => Missing();
    public virtual void SetWebviewDebugEnable(bool enable) => Missing();

    public virtual void ShowWebview(
        string url, WebAdapterImplementation.WebViewConfiguration configuration, ORVCore.VoidDelegate closeCallback,
        List<string> schemeList, ORVCore.DataDelegate schemeEvent) => Missing();

    public virtual void CloseWebView() => Missing();
    public virtual bool IsOpenBrowser() => Missing();
    public virtual void ShowBrowser(string url, Action<ORVCore.ExplorerError> callback) => Missing();

    private static bool Missing()
    {
        Zt.Orv.ORVLog.Error("TessoraMix SDK required.");
        return false;
    }
}
