namespace Vandrix;

/// <summary>The language that the game is built for.</summary>
public static class KyLanguageDefine
{
    public enum LanguageId { JP, US, KR, CN_S, CN_T }

    /// <summary>The endings of assets that differ by language.</summary>
    public static readonly string[] s_LanguagePostfix = ["jp", "us", "kr", "cn_s", "cn_t"];

    public static LanguageId languageId = LanguageId.CN_T;
}
