/*
 * Bundles the options for creating a core as plain public fields: the game's number, id and
 * version, its launching zone, the log level, one market per platform family and two web view
 * switches that start on.
 */
namespace Vandrix;

public enum ORVLaunchingZoneType { ALPHA_KR, ALPHA_JP, ZODORIDOV, REAL_JP, REAL_US, REAL_VOMLE, REAL_VOMLE_CN }

/// <summary>How much the native library logs.</summary>
public enum ORVLogLevelType { NONE, LOW, MIDDLE, HIGH }

public enum ORVAndroidMarkets
{
    GOOGLE, TSTORE, _360, BAIDU, XIAOMI, UC, BILIBILI, FLYME, _37, RAKUTEN, HUAWEI, APP_GALLERY, OPPO, WANDOU, ANZHI, OTAKU, OTAKUCHANNEL,
    TELUVO, VIVO,
    AMAZON, ACFUN, ONE, GALAXY, ONEMP,
}

public enum ORVIOSMarkets { APPLE, _91 }
public enum ORVEngineMarkets { DESKTOP, DESKTOP_JAPAN, FACEBOOK }

/// <summary>All that a core can be created with.</summary>
public sealed class ORVEnginePluginSetting
{
    public int gameNo;
    public string gameId = "GAME_ID", gameVersion = "1.0.0";
    /// <summary>
    /// Left unset, an enum field holds its member of value 0: ALPHA_KR here, and GOOGLE, APPLE and
    /// DESKTOP for the three markets.
    /// </summary>
    public ORVLaunchingZoneType launchingZone;
    public ORVLogLevelType logLevel = ORVLogLevelType.MIDDLE;
    public ORVAndroidMarkets androidMarket;
    public ORVIOSMarkets iosMarket;
    public ORVEngineMarkets engineMarket;
    public bool isWebViewLogin = true, isWebViewPurchase = true;
}
