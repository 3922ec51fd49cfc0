using System.Net;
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

    /// <summary>Two missed heartbeats.</summary>
    private static readonly TimeSpan s_seatSilence = TimeSpan.FromSeconds(2.5);

    private readonly List<Guest> _guests = [];

    public delegate void Speech(IMessage<LbyData> message, string room, IPEndPoint target);
    public delegate void Passage(ReadOnlySpan<byte> datagram, IPEndPoint target);

    public int HostId { get; private set; }

    public Guest? Find(int userId) => _guests.Find(guest => guest.UserId == userId);

    public void Seat(IReadOnlyList<int> members, TimeSpan now)
    {
        _guests.RemoveAll(guest => !members.Contains(guest.UserId));
        foreach (int member in members)
            if (Find(member) is null) _guests.Add(new Guest(member) { LastHeard = now });
        ChooseHost(now);
    }

    /// <returns>false when it is refused</returns>
    public bool Take(Header header, Record message, ReadOnlySpan<byte> bytes, IPEndPoint address, TimeSpan now)
    {
        if (Find(header.senderId) is not { } sender)
        {
            say(new UdpNotJoined(), header.roomId, address);
            return false;
        }
        if (!address.Equals(sender.Address))
        {
            // Anybody can name a guest's id: a place stays with its address for as long as that is heard.
            bool isFree = sender.Address is null || now - sender.LastHeard >= s_seatSilence;
            if (isFree && message is UdpReqJoinChatRoom) sender.Address = address;
            else
            {
                if (isFree) say(new UdpNotJoined(), header.roomId, address);
                return false;
            }
        }
        if (sender.IsFlooding(bytes.Length, now)) return false;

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
                foreach (Guest guest in _guests)
                    if (guest != sender && guest.Address is { } target) pass(bytes, target);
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
        private readonly FloodGate _gate = new(MostInSecond);

        public int UserId => userId;

        /// <summary>Of the socket that joined last; none before the first join.</summary>
        public IPEndPoint? Address { get; set; }
        public TimeSpan LastHeard { get; set; }
        public TimeSpan LastNotice { get; set; }
        public int KnownHost { get; private set; }
        public int PlainId { get; private set; }
        public int GuaranteedId { get; private set; }

        public void Hear(Header header, TimeSpan now)
        {
            (LastHeard, KnownHost) = (now, header.localHostId);
            if (header.isGuarantee) GuaranteedId = Math.Max(GuaranteedId, header.packetId);
            else PlainId = Math.Max(PlainId, header.packetId);
        }

        public bool IsFlooding(int size, TimeSpan now) => !_gate.Lets(size, now);
    }
}
