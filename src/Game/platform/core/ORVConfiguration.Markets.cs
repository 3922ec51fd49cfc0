/*
 * Translates an Android market into the two codes that the native library is set up with, one for
 * the market and one for the store. NativeOrvCore.Init calls SetMarket before it starts the native
 * core; CodesOf finds the pair, and the properties MarketCode and StoreId send it over the bridge.
 * The nested classes hold the codes as constants under matching names.
 */
namespace Vandrix;

/// <summary>The stores that the game can come from.</summary>
public static partial class ORVConfiguration
{
    /// <summary>A market without codes leaves both as they are.</summary>
    internal static void SetMarket(ORVAndroidMarkets market)
    {
        // The tuple assignment runs both property setters, so it makes two bridge calls, market
        // first: GOOGLE writes "KG" to MarketKey, then "GG" under KEY_STORE_ID. A null pair makes
        // neither call.
        if (CodesOf(market) is { } codes) (MarketCode, StoreId) = codes;
    }

    /// <summary>
    /// A new market needs its code in both tables and an arm here; without the arm it ends in null
    /// and SetMarket changes nothing. Both halves of an arm must name the same market, as the
    /// compiler cannot tell one string from another.
    /// </summary>
    private static (string Market, string Store)? CodesOf(ORVAndroidMarkets market) => market switch
    {
        ORVAndroidMarkets.GOOGLE => (Markets.GOOGLE, AndroidStores.GOOGLE),
        ORVAndroidMarkets.TSTORE => (Markets.TSTORE, AndroidStores.TSTORE),
        ORVAndroidMarkets._360 => (Markets._360, AndroidStores._360),
        ORVAndroidMarkets.BAIDU => (Markets.BAIDU, AndroidStores.BAIDU),
        ORVAndroidMarkets.XIAOMI => (Markets.XIAOMI, AndroidStores.XIAOMI),
        ORVAndroidMarkets.UC => (Markets.UC, AndroidStores.UC),
        ORVAndroidMarkets.BILIBILI => (Markets.BILIBILI, AndroidStores.BILIBILI),
        ORVAndroidMarkets.FLYME => (Markets.FLYME, AndroidStores.FLYME),
        ORVAndroidMarkets._37 => (Markets._37, AndroidStores._37),
        ORVAndroidMarkets.RAKUTEN => (Markets.RAKUTEN, AndroidStores.RAKUTEN),
        ORVAndroidMarkets.HUAWEI => (Markets.HUAWEI, AndroidStores.HUAWEI),
        ORVAndroidMarkets.APP_GALLERY => (Markets.APP_GALLERY, AndroidStores.APP_GALLERY),
        ORVAndroidMarkets.OPPO => (Markets.OPPO, AndroidStores.OPPO),
        ORVAndroidMarkets.WANDOU => (Markets.WANDOU, AndroidStores.WANDOU),
        ORVAndroidMarkets.ANZHI => (Markets.ANZHI, AndroidStores.ANZHI),
        ORVAndroidMarkets.OTAKU => (Markets.OTAKU, AndroidStores.OTAKU),
        ORVAndroidMarkets.OTAKUCHANNEL => (Markets.OTAKUCHANNEL, AndroidStores.OTAKUCHANNEL),
        ORVAndroidMarkets.TELUVO => (Markets.TELUVO, AndroidStores.TELUVO),
        ORVAndroidMarkets.VIVO => (Markets.VIVO, AndroidStores.VIVO),
        ORVAndroidMarkets.AMAZON => (Markets.AMAZON, AndroidStores.AMAZON),
        ORVAndroidMarkets.ACFUN => (Markets.ACFUN, AndroidStores.ACFUN),
        ORVAndroidMarkets.GALAXY => (Markets.GALAXY, AndroidStores.GALAXY),
        ORVAndroidMarkets.ONEMP => (Markets.ONEMP, AndroidStores.ONEMP),
        _ => null,
    };

    public static class Markets
    {
        /// <summary>
        /// A code cannot always be turned back into one name: DESKTOP and TESSORA_WEB are both
        /// "KM".
        /// </summary>
        public const string GOOGLE = "KG", TSTORE = "KS", _360 = "C3", BAIDU = "CB", XIAOMI = "CX", UC = "CU";
        public const string BILIBILI = "CI", FLYME = "CF";
        public const string _37 = "CA", RAKUTEN = "JR", HUAWEI = "CH", APP_GALLERY = "GH", OPPO = "CP", WANDOU = "CN";
        public const string ANZHI = "CZ", OTAKU = "CK";
        public const string OTAKUCHANNEL = "CC", TELUVO = "CJ", VIVO = "CV", AMAZON = "UA", ACFUN = "CM", GALAXY = "KX", ONEMP = "KQ";
        public const string APPLE = "KA", _91 = "C9", DESKTOP = "KM", FACEBOOK = "GF", TESSORA_WEB = "KM", ONE = "KO";
    }

    public static class AndroidStores
    {
        /// <summary>
        /// These differ from the market codes of the same name, so the two must not be swapped:
        /// HUAWEI is "AA" here and "CH" there. Their length is not fixed either, as ONEMP shows.
        /// </summary>
        public const string GOOGLE = "GG", TSTORE = "TS", _360 = "A1", BAIDU = "A3", XIAOMI = "A4", UC = "A2";
        public const string BILIBILI = "A7", FLYME = "A8";
        public const string _37 = "A9", RAKUTEN = "RK", HUAWEI = "AA", APP_GALLERY = "HA", OPPO = "AB", WANDOU = "AC";
        public const string ANZHI = "AG", OTAKU = "AH";
        public const string OTAKUCHANNEL = "AI", TELUVO = "AJ", VIVO = "AF", AMAZON = "AM", ACFUN = "AK", GALAXY = "GX";
        public const string ONEMP = "ONEMP", ONE = "ONE";
    }

    public static class PCStores
    {
        public const string DESKTOP = "PC", DESKTOP_JAPAN = "PCJ", FACEBOOK = "FB";
    }
}
