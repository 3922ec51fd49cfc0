using System.Globalization;
using System.Text;

namespace Engine.Ui;

/// <summary>
/// Where a line may end: between words, and between any two Chinese or Japanese characters but for marks that belong together.
/// </summary>
internal static class LineBreaks
{
    // Beside the closing marks of Unicode: what a line may not begin with in Chinese and Japanese typesetting.
    private const string Closing = "、。，．,.!?！？：；:;%％‰℃…‥・ー々〻ゝゞヽヾ～〜ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶ";
    private const string Opening = "$￥¥£€";

    public static bool IsSpace(Rune c) => c.Value is ' ' or '\t' or 0x3000 or (>= 0x2000 and <= 0x200A);

    public static bool MayNotBegin(Rune c) =>
        Rune.GetUnicodeCategory(c) is UnicodeCategory.ClosePunctuation or UnicodeCategory.FinalQuotePunctuation or UnicodeCategory.NonSpacingMark or UnicodeCategory.Format
        || (c.IsBmp && Closing.Contains((char)c.Value));

    public static bool MayNotEnd(Rune c) =>
        Rune.GetUnicodeCategory(c) is UnicodeCategory.OpenPunctuation or UnicodeCategory.InitialQuotePunctuation
            || (c.IsBmp && Opening.Contains((char)c.Value));

    public static bool IsAllowed(Rune before, Rune after)
    {
        if (IsSpace(after) || MayNotBegin(after) || MayNotEnd(before)) return false;
        return IsSpace(before) || IsWide(before) || IsWide(after) || (before.Value == '-' && Rune.IsLetter(after));
    }

    public static bool IsWide(Rune c) => c.Value is (>= 0x2E80 and <= 0xD7FF) or (>= 0xF900 and <= 0xFAFF) or (>= 0xFE30 and <= 0xFE4F) or (>= 0xFF00 and <= 0xFFEF) or >= 0x1F000;
}
