using common;
using message;
using packet;
using Servers.Game.Requests;
using Servers.Storage;

namespace Servers.Game.Competitions;

/// <summary>What the members of a competition write to each other.</summary>
internal static class CompetitionTalkRequests
{
    /// <summary>What the player may read, without those whom he blocks.</summary>
    /// <param name="reads">the team whose talk he follows; TEAM_ALL for both</param>
    public static IEnumerable<ChatMessage> Latest(Call call, int competition, CompetitionTeam reads) =>
        call.Store.CompetitionNews.Messages(competition, reads, new CompetitionTerms(call).Listed)
            .Where(message => !call.Store.Blocks.Has(call.Player.Id, message.userId));

    /// <summary>To the own team, or to everybody. An organiser who only watches is in no team, and all can read it.</summary>
    public static ResSendChat Send(Call call, ReqSendChat request)
    {
        CompetitionEntry entry = CompetitionRecords.Find(call, request.roomId);
        Refuse.Unless(entry.Outcome is CompetitionOutcome.Open or CompetitionOutcome.Finished, Result.ERROR_COMPE_ALREADY_DISSOLVE);
        CompetitionMember own = Refuse.UnlessThere(
            call.Store.CompetitionMembers.Find(entry.Id, call.Player.Id), Result.ERROR_CHAT_SEND_FAILED);
        string text = PlayerText.Clean(call, request.chatMessage, new CompetitionTerms(call).MessageLength);
        Refuse.Unless(text.Length > 0, Result.ERROR_CHAT_SEND_FAILED);
        var message = new ChatMessage
        {
            userId = own.Account,
            playerName = call.Player.User.name,
            iconNo = call.Player.User.iconNo,
            date = call.Now,
            chatMessage = text,
            team = own.Team,
            sendType = request.chatSendType == ChatSendType.TYPE_TEAM ? ChatSendType.TYPE_TEAM : ChatSendType.TYPE_ALL,
            messageType = MessageType.MESTYPE_FREE,
        };
        CompetitionTeam readers = message.sendType == ChatSendType.TYPE_TEAM ? own.Team : CompetitionTeam.TEAM_NONE;
        call.Store.CompetitionNews.Add(entry.Id, message, readers);
        List<int> deaf = call.Store.Blocks.BlockersOf(own.Account);
        call.WhenStored.Add(() => call.Server.Halls.Tell(entry.Id, message, readers, deaf));
        return new ResSendChat();
    }
}
