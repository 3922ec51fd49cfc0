/*
 * Keeps the items of one log, full or short, and cuts them to a limit from master data. Each item
 * gets its height from the template row before it is added, because the list does not measure rows
 * itself. AddData decides whether to follow the talk before it changes the data, then either
 * scrolls to the newest line or holds the view on the lines being read.
 */
using common;
using Main.Common;

namespace Vandrix;

/// <summary>One log of the lounge's chat, the newest line last.</summary>
public sealed class KyLobbyGuiChatList : CustomListViewHeight<KyLobbyGuiChatComponent, KyLobbyGuiChatItem>
{
    public LayoutGroup m_contentLayoutGroup = null!;

    /// <summary>0 is the newest line, also in a log that fits into its window.</summary>
    public float ScrollPosition
    {
        get => HiddenRoom <= 0 ? 0 : ScrollView!.VerticalNormalizedPosition;
        set => ScrollView!.VerticalNormalizedPosition = value;
    }

    /// <summary>
    /// Negative when the lines do not fill the window.
    /// </summary>
    private float HiddenRoom => ScrollView!.Content!.Rect.Height - ((RectTransform)ScrollView.Transform).Rect.Height;

    private static int Limit(string parameter) => (int)KyMasterDataAll.GetRequired(parameter).param1;

    public void SetData(List<KyLobbyGuiChatItem> itemList)
    {
        foreach (KyLobbyGuiChatItem item in itemList) item.Height = DefaultItem.HeightOf(item);
        DataSource.BeginUpdate();
        DataSource.Clear();
        DataSource.AddRange(itemList);
        UiUtility.ClampListItem(DataSource, Limit(vdx_Param_All_ID.LOBBY_LIST_LIMIT), false);
        DataSource.EndUpdate();
        ScrollToBottom();
    }

    /// <summary>The log follows the talk, unless the player reads older lines.</summary>
    public void AddData(KyLobbyGuiChatItem item, bool addToSimpleList)
    {
        // Asked before the line is added, since the new line itself makes the content longer.
        bool follows = item.ChatType == KyLobbyGuiChatItem.ELobbyChatType.Self || IsAtBottom();
        int limit = Limit(addToSimpleList ? vdx_Param_All_ID.LOBBY_SIMPLE_CHAT_DISPLAY_LIMIT : vdx_Param_All_ID.LOBBY_LIST_LIMIT);
        item.Height = DefaultItem.HeightOf(item);
        // Also measured beforehand, while the oldest items are still there. With 100 lines and a
        // limit of 100 one line goes; with 50 lines the count is -49 and the sum stays 0.
        float gone = RoomOfOldest(DataSource.Count + 1 - limit);
        DataSource.BeginUpdate();
        DataSource.Add(item);
        UiUtility.ClampListItem(DataSource, limit, false);
        DataSource.EndUpdate();
        // Otherwise the content moves by the height of the removed lines, so that the lines being
        // read stay in place.
        if (follows) Streams.NextFrame().Subscribe(_ => ShowNewest()).BindTo(this);
        else if (gone > 0) SetScrollValue(ScrollView!.Content!.AnchoredPosition.Y - gone, true);
    }

    /// <summary>
    /// Notices stay, even those that carry this user's id.
    /// </summary>
    public void RemoveData(int userId) =>
        DataSource.RemoveAll(item => item.Msg.userId == userId && item.Msg.messageType != MessageType.MESTYPE_SYSTEM);

    public void ScrollToBottom() => ScrollPosition = 0;

    protected override void CreationStep()
    {
        MeasureHeights = false;
        StartUp();
    }

    /// <summary>No more than the last line is hidden below.</summary>
    private bool IsAtBottom()
    {
        // The scroll position is a fraction: 0.05 of 1000 hidden units means 50 below the window,
        // which still counts as the bottom if the last row is 120 high.
        float last = Components.Count > 0 ? Components[^1].Height : 0;
        return ScrollPosition * HiddenRoom <= last + m_contentLayoutGroup.MarginBottom;
    }

    /// <summary>What the oldest lines take up.</summary>
    private float RoomOfOldest(int count)
    {
        float room = 0;
        for (int i = 0; i < count; i++) room += DataSource[i].Height + m_contentLayoutGroup.Spacing.Y;
        return room;
    }

    /// <summary>
    /// The rows are updated after scrolling, so that the last one is the newest line when it fades
    /// in.
    /// </summary>
    private void ShowNewest()
    {
        ScrollToBottom();
        ScrollUpdate();
        if (Components.Count > 0) Components[^1].PlayFadeIn();
    }
}
