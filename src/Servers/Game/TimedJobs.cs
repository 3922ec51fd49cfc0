using Engine;
using Servers.Game.Competitions;
using Servers.Game.Seasons;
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
        [CompetitionLife.Begin] = CompetitionLife.BeginNext,
        [CompetitionLife.Settle] = CompetitionLife.SettleNext,
        [CompetitionLife.Forget] = CompetitionLife.ForgetNext,
    };

    /// <param name="call">has no player</param>
    /// <returns>the progress for the next step; none when the job is done</returns>
    private delegate int? Step(Call call, Job job);

    /// <summary>Some steps: what is left waits for the next tick or request.</summary>
    /// <param name="run">does a piece of work in a transaction of its own</param>
    public static void RunDue(JobList jobs, int now, Action<Action<Call>> run)
    {
        for (int step = 0; step < StepsAtOnce && jobs.FirstDue(now) is { } job; step++)
        {
            try { run(RunStep); }
            catch (Exception e)         // one job's fault holds up neither requests nor other jobs
            {
                Log.Exception(e);
                jobs.Postpone(job, now + SecondsUntilNextTry);
            }
        }
    }

    /// <summary>The job is read again: another program that shares the file may have been quicker.</summary>
    internal static void RunStep(Call call)
    {
        JobList jobs = call.Store.Jobs;
        if (jobs.FirstDue(call.Now) is not { } job) return;
        if (s_steps[job.Kind](call, job) is { } progress) jobs.NoteProgress(job, progress);
        else jobs.Remove(job);
    }
}
