using structure;

namespace Servers.Storage;

/// <summary>What one player has done in the rank matches of one season.</summary>
/// <param name="Points">all battle points after the last of them</param>
internal sealed record SeasonResult(int Season, int Account, int Points, int Battles, int Wins, BattleRank BestRank);

/// <summary>The results of all players in all seasons in which they have played.</summary>
internal sealed class SeasonResults(Database database)
{
    public SeasonResult? Find(int season, int account) =>
        Read($"SELECT * FROM season_results WHERE season = {season} AND account = {account}") is [var found] ? found : null;

    /// <summary>The latest season first.</summary>
    public List<SeasonResult> Of(int account) => Read($"SELECT * FROM season_results WHERE account = {account} ORDER BY season DESC");

    /// <summary>In the order of the accounts.</summary>
    public List<SeasonResult> After(int season, int account, int limit) =>
        Read($"SELECT * FROM season_results WHERE season = {season} AND account > {account} ORDER BY account LIMIT {limit}");

    public void Put(SeasonResult result) => database.Run($"""
        INSERT OR REPLACE INTO season_results
            VALUES ({result.Season}, {result.Account}, {result.Points}, {result.Battles}, {result.Wins}, {(int)result.BestRank})
        """);

    private List<SeasonResult> Read(FormattableString sql) => database.Rows(sql, static row =>
        new SeasonResult(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2), row.GetInt32(3), row.GetInt32(4), (BattleRank)row.GetInt32(5)));
}
