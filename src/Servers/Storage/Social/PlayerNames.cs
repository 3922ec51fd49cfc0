namespace Servers.Storage;

/// <summary>Finds players by a part of their names. Capital letters make no difference.</summary>
internal sealed class PlayerNames(Database database)
{
    /// <summary>In the place of the player's former name.</summary>
    public void Put(int account, string name)
    {
        string plain = PlainName.Of(name);
        if (database.Text($"SELECT name FROM player_names WHERE account = {account}") == plain) return;
        database.Run($"INSERT OR REPLACE INTO player_names VALUES ({account}, {plain})");
        database.Run($"DELETE FROM player_name_ends WHERE account = {account}");
        foreach (string end in PlainName.EndsOf(name)) database.Run($"INSERT OR IGNORE INTO player_name_ends VALUES ({end}, {account})");
    }

    /// <summary>Those whose names end with the text come first.</summary>
    public List<int> Search(string text, int offset, int limit)
    {
        string plain = PlainName.Of(text);
        return database.Rows(
            $"""
            SELECT DISTINCT account FROM player_name_ends WHERE name_end >= {plain} AND name_end < {plain + PlainName.PastEveryEnd}
                ORDER BY name_end, account LIMIT {limit} OFFSET {offset}
            """,
            static row => row.GetInt32(0));
    }
}
