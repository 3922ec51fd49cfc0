namespace Vandrix;

/// <summary>
/// What room the tags of a stage take: two lines of six units. A tag takes one, two, three or all six units of a line, by the length of its
/// text.
/// </summary>
public static class KyStageMakerTagUtility
{
    /// <summary>The longest text of each kind, in half-width characters.</summary>
    public const int SmallestTagLength = 5, SmallTagLength = 13, MiddleTagLength = 21, LargeTagLength = 47;
    public const int SmallestTagCost = 1, SmallTagCost = 2, MiddleTagCost = 3, LargeTagCost = 6;

    /// <summary>Letters, digits and signs of ASCII are half as wide as all else, blanks included.</summary>
    public static int CountTextAsHalfSizeCharacter(string text)
    {
        int count = 0;
        foreach (char c in text) count += c is >= '!' and <= '~' ? 1 : 2;
        return count;
    }

    public static bool IsSmallestTag(string tag) => CountTextAsHalfSizeCharacter(tag) <= SmallestTagLength;
    public static bool IsSmallTag(string tag) => CountTextAsHalfSizeCharacter(tag) <= SmallTagLength;
    public static bool IsMiddleTag(string tag) => CountTextAsHalfSizeCharacter(tag) <= MiddleTagLength;

    public static int GetCost(string tag) => CountTextAsHalfSizeCharacter(tag) switch
    {
        <= SmallestTagLength => SmallestTagCost,
        <= SmallTagLength => SmallTagCost,
        <= MiddleTagLength => MiddleTagCost,
        _ => LargeTagCost,
    };

    public static void SetLayoutElementWidthFromTagSize(
        string tag, LayoutElement layoutElement, float smallestWidth, float smallWidth, float middleWidth, float largeWidth)
    {
        float width = GetCost(tag) switch
        {
            SmallestTagCost => smallestWidth,
            SmallTagCost => smallWidth,
            MiddleTagCost => middleWidth,
            _ => largeWidth,
        };
        layoutElement.MinWidth = width;
        layoutElement.PreferredWidth = width;
    }

    /// <summary>How many lines the tags fill, if none of them has to begin a new line early.</summary>
    public static int GetLineCount(List<int> tagIds)
    {
        int cost = 0;
        foreach (int id in tagIds) cost += KyMasterDataStageMakerTag.Instance.GetRecordById(id)?.Cost ?? 0;
        return (cost + KyStageMakerDefine.TAG_ONE_LINE_COST - 1) / KyStageMakerDefine.TAG_ONE_LINE_COST;
    }
}
