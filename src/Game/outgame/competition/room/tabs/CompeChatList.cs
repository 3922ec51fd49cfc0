using Main.Common;
using Main.Util;

namespace Main.Competition;

/// <summary>The room's chat, the newest line last.</summary>
public sealed class CompeChatList : CustomListView<CompeChatComponent, CompeChatItem>
{
    public CompeTopBtnExpansion m_btnExpansion = null!;
    public CompeTopTabMenu m_tabMenu = null!;
    public LayoutGroup m_contentLayoutGroup = null!;

    private float RowHeight => ItemHeight + m_contentLayoutGroup.Spacing.Y;

    public void SetData(List<CompeChatItem> itemList)
    {
        DataSource.BeginUpdate();
        DataSource.Refill(itemList);
        UiUtility.ClampListItem(DataSource, RoomTabs.LengthLimit, false);
        DataSource.EndUpdate();
        ScrollToBottom();
    }

    /// <summary>The list follows the talk, unless the player reads older lines.</summary>
    public void AddData(CompeChatItem item)
    {
        bool follows = item.Type == ECompeChatType.Self || IsAtBottom();
        int gone = Math.Max(0, DataSource.Count + 1 - RoomTabs.LengthLimit);
        DataSource.BeginUpdate();
        DataSource.Add(item);
        UiUtility.ClampListItem(DataSource, RoomTabs.LengthLimit, false);
        DataSource.EndUpdate();
        if (follows) ScrollToBottom();
        else if (gone > 0) SetScrollValue(ScrollView!.Content!.AnchoredPosition.Y - gone * RowHeight, true);
        if (m_tabMenu.CurrentTab == ECompeTopTabIndex.Chat) HomeUtilBase.PlaySeStatic(SoundSeMain.SE_UI_CHAT00);
    }

    public void RemoveData(int userId) => DataSource.RemoveAll(item => item.UserId == userId);

    public void ScrollToBottom()
    {
        ScrollView!.VerticalNormalizedPosition = 0;
        ScrollUpdate();
    }

    protected override void CalculateMaxVisibleItems() => MaxVisibleItems = RoomTabs.RowsOf(m_btnExpansion, ItemHeight);

    /// <summary>No more than the last line is hidden below.</summary>
    private bool IsAtBottom()
    {
        float hidden = ScrollView!.Content!.Rect.Height - ((RectTransform)ScrollView.Transform).Rect.Height;
        return hidden <= 0 || ScrollView.VerticalNormalizedPosition * hidden <= RowHeight + m_contentLayoutGroup.MarginBottom;
    }
}
