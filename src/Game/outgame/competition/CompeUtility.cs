using common;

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

    /// <summary>False for one that was called off.</summary>
    public static bool IsValidCompeState(CompetitionState state) =>
        state is not (CompetitionState.STATE_CANCEL or CompetitionState.STATE_CANCEL_FOR_MAINTENANCE or CompetitionState.STATE_COMPE_INVALID);
}
