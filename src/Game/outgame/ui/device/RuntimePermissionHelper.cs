namespace Vandrix;

/// <summary>What a phone asks its owner before a program may use it. A desktop asks nothing: all is granted.</summary>
public static class RuntimePermissionHelper
{
    public static bool HasPermission(string permission) => true;

    /// <summary>Whether the player has refused before, and should be told what it is for.</summary>
    public static bool ShouldShowRequestPermissionRationale(string permission) => false;

    public static void RequestPermission(string[] permissions) { }
}
