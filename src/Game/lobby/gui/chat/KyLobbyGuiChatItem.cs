/*
 * Turns a received chat message into what a row needs: its kind, image paths, time and readable
 * text. The public constructor rewrites the message it is given, so a message should be wrapped
 * only once. ConvertToSimpleChat derives a second item for the short log, which shares the
 * finished message but has its own height and fade-in mark.
 */
using System.Globalization;
using common;
using Main.CacheData;
using Network.WebSocket;

namespace Vandrix;

/// <summary>A line of the lounge's chat as a log shows it. Names and texts are masked in the message itself.</summary>
public sealed class KyLobbyGuiChatItem : IItemHeight
{
    /// <summary>For the short log, in one line.</summary>
    public string shortMessage = "";

    public KyLobbyGuiChatItem(ChatMessage aMsg)
    {
        Msg = aMsg;
        // Fixed phrases travel by their number, so that everyone reads them in his own language.
        if (Msg.messageType == MessageType.MESTYPE_FIXED && int.TryParse(Msg.chatMessage, out int phrase))
            Msg.chatMessage = KyMasterDataText.GetText(TEXT_GROUP_INDEX.MAIN, phrase);
        if (KyMasterDataNgword.IsValid)
        {
            // Notices must not be masked as a whole, because Read looks up their key unchanged and
            // masks only the parts it inserts.
            Msg.chatMessage =
                Msg.messageType == MessageType.MESTYPE_SYSTEM ? LoungeNotice.Read(Msg.chatMessage) : Msg.chatMessage.ApplyNgword();
            Msg.playerName = Msg.playerName.ApplyNgword();
        }
        // The message type is checked before the user id, so a notice that carries the player's
        // own id still appears as a notice.
        ChatType = Msg.messageType == MessageType.MESTYPE_SYSTEM ? ELobbyChatType.System
            : ObservableUserData.User.IsMyself(Msg.userId) ? ELobbyChatType.Self
            : ELobbyChatType.Member;
        IconPath = KyMasterDataExItemIcon.GetRecordById(Msg.iconNo)?.Path();
        if (Msg.messageType == MessageType.MESTYPE_STAMP) StampPath = Stamp?.Path();
        Date = ServerDateTime.FromUnixTime(Msg.date).ToString("HH:mm", CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Copies the results instead of running the public constructor, which would translate and mask
    /// the shared message a second time.
    /// </summary>
    private KyLobbyGuiChatItem(KyLobbyGuiChatItem other)
    {
        Msg = other.Msg;
        (ChatType, IconPath, StampPath, Date) = (other.ChatType, other.IconPath, other.StampPath, other.Date);
        IsSimple = true;
    }

    public enum ELobbyChatType { Self, Member, System }

    public ChatMessage Msg { get; }
    public ELobbyChatType ChatType { get; }
    public string? IconPath { get; }
    public string? StampPath { get; }

    /// <summary>Hours and minutes.</summary>
    public string Date { get; }

    /// <summary>It has come in before the player's eyes.</summary>
    public bool IsPlayedFadein { get; set; }

    /// <summary>It belongs to the short log.</summary>
    public bool IsSimple { get; }
    /// <summary>
    /// KyLobbyGuiChatList sets this before the item enters its data; the row only reads it.
    /// </summary>
    public float Height { get; set; }

    private KyMasterDataLoungeStampRecord? Stamp => KyMasterDataLoungeStamp.Instance.GetRecordById(Msg.stampId);

    public static KyLobbyGuiChatItem ConvertToSimpleChat(KyLobbyGuiChatItem item)
    {
        var simple = new KyLobbyGuiChatItem(item);
        switch (item.Msg.messageType)
        {
            case MessageType.MESTYPE_FIXED:
                simple.shortMessage = item.Msg.chatMessage;
                break;
            case MessageType.MESTYPE_STAMP:
                // An unknown stamp leaves the short text empty.
                if (item.Stamp is { } stamp)
                    simple.shortMessage = KyMasterDataText.GetText(TEXT_GROUP_INDEX.LOBBY, stamp.message_text_id);
                break;
            default:
                string line = item.Msg.chatMessage.Replace("\r", "").Replace("\n", "");
                int limit = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.LOBBY_SIMPLE_CHAT_CHARACTERS_LIMIT).param1;
                // With a limit of 20, a line of 19 characters stays whole, and one of 25 keeps its
                // first 20 followed by three dots.
                simple.shortMessage = line.Length < limit ? line : line[..limit] + "...";
                break;
        }
        return simple;
    }
}
