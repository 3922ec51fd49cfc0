namespace Main.Account.Profile;

/// <summary>Gives labels one of two widths, by how much text they have.</summary>
public static class ProfileLabelUtility
{
    private const int LargeFrom = 21;

    /// <summary>Letters and digits count 1; spaces and all that is wider 2.</summary>
    public static int CountTextAsHalfSizeCharacter(string text) => text.Sum(static c => c is >= '\x21' and <= '\x7e' ? 1 : 2);

    public static bool IsSmallLabel(TextLabel label) => CountTextAsHalfSizeCharacter(label.Text) < LargeFrom;

    public static void SetLayoutElementWidthFromLabelSize(
        TextLabel label, LayoutElement layoutElement, float smallWidth, float largeWidth) =>
        layoutElement.MinWidth = layoutElement.PreferredWidth = IsSmallLabel(label) ? smallWidth : largeWidth;
}
