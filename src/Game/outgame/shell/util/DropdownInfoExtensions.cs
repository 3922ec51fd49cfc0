namespace Main;

/// <summary>Drop-down lists whose options have values behind them.</summary>
internal static class DropdownInfoExtensions
{
    public static List<DropdownInfo<T>> Number<T>(this IEnumerable<(string Label, T Data)> options) =>
        [.. options.Select(static (option, index) => new DropdownInfo<T>(index, option.Label, option.Data))];

    /// <param name="place">the one that is chosen</param>
    public static void Offer<T>(this DropDown selector, List<DropdownInfo<T>> options, int place = 0)
    {
        selector.Options.Clear();
        selector.Options.AddRange(options.Select(static option => (option.Label, (Sprite?)null)));
        selector.Value = place;
        selector.RefreshShownValue();
        selector.SetScrollPosition();
    }

    /// <summary>The lists below a form open at what is chosen in them.</summary>
    public static void OpenListsAtChosen(this Component form)
    {
        foreach (DropDown selector in form.GetComponentsInChildren<DropDown>(includeInactive: true))
            selector.ValueChanged.Add(_ => selector.SetScrollPosition());
    }

    /// <summary>A value that is not offered changes nothing.</summary>
    public static void Choose<T>(this DropDown selector, List<DropdownInfo<T>> options, T value)
    {
        if (options.Find(option => Equals(option.Data, value)) is { } wanted) selector.Value = wanted.Index;
    }

    /// <summary>The type's default while nothing is offered.</summary>
    public static T Chosen<T>(this DropDown selector, List<DropdownInfo<T>> options) =>
        options.Find(option => option.Index == selector.Value) is { } chosen ? chosen.Data : default!;
}
