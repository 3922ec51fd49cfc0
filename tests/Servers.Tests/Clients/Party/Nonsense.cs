using battle;
using Protocol;

namespace Servers.Tests.Clients;

/// <summary>Inside a <see cref="Client"/> that fights: sends the others datagrams that decode well and make no sense.</summary>
internal sealed class Nonsense(int seed)
{
    /// <summary>What a host may do to any battle: end it, step down, or take a hero over.</summary>
    private static readonly Type[] s_spared =
        [typeof(PshGameEnd), typeof(PshHostTimeOut), typeof(PshPlayerTimeOut), typeof(ReqJoinGame), typeof(ReqAltPlayer)];

    private static readonly Type[] s_messages = [.. SenselessRecords.Messages<datagram.Data>().Except(s_spared)];

    /// <summary>Half of all are of these, which do the most.</summary>
    private static readonly Type[] s_weighty =
    [
        typeof(MltAction), typeof(MltAction), typeof(MltSyncHero), typeof(MltSyncHeroBuff), typeof(MltSyncSkillObject),
        typeof(MltDamageList), typeof(MltDead),
    ];

    private readonly SenselessRecords _records = new(seed);
    private readonly KyNetworkManager _network = WholeGame.RelayClient;

    public void Send(int count)
    {
        for (int i = 0; i < count; i++)
        {
            object message = _records.Make(s_messages, s_weighty);
            if (message is PshSyncGame { syncGame: { } state }) state.isEnded = false;
            _network.SendPacket(KyNetworkManager.MakeData((IMessage<datagram.Data>)message), false, 0, _records.AnyUser);
        }
    }
}
