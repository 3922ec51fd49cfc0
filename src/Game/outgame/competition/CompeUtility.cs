using common;

namespace Main.Competition;

/// <summary>What the screens of the competitions share.</summary>
public static class CompeUtility
{
    /// <summary>False for one that was called off.</summary>
    public static bool IsValidCompeState(CompetitionState state) =>
        state is not (CompetitionState.STATE_CANCEL or CompetitionState.STATE_CANCEL_FOR_MAINTENANCE or CompetitionState.STATE_COMPE_INVALID);
}
