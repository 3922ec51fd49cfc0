/*
 * Stands for one guest at a lounge's relay without running a game. The constructor takes over the
 * packet numbers from the lobby's answer, opens a socket and asks the relay to let him in, so the
 * other methods can be called at once. Run and Stand go through Tell, which packs place and stick
 * into a record; whatever leaves goes through Send, which numbers and encodes it. Datagrams that
 * come in are ignored.
 */
using System.Net;
using System.Net.Sockets;
using System.Numerics;
using battle;
using lobbybattle;
using lobbydatagram;
using Protocol;

namespace Servers.Tests.Clients;

/// <summary>One end of a lounge's relay, without a game behind it.</summary>
internal sealed class FakeGuest : IDatagramReceiver, IDisposable
{
    private const float Radius = 4, Speed = 1.2f;

    private static readonly ELobbyMotion[] s_motions = Enum.GetValues<ELobbyMotion>();

    private readonly PacketCodec _codec = new();
    private readonly IDatagramSocket _socket;
    private readonly long _loungeId;
    private readonly Vector3 _centre;
    private readonly float _phase;
    private int _plain, _guaranteed, _inputs;

    /// <param name="entry">the lobby's answer to his join</param>
    public FakeGuest(
        Engine.Testing.MemoryNetwork network, long loungeId, int userId, lobbymessage.ResJoinChatRoom entry, Vector3 centre, int number)
    {
        (_loungeId, UserId) = (loungeId, userId);
        (_plain, _guaranteed) = (entry.packetId, entry.guaranteePacketId);
        _socket = network.Open(new IPEndPoint(IPAddress.Loopback, 0), this);
        // Guest 0 circles around the given centre itself, guest 4 around a point 5 away from it,
        // guest 9 around one 7.5 away.
        float angle = number * 2.4f, distance = MathF.Sqrt(number) * 2.5f;                 // evenly spread, like the seeds of a sunflower
        _centre = centre + new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * distance;
        _phase = angle;
        // Send counts up before it writes the header: if the lobby has answered with packet 5, the
        // message says 5 and its header 6.
        Send(new UdpReqJoinChatRoom { packetId = _plain, guaranteePacketId = _guaranteed });
    }

    public int UserId { get; }

    /// <summary>Where it has last said that it is.</summary>
    public Vector3 Place { get; private set; }

    public void Run(float seconds)
    {
        // The place follows from the time alone, so a skipped call shifts nothing. At angle 0 he
        // is 4 along x from his centre and heads along z; one round takes about 5.2 seconds.
        float angle = _phase + seconds * Speed;
        var ahead = new Vector3(-MathF.Sin(angle), 0, MathF.Cos(angle));
        Place = _centre + new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * Radius;
        Tell(Place, ahead);
    }

    public void Stand(Vector3 place)
    {
        Place = place;
        Tell(place, Vector3.Zero);
    }

    /// <summary>
    /// Guaranteed, because a motion is told once, while a lost place is made good by the next
    /// record. Numbers beyond the last motion start again at the first.
    /// </summary>
    public void PlayMotion(int number) =>
        Send(KyLobbyNetworkUtility.CreateUdpAction(ACTION_ID.LOBBY_MOTION, (int)s_motions[number % s_motions.Length], 10), isGuaranteed: true);

    /// <summary>
    /// With inNameOf the header names another user, while senderId stays the own one.
    /// </summary>
    public void Send(IMessage<LbyData> message, bool isGuaranteed = false, int? inNameOf = null)
    {
        var header = new Header
        {
            roomId = $"{_loungeId}",
            userId = inNameOf ?? UserId,
            senderId = UserId,
            packetId = isGuaranteed ? ++_guaranteed : ++_plain,
            isGuarantee = isGuaranteed,
            serverId = 1,
        };
        var relay = new IPEndPoint(IPAddress.Loopback, Party.Addresses.LoungePort);
        _socket.Send(_codec.Encode(new LbyGame { header = header, data = LbyData.Of(message) }), relay);
    }

    public void Receive(IDatagramSocket socket, ReadOnlySpan<byte> datagram, IPEndPoint sender) { }
    public bool Fail(IDatagramSocket socket, SocketError problem) => true;

    public void Dispose()
    {
        _socket.Dispose();
        _codec.Dispose();
    }

    private void Tell(Vector3 place, Vector3 stick)
    {
        // The turn is in degrees from the z axis: a stick of (1, 0, 0) gives 90. A stick at zero
        // gives 0 here and a rot of -1 below, the value that LoungeGame.Steer also passes for a
        // stick let go.
        var info = new structure.SyncHeroInfo
        {
            userId = UserId,
            pos = place.ToPosition(),
            target = place.ToPosition(),
            rotY = stick == Vector3.Zero ? 0 : MathF.Atan2(stick.X, stick.Z) * 180 / MathF.PI,
            groupColorId = 1,
        };
        info.inputList.Add(new structure.Stick { id = ++_inputs, x = stick.X, z = stick.Z, rot = stick == Vector3.Zero ? -1 : 0, timer = 0.1f });
        var message = new UdpMltSyncHero { syncSkillObjCount = 0 };
        message.heroInfo.Add(info);
        message.lobbySyncHeroInfo.Add(new() { userId = UserId });
        Send(message);
    }
}
