using System.Net;
using System.Security.Cryptography;
using lobbybattle;
using lobbydatagram;
using Protocol;

namespace Servers.Relay;

/// <summary>One lounge on its relay.</summary>
internal sealed class LoungeRelayRoom(LoungeRelayRoom.Speech say, LoungeRelayRoom.Passage pass)
{
    /// <summary>A guest who sends more in a second is not passed on until the next one.</summary>
    private const int MostInSecond = 60;

    private static readonly TimeSpan s_silence = TimeSpan.FromSeconds(5), s_betweenNotices = TimeSpan.FromSeconds(1);

    /// <summary>Two missed heartbeats: a guest who now speaks from elsewhere has another socket.</summary>
    private static readonly TimeSpan s_socketSilence = TimeSpan.FromSeconds(2.5);

    private readonly List<Guest> _guests = [];

    /// <summary>With those who have gone: a game that comes back counts on.</summary>
    private readonly Dictionary<int, Guest> _known = [];

    public delegate void Speech(IMessage<LbyData> message, string room, IPEndPoint target);
    public delegate void Passage(LbyGame datagram, IEnumerable<IPEndPoint> targets);

    public int HostId { get; private set; }

    public Guest? Find(int userId) => _guests.Find(guest => guest.UserId == userId);

    public void Seat(IReadOnlyList<int> members, TimeSpan now)
    {
        _guests.RemoveAll(guest => !members.Contains(guest.UserId));
        foreach (int member in members)
        {
            if (Find(member) is not null) continue;
            if (!_known.TryGetValue(member, out Guest? guest)) _known[member] = guest = new Guest(member);
            (guest.Address, guest.LastHeard) = (null, now);
            _guests.Add(guest);
        }
        ChooseHost(now);
    }

    /// <param name="size">of the datagram, in bytes</param>
    /// <returns>false when it is refused</returns>
    public bool Take(LbyGame datagram, Record message, int size, IPEndPoint address, TimeSpan now)
    {
        Header header = datagram.header!;
        if (Find(header.senderId) is not { } sender)
        {
            say(new UdpNotJoined(), header.roomId, address);
            return false;
        }
        if (message is UdpReqJoinChatRoom join && sender.IsNext(join)) sender.Address = address;
        if (!address.Equals(sender.Address))
        {
            if (sender.Address is null || now - sender.LastHeard >= s_socketSilence) say(new UdpNotJoined(), header.roomId, address);
            return false;
        }
        if (sender.IsFlooding(size, now)) return false;

        sender.Hear(header, now);
        switch (message)
        {
            case UdpReqJoinChatRoom:
                say(new UdpResJoinChatRoom(), header.roomId, address);
                return true;
            case UdpHeartbeat or UdpReceived:
                return true;                // nobody waits for them
            default:
                if (header.userId != sender.UserId || !MayPass(message)) return false;
                pass(datagram, _guests.Where(guest => guest != sender && guest.Address is not null).Select(static guest => guest.Address!));
                return true;
        }
    }

    /// <summary>Tells those who take another guest for the host.</summary>
    public void Tick(string name, TimeSpan now)
    {
        ChooseHost(now);
        foreach (Guest guest in _guests)
        {
            if (guest.Address is not { } target || guest.KnownHost == HostId || now - guest.LastNotice < s_betweenNotices) continue;
            guest.LastNotice = now;
            say(new UdpChangeHost { hostId = HostId }, name, target);
        }
    }

    private static bool MayPass(Record message) => message
        is UdpMltSyncHero or UdpMltCreateSkillObject or UdpMltSyncSkillObject or UdpMltSyncMovableObject or UdpMltThrowAlchemyItem
        or UdpMltPlayThrowAnimation or UdpAction;

    /// <summary>The host stays until it is gone or silent; then the one who has been there longest follows.</summary>
    private void ChooseHost(TimeSpan now)
    {
        bool IsThere(Guest guest) => guest.Address is not null && now - guest.LastHeard <= s_silence;
        if (Find(HostId) is { } host && (IsThere(host) || !_guests.Exists(IsThere))) return;
        HostId = (_guests.Find(IsThere) ?? _guests.FirstOrDefault())?.UserId ?? 0;
    }

    /// <summary>One guest's end of the relay.</summary>
    public sealed class Guest(int userId)
    {
        /// <summary>A game that is cut off goes on counting for a while.</summary>
        private const int MostUnheard = 10_000;

        private readonly FloodGate _gate = new(MostInSecond);

        /// <summary>Where the guest's game has begun to count. The others hear numbers from 1 on.</summary>
        private readonly (int Plain, int Guaranteed) _start = (NewStart(), NewStart());
        private int _joinedAt;

        public int UserId => userId;

        /// <summary>Of the socket that joined last; none before the first join.</summary>
        public IPEndPoint? Address { get; set; }
        public TimeSpan LastHeard { get; set; }
        public TimeSpan LastNotice { get; set; }
        public int KnownHost { get; private set; }
        public int PlainId { get; private set; }
        public int GuaranteedId { get; private set; }
        public (int Plain, int Guaranteed) OwnCounters => (_start.Plain + PlainId, _start.Guaranteed + GuaranteedId);

        /// <summary>Anybody can name a guest's id, but only his game knows where it stands. A recorded join is an old one.</summary>
        public bool IsNext(UdpReqJoinChatRoom join)
        {
            (int plain, int guaranteed) = OwnCounters;
            bool isHis = Math.Abs(join.packetId - (long)plain) <= MostUnheard && Math.Abs(join.guaranteePacketId - (long)guaranteed) <= MostUnheard;
            if (!isHis || join.packetId < _joinedAt) return false;
            _joinedAt = join.packetId + 1;
            return true;
        }

        /// <summary>Counts the datagram, and numbers it as the others know it.</summary>
        public void Hear(Header header, TimeSpan now)
        {
            (LastHeard, KnownHost) = (now, header.localHostId);
            header.packetId -= header.isGuarantee ? _start.Guaranteed : _start.Plain;
            if (header.isGuarantee) GuaranteedId = Math.Max(GuaranteedId, header.packetId);
            else PlainId = Math.Max(PlainId, header.packetId);
        }

        public bool IsFlooding(int size, TimeSpan now) => !_gate.Lets(size, now);

        private static int NewStart() => RandomNumberGenerator.GetInt32(1 << 30);
    }
}
