namespace Servers.Storage;

/// <summary>Finds players by a part of their names. Capital letters make no difference.</summary>
internal sealed class PlayerNames(Database database)
{
    /// <summary>Above every character that a name can hold.</summary>
    private const string PastEveryEnd = "\uFFFF";

    /// <summary>In the place of the player's former name.</summary>
    /// <remarks>PERF: with the ends of the names in an index, a word in the middle is found as fast as one in front.</remarks>
    public void Put(int account, string name)
    {
        string plain = Plain(name);
        if (database.Text($"SELECT name FROM player_names WHERE account = {account}") == plain) return;
        database.Run($"INSERT OR REPLACE INTO player_names VALUES ({account}, {plain})");
        database.Run($"DELETE FROM player_name_ends WHERE account = {account}");
        for (int start = 0; start < plain.Length; start++)
            database.Run($"INSERT OR IGNORE INTO player_name_ends VALUES ({plain[start..]}, {account})");
    }

    /// <summary>Those whose names end with the text come first.</summary>
    public List<int> Search(string text, int offset, int limit)
    {
        string plain = Plain(text);
        return database.Rows(
            $"""
            SELECT DISTINCT account FROM player_name_ends WHERE name_end >= {plain} AND name_end < {plain + PastEveryEnd}
                ORDER BY name_end, account LIMIT {limit} OFFSET {offset}
            """,
            static row => row.GetInt32(0));
    }

    private static string Plain(string name) => name.Trim().ToLowerInvariant();
}
