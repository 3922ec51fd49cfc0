using common;
using Main.Common;

namespace Main.Sns.Lounge;

/// <summary>The public lounge on top, then the players' lounges.</summary>
public sealed class LoungeList : CustomListViewHeight<LoungeComponent, LoungeItem>
{
    /// <summary>After each scroll step.</summary>
    public Action? onScrollUpdate;

    /// <param name="isDebugMode">shows also the row that tells of an empty list</param>
    public void SetData(List<ChatRoomInfo> infos, bool isDebugMode)
    {
        List<LoungeItem> rooms = RowsOf(infos);
        DataSource.BeginUpdate();
        DataSource.Clear();
        DataSource.Add(new LoungeItem(LoungeItem.Type.PublicTitle));
        DataSource.Add(new LoungeItem(LoungeItem.Type.Public) { roomType = ChatType.CHAT_TYPE_PUBLIC });
        DataSource.Add(new LoungeItem(LoungeItem.Type.CustomTitle));
        DataSource.AddRange(rooms);
        if (rooms.Count == 0 || isDebugMode) DataSource.Add(new LoungeItem(LoungeItem.Type.CustomEmpty));
        DataSource.EndUpdate();
        ScrollTo(0);
    }

    /// <summary>A lounge that is shown already stays where it is.</summary>
    public void AddData(List<ChatRoomInfo> infos, bool isDebugMode)
    {
        DataSource.BeginUpdate();
        if (infos.Count > 0) DataSource.RemoveAll(static row => row.type == LoungeItem.Type.CustomEmpty);
        foreach (LoungeItem row in RowsOf(infos))
        {
            int index = DataSource.FindIndex(shown => shown.roomId == row.roomId);
            if (index < 0)
            {
                DataSource.Add(row);
                continue;
            }
            row.Height = DataSource[index].Height;
            DataSource[index] = row;
        }
        DataSource.EndUpdate();
    }

    public void UpdatePasswordFlag(long roomId, bool isPassword)
    {
        LoungeItem? row = DataSource.Find(row => row.type == LoungeItem.Type.Custom && row.roomId == roomId);
        if (row is null || row.passwordFlg == isPassword) return;
        row.passwordFlg = isPassword;
        UpdateItems();
    }

    public override void ScrollUpdate()
    {
        base.ScrollUpdate();
        onScrollUpdate?.Invoke();
    }

    /// <summary>The player's own first, then those he is invited to; the rest by chance, so that each lounge is seen.</summary>
    private static List<LoungeItem> RowsOf(List<ChatRoomInfo> infos) =>
    [
        .. infos.Where(static room => room.roomType != ChatType.CHAT_TYPE_PUBLIC)
            .Select(static room => new LoungeItem(room, LoungeItem.Type.Custom))
            .OrderByDescending(static row => row.joinedFlg)
            .ThenByDescending(static row => row.invitedFlg)
            .ThenBy(static _ => Random.Shared.Next()),
    ];
}
