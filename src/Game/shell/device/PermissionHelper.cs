namespace Vandrix;

/// <summary>Leads to where the player allows the game things.</summary>
public static class PermissionHelper
{
    /// <summary>This system keeps no such page for a program.</summary>
    public static void OpenSettings() => Log.Info("The system has no settings for the game.");
}
