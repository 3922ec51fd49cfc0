using common;
using Servers.Storage;

namespace Servers.Game.Competitions;

/// <summary>How far a competition is, by its times and its outcome.</summary>
internal static class CompetitionTimes
{
    public static CompetitionState StateAt(this CompetitionEntry entry, int now) => entry.Outcome switch
    {
        CompetitionOutcome.Dissolved => CompetitionState.STATE_CANCEL,
        CompetitionOutcome.Maintenance => CompetitionState.STATE_CANCEL_FOR_MAINTENANCE,
        CompetitionOutcome.Finished or CompetitionOutcome.Void => CompetitionState.STATE_FINISH,
        _ when now < entry.Start => CompetitionState.STATE_RECRUIT,
        _ when now < entry.End => CompetitionState.STATE_BATTLE,
        _ => CompetitionState.STATE_AGGREGATE,
    };

    /// <summary>Nobody can be in two of these.</summary>
    public static bool Overlaps(this CompetitionEntry entry, CompetitionEntry other) =>
        entry.Start < other.Results && other.Start < entry.Results;
}
