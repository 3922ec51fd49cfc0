#pragma warning disable CA1822
using Protocol;

namespace Vandrix;

/// <summary>Turns records into the encrypted bytes that travel, and back. It keeps its buffers, so one thread at a time may use it.</summary>
public sealed class PacketCodec : IDisposable
{
    /// <returns>valid until the next call</returns>
    public ReadOnlySpan<byte> Encode(Record record) => YbAes.EncryptWithIV(VdxSerializer.Encode(record));

    /// <returns>none for what is no such record under the network key</returns>
    public T? Decode<T>(ReadOnlySpan<byte> message) where T : Record, new()
    {
        try { return message.Length >= 16 && YbAes.DecryptWithIV(message.ToArray()) is { } plain ? VdxSerializer.Decode<T>(plain) : null; }
        catch (WireException) { return null; }
    }

    public void Dispose() { }
}
