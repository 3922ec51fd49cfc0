using System.Buffers;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Main;

// What players type.
public static partial class MainUtility
{
    private const char KoreanFiller = '\uFFA0';
    private const int UsualTextSize = 36, LargestTextSize = 100;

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

    /// <summary>Nobody would see anything of the text: some characters that are not invalid are drawn as nothing, too.</summary>
    public static bool IsBlank(string text) => text.All(static c =>
        char.IsWhiteSpace(c) || char.GetUnicodeCategory(c) == UnicodeCategory.Format || c is (>= '\uFE00' and <= '\uFE0F') or KoreanFiller);

    /// <summary>Takes out invisible characters and those that fonts do not have.</summary>
    public static void ExcludeInvalidChar(ref string aTxt)
    {
        if (aTxt.AsSpan().ContainsAny(s_invalid)) aTxt = string.Concat(aTxt.Where(static c => !s_invalid.Contains(c)));
    }

    public static void ExcludeInvalidChar(InputField aInputField)
    {
        string text = aInputField.Text;
        ExcludeInvalidChar(ref text);
        aInputField.Text = text;
    }

    /// <summary>For diagnostics.</summary>
    public static List<string> GetInvalidCharList() => [.. InvalidCharCodes.Select(static c => $"[{c >> 8:x}][{c & 0xFF:x}] = [{c}]")];

    /// <summary>Cleans and cuts what was typed, and writes it back.</summary>
    /// <param name="aCharacterLimit">0: none</param>
    public static string InputAfterProc(
        string aInputTxt, InputField aInputField, TextLabel? aInputTxtLenTxt, int aCharacterLimit, bool aIsCheckLineFeed, bool richOn)
    {
        string text = Util.CorrectedInputField.RemoveInvalidCharacters(aInputTxt, aIsCheckLineFeed);
        text = Util.CorrectedInputField.TrimOverString(text, aCharacterLimit);
        if (IsBlank(text)) text = "";
        if (richOn) text = ConvertEngineTag(text, UsualTextSize);
        Write(text, aInputField, aInputTxtLenTxt);
        return text;
    }

    /// <summary>Keeps the sizes that a text asks for between 1 and 100.</summary>
    public static string ConvertEngineTag(string line, int defaultSize) => SizeTag().Replace(line, tag =>
    {
        if (!int.TryParse(tag.Groups[1].ValueSpan, out int size)) return $"<size={defaultSize}>";
        return size is >= 1 and < LargestTextSize ? tag.Value : $"<size={Math.Clamp(size, 1, LargestTextSize)}>";
    });

    /// <summary>Masks the words that must not be shown.</summary>
    /// <returns>whether the text has passed; an empty one has not</returns>
    public static bool CheckInputField(InputField aInputField, TextLabel? aInputTxtLenTxt)
    {
        string text = aInputField.Text;
        bool hasPassed = KyMasterDataNgword.Instance.CheckWord(ref text, isCheckInvalidChar: false);
        Write(text, aInputField, aInputTxtLenTxt);
        return hasPassed && text.Length > 0;
    }

    [GeneratedRegex("<=*size=+([^<>=]+)[^<>]*>")]
    private static partial Regex SizeTag();

    private static void Write(string text, InputField field, TextLabel? length)
    {
        field.Text = text;
        if (length != null) length.Text = $"{text.Length}";
    }

    private static IEnumerable<char> Range(char first, char last) =>
        Enumerable.Range(first, last - first + 1).Select(static code => (char)code);
}
