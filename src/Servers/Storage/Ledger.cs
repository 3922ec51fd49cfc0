namespace Servers.Storage;

/// <summary>What players can own. The names are stored.</summary>
internal enum Goods { PaidMoney, Card, Hero, FreeMoney, Energy, Experience, Ticket, Medal, SeasonTicket }

/// <summary>A line for everything that a player has got or spent.</summary>
internal sealed class Ledger(Database database)
{
    /// <param name="id">which card, hero, ticket or medal; 0 for goods of one kind</param>
    /// <param name="amount">negative for what is taken</param>
    public void Add(int account, Goods goods, int id, long amount, string reason, long now) =>
        database.Run($"INSERT INTO ledger VALUES ({account}, {goods.ToString()}, {id}, {amount}, {reason}, {now})");
}
