namespace Main.Sns.Highlight;

/// <summary>An invitation into a battle's or a competition's room, as the time line shows it.</summary>
public sealed class BattleRoomItem
{
    public int date, userId, userIcon;
    public string userName = "", userMessage = "";
    public common.OfficialPlayer official;
    public ETweetType inviteType;
    public int arenaType, arenaId, roomId;
    public Button? btnJump;
    public bool isNeedPassword, isStageMaker;
}
