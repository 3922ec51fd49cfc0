namespace Vandrix;

public static class DropDownExtensions
{
    /// <summary>Chooses an option; the list will open at it.</summary>
    public static void SetValueWithScroll(this DropDown dropDown, int value)
    {
        dropDown.Value = value;
        dropDown.SetScrollPosition();
    }

    /// <summary>The list will open at the chosen option: it is made from the template that is scrolled here.</summary>
    public static void SetScrollPosition(this DropDown dropDown)
    {
        ScrollView? list = dropDown.ListTemplate == null ? null : dropDown.ListTemplate.GetComponent<ScrollView>();
        if (list == null
            || list.Content == null
            || dropDown.OptionLabel == null
            || dropDown.OptionLabel.Transform.Parent is not RectTransform option)
            return;
        RectTransform viewport = list.Viewport == null ? (RectTransform)list.Transform : list.Viewport;
        float value = dropDown.Value, shown = viewport.Rect.Height, row = option.SizeDelta.Y;
        list.Content.AnchoredPosition = (value + 2) * row < shown ? Vector2.Zero : new Vector2(0, (value + 3) * row - shown);
    }
}
