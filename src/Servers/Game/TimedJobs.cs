using Engine;
using Servers.Storage;

namespace Servers.Game;

/// <summary>
/// Runs the jobs that are due, in the order of their times: also those that fell due while no server ran. A job goes in small steps,
/// each in a transaction with the note of its progress, so that requests come between them and a kill repeats none.
/// </summary>
internal static class TimedJobs
{
    /// <summary>How many players, guilds or the like one step takes care of.</summary>
    public const int Batch = 25;

    private const int StepsAtOnce = 4, SecondsUntilNextTry = 60;

    private static readonly Dictionary<string, Step> s_steps = new()
    {
        [SeasonJobs.RewardPlayers] = SeasonJobs.RewardNextPlayers,
        [SeasonJobs.RewardGuilds] = SeasonJobs.RewardNextGuild,
        [SeasonJobs.MoveSpans] = SeasonJobs.MoveNextSpans,
    };

    /// <param name="call">has no player</param>
    /// <returns>the progress for the next step; none when the job is done</returns>
    private delegate int? Step(Call call, Job job);

    /// <summary>Some steps: what is left waits for the next tick or request.</summary>
    public static void RunDue(GameParts parts, Store store, long now)
    {
        for (int step = 0; step < StepsAtOnce && store.Jobs.FirstDue(now) is { } job; step++)
        {
            var call = new Call(parts, store, new Accounts(store.Database), null, [], now);
            try
            {
                store.Database.Transaction(() => RunStep(call));
                foreach (Action effect in call.WhenStored) effect();
            }
            catch (Exception e)         // one job's fault holds up neither requests nor other jobs
            {
                Log.Exception(e);
                store.Jobs.Postpone(job, call.Now + SecondsUntilNextTry);
            }
        }
    }

    /// <returns>false when another program that shares the file has been quicker</returns>
    private static bool RunStep(Call call)
    {
        JobList jobs = call.Store.Jobs;
        if (jobs.FirstDue(call.Now) is not { } job) return false;
        if (s_steps[job.Kind](call, job) is { } progress) jobs.NoteProgress(job, progress);
        else jobs.Remove(job);
        call.Accounts.SaveChanged();
        return true;
    }
}
