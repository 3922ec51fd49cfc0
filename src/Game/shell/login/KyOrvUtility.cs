namespace Vandrix;

/// <summary>Small helpers around the platform's SDK.</summary>
public static class KyOrvUtility
{
    public static void ExecAction(Action? aAction) => aAction?.Invoke();
    public static void ExecAction<T>(Action<T>? aAction, T aArg) => aAction?.Invoke(aArg);
    public static void ExecAction<T1, T2>(Action<T1, T2>? aAction, T1 aArg1, T2 aArg2) => aAction?.Invoke(aArg1, aArg2);
    public static void ExecAction<T1, T2, T3>(Action<T1, T2, T3>? aAction, T1 aArg1, T2 aArg2, T3 aArg3) =>
        aAction?.Invoke(aArg1, aArg2, aArg3);

    /// <summary>In the SDK's own screen. Before a login or a load of the service properties nothing opens, and the SDK logs why.</summary>
    public static void LaunchWebView(string aUrl, string aTitle)
    {
        if (ORVUiFactory.GetUiUri(ORVUiUri.ORVUiUriAction.WEBVIEW) is not { } uri) return;
        uri.SetParameter(ORVUiUri.ORVUiUriParameterKey.TITLE, aTitle);
        uri.SetParameter(ORVUiUri.ORVUiUriParameterKey.WEB_URL, aUrl);
        ORVUiLauncher.GetInstance().Launch(uri);
    }
}
