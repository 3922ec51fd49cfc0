/*
 * Hands goods to a player for a test and holds what he owns against the ledger. Work on the server
 * goes through Game.Run, and Read turns that into a question with an answer, on which Owned,
 * Booked and AssertBalanced rest. The balance compares two views of the same goods, the counts on
 * the account and the sums of the ledger's rows, so a change that reaches just one of them fails
 * the test.
 */
using Servers.Game;
using Servers.Storage;

namespace Servers.Tests;

/// <summary>Looks into a player's account and ledger.</summary>
internal static class Books
{
    /// <summary>
    /// Goes through the player's Treasury, under the reason "gift", so that the ledger hears of it
    /// and AssertBalanced still holds. The account must exist.
    /// </summary>
    public static void Give(this MemoryServers servers, int userId, Action<Treasury> gift) =>
        servers.Game.Run(call => gift(call.TreasuryOf(call.Accounts.Find(userId)!, "gift")));

    public static T Read<T>(this MemoryServers servers, Func<Call, T> question)
    {
        // Run takes a callback, so the answer leaves through this captured local; the callback
        // must have run by the time Run returns.
        T answer = default!;
        servers.Game.Run(call => answer = question(call));
        return answer;
    }

    /// <summary>All that the player has some of.</summary>
    public static Dictionary<(Goods, int), long> Owned(this MemoryServers servers, int userId) => servers.Read(call =>
    {
        Account player = call.Accounts.Find(userId)!;
        (Goods Kind, int Id, long Count)[] all =
        [
            (Goods.PaidMoney, 0, player.User.moneyCharge), (Goods.FreeMoney, 0, player.User.moneyFree),
            (Goods.Energy, 0, player.User.battleExp), (Goods.SeasonTicket, 0, call.TreasuryOf(player, "").SeasonTicketCount),
            .. player.Cards.All().Select(static card => (Goods.Card, card.cardId, (long)card.count)),
            .. player.Heroes.All().Select(static hero => (Goods.Hero, hero.heroId, 1L)),
            .. player.Tickets.All().Select(static tickets => (Goods.Ticket, tickets.id, (long)tickets.count)),
            .. player.Medals.All().Select(static medals => (Goods.Medal, medals.medalType, (long)medals.count)),
        ];
        // Goods with a count of zero are dropped. Two lines with the same kind and id would make
        // ToDictionary throw.
        return all.Where(static line => line.Count != 0).ToDictionary(static line => (line.Kind, line.Id), static line => line.Count);
    });

    /// <summary>What the ledger says of one kind of goods for one reason.</summary>
    public static long Booked(this MemoryServers servers, int userId, Goods goods, string reason) => servers.Read(call =>
        call.Store.Database.Number(
            $"SELECT sum(amount) FROM ledger WHERE account = {userId} AND goods = {goods.ToString()} AND reason = {reason}") ?? 0);

    public static void AssertBalanced(this MemoryServers servers, int userId)
    {
        // Experience is left out of the sums because Owned has no line for it.
        var sums = servers.Read(call => call.Store.Database.Rows(
            $"SELECT goods, id, sum(amount) FROM ledger WHERE account = {userId} AND goods <> 'Experience' GROUP BY 1, 2",
            static row => KeyValuePair.Create((Enum.Parse<Goods>(row.GetString(0)), row.GetInt32(1)), row.GetInt64(2))));
        Dictionary<(Goods, int), long> owned = servers.Owned(userId);
        // Goods that came and went, say +30 and -30, sum to zero in the ledger and are absent from
        // Owned, so zero sums are dropped here too.
        Assert.That(owned, Is.EquivalentTo(sums.Where(static sum => sum.Value != 0)));
        // A negative count with an equally negative sum would pass the comparison above, hence a
        // check of the sign.
        Assert.That(owned.Values, Is.All.Positive);
    }
}
