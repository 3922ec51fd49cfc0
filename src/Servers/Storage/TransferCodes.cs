namespace Servers.Storage;

/// <summary>The codes with which accounts move to other devices. Only an account's latest one counts.</summary>
internal sealed class TransferCodes(Database database)
{
    public string Issue(int account, int length, long expires)
    {
        string code = Secret.NewCode(length);
        database.Run($"INSERT OR REPLACE INTO transfer_codes (account, hash, expires) VALUES ({account}, {Secret.Hash(code)}, {expires})");
        return code;
    }

    /// <returns>none for a code that is unknown or has expired</returns>
    public (int Account, bool IsUsed)? Find(string typed, long now) =>
        database.Rows(
            $"SELECT account, used FROM transfer_codes WHERE hash = {Secret.Hash(typed.Trim().ToUpperInvariant())} AND expires > {now}",
                static row => (row.GetInt32(0), row.GetBoolean(1))) is [var found] ? found : null;

    public void MarkUsed(int account) => database.Run($"UPDATE transfer_codes SET used = 1 WHERE account = {account}");
}
