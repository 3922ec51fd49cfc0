using Zt.Orv;

namespace Vandrix;

/// <summary>The address of one of the SDK's screens, kept on the native side. Only the members called so far.</summary>
public sealed class ORVUiUri(int index)
{
    internal const int SetParameterCall = 1;
    internal readonly int _index = index;

    public void SetParameter(string key, string val) => OrvNativeBridge.UiCall(SetParameterCall, null, _index, key, val);

    public static class ORVUiUriAction
    {
        public const string WEBVIEW = "webview";
    }

    public static class ORVUiUriParameterKey
    {
        public const string TITLE = "_title", WEB_URL = "weburl";
    }
}
