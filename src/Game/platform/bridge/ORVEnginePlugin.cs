namespace Zt.Orv;

/// <summary>Who the game is at the platform, and where the native library sends its answers.</summary>
public static class ORVEnginePlugin
{
    public static string? ObjectName { get; set; }
    public static string Version => "2.86.1";
    public static int GameNo { get; set; }
    public static string? GameId { get; set; }
    public static string? GameVersion { get; set; }
    public static ORVLaunchingZoneType LaunchingZone { get; set; }
    public static LogLevelType LogLevel { get; set; }
    public static ORVAndroidMarkets AndroidMarket { get; set; }
    public static ORVIOSMarkets IOSMarket { get; set; }
    public static ORVEngineMarkets EngineMarket { get; set; }
    public static bool IsGambling { get; set; }
    public static bool IsWebViewLogin { get; set; }
    public static bool IsWebViewPurchase { get; set; }
}
