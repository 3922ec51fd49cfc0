namespace Vandrix;

public static class UiUtility
{
    /// <param name="aIsClampBottom">the first ones stay; otherwise the last ones</param>
    public static void ClampListItem<T>(ObservableList<T> aDataSource, int aLimit, bool aIsClampBottom)
    {
        int surplus = aDataSource.Count - aLimit;
        if (surplus > 0) aDataSource.RemoveRange(aIsClampBottom ? aLimit : 0, surplus);
    }
}
