/*
 * Exposes the native library's settings as properties, each picked by a number that goes over the
 * bridge. Log level and launching zone cross as words: WordOf finds the word for an enumeration's
 * number, and NumberOf finds the way back. The store id has no number of its own but is a named
 * entry under InfoKey, like whatever else goes through SetConfigurationInfo.
 */
using Zt.Orv;
using static Zt.Orv.OrvNativeBridge;

namespace Vandrix;

/// <summary>The settings of the native library. They live there: each read and write is a call.</summary>
public static partial class ORVConfiguration
{
    public const string LOG_LEVEL_NONE = "NONE", LOG_LEVEL_LOW = "LOW", LOG_LEVEL_MIDDLE = "MIDDLE", LOG_LEVEL_HIGH = "HIGH";
    public const string LAUNCHINGZONE_ALPHA_KR = "ALPHA-KR";
    public const string LAUNCHINGZONE_ALPHA_JP = "ALPHA-JP";
    public const string LAUNCHINGZONE_ZODORIDOV = "ZODORIDOV";
    public const string LAUNCHINGZONE_REAL_JP = "REAL-JP";
    public const string LAUNCHINGZONE_REAL_US = "REAL-US";
    public const string LAUNCHINGZONE_REAL_VOMLE = "REAL-VOMLE";
    public const string LAUNCHINGZONE_REAL_VOMLE_CN = "REAL-VOMLE-CN";
    public const string KEY_STORE_ID = "ORV_PAYMENT_STORE_ID";

    /// <summary>
    /// One number serves both the read and the write of a setting, so a change here moves both to
    /// another setting.
    /// </summary>
    internal const int ZoneKey = 0, LogLevelKey = 1, MarketKey = 2, TcpKey = 3, HttpKey = 4, VersionUiKey = 6;
    internal const int MaintenanceUiKey = 7, PushKey = 8, AccelerationKey = 9, InfoKey = 10;

    // In the order of their enumerations. What is not among them counts as the first.
    private static readonly string[] s_levels = [LOG_LEVEL_NONE, LOG_LEVEL_LOW, LOG_LEVEL_MIDDLE, LOG_LEVEL_HIGH];
    /// <summary>
    /// ZODORIDOV must keep its place although the setter never sends it: without it REAL-JP would
    /// move from 3 to 2, and each later zone with it. A read can still give it if the native side
    /// reports that word.
    /// </summary>
    private static readonly string[] s_zones =
    [
        LAUNCHINGZONE_ALPHA_KR, LAUNCHINGZONE_ALPHA_JP, LAUNCHINGZONE_ZODORIDOV, LAUNCHINGZONE_REAL_JP, LAUNCHINGZONE_REAL_US,
        LAUNCHINGZONE_REAL_VOMLE,
        LAUNCHINGZONE_REAL_VOMLE_CN,
    ];

    public static ORVLaunchingZoneType LaunchingZone
    {
        get => ConvertEngineLaunchingZone(ConfigGet<string>(ZoneKey, null));
        set
        {
            // Replaced before the word is looked up, so the native side gets "REAL-VOMLE".
            if (value == ORVLaunchingZoneType.ZODORIDOV)
            {
                ORVLog.Warn("Use REAL_VOMLE zone instead of ZODORIDOV zone.");
                value = ORVLaunchingZoneType.REAL_VOMLE;
            }
            ConfigCall(ZoneKey, WordOf(s_zones, (int)value));
        }
    }

    public static ORVLogLevelType LogLevel
    {
        get => (ORVLogLevelType)NumberOf(s_levels, ConfigGet<string>(LogLevelKey, null));
        set => ConfigCall(LogLevelKey, WordOf(s_levels, (int)value));
    }

    public static string? MarketCode { get => ConfigGet<string>(MarketKey, null); set => ConfigCall(MarketKey, value); }
    public static long TimeoutTCP { get => ConfigGet<long>(TcpKey, null); set => ConfigCall(TcpKey, value); }
    public static long TimeoutHTTP { get => ConfigGet<long>(HttpKey, null); set => ConfigCall(HttpKey, value); }
    public static bool UseUiForVersionCheck { get => ConfigGet<bool>(VersionUiKey, null); set => ConfigCall(VersionUiKey, value); }
    public static bool UseUiForMaintenance { get => ConfigGet<bool>(MaintenanceUiKey, null); set => ConfigCall(MaintenanceUiKey, value); }
    public static bool UsePush { get => ConfigGet<bool>(PushKey, null); set => ConfigCall(PushKey, value); }
    public static bool UseWebviewHardwareAcceleration
    {
        get =>
        ConfigGet<bool>(AccelerationKey, null); set => ConfigCall(AccelerationKey, value);
    }
    /// <summary>
    /// Passes its key as well as InfoKey, where the properties above pass null on reading.
    /// </summary>
    public static string? StoreId { get => GetConfigurationInfo(KEY_STORE_ID); set => SetConfigurationInfo(KEY_STORE_ID, value); }

    public static string? GetConfigurationInfo(string key) => ConfigGet<string>(InfoKey, key);
    public static void SetConfigurationInfo(string key, string? value) => ConfigCall(InfoKey, key, value);

    public static ORVLaunchingZoneType ConvertEngineLaunchingZone(string? launchingZone) =>
        (ORVLaunchingZoneType)NumberOf(s_zones, launchingZone);

    /// <summary>
    /// A number outside the array gives the first word: level 9 is sent as "NONE".
    /// </summary>
    private static string WordOf(string[] words, int number) => words.ElementAtOrDefault(number) ?? words[0];
    /// <summary>
    /// IndexOf gives -1 for null or an unknown word, and Max lifts it to 0. "HIGH" gives 3, while
    /// "high" gives 0, as the comparison is exact.
    /// </summary>
    private static int NumberOf(string[] words, string? word) => Math.Max(0, Array.IndexOf(words, word));
}
