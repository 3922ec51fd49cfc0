using common;
using Main.CacheData;

namespace Main.Competition;

/// <summary>A line of the room's chat.</summary>
public sealed class CompeChatItem
{
    public ECompeChatType Type;

    /// <summary>0 for the room's own lines.</summary>
    public int UserId;
    public string SenderName = "", Message = "";

    /// <summary>In Unix seconds.</summary>
    public int Date;
    public CompetitionTeam Team;
    public int CompeRoomId;

    public CompeChatItem() { }

    public CompeChatItem(ChatMessage aMessage, int aCompeRoomId)
    {
        Type = ObservableUserData.User.IsMyself(aMessage.userId) ? ECompeChatType.Self : ECompeChatType.Member;
        UserId = aMessage.userId;
        SenderName = aMessage.playerName;
        Message = Mask(aMessage.chatMessage);
        Date = aMessage.date;
        Team = aMessage.team;
        CompeRoomId = aCompeRoomId;
    }

    /// <summary>A line of the room's own.</summary>
    public CompeChatItem(string aSystemMessage, int aDate)
    {
        Type = ECompeChatType.System;
        Message = aSystemMessage;
        Date = aDate;
    }

    private static string Mask(string text)
    {
        if (KyMasterDataNgword.IsValid && KyMasterDataNgword.Instance.IsReady()) KyMasterDataNgword.Instance.CheckWord(ref text, false);
        return text;
    }
}
