using static Vandrix.KyNetworkController;

namespace Vandrix;

/// <summary>The relay's messages that a watched battle listens to.</summary>
public partial class KyBattleManagerReplay
{
    /// <summary>A spectator asks the host for the rule and the state, and must know who that is by now.</summary>
    private static void FollowHost(battle.PshChangeHost notice) => ChangeHostUser(notice.hostId);

    private void Bind()
    {
        ListenToBattle();
        ResCheckRoomAliveCallback += OnResCheckRoomAliveCallback;
        PshChangeHostCallback += FollowHost;
    }

    private void Unbind()
    {
        StopListeningToBattle();
        ResCheckRoomAliveCallback -= OnResCheckRoomAliveCallback;
        PshChangeHostCallback -= FollowHost;
    }
}
