using static Zt.Orv.NativePluginUtil.StringBuilder;

namespace Zt.Orv.Local;

/// <summary>The SDK's screens: web pages open in the machine's browser, and there are no others.</summary>
public sealed partial class LocalPlatform
{
    private const string ActionEntry = " action";

    private object? UiGet(int key, string? message) => key switch
    {
        NativeOrvUi.UriGetter => NewAddress(GetStringValue(ref message)),
        NativeOrvUi.LaunchGetter => Launch(message),
        NativeOrvUi.CurrentViewGetter => ORVUiFactory.NoSession,
        NativeOrvUi.IsShownGetter => false,
        NativeOrvUi.ActionGetter => ParameterOf(GetIntValue(ref message), ActionEntry),
        NativeOrvUi.ContainsGetter => ParameterOf(GetIntValue(ref message), GetStringValue(ref message)) is not null,
        NativeOrvUi.ParameterGetter => ParameterOf(GetIntValue(ref message), GetStringValue(ref message)),
        _ => throw Unknown("orvUiGet", key),
    };

    private void CallUi(int key, string? message)
    {
        if (key == NativeOrvUi.CloseCall) return;
        if (key != NativeOrvUi.SetParameterCall) throw Unknown("orvUiCall", key);
        if (m_addresses.TryGetValue(GetIntValue(ref message), out var parameters))
            parameters[GetStringValue(ref message) ?? ""] = GetStringValue(ref message);
    }

    private int NewAddress(string? action)
    {
        if (m_launchingState is null) return ORVUiFactory.NoSession;
        m_addresses[m_nextObject] = new() { [ActionEntry] = action };
        return m_nextObject++;
    }

    private string? ParameterOf(int address, string? key) => m_addresses.GetValueOrDefault(address)?.GetValueOrDefault(key ?? "");

    private bool Launch(string? message) =>
        ParameterOf(GetIntValue(ref message), ORVUiUri.ORVUiUriParameterKey.WEB_URL) is { } page && Application.Machine.OpenAddress(page);
}
