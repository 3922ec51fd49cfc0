using Main.Common;

namespace Main.Competition;

/// <summary>The room's members, in the order in which they came.</summary>
public sealed class CompeMemberList : CustomListView<CompeMemberComponent, CompeMemberItem>
{
    public CompeTopBtnExpansion m_btnExpansion = null!;

    public void SetData(List<CompeMemberItem> itemList) => DataSource.Refill(itemList);
    public void AddData(CompeMemberItem item) => DataSource.Add(item);
    public void RemoveData(int userId) => DataSource.RemoveAll(item => item.Profile.userId == userId);

    protected override void CreationStep()
    {
        SortFunction = static members => members.OrderBy(static m => m.CompeJoinDate).ThenBy(static m => m.Profile.userId);
        base.CreationStep();
    }

    protected override void CalculateMaxVisibleItems() => MaxVisibleItems = RoomTabs.RowsOf(m_btnExpansion, ItemHeight);
}
