using System.Security.Cryptography;

namespace Vandrix;

/// <summary>
/// The form of what goes over the network: AES in CBC mode, each message with an IV of its own in front. It keeps its key and its
/// buffer: one thread at a time may use it, and a result is valid until the next call.
/// </summary>
public sealed class MessageCipher : IDisposable
{
    public const int IvLength = 16;

    private readonly Aes m_aes = Aes.Create();
    private readonly PaddingMode m_padding;
    private byte[] m_buffer = [];

    public MessageCipher(byte[] key, PaddingMode padding = PaddingMode.PKCS7) => (m_aes.Key, m_padding) = (key, padding);

    public ReadOnlySpan<byte> Encrypt(ReadOnlySpan<byte> plain)
    {
        Span<byte> message = Room(IvLength + m_aes.GetCiphertextLengthCbc(plain.Length, m_padding));
        RandomNumberGenerator.Fill(message[..IvLength]);
        m_aes.EncryptCbc(plain, message[..IvLength], message[IvLength..], m_padding);
        return message;
    }

    /// <returns>false for what is no message under the key</returns>
    public bool TryDecrypt(ReadOnlySpan<byte> message, out ReadOnlySpan<byte> plain)
    {
        plain = [];
        if (message.Length < IvLength || message.Length % IvLength != 0) return false;
        // The empty message has a block of padding, too.
        if (message.Length == IvLength && m_padding == PaddingMode.PKCS7) return false;
        Span<byte> room = Room(message.Length);
        try { plain = room[..m_aes.DecryptCbc(message[IvLength..], message[..IvLength], room, m_padding)]; }
        catch (CryptographicException) { return false; }
        return true;
    }

    public void Dispose() => m_aes.Dispose();

    private Span<byte> Room(int length)
    {
        if (m_buffer.Length < length) m_buffer = new byte[Math.Max(length, 2 * m_buffer.Length)];
        return m_buffer.AsSpan(0, length);
    }
}
