using Protocol;

namespace Vandrix;

/// <summary>
/// Turns records into the encrypted bytes that travel, and back. It keeps its buffers, so one thread at a time may use it.
/// </summary>
public sealed class PacketCodec : IDisposable
{
    private readonly WireWriter m_writer = new();
    private MessageCipher? m_cipher;
    private WireExtent m_extent;

    /// <summary>What was wrong when <see cref="Decode"/> last gave none.</summary>
    public string Problem { get; private set; } = "";

    /// <summary>Of the record that <see cref="Decode"/> gave last.</summary>
    public WireExtent Extent => m_extent;

    /// <summary>Made at the first use, so that the program's start does not wait for the cipher's library.</summary>
    private MessageCipher Cipher => m_cipher ??= new MessageCipher(SharedSettings.Current.NetworkKeyBytes);

    /// <returns>valid until the next call</returns>
    public ReadOnlySpan<byte> Encode(Record record)
    {
        m_writer.Clear();
        record.Write(m_writer);
        return YbAes.DO_CRYPT ? Cipher.Encrypt(m_writer.Written) : m_writer.Written;
    }

    /// <returns>none for what is no such record under the network key</returns>
    public T? Decode<T>(ReadOnlySpan<byte> message) where T : Record, new()
    {
        ReadOnlySpan<byte> plain = message;
        if (YbAes.DO_CRYPT && !Cipher.TryDecrypt(message, out plain))
        {
            Problem = "it is no message under the network key";
            return null;
        }
        try { return VdxSerializer.Decode<T>(plain, out m_extent); }
        catch (WireException e)
        {
            Problem = e.Message;
            return null;
        }
    }

    public void Dispose() => m_cipher?.Dispose();
}
