using System.Buffers;

namespace Main;

/// <summary>What many screens of the menus share.</summary>
public static class MainUtility
{
    private static readonly char[] InvalidCharCodes =
    [
        '\u0009', '\u000B', '\u000C', '\u000D', .. Range('\u001C', '\u001F'), '\u00A0', '\u034F', .. Range('\u11A3', '\u11A7'), '\u1680',
        '\u180E',
        .. Range('\u2000', '\u200F'), .. Range('\u2028', '\u202F'), .. Range('\u205F', '\u2063'), '\u3164', '\uFEFF', '\u0323', '\u007F',
        '\u0085', '\u05C1', '\u05C2',
        .. Range('\u0701', '\u070F'), .. Range('\u07B2', '\u07BF'), '\u0E3A', .. Range('\u115A', '\u1160'), .. Range('\u206A', '\u206F'),
        '\uE000', '\uE7CD',
        .. Range('\uF00A', '\uF00F'), '\uFDFD', '\u0081', '\u008D',
    ];

    private static readonly SearchValues<char> s_invalid = SearchValues.Create(InvalidCharCodes);

    /// <summary>Whether players' texts must not hold the character: half an emoji, an invisible one, one that fonts do not have.</summary>
    /// <param name="aIsCheckLineFeed">neither may they hold line breaks</param>
    public static bool IsInvalidChar(char aChar, bool aIsCheckLineFeed) =>
        char.IsSurrogate(aChar) || s_invalid.Contains(aChar) || (aIsCheckLineFeed && aChar is '\n' or '\r');

    /// <summary>Takes out invisible characters and those that fonts do not have.</summary>
    public static void ExcludeInvalidChar(ref string aTxt)
    {
        if (aTxt.AsSpan().ContainsAny(s_invalid)) aTxt = string.Concat(aTxt.Where(static c => !s_invalid.Contains(c)));
    }

    /// <summary>The web address of a picture, out of a text. "" while the texts are not loaded.</summary>
    public static string GetInfomationBannerUrl(TEXT_GROUP_INDEX aGroupId, int aTextId)
    {
        if (!KyMasterDataText.IsTextReady(aGroupId) || !KyGameStatus.IsValid) return "";
        return KyGameStatus.FillInWebViewUrl(KyMasterDataText.GetText(aGroupId, aTextId))
            .Replace("/web/", "/tw_web/", StringComparison.Ordinal);
    }

    /// <summary>Whether rows for a region are for this client.</summary>
    public static bool IsRegion(int masterRegion) => masterRegion != (int)MASTER_REWARD_ID.REGION_JP;

    /// <summary>"2.10.0" is 2010000. A part that is no number counts as 0.</summary>
    public static int BundleVersionToNumber(string version) =>
        version.Split('.').Aggregate(0, static (number, part) => number * 1000 + (int.TryParse(part, out int value) ? value : 0));

    private static IEnumerable<char> Range(char first, char last) =>
        Enumerable.Range(first, last - first + 1).Select(static code => (char)code);
}
