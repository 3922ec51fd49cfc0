using System.Buffers.Binary;
using System.Net;

namespace Vandrix;

// The battle's other players.
public sealed partial class KyNetworkManager
{
    /// <summary>A player who is known by an endpoint. Computer players have made-up ones on the loopback.</summary>
    public sealed class UserInfo(structure.Player player, IPEndPoint point)
    {
        public readonly structure.Player player_info = player;
        public readonly IPEndPoint end_point = point;

        /// <summary>Seconds since the last datagram from the endpoint.</summary>
        public float heartbeat_time;
    }

    /// <summary>Player index and user id 1 are those of this client's player.</summary>
    private const int FirstPeer = 2;
    private const string ComputerSno = "64153231";
    private static readonly string[] s_spareNames = ["ヴィディクス", "VDX", "オストレーン", "Ostrane", "ケルモア", "Kelmor"];

    /// <summary>By player index.</summary>
    private readonly List<UserInfo> m_peerList = [];
    private readonly Dictionary<IPEndPoint, UserInfo> m_peerDic = [];
    private int m_peerRegistCount;

    /// <summary>The other humans: who must acknowledge a guaranteed datagram.</summary>
    internal List<int> m_realPlayerUserIds => m_relay.Receivers;

    /// <summary>Makes up a player for the first free place, unless the endpoint has one.</summary>
    public UserInfo RegistUser(IPEndPoint aIpAddr, int aHeroId, int aCostumeId, bool aIsBot)
    {
        if (GetRegistedUser(aIpAddr) is { } known) return known;
        int index = FirstPeer;
        while (index - FirstPeer < m_peerList.Count && m_peerList[index - FirstPeer].player_info.playerIndex == index) index++;
        string name = KyMasterDataHero.GetById(aHeroId)?.Name ?? s_spareNames[(index - 1) % s_spareNames.Length];
        return AddUser(new structure.Player
        {
            user = new structure.User { userId = m_peerRegistCount + FirstPeer, sno = ComputerSno, name = name },
            playerIndex = index,
            groupId = (index - 1) % 2 + 1,
            groupIndex = index - index / 2,
            heroInfo = new structure.HeroInfo { heroId = aHeroId, costumeNo = aCostumeId },
            deckId = KyGomiMockDeckTable.GetIdRandom(),
            p2p = new structure.P2P
            {
                ip = BinaryPrimitives.ReadUInt32LittleEndian(aIpAddr.Address.GetAddressBytes()),
                port = aIpAddr.Port,
            },
            isBot = aIsBot,
        }, aIpAddr);
    }

    /// <summary>An endpoint that has a player keeps that one.</summary>
    public UserInfo AddUser(structure.Player aPlayer, IPEndPoint aIpAddr)
    {
        if (GetRegistedUser(aIpAddr) is { } known) return known;
        var peer = new UserInfo(aPlayer, aIpAddr);
        m_peerList.Insert(m_peerList.FindLastIndex(other => other.player_info.playerIndex <= aPlayer.playerIndex) + 1, peer);
        m_peerDic[aIpAddr] = peer;
        m_peerRegistCount++;
        if (!aPlayer.isBot) RegistRealPlayer(aPlayer);
        return peer;
    }

    public UserInfo? GetRegistedUser(IPEndPoint aPoint) => m_peerDic.GetValueOrDefault(aPoint);

    public UserInfo? FindUserInfoByUserId(int aUserId) => m_peerList.Find(peer => peer.player_info.user?.userId == aUserId);

    /// <summary>Guaranteed datagrams wait for this player from now on.</summary>
    public void RegistRealPlayer(structure.Player? aPlayer)
    {
        if (aPlayer?.user is not { userId: int userId } || userId == m_relay.OwnId) return;
        if (!m_realPlayerUserIds.Contains(userId)) m_realPlayerUserIds.Add(userId);
        m_userHeartbeatTimer.TryAdd(userId, 0);
    }

    /// <summary>The player has left, or the computer has taken over: nothing waits for their answer any more.</summary>
    public void UnregistRealPlayer(structure.Player? aPlayer)
    {
        if (aPlayer?.user is not { userId: int userId }) return;
        m_realPlayerUserIds.Remove(userId);
        m_userHeartbeatTimer.Remove(userId);
        m_relay.Unanswered.RemoveReceiver(userId);
    }

    private void ResetPeers()
    {
        m_peerList.Clear();
        m_peerDic.Clear();
        m_peerRegistCount = 0;
    }
}
