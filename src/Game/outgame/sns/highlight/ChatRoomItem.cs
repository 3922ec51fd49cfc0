namespace Main.Sns.Highlight;

/// <summary>An invitation into a chat room, as the time line shows it.</summary>
public sealed class ChatRoomItem
{
    public int date, userId, userIcon;
    public string userName = "", userMessage = "";
    public common.OfficialPlayer official;
    public ETweetType inviteType;
    public int chatType, serverId, hostUserId;
    public long roomId;
    public string roomName = "";
    public Button? btnJump;
    public bool isNeedPassword;
}
