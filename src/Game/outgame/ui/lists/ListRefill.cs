namespace Main.Common;

/// <summary>Gives a list other items.</summary>
internal static class ListRefill
{
    /// <summary>The list is drawn once.</summary>
    public static void Refill<T>(this ObservableList<T> list, IEnumerable<T> items)
    {
        list.BeginUpdate();
        list.Clear();
        list.AddRange(items);
        list.EndUpdate();
    }
}
