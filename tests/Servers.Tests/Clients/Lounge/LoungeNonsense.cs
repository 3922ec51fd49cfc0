using lobbybattle;
using lobbydatagram;
using Protocol;

namespace Servers.Tests.Clients;

/// <summary>Inside a <see cref="Client"/> in a lounge: sends the others datagrams that decode well and make no sense.</summary>
internal sealed class LoungeNonsense(int seed)
{
    private static readonly Type[] s_messages = [.. SenselessRecords.Messages<LbyData>()];

    /// <summary>Half of all are of these, which do the most.</summary>
    private static readonly Type[] s_weighty =
        [typeof(UdpAction), typeof(UdpAction), typeof(UdpMltSyncHero), typeof(UdpMltSyncSkillObject), typeof(UdpMltSyncMovableObject)];

    private readonly SenselessRecords _records = new(seed);
    private readonly KyLobbyNetworkManager _network = SceneObject.Find("LobbyRelay")!.GetComponent<KyLobbyNetworkManager>()!;

    /// <param name="isHonest">in the own name, so that the relay passes it on</param>
    public void Send(int count, bool isHonest)
    {
        for (int i = 0; i < count; i++)
        {
            object message = _records.Make(s_messages, s_weighty);
            if (isHonest && message is UdpMltSyncHero heroes)
                foreach (structure.SyncHeroInfo hero in heroes.heroInfo) hero.userId = Seat.UserId;
            _network.SendPacket(KyLobbyNetworkManager.MakeData((IMessage<LbyData>)message), false, 0, isHonest ? 0 : _records.AnyUser);
        }
    }
}
