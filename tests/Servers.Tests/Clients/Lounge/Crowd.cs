/*
 * Fills the lounge of a given member with simulated guests. Add seats each one on the game server
 * and hands the server's answer to a FakeGuest, which then sends its own datagrams. Act, called
 * before each frame, uses one shared frame counter to decide who tells his place, plays a motion
 * or speaks. Lounge state is touched inside party.Servers.Game.Run, and each such block ends by
 * sending the lounges' outbox.
 */
using System.Numerics;
using common;
using Servers.Lobby;
using static common.MessageType;

namespace Servers.Tests.Clients;

/// <summary>
/// Guests of a lounge who have no game: they run in circles, play motions and talk, and cost nothing but their datagrams.
/// </summary>
internal sealed class Crowd(Party party, int loungeMember) : IDisposable
{
    private const int FirstUserId = 900_001, FramesPerRecord = 3, FramesPerMotion = 150, FramesPerLine = 30, SecondsToArrive = 60;

    private readonly List<FakeGuest> _guests = [];
    private int _frame;

    public IReadOnlyList<FakeGuest> Guests => _guests;

    /// <summary>Around whom they run.</summary>
    public Vector3 Centre { get; init; }

    public FakeGuest Add(int heroId, int costumeNo = 0)
    {
        int userId = FirstUserId + _guests.Count;
        long loungeId = 0;
        lobbymessage.ResJoinChatRoom? entry = null;
        party.Servers.Game.Run(call =>
        {
            Servers.Lobby.Lounge lounge = call.Server.Lounges.Of(loungeMember)!;
            loungeId = lounge.Id;
            string name = $"Guest {_guests.Count + 1}";
            var player = new LobbyPlayer { userId = userId, name = name, heroId = heroId, costumeNo = costumeNo, iconNo = 1 };
            lounge.Reserve(player, SecondsToArrive);
            // Join needs the seat that Reserve has just made, so the order matters. Its answer
            // carries the packet numbers from which FakeGuest counts on.
            entry = lounge.Join(lounge.Find(userId)!, static _ => false);
            call.Server.Lounges.Outbox.Send();
        });
        // This counts on Run having finished its work on return: loungeId and entry are set inside
        // it.
        var guest = new FakeGuest(party.Network, loungeId, userId, entry!, Centre, _guests.Count);
        _guests.Add(guest);
        return guest;
    }

    public void Leave(FakeGuest guest)
    {
        party.Servers.Game.Run(call =>
        {
            Servers.Lobby.Lounge lounge = call.Server.Lounges.Of(loungeMember)!;
            lounge.Leave(lounge.Find(guest.UserId)!);
            call.Server.Lounges.Outbox.Send();
        });
        _guests.Remove(guest);
        guest.Dispose();
    }

    /// <summary>Before each frame of the party.</summary>
    public void Act()
    {
        _frame++;
        foreach ((int number, FakeGuest guest) in _guests.Index())
        {
            // The number staggers the guests so that they don't all send at once: in frame 3
            // guests 0, 3 and 6 have their turn, in frame 4 guests 2, 5 and 8.
            if ((_frame + number) % FramesPerRecord == 0) guest.Run(_frame * Engine.Testing.Stage.Frame);
            if ((_frame + number * 7) % FramesPerMotion == 0) guest.PlayMotion(_frame / FramesPerMotion);
        }
        // Speakers take turns: with five guests, frame 60 gives 60 / 30 % 5 = 2, the third one.
        // Without the check of the count, an empty crowd would divide by zero.
        if (_guests.Count > 0 && _frame % FramesPerLine == 0) Say(_guests[_frame / FramesPerLine % _guests.Count]);
    }

    public void Dispose() => _guests.ForEach(static guest => guest.Dispose());

    private void Say(FakeGuest speaker) => party.Servers.Game.Run(call =>
    {
        var line = new ChatMessage
        {
            userId = speaker.UserId,
            playerName = $"Guest {speaker.UserId - FirstUserId + 1}",
            iconNo = 1,
            date = call.Now,
            messageType = MESTYPE_FREE,
            chatMessage = $"This is line {_frame / FramesPerLine} of today's talk.",
        };
        Servers.Lobby.Lounge lounge = call.Server.Lounges.Of(loungeMember)!;
        lounge.Say(line, static _ => false);
        foreach (FakeGuest guest in _guests) lounge.Find(guest.UserId)!.LastHeard = call.Now;
        call.Server.Lounges.Outbox.Send();
    });
}
