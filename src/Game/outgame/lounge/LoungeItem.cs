/*
 * Carries what one row of the lounge list shows, along with its measured height. One constructor
 * makes a row from its type alone, as LoungeList does for the headings, the public lounge and the
 * empty notice; the other copies a ChatRoomInfo. LoungeList.AddData matches rows by roomId, so the
 * id decides whether a row is replaced or added.
 */
using common;

namespace Main.Sns.Lounge;

/// <summary>A row of the list of lounges.</summary>
public sealed class LoungeItem : IItemHeight
{
    public long roomId;
    public ChatType roomType;
    public int attrId;
    public bool passwordFlg;

    /// <summary>The stage.</summary>
    public int bgId;
    public int joinMax, joinCount;
    public string roomName = "";
    public bool invitedFlg, joinedFlg;

    /// <summary>Until when the player's place is kept, in seconds since 1970; 0: the player is not away from it.</summary>
    public int returnJoinLimitDate;
    public int hostUserId;
    public string hostUserName = "";
    public int serverId;
    public Type type;

    public LoungeItem(Type aType)
    {
        type = aType;
        // Headings and the empty notice get different negative ids, so a lookup by roomId tells
        // them apart. The countdown accepts only ids above 0.
        roomId = aType switch
        {
            Type.PublicTitle => -1,
            Type.CustomTitle => -3,
            Type.CustomEmpty => -4,
            _ => 0,
        };
    }

    public LoungeItem(ChatRoomInfo info, Type aType)
    {
        if (aType is not (Type.Public or Type.Custom)) throw new NotSupportedException($"A lounge cannot be shown as {aType}.");
        type = aType;
        // The public row has id 0 whichever constructor made it; the room's own id is dropped.
        roomId = aType == Type.Public ? 0 : info.roomId;
        (roomType, attrId, bgId, passwordFlg) = (info.roomType, info.attrId, info.bgId, info.passwordFlg);
        (joinMax, joinCount, roomName) = (info.joinMax, info.joinCount, info.roomName);
        (invitedFlg, joinedFlg, returnJoinLimitDate) = (info.invitedFlg, info.joinedFlg, info.returnJoinLimitDate);
        hostUserId = info.hostUserId;
        hostUserName = info.hostUserName;
        serverId = info.serverInfo?.serverId ?? 0;
    }

    public enum Type { PublicTitle = 5, Public = 10, CustomTitle = 15, Custom = 20, CustomEmpty = 30 }

    /// <summary>As the list has measured it.</summary>
    public float Height { get; set; }
}
