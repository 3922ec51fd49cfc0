using System.Text.RegularExpressions;

namespace Vandrix;

/// <summary>Texts that must be there before any table is loaded, or when none can be.</summary>
public static partial class SystemTextMaster
{
    private const string Missing = "SYSTEM_TEXT_NOT_EXISTS";

    // Longer phrases stand before those that are a part of them.
    private static readonly string[] japanese =
    [
        "大合戦のメンバー募集！", "大合戦のメンバー募集！", "2on2バトルのチームメンバー募集！", "バトルアリーナのチームメンバー募集！", "フリーバトルのチームメンバー募集！",
        "カスタムバトルのメンバー募集！", "メーカーバトルのメンバー募集！", "ステージメーカーで作成したステージ紹介！", "みんなに教えよう！", "チームメンバー募集",
        "プライムラウンジのメンバー募集！",
    ];

    private static readonly string[] traditionChinese =
    [
        "招募大合戰成員！", "招募大合戰成員！", "招募2on2戰鬥的隊友！", "招募戰鬥競技場的隊友！", "招募自由戰鬥的隊友！",
        "招募組隊戰鬥的成員！", "招募自製場地戰鬥的成員！", "介紹用自製場地製作的場地！", "告訴大家吧！", "招募隊友",
        "招募白金大廳的成員！",
    ];

    /// <summary>In the language that the game is built for, or else in the machine's.</summary>
    public static string GetText(SystemTextId id) => GetText(id, Application.SystemLanguage);

    /// <param name="language">for a text that the game's own language lacks</param>
    public static string GetText(SystemTextId id, SystemLanguage language) => GetText(KyLanguageDefine.languageId switch
    {
        KyLanguageDefine.LanguageId.US => SystemLanguage.English,
        KyLanguageDefine.LanguageId.KR => SystemLanguage.Korean,
        KyLanguageDefine.LanguageId.CN_S => SystemLanguage.ChineseSimplified,
        KyLanguageDefine.LanguageId.CN_T => SystemLanguage.ChineseTraditional,
        _ => SystemLanguage.Japanese,
    }, id, language);

    public static string GetText(SystemLanguage country, SystemTextId id, SystemLanguage language)
    {
        if (!entries.TryGetValue(id, out Dictionary<SystemLanguage, string>? row)) return Missing;
        return row.Get(country) ?? row.Get(language) ?? Missing;
    }

    /// <summary>Posts hold sentences that older programs wrote into them in Japanese: the first one of them is shown in Chinese.</summary>
    public static string translate(string comment)
    {
        if (comment.Contains(japanese[0])) return comment.Replace(japanese[0], traditionChinese[0]);
        if (rankingJapanesePattern().Match(comment) is { Success: true } ranking)
        {
            string place = string.Format(null, KyMasterDataText.GetText(TEXT_ID_MAIN.TX_RANKING_OFF_SEASON), ranking.Groups[1].Value);
            return rankingJapanesePattern().Replace(comment, _ => place);
        }
        int at = Array.FindIndex(japanese, comment.Contains);
        return at < 0 ? comment : comment.Replace(japanese[at], traditionChinese[at]);
    }

    [GeneratedRegex(@"ランキング(\d+)位で確定しました！")]
    private static partial Regex rankingJapanesePattern();
}
