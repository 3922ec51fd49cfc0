using Zt.Orv;

namespace Vandrix;

/// <summary>Lets a web page call into the SDK.</summary>
public static class ORVWebClient
{
    public static bool IsSupportedURI(string url) => ORVUtilImpl.Instance.util.IsSupportedURI(url);

    /// <param name="callback">gets the script that the page is to run</param>
    public static void Process(string url, ORVWebClientCB callback) => ORVUtilImpl.Instance.util.WebClientProcess(url, callback);

    public interface ORVWebClientCB { void OnResult(string javaScript, ORVResult result); }
}
