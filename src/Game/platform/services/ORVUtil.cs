using Zt.Orv;

namespace Vandrix;

/// <summary>The SDK's small services. Only the members called so far.</summary>
public static class ORVUtil
{
    internal const int VersionGetter = 0;

    public static string? ORVNativeSdkVersion => OrvNativeBridge.UtilGet<string>(VersionGetter);
    public static string ORVEngineSdkVersion => ORVEnginePlugin.Version;
}
