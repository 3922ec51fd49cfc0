using common;
using Microsoft.Data.Sqlite;

namespace Servers.Storage;

/// <summary>Who takes part in which competition, and who may look into one with a password.</summary>
internal sealed class CompetitionMembers(Database database)
{
    public CompetitionMember? Find(int competition, int account) => database.Rows(
        $"SELECT * FROM competition_members WHERE competition = {competition} AND account = {account}", Read).FirstOrDefault();

    /// <summary>In the order in which they have come.</summary>
    public List<CompetitionMember> All(int competition) =>
        database.Rows($"SELECT * FROM competition_members WHERE competition = {competition} ORDER BY since, account", Read);

    public int Count(int competition, CompetitionTeam team) => (int)database.Number(
        $"SELECT count(*) FROM competition_members WHERE competition = {competition} AND team = {(int)team}")!;

    /// <summary>The member with the most points.</summary>
    public CompetitionMember? Best(int competition) => database.Rows(
        $"SELECT * FROM competition_members WHERE competition = {competition} AND points > 0 ORDER BY points DESC LIMIT 1",
        Read).FirstOrDefault();

    public void Put(CompetitionMember member) => database.Run(
        $"""
        INSERT OR REPLACE INTO competition_members VALUES (
            {member.Competition}, {member.Account}, {(int)member.Team}, {member.Since}, {member.HasSeenResult}, {member.Battles},
            {member.Wins}, {member.Points}, {member.Kills}, {member.Deaths}, {member.Captures}, {member.Metres}, {member.Healed})
        """);

    public void Remove(int competition, int account) =>
        database.Run($"DELETE FROM competition_members WHERE competition = {competition} AND account = {account}");

    public bool IsGuest(int competition, int account) =>
        database.Number($"SELECT 1 FROM competition_guests WHERE competition = {competition} AND account = {account}") is not null;

    public void AddGuest(int competition, int account) =>
        database.Run($"INSERT OR IGNORE INTO competition_guests VALUES ({competition}, {account})");

    public void AddRolePoints(int competition, int account, int role, int points) => database.Run(
        $"""
        INSERT INTO competition_roles VALUES ({competition}, {account}, {role}, {points})
            ON CONFLICT DO UPDATE SET points = points + excluded.points
        """);

    /// <summary>What each member has won with heroes of a role.</summary>
    public Dictionary<int, int> RolePoints(int competition, int role) => database.Rows(
        $"SELECT account, points FROM competition_roles WHERE competition = {competition} AND role = {role}",
        static row => (row.GetInt32(0), row.GetInt32(1))).ToDictionary();

    private static CompetitionMember Read(SqliteDataReader row) =>
        new(row.GetInt32(0), row.GetInt32(1), (CompetitionTeam)row.GetInt32(2), row.GetInt32(3))
        {
            HasSeenResult = row.GetBoolean(4),
            Battles = row.GetInt32(5),
            Wins = row.GetInt32(6),
            Points = row.GetInt32(7),
            Kills = row.GetInt32(8),
            Deaths = row.GetInt32(9),
            Captures = row.GetInt32(10),
            Metres = row.GetInt32(11),
            Healed = row.GetInt32(12),
        };
}
