namespace Vandrix;

/// <summary>The language of the game, which is fixed when the program starts.</summary>
public static class KyLanguageDefine
{
    public enum LanguageId { JP, US, KR, CN_S, CN_T }

    /// <summary>The endings of assets that differ by language.</summary>
    public static readonly string[] s_LanguagePostfix = ["jp", "us", "kr", "cn_s", "cn_t"];

    public static LanguageId languageId = LanguageId.CN_T;

    public static bool IsEnglish => languageId == LanguageId.US;

    /// <summary>For the few words that stand in the code and in no table.</summary>
    public static string InEnglish(string english, string otherwise) => IsEnglish ? english : otherwise;

    /// <summary>By its name in the settings file and on the command line; null for one in which there are no texts.</summary>
    public static LanguageId? Read(string name) => name switch
    {
        "en" => LanguageId.US,
        "zh" => LanguageId.CN_T,
        _ => null,
    };
}
