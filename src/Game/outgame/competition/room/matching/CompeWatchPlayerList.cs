/*
 * Sorts the rows, gives them their heights and keeps the choice single. A row's switch calls
 * OnSelectItem, which rewrites IsSelect on the items and refreshes the rows; the window later
 * reads the choice from the same items.
 */
using Main.Common;

namespace Main.Competition;

/// <summary>The players who can be watched. One of them can be chosen, or none.</summary>
public sealed class CompeWatchPlayerList : CustomListViewHeight<CompeWatchPlayerComponent, CompeWatchPlayerItem>
{
    public void SetData(List<CompeWatchPlayerItem> itemList)
    {
        foreach (CompeWatchPlayerItem item in itemList) item.Height = DefaultItem.HeightOf(item);
        itemList.Sort(Compare);
        DataSource.Refill(itemList);
        ScrollView!.VerticalNormalizedPosition = 1;
        ScrollUpdate();
    }

    public void OnSelectItem(CompeWatchPlayerComponent aComponent, bool aIsOn)
    {
        // Switching a row off passes false, which clears all items, so no choice remains.
        foreach (CompeWatchPlayerItem item in DataSource) item.IsSelect = aIsOn && item == aComponent.Item;
        UpdateItems();
    }

    protected override void CreationStep()
    {
        MeasureHeights = false;
        StartUp();
    }

    /// <summary>The chosen one, anybody, and then the best players first.</summary>
    private static int Compare(CompeWatchPlayerItem x, CompeWatchPlayerItem y)
    {
        if (x.IsSelect != y.IsSelect) return x.IsSelect ? -1 : 1;
        // Only "anybody" lacks a profile; its IsPlayer is false, which sorts before true.
        if (x.Profile is null || y.Profile is null) return x.IsPlayer.CompareTo(y.IsPlayer);
        // Compared the other way round, so rank 12 comes before rank 9.
        int order = y.Profile.battleRank.CompareTo(x.Profile.battleRank);
        if (order == 0) order = string.Compare(x.Profile.Name(), y.Profile.Name(), StringComparison.OrdinalIgnoreCase);
        return order != 0 ? order : x.Profile.userId.CompareTo(y.Profile.userId);
    }
}
