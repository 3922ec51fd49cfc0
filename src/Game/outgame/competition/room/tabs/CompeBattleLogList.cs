/*
 * Holds the log's rows with the newest on top and no more of them than RoomTabs.LengthLimit.
 * SetData replaces everything and goes to the top; AddData puts one battle in front and keeps the
 * reader's place unless he was at the top.
 */
using Main.Common;

namespace Main.Competition;

/// <summary>The battles of a competition, the newest first.</summary>
public sealed class CompeBattleLogList : CustomListViewHeight<CompeBattleLogComponent, CompeBattleLogItem>
{
    /// <summary>Says that no battle has ended yet.</summary>
    public SceneObject m_goNoData = null!;
    public CompeTopBtnExpansion m_btnExpansion = null!;
    public float m_minItemHeight = 100;

    /// <param name="itemList">the oldest first; it is turned round</param>
    public void SetData(List<CompeBattleLogItem> itemList)
    {
        m_goNoData.SetActive(itemList.Count == 0);
        itemList.Reverse();
        foreach (CompeBattleLogItem item in itemList) item.Height = DefaultItem.HeightOf(item);
        DataSource.BeginUpdate();
        DataSource.Refill(itemList);
        UiUtility.ClampListItem(DataSource, RoomTabs.LengthLimit, true);
        DataSource.EndUpdate();
        ScrollToTop();
    }

    /// <summary>Who reads older battles goes on reading.</summary>
    public void AddData(CompeBattleLogItem item)
    {
        // Read before the insertion, which shifts the rows. 1 is the top.
        bool isAtTop = ScrollView!.VerticalNormalizedPosition >= 1;
        m_goNoData.SetActive(false);
        item.Height = DefaultItem.HeightOf(item);
        DataSource.BeginUpdate();
        DataSource.Insert(0, item);
        UiUtility.ClampListItem(DataSource, RoomTabs.LengthLimit, true);
        DataSource.EndUpdate();
        // Moves on by the room the new row takes. At offset 300, with the former first row now at
        // 140 and the new one at 0, the list goes to 440.
        if (isAtTop) ScrollToTop();
        else SetScrollValue(ScrollView.Content!.AnchoredPosition.Y + GetItemPosition(1) - GetItemPosition(0), true);
    }

    public void ScrollToTop()
    {
        ScrollView!.VerticalNormalizedPosition = 1;
        ScrollUpdate();
    }

    protected override void CreationStep()
    {
        // Heights come from the items instead, so SetData and AddData set them before an item goes
        // in.
        MeasureHeights = false;
        StartUp();
    }

    protected override void CalculateMaxVisibleItems() => MaxVisibleItems = RoomTabs.RowsOf(m_btnExpansion, m_minItemHeight);
}
