using Zt.Orv;

namespace Vandrix;

/// <summary>The place of a web view that this game does not bring. Only the members called so far.</summary>
public sealed class WebAdapterImplementation
{
    public static WebAdapterImplementation Instance { get; } = new();

    public void SetWebviewDebugEnable(bool enable) => ORVLog.Error("TessoraMix SDK required.");
}
