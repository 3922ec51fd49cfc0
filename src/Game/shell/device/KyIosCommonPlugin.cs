namespace Vandrix;

/// <summary>What only one kind of phone has.</summary>
public static class KyIosCommonPlugin
{
    /// <summary>Into the phone's own log; nothing anywhere else.</summary>
    public static void Log(string aMessage) { }

    public static void ShowToast(string aMessage, float aDisplaySeconds) { }
}
