namespace Vandrix;

/// <summary>What a battle's parts ask and tell, in the lounge.</summary>
public sealed partial class KyLobbyController : KyBattleController
{
    public void AddPlayer(common.LobbyPlayer aLobbyPlayer, EUserType aUserType, KyLobbyHeroControl aHeroControl) =>
        throw new NotSupportedException();

    public void SetManualPlayer(common.LobbyPlayer aLobbyPlayer, KyLobbyHeroControl aHeroControl) => throw new NotSupportedException();

    /// <summary>The own hero changes from one colour to the other.</summary>
    public void ChangeManualPlayerOutlineColor() => throw new NotSupportedException();

    public void LeavePlayer(int aUserId) => throw new NotSupportedException();

    /// <summary>The things that lie about are told of a full interval later.</summary>
    public void ResetMovableObjSyncInterval() => throw new NotSupportedException();

    public void UpdateRoomStatus(lobbymessage.PshUpdateRoomStatus aRoomStatus) => throw new NotSupportedException();
    public void ChangeRoomHostUser(int aHostUserId) => throw new NotSupportedException();
    public void ChangeRoomPassword(string aPassword) => throw new NotSupportedException();
    public void ChangeRoomBgm(int aBgmId) => throw new NotSupportedException();

    /// <summary>When the lounge was opened, in milliseconds: all its clocks count from there.</summary>
    public long GetStartRoomUnixTime() => throw new NotSupportedException();
}
