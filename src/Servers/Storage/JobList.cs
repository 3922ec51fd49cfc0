namespace Servers.Storage;

/// <summary>Work that falls due at a time.</summary>
/// <param name="Kind">is stored</param>
/// <param name="Subject">the season, competition or whatever it is about</param>
/// <param name="Progress">where its last step has stopped; 0 before the first</param>
internal sealed record Job(string Kind, int Subject, int Due, int Progress = 0);

/// <summary>The jobs that are not done. There is one of each kind and subject.</summary>
internal sealed class JobList(Database database)
{
    /// <summary>One that is listed already stays as it is.</summary>
    public void Plan(Job job) => database.Run($"INSERT OR IGNORE INTO jobs VALUES ({job.Kind}, {job.Subject}, {job.Due}, {job.Progress})");

    public void NoteProgress(Job job, int progress) =>
        database.Run($"UPDATE jobs SET progress = {progress} WHERE kind = {job.Kind} AND subject = {job.Subject}");

    public void Postpone(Job job, int due) =>
        database.Run($"UPDATE jobs SET due = {due} WHERE kind = {job.Kind} AND subject = {job.Subject}");

    public void Remove(Job job) => database.Run($"DELETE FROM jobs WHERE kind = {job.Kind} AND subject = {job.Subject}");

    /// <summary>The one that has waited longest.</summary>
    public Job? FirstDue(long now) => database.Rows(
        $"SELECT * FROM jobs WHERE due <= {now} ORDER BY due LIMIT 1",
        static row => new Job(row.GetString(0), row.GetInt32(1), row.GetInt32(2), row.GetInt32(3))).FirstOrDefault();
}
