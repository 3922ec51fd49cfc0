namespace Protocol.Tests;

/// <summary>Reads bytes of any origin and holds the reader to its promise: a record or its one error, and little memory.</summary>
internal static class Hostile
{
    private const int ErrorSize = 16 * 1024;                  // what throwing and catching takes

    /// <summary>The record; null when the bytes are refused.</summary>
    public static Record? Read(Type type, ReadOnlySpan<byte> message)
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        Record? record = null;
        try
        {
            record = Every.Decode(type, message);
        }
        catch (WireException)
        {
        }
        long taken = GC.GetAllocatedBytesForCurrentThread() - before,
            allowed = WireReader.FreeMemory + (long)WireReader.MemoryPerByte * message.Length + ErrorSize;
        if (taken > allowed) Assert.Fail($"{message.Length} bytes read as {type} take {taken} bytes of memory, {allowed} are allowed");
        return record;
    }
}
