namespace Servers.Storage;

/// <param name="Prize">a row of the prizes</param>
/// <param name="Choice">which of its rewards the organiser has chosen</param>
internal readonly record struct WonPrize(int Account, int Prize, int Choice);

/// <summary>Who has won what in competitions.</summary>
internal sealed class CompetitionPrizes(Database database)
{
    public void Add(int competition, WonPrize won) =>
        database.Run($"INSERT OR IGNORE INTO competition_prizes VALUES ({competition}, {won.Account}, {won.Prize}, {won.Choice})");

    public List<WonPrize> All(int competition) => database.Rows(
        $"SELECT account, prize, choice FROM competition_prizes WHERE competition = {competition} ORDER BY account, prize", Read);

    public int Count(int competition, int account) => (int)database.Number(
        $"SELECT count(*) FROM competition_prizes WHERE competition = {competition} AND account = {account}")!;

    /// <summary>Those of the next winners, in the order of their ids.</summary>
    public List<WonPrize> After(int competition, int account, int winners) => database.Rows(
        $"""
        SELECT account, prize, choice FROM competition_prizes WHERE competition = {competition} AND account IN
            (SELECT DISTINCT account FROM competition_prizes WHERE competition = {competition} AND account > {account}
                ORDER BY account LIMIT {winners})
            ORDER BY account, prize
        """,
        Read);

    private static WonPrize Read(Microsoft.Data.Sqlite.SqliteDataReader row) => new(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2));
}
