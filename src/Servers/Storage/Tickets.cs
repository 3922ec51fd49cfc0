using System.Security.Cryptography;
using packet;

namespace Servers.Storage;

/// <summary>What players show with each request. An account is played on one device at a time.</summary>
internal sealed class Tickets(Database database)
{
    private const int Length = 48;

    /// <summary>A device's earlier tickets stay good: requests may be under way with them, or a second program may run there.</summary>
    private const int MostPerAccount = 8;

    /// <summary>Other devices lose theirs.</summary>
    public string Issue(int account, string deviceId, long expires)
    {
        string ticket = RandomNumberGenerator.GetHexString(Length);
        byte[] device = Secret.Hash(deviceId);
        database.Run($"INSERT INTO tickets VALUES ({Secret.Hash(ticket)}, {account}, {device}, {expires})");
        database.Run($"""
            DELETE FROM tickets WHERE account = {account} AND rowid NOT IN
                (SELECT rowid FROM tickets WHERE account = {account} AND device = {device} ORDER BY rowid DESC LIMIT {MostPerAccount})
            """);
        return ticket;
    }

    public Result Check(int account, string ticket, long now)
    {
        // A client whose authentication was broken off knows who it is and has no ticket: it is to ask for one again.
        if (ticket.Length == 0) return account == 0 ? Result.ERROR_AUTH : Result.ERROR_EXPIRED_TICKET;
        if (database.Number($"SELECT expires FROM tickets WHERE hash = {Secret.Hash(ticket)} AND account = {account}") is not { } expires)
            return Result.ERROR_INVALID_TICKET;
        return now < expires ? Result.SUCCESS : Result.ERROR_EXPIRED_TICKET;
    }

    /// <summary>The account that shows a ticket which is still good.</summary>
    public int? OwnerOf(string ticket, long now) =>
        (int?)database.Number($"SELECT account FROM tickets WHERE hash = {Secret.Hash(ticket)} AND expires > {now}");

    public void Revoke(int account) => database.Run($"DELETE FROM tickets WHERE account = {account}");
}
