using common;
using Network.WebSocket;

namespace Main.Competition;

/// <summary>What the screens of the competitions share.</summary>
public static class CompeUtility
{
    /// <returns>true, after a notice, while the player may play the battles of a competition only</returns>
    public static bool CheckJoinCompeAndDispNotice()
    {
        if (!CacheData.ObservableUserData.CanPlayCompetitionBattleOnly()) return false;
        Battle.BattleMenuUtility.Tell(TEXT_ID_MAIN.TX_COMPE_TITLE, TEXT_ID_MAIN.TX_COMPE_ERROR_COMPE_STARTED);
        return true;
    }

    /// <summary>Asks for a room's password, unless there is none or the player is in. One answer: whether it was right.</summary>
    public static IObservable<bool> InputPassword(int roomId, bool isNeedPassword, bool isJoined) => throw new NotSupportedException();

    /// <summary>The server has no such room any more.</summary>
    public static bool IsRoomDeletedError(ResultException? e) =>
        e?.Result() is packet.Result.ERROR_COMPE_ALREADY_DISSOLVE or packet.Result.ERROR_COMPE_EXPIRED_VIEWING;

    /// <summary>False for one that was called off.</summary>
    public static bool IsValidCompeState(CompetitionState state) =>
        state is not (CompetitionState.STATE_CANCEL or CompetitionState.STATE_CANCEL_FOR_MAINTENANCE or CompetitionState.STATE_COMPE_INVALID);
}
