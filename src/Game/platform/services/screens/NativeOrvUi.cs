namespace Zt.Orv;

/// <summary>Asks the native library for its screens.</summary>
public sealed class NativeOrvUi : IOrvUi
{
    internal const int LaunchGetter = 0, CurrentViewGetter = 1, IsShownGetter = 2, ActionGetter = 3, ContainsGetter = 4;
    internal const int ParameterGetter = 5, UriGetter = 6, CloseCall = 0, SetParameterCall = 1;

    public int GetUiUri(string action) => OrvNativeBridge.UiGet<int>(UriGetter, action);
    public bool Launch(int uri) => OrvNativeBridge.UiGet<bool>(LaunchGetter, uri);
    public int GetCurrentView() => OrvNativeBridge.UiGet<int>(CurrentViewGetter);
    public void CloseAllView() => OrvNativeBridge.UiCall(CloseCall, null);
    public bool IsShow() => OrvNativeBridge.UiGet<bool>(IsShownGetter);
    public void RemoveUri(int uri) => OrvNativeBridge.ReleaseObject(uri);
    public string? GetAction(int uri) => OrvNativeBridge.UiGet<string>(ActionGetter, uri);
    public bool ContainsParameter(int uri, string key) => OrvNativeBridge.UiGet<bool>(ContainsGetter, uri, key);
    public string? GetParameter(int uri, string key) => OrvNativeBridge.UiGet<string>(ParameterGetter, uri, key);
    public void SetParameter(int uri, string key, string val) => OrvNativeBridge.UiCall(SetParameterCall, null, uri, key, val);
}
