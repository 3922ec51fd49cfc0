/*
 * Gives the lobby tests their players, lounges and short forms of common requests. Visitor makes a
 * player with a lobby client, Open or Gather finds him a lounge, and StepTo moves him to a gate.
 * Lounges are opened and looked up on the game channel, then entered on the lobby channel.
 */
using common;
using lobbymessage;
using lobbypacket;
using message;
using Protocol;

namespace Servers.Tests;

/// <summary>Players in lounges, without their games.</summary>
public abstract class LobbyFixture : ServerFixture
{
    protected const int ChatAttribute = 10, CustomStage = 2, Gate = 3;

    protected LobbyClient Visitor(string name) => new(Servers.Sockets, Addresses, Player(name));

    protected static long OpenPublic(LobbyClient visitor) => visitor.Player.Ask(new ReqGetAvailablePublicRoom()).chatRoomList[0].roomId;

    protected static long Create(LobbyClient host, string password = "", string name = "Tea at four")
    {
        long id = Open(host, password, name);
        host.Enter(id, password);
        return id;
    }

    /// <summary>Nobody is there yet.</summary>
    protected static long Open(LobbyClient opener, string password = "", string name = "Tea at four") =>
        opener.Player.Ask(new message.ReqCreateChatRoom
        {
            attrId = ChatAttribute,
            bgId = CustomStage,
            bgmId = 90,
            roomName = name,
            password = password,
            joinMax = 30,
        }).roomId;

    /// <summary>They stand in one public lounge.</summary>
    protected (long Lounge, LobbyClient[] Visitors) Gather(params string[] names)
    {
        // They are made and then enter in the order of their names, so the first is also the
        // earliest guest.
        LobbyClient[] visitors = [.. names.Select(Visitor)];
        long lounge = OpenPublic(visitors[0]);
        foreach (LobbyClient visitor in visitors) visitor.Enter(lounge);
        // Cleared after all have entered, because each arrival is pushed to those already there;
        // tests can then count from zero.
        foreach (LobbyClient visitor in visitors) visitor.Pushes.Clear();
        return (lounge, visitors);
    }

    /// <summary>
    /// Fails if the request is refused outright, but a full gate answers with success and a status
    /// of NONE, which the caller must check.
    /// </summary>
    protected static LobbyPlayerStatusInfo StepTo(LobbyClient visitor, long lounge, LobbyAdapterStatus place, int gate = Gate) =>
        visitor.Ask(new ReqEnterAdapter { roomId = lounge, adapterId = gate, lobbyAdapterStatus = place }).statusInfoList.Single();

    /// <summary>
    /// Uses Exchange, since Ask would fail the test on any result but success.
    /// </summary>
    protected static void AssertRefused(LobbyClient visitor, IMessage<LbyRpc> request, lobbypacket.Result code) =>
        Assert.That(visitor.Exchange(request).session!.result, Is.EqualTo(code));
}
