using common;
using Microsoft.Data.Sqlite;
using Protocol;

namespace Servers.Storage;

/// <summary>All competitions that can still be looked at.</summary>
internal sealed class CompetitionBook(Database database)
{
    public CompetitionEntry? Find(int id) => database.Rows($"SELECT * FROM competitions WHERE id = {id}", Read).FirstOrDefault();

    /// <summary>Whether there has been one of this number.</summary>
    public bool HasBeen(int id) =>
        id > 0 && id <= (database.Number($"SELECT seq FROM sqlite_sequence WHERE name = 'competitions'") ?? 0);

    /// <param name="entry">without an id</param>
    public CompetitionEntry Add(CompetitionEntry entry)
    {
        int id = (int)database.Number(
            $"""
            INSERT INTO competitions (creator, search_id, password, start, results, outcome, held, is_official, terms)
                VALUES ({entry.Creator}, {entry.Terms.searchId}, {entry.Password}, {entry.Start}, {entry.Results}, 0, {entry.Held},
                    {entry.Terms.isOfficial}, {VdxSerializer.Encode(entry.Terms)})
                RETURNING id
            """)!;
        foreach (string end in PlainName.EndsOf(entry.Terms.name))
            database.Run($"INSERT OR IGNORE INTO competition_name_ends VALUES ({end}, {id})");
        return entry with { Id = id };
    }

    public void Change(CompetitionEntry entry) => database.Run(
        $"""
        UPDATE competitions SET
            outcome = {(int)entry.Outcome}, held = {entry.Held}, terms = {VdxSerializer.Encode(entry.Terms)},
            blue_guild = {entry.BlueGuild}, red_guild = {entry.RedGuild},
            blue_lands = {entry.BlueLands}, red_lands = {entry.RedLands}, winner = {(int)entry.Winner}
            WHERE id = {entry.Id}
        """);

    public void Remove(int id) => database.Run($"DELETE FROM competitions WHERE id = {id}");

    public bool HasSearchId(string searchId) => database.Number($"SELECT id FROM competitions WHERE search_id = {searchId}") is not null;

    public bool HasOfficialAt(int start) =>
        database.Number($"SELECT id FROM competitions WHERE outcome = 0 AND start = {start} AND is_official") is not null;

    /// <param name="serial">with what the account's serial number begins</param>
    public int? FindHost(string serial) =>
        (int?)database.Number($"SELECT id FROM accounts WHERE sno >= {serial} AND sno < {serial + PlainName.PastEveryEnd}");

    /// <summary>Those that still take players, the next one first, then those that are being fought.</summary>
    public List<CompetitionEntry> Present(int now, int limit)
    {
        List<CompetitionEntry> found = database.Rows(
            $"SELECT * FROM competitions WHERE outcome = 0 AND start > {now} ORDER BY start LIMIT {limit}", Read);
        if (found.Count < limit)
        {
            found.AddRange(database.Rows(
                $"SELECT * FROM competitions WHERE outcome = 0 AND start <= {now} ORDER BY start DESC LIMIT {limit - found.Count}", Read));
        }
        return found;
    }

    /// <summary>By the whole search id, or by any part of the name. Those that end with the text come first.</summary>
    public List<CompetitionEntry> Search(string text, int limit)
    {
        string plain = PlainName.Of(text);
        List<CompetitionEntry> found = database.Rows($"SELECT * FROM competitions WHERE search_id = {text.Trim()} AND outcome = 0", Read);
        return
        [
            .. found,
            .. database.Rows(
                $"""
                SELECT competitions.* FROM
                    (SELECT competition, min(name_end) AS first FROM
                        (SELECT competition, name_end FROM competition_name_ends
                            WHERE name_end >= {plain} AND name_end < {plain + PlainName.PastEveryEnd} ORDER BY name_end LIMIT {2 * limit})
                        GROUP BY competition)
                    JOIN competitions ON id = competition AND outcome = 0 ORDER BY first, id LIMIT {limit}
                """,
                Read).Where(entry => !found.Exists(known => known.Id == entry.Id)),
        ];
    }

    /// <summary>Those that a player takes part in or holds, the latest first.</summary>
    public List<CompetitionEntry> OfPlayer(int account) => database.Rows(
        $"""
        SELECT competitions.* FROM competition_members JOIN competitions ON id = competition
            WHERE account = {account} ORDER BY competition DESC
        """,
        Read);

    public int CountOpenOf(int creator) =>
        (int)database.Number($"SELECT count(*) FROM competitions WHERE creator = {creator} AND outcome = 0")!;

    /// <summary>Those of players that begin at this time or later.</summary>
    public int CountFrom(int start) =>
        (int)database.Number($"SELECT count(*) FROM competitions WHERE outcome = 0 AND start >= {start} AND NOT is_official")!;

    private static CompetitionEntry Read(SqliteDataReader row) =>
        new(row.GetInt32(0), VdxSerializer.Decode<CompetitionRoom>(row.GetFieldValue<byte[]>(9)))
        {
            Password = row.IsDBNull(3) ? null : row.GetFieldValue<byte[]>(3),
            Results = row.GetInt32(5),
            Outcome = (CompetitionOutcome)row.GetInt32(6),
            Held = row.GetInt32(7),
            BlueGuild = row.GetInt32(10),
            RedGuild = row.GetInt32(11),
            BlueLands = row.GetInt32(12),
            RedLands = row.GetInt32(13),
            Winner = (CompetitionTeam)row.GetInt32(14),
        };
}
