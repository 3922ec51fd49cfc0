namespace Vandrix;

/// <summary>Texts of the SDK that more than one place gives.</summary>
public static class ORVStringRes
{
    public const string NotSupported = "Not supported method in current platform.";
    public const string NotSupportedAlwaysSuccess = NotSupported + " Always return success.";
}
