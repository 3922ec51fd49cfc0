namespace Servers.Storage;

/// <summary>
/// The answers to all of a player's requests that have changed something since the login: a client sends a request again when it
/// hears nothing. Written with the change itself, so that no crash comes between the two.
/// </summary>
internal sealed class KeptAnswers(Database database)
{
    /// <param name="request">its fingerprint</param>
    public byte[]? Find(int account, RequestChannel channel, byte[] request) =>
        database.Bytes($"SELECT answer FROM answers WHERE account = {account} AND channel = {(int)channel} AND request = {request}");

    public void Keep(int account, RequestChannel channel, byte[] request, byte[] answer) =>
        database.Run($"INSERT OR REPLACE INTO answers VALUES ({account}, {(int)channel}, {request}, {answer})");

    public void Forget(int account) => database.Run($"DELETE FROM answers WHERE account = {account}");
}
