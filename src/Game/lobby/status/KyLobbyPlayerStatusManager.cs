using common;

namespace Vandrix;

/// <summary>Keeps what every player of the lounge does and at which gate, as the lobby server tells it, and takes the own player along.</summary>
public sealed partial class KyLobbyPlayerStatusManager : Component
{
    /// <summary>The own player has asked for the start of the custom battle.</summary>
    public bool IsWaitCustomBattleStart { get; set; }

    /// <summary>The gate's room did not let the player in: no further try until he has left the gate.</summary>
    public bool IsFailedEnterAdapter { get; set; }

    public void Init(KyLobbyHeroControl aOwnerHero) => throw new NotSupportedException();

    /// <summary>The members of the lounge that the player has just joined.</summary>
    public void SetExistsMemberInfo(List<LobbyPlayer> aLobbyPlayerList) => throw new NotSupportedException();

    public void UpdateTempLeavePlayerList(LobbyPlayer aLobbyPlayer) => throw new NotSupportedException();

    /// <summary>Those who have left for a while.</summary>
    public List<LobbyPlayer> GetTempLeavePlayerList() => throw new NotSupportedException();
    public void RemoveTempLeavePlayerList(int aUserId) => throw new NotSupportedException();
}
