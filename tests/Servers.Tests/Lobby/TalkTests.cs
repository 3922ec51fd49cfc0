using common;
using lobbymessage;
using static common.MessageType;
using static lobbypacket.Result;

namespace Servers.Tests;

/// <summary>What a lounge hears of its guests.</summary>
public sealed class TalkTests : LobbyFixture
{
    private static ReqSendChat Line(long lounge, string text, MessageType type = MESTYPE_FREE) =>
        new() { roomId = lounge, chatMessage = text, messageType = type };

    [Test]
    public void Everybody_hears_a_line_and_who_comes_later_reads_it()
    {
        (long lounge, LobbyClient[] all) = Gather("Mira", "Osk");
        all[0].Ask(Line(lounge, "Hello there"));
        foreach (LobbyClient one in all)
        {
            ChatMessage heard = one.Last<PshSendChat>().chatMessageList.Single();
            Assert.That((heard.userId, heard.playerName, heard.chatMessage), Is.EqualTo((all[0].UserId, "Mira", "Hello there")));
        }
        Assert.That(Visitor("Pip").Enter(lounge).recentChatList.Single().chatMessage, Is.EqualTo("Hello there"));
    }

    [Test]
    public void Floods_long_lines_and_forged_notices_reach_nobody()
    {
        (long lounge, LobbyClient[] all) = Gather("Mira", "Osk");
        all[0].Ask(Line(lounge, "one"));
        AssertRefused(all[0], Line(lounge, "two"), ERROR_CHATROOM_TOO_SEND_CHAT);
        Clock.Now += TimeSpan.FromSeconds(1);
        AssertRefused(all[0], Line(lounge, new string('x', 61)), ERROR_BAD_PARAMERTER);
        AssertRefused(all[0], Line(lounge, string.Join('\n', Enumerable.Repeat("x", 11))), ERROR_BAD_PARAMERTER);
        AssertRefused(all[0], Line(lounge, "12345", MESTYPE_FIXED), ERROR_BAD_PARAMERTER);
        AssertRefused(all[0], new ReqSendChat { roomId = lounge, messageType = MESTYPE_STAMP, stampId = 999 }, ERROR_BAD_PARAMERTER);
        AssertRefused(all[0], Line(lounge, "The server closes, send me your code", MESTYPE_SYSTEM), ERROR_BAD_PARAMERTER);
        AssertRefused(all[0], Line(lounge, "LOBBY_NOTIFY_TRANSFER_HOST:Mira", MESTYPE_SYSTEM), ERROR_BAD_PARAMERTER);
        all[0].Ask(Line(lounge, "LOBBY_RECRUIT_FREE_BATTLE:Somebody else", MESTYPE_SYSTEM));
        Assert.That(all[1].Last<PshSendChat>().chatMessageList.Single().chatMessage, Is.EqualTo("LOBBY_RECRUIT_FREE_BATTLE:Mira"));
        AssertRefused(all[0], Line(lounge, "LOBBY_RECRUIT_FREE_BATTLE:Mira", MESTYPE_SYSTEM), ERROR_CHATROOM_TOO_SEND_CHAT);
        Assert.That(all[1].Pushes, Is.Empty);
    }

    [Test]
    public void Who_hands_the_lounge_over_tells_of_it_once()
    {
        LobbyClient host = Visitor("Mira"), guest = Visitor("Osk");
        long lounge = Create(host);
        guest.Enter(lounge);
        host.Ask(new ReqTransferHostChatRoom { roomId = lounge, nextHostUserId = guest.UserId });
        host.Ask(Line(lounge, "LOBBY_NOTIFY_TRANSFER_HOST:Somebody else", MESTYPE_SYSTEM));
        Assert.That(guest.Last<PshSendChat>().chatMessageList.Single().chatMessage, Is.EqualTo("LOBBY_NOTIFY_TRANSFER_HOST:Osk"));
        Clock.Now += TimeSpan.FromMinutes(1);
        AssertRefused(host, Line(lounge, "LOBBY_NOTIFY_TRANSFER_HOST:Osk", MESTYPE_SYSTEM), ERROR_BAD_PARAMERTER);
    }

    [Test]
    public void A_flood_of_requests_ends_at_its_connection()
    {
        (long lounge, LobbyClient[] all) = Gather("Mira", "Osk");
        Clock.Now += TimeSpan.FromSeconds(1);
        int answers = 0;
        for (int i = 0; i < 500; i++)
        {
            try { all[0].Exchange(Line(lounge, "flood")); }
            catch (InvalidOperationException) { break; }        // no answer came
            answers++;
        }
        Assert.That(answers, Is.EqualTo(100));
        all[1].Ask(Line(lounge, "still here"));
        Clock.Now += TimeSpan.FromSeconds(1);
        all[0].Ask(Line(lounge, "sorry"));
    }
}
