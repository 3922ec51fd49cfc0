using Main.Common;

namespace Main.Competition;

/// <summary>The player's missions in a competition.</summary>
public sealed class CompeMissionList : CustomListView<CompeMissionComponent, CompeMissionItem>
{
    /// <summary>Says that there are none.</summary>
    public SceneObject m_goNoData = null!;
    public CompeTopBtnExpansion m_btnExpansion = null!;

    public void SetData(List<CompeMissionItem> itemList)
    {
        m_goNoData.SetActive(itemList.Count == 0);
        DataSource.Refill(itemList);
    }

    protected override void CalculateMaxVisibleItems() => MaxVisibleItems = RoomTabs.RowsOf(m_btnExpansion, ItemHeight);
}
