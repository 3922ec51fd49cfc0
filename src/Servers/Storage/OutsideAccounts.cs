namespace Servers.Storage;

/// <summary>The accounts at other services with which players are linked, and their passwords for the history's web pages.</summary>
internal sealed class OutsideAccounts(Database database)
{
    public const string Twitter = "twitter", Broadcasting = "broadcasting", History = "history";

    public string? Of(int account, string service) =>
        database.Text($"SELECT name FROM outside_accounts WHERE account = {account} AND service = {service}");

    /// <returns>false when somebody else has it</returns>
    public bool Link(int account, string service, string name)
    {
        if (database.Number($"SELECT account FROM outside_accounts WHERE service = {service} AND name = {name}") is { } owner
            && owner != account)
            return false;
        database.Run($"INSERT OR REPLACE INTO outside_accounts VALUES ({account}, {service}, {name})");
        return true;
    }

    public void Unlink(int account, string service) =>
        database.Run($"DELETE FROM outside_accounts WHERE account = {account} AND service = {service}");
}
