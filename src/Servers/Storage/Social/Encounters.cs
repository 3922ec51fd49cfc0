namespace Servers.Storage;

/// <summary>Who has battled of late, and with whom.</summary>
internal sealed class Encounters(Database database)
{
    private const int LatestBattles = 50;

    /// <summary>Those who were in most of the player's latest battles come first.</summary>
    public List<int> CompanionsOf(int account, int limit) => database.Rows(
        $"""
        SELECT account FROM seats
            WHERE battle IN (SELECT battle FROM seats WHERE account = {account} ORDER BY date DESC LIMIT {LatestBattles})
                AND account <> {account}
            GROUP BY account ORDER BY count(*) DESC, account LIMIT {limit}
        """,
        static row => row.GetInt32(0));

    public List<int> LatestPlayers(int limit) => database.Rows(
        $"""
        SELECT account FROM seats WHERE battle IN (SELECT id FROM battles ORDER BY date DESC LIMIT {LatestBattles})
            GROUP BY account ORDER BY count(*) DESC, account LIMIT {limit}
        """,
        static row => row.GetInt32(0));

    public List<int> Newcomers(int limit) =>
        database.Rows($"SELECT id FROM accounts ORDER BY id DESC LIMIT {limit}", static row => row.GetInt32(0));
}
