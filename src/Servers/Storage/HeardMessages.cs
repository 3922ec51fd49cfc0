namespace Servers.Storage;

/// <summary>The messages that have changed something, so that none of them does so again when somebody plays a recording of it.</summary>
internal sealed class HeardMessages(Database database)
{
    /// <summary>A client encrypts each message under a new IV, so no two end in the same block. The IV itself can be altered.</summary>
    public static byte[] MarkOf(byte[] message) => message[Math.Max(0, message.Length - 16)..];

    public bool Has(byte[] mark) => database.Number($"SELECT 1 FROM heard WHERE mark = {mark}") is not null;

    /// <param name="expires">when its ticket is no longer good, which refuses it as well; none for a message that needs no ticket</param>
    public void Add(byte[] mark, long now, long? expires)
    {
        database.Run($"DELETE FROM heard WHERE expires < {now}");
        database.Run($"INSERT INTO heard VALUES ({mark}, {expires})");
    }
}
