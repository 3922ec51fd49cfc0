using Microsoft.Data.Sqlite;

namespace Servers.Storage;

/// <param name="Guild">0: to the writer's followers</param>
internal sealed record CompetitionInvitation(int Competition, int Account, int Guild, int Date, string Message);

/// <summary>What members have written to gather others. It ends with the competition's start.</summary>
internal sealed class CompetitionInvitations(Database database)
{
    /// <summary>In the place of the writer's last one to the same people.</summary>
    public void Put(CompetitionInvitation invitation) => database.Run(
        $"""
        INSERT OR REPLACE INTO competition_invitations VALUES (
            {invitation.Competition}, {invitation.Account}, {invitation.Guild}, {invitation.Date}, {invitation.Message})
        """);

    public void Remove(int competition, int account) =>
        database.Run($"DELETE FROM competition_invitations WHERE competition = {competition} AND account = {account}");

    /// <summary>The latest first.</summary>
    public List<CompetitionInvitation> Open(int guild, int now, int limit) => database.Rows(
        $"""
        SELECT competition, account, guild, date, message FROM competition_invitations JOIN competitions ON id = competition
            WHERE guild = {guild} AND outcome = 0 AND start > {now} ORDER BY date DESC LIMIT {limit}
        """,
        Read);

    private static CompetitionInvitation Read(SqliteDataReader row) =>
        new(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2), row.GetInt32(3), row.GetString(4));
}
