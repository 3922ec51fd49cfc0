/*
 * Checks what a guest wants to say and hands it to his lounge as a chat line, and keeps reports
 * about others. A chat request first finds the guest's place, then its text is checked by its
 * type, then the pause is checked, and only then does the lounge get the line. A refusal at any
 * step ends the request, so the order decides what a refused message costs.
 */
using common;
using lobbymessage;
using Servers.Game;
using Servers.Game.Requests;
using Vandrix;
using static common.MessageType;
using static lobbypacket.Result;
using static Servers.Game.Handler;
using static Servers.Lobby.LoungeRequests;

namespace Servers.Lobby;

/// <summary>What players say to their lounge.</summary>
internal static class TalkRequests
{
    /// <summary>A pause of the server's own clock counts a little less, since messages do not all take the same time.</summary>
    private const float PauseTolerance = 0.8f;

    /// <summary>
    /// Apart from the recruitments, because it tells the host's name and not the sender's.
    /// </summary>
    private const string HostNotice = "LOBBY_NOTIFY_TRANSFER_HOST";

    /// <summary>The notices that a program sends in its player's name. Each tells a name, which is put in here.</summary>
    private static readonly HashSet<string> s_recruitments =
    [
        "LOBBY_RECRUIT_CUSTOM_LOUNGE", "LOBBY_RECRUIT_CUSTOM_BATTLE", "LOBBY_RECRUIT_BATTLE_ARENA", "LOBBY_RECRUIT_FREE_BATTLE",
        "LOBBY_RECRUIT_2ON2_BATTLE",
    ];

    public static readonly Handler[] All =
    [
        ForPlayers<ReqSendChat, ResSendChat>(Say),
        ForPlayers<ReqReportChatBlock, ResReportChatBlock>(Report),
    ];

    private static ResSendChat Say(Call call, ReqSendChat request)
    {
        (Lounge lounge, Guest guest) = Place(call, request.roomId);
        // Name, icon and date come from the server's own state; the request only chooses the type
        // and the content.
        var line = new ChatMessage
        {
            userId = guest.UserId,
            playerName = guest.Player.name,
            iconNo = guest.Player.iconNo,
            date = call.Now,
            messageType = request.messageType,
        };
        switch (request.messageType)
        {
            case MESTYPE_FREE:
                KyMasterDataAllRecord limits = call.Tables.Parameter(vdx_Param_All_ID.LOBBY_INPUT_ITEM_LENGTH);
                line.chatMessage = PlayerText.Clean(call, request.chatMessage, (int)limits.param2, mayHaveLines: true);
                // Checked after the cleaning, so a text of which nothing is left is refused, too.
                // With a param3 of 3, two line breaks pass and three do not.
                RefuseUnless(line.chatMessage.Length > 0 && line.chatMessage.Count('\n') < limits.param3, ERROR_BAD_PARAMERTER);
                break;
            case MESTYPE_FIXED:
                RefuseUnless(
                    int.TryParse(request.chatMessage, out int text)
                        && call.Tables.LoungePhrases.recordList.Exists(row => row.fix_phrase == text),
                    ERROR_BAD_PARAMERTER);
                // The number of the phrase goes out, not its words.
                line.chatMessage = request.chatMessage;
                break;
            case MESTYPE_STAMP:
                RefuseUnless(call.Tables.LoungeStamps.Find(request.stampId) is not null, ERROR_BAD_PARAMERTER);
                line.stampId = request.stampId;
                break;
            case MESTYPE_SYSTEM:
                line.chatMessage = NoticeOf(lounge, guest, request.chatMessage);
                break;
            default:
                RefuseUnless(false, ERROR_BAD_PARAMERTER);
                break;
        }
        // After the checks of the content: a message refused there does not start a new pause.
        Pause(call, guest, request.messageType);
        lounge.Say(line, listener => call.Store.Blocks.Has(listener, guest.UserId));
        return new ResSendChat();
    }

    /// <summary>It is kept for whoever looks after the lounges. The player's own game hides the speaker.</summary>
    private static ResReportChatBlock Report(Call call, ReqReportChatBlock request) =>
        ReportRequests.Keep<ResReportChatBlock>(call, request);

    /// <summary>No program can put words into the lounge's mouth: the names come from here.</summary>
    private static string NoticeOf(Lounge lounge, Guest guest, string notice)
    {
        // Whatever the program wrote after the first colon is dropped:
        // "LOBBY_RECRUIT_FREE_BATTLE:Ann" from a player named Bob goes out as
        // "LOBBY_RECRUIT_FREE_BATTLE:Bob".
        string key = notice.Split(':')[0];
        if (s_recruitments.Contains(key)) return $"{key}:{guest.Player.name}";
        // The handover is asked for only once the key fits, so another notice does not touch it.
        // The host must be found here, since the next line reads his name.
        RefuseUnless(key == HostNotice && lounge.TakeHandover(guest) && lounge.Find(lounge.HostId) is not null, ERROR_BAD_PARAMERTER);
        return $"{key}:{lounge.Find(lounge.HostId)!.Player.name}";
    }

    private static void Pause(Call call, Guest guest, MessageType type)
    {
        KyMasterDataAllRecord pauses = call.Tables.Parameter(vdx_Param_All_ID.LOBBY_CHAT_COOLDOWN_TIME);
        long now = call.Server.Lounges.Milliseconds;
        // A reference into the guest, so the assignment below is what he is measured by next time.
        // With a pause of 5 seconds, the next message passes 4000 milliseconds after this one.
        ref long next = ref guest.SpeaksAgain(type);
        RefuseUnless(now >= next, ERROR_CHATROOM_TOO_SEND_CHAT);
        next = now + (long)((type == MESTYPE_FREE ? pauses.param1 : pauses.param2) * 1000 * PauseTolerance);
    }
}
