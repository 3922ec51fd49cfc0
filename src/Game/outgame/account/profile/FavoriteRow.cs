namespace Main.Account.Profile;

/// <summary>
/// The rules of a row of favourites: numbers of icons or labels by their places, 0 for an empty one. The filled places stand at
/// its front.
/// </summary>
internal static class FavoriteRow
{
    public static int IconPlaces => (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.PROFILE_FAVORITE_ICON_MAX).param1;
    public static int LabelPlaces => (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.PROFILE_FAVORITE_LABEL_MAX).param1;

    /// <summary>A copy with at least so many places. None of its numbers is lost.</summary>
    public static int[] Fill(List<int> row, int places) => [.. row, .. new int[Math.Max(0, places - row.Count)]];

    /// <summary>Missing places count as empty; a missing row differs from none.</summary>
    public static bool Differ(int[]? x, int[]? y)
    {
        if (x is null || y is null) return false;
        for (int place = 0; place < Math.Max(x.Length, y.Length); place++)
            if (x.ElementAtOrDefault(place) != y.ElementAtOrDefault(place)) return true;
        return false;
    }

    /// <returns>false when the number is there already, or no place is empty</returns>
    public static bool TryAdd(List<int> row, int number)
    {
        int place = row.IndexOf(0);
        if (row.Contains(number) || place < 0) return false;
        row[place] = number;
        return true;
    }

    /// <returns>the number that was there, or 0</returns>
    public static int RemoveAt(List<int> row, int place)
    {
        int number = row[place];
        if (number < 1) return 0;
        row.RemoveAt(place);
        row.Add(0);
        return number;
    }

    public static void Swap(List<int> row, int x, int y)
    {
        (row[x], row[y]) = (row[y], row[x]);
        int removed = row.RemoveAll(static number => number == 0);
        row.AddRange(new int[removed]);
    }
}
