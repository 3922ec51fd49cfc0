/*
 * Checks the encrypted, compressed and settings formats by round trips, exact lengths and damaged
 * input. YbAes and AesIVIncludedCrpytography share one layout, 16 bytes of initialization vector
 * followed by the AES blocks, but differ on failure: YbAes answers an undecodable message with
 * null, while the other class throws. YbAes also has a form with a fixed vector that is not sent
 * along, and a static switch that turns encryption off.
 */
using System.Security.Cryptography;

namespace Game.Tests;

/// <summary>The byte layouts that servers and content share with the client.</summary>
public sealed class CipherTests
{
    /// <summary>
    /// Both are 16 bytes long, so the vector can also serve as a key of valid size that is wrong.
    /// </summary>
    private static readonly byte[] s_key = "0123456789abcdef"u8.ToArray(), s_iv = "fedcba9876543210"u8.ToArray();

    /// <summary>
    /// PKCS7 padding adds at least one byte. 15 bytes fill one block, 16 + 16 = 32, while 16 bytes
    /// need a second one, 16 + 32 = 48. An empty message still takes a full block of padding.
    /// </summary>
    [TestCase(0, 32)]
    [TestCase(15, 32)]
    [TestCase(16, 48)]
    public void Message_has_its_own_iv_in_front(int length, int encryptedLength)
    {
        byte[] plain = [.. Enumerable.Range(0, length).Select(static n => (byte)n)];
        byte[] first = YbAes.EncryptWithIV(plain)!, second = YbAes.EncryptWithIV(plain)!;
        Assert.That(first, Has.Length.EqualTo(encryptedLength));
        // Each call draws a new vector, so equal messages do not look equal when encrypted.
        Assert.That(first.Take(16), Is.Not.EqualTo(second.Take(16)));
        Assert.That(YbAes.DecryptWithIV(first), Is.EqualTo(plain));
        // The other class reads the same layout.
        Assert.That(AesIVIncludedCrpytography.Decrypt(SharedSettings.Current.NetworkKey, second), Is.EqualTo(plain));
    }

    [Test]
    public void Undecodable_message_gives_none_and_a_misuse_an_error()
    {
        byte[] message = AesIVIncludedCrpytography.Encrypt(s_key, s_iv, [1, 2, 3]);
        Assert.That(YbAes.DecryptWithIV(message, s_key, PaddingMode.PKCS7), Is.EqualTo(new byte[] { 1, 2, 3 }));
        // With a wrong key the padding does not come out right, which counts as an undecodable
        // message and not as a misuse.
        Assert.That(YbAes.DecryptWithIV(message, s_iv, PaddingMode.PKCS7), Is.Null);
        // Without the vector 14 bytes remain, which is no whole block. The next case keeps only
        // the vector and has no block at all.
        Assert.That(YbAes.DecryptWithIV(message[..30], s_key, PaddingMode.PKCS7), Is.Null);
        Assert.That(YbAes.DecryptWithIV(message[..16], s_key, PaddingMode.PKCS7), Is.Null);
        // Ten bytes cannot even hold the vector. This and a key of 5 bytes are mistakes of the
        // caller, so they throw.
        Assert.That(() => YbAes.DecryptWithIV(message[..10], s_key, PaddingMode.PKCS7), Throws.ArgumentException);
        Assert.That(() => YbAes.DecryptWithIV(message, s_key[..5], PaddingMode.PKCS7), Throws.InstanceOf<CryptographicException>());
        Assert.That(() => YbAes.EncryptWithIV([1], s_key[..5], PaddingMode.PKCS7), Throws.InstanceOf<CryptographicException>());
    }

    [Test]
    public void Fixed_iv_form_carries_none()
    {
        byte[] encrypted = YbAes.Encrypt([1, 2, 3]);
        Assert.That(encrypted, Has.Length.EqualTo(16));
        Assert.That(YbAes.Decrypt(encrypted), Is.EqualTo(new byte[] { 1, 2, 3 }));
        // With key and vector fixed, equal input gives equal output, and 3 bytes become a single
        // block of 16.
        Assert.That(YbAes.Encrypt([1, 2, 3]), Is.EqualTo(encrypted));
    }

    [Test]
    public void Switched_off_it_passes_the_same_array()
    {
        byte[] plain = [1];
        // The switch is static and would stay off for later tests without the finally. Comparing
        // arrays with == compares references, so the very same array has to come back.
        YbAes.DO_CRYPT = false;
        try { Assert.That(YbAes.EncryptWithIV(plain) == plain && YbAes.DecryptWithIV(plain) == plain && YbAes.Decrypt(plain) == plain); }
        finally { YbAes.DO_CRYPT = true; }
    }

    [Test]
    public void Content_files_fail_aloud()
    {
        byte[] file = AesIVIncludedCrpytography.Encrypt(s_key, s_iv, [1, 2, 3]);
        Assert.That(file.Take(16), Is.EqualTo(s_iv));
        // The same wrong key that makes YbAes return null throws here, so callers have to be ready
        // for the exception.
        Assert.That(() => AesIVIncludedCrpytography.Decrypt(s_iv, file), Throws.InstanceOf<CryptographicException>());
        Assert.That(() => AesIVIncludedCrpytography.Decrypt(s_key, file[..16]), Throws.InstanceOf<CryptographicException>());
        Assert.That(() => AesIVIncludedCrpytography.Encrypt(s_key, s_iv[..12], [1]),
            Throws.TypeOf<ArgumentOutOfRangeException>().With.Message.EqualTo("Initialization vector needs 16 bytes length. You used 12 bytes."));
    }

    [TestCase(0)]
    [TestCase(10)]
    [TestCase(100_000)]
    public void Compressed_bytes_come_back(int length)
    {
        byte[] bytes = [.. Enumerable.Range(0, length).Select(static n => (byte)(n * n / 7))];
        byte[] compressed = GZipHelper.CompressBuffer(bytes);
        Assert.That(GZipHelper.UncompressBuffer(compressed), Is.EqualTo(bytes));
        // A gzip stream ends in 8 bytes of checksum and length. Cutting 9 therefore reaches into
        // the compressed data itself, even for the empty input.
        Assert.That(() => GZipHelper.UncompressBuffer(compressed[..^9]), Throws.TypeOf<InvalidDataException>());
    }

    /// <summary>
    /// A key of the wrong length, a missing key and text that is no JSON all end in the same
    /// exception type, with the file's name in front.
    /// </summary>
    [TestCase("{\"networkKey\": \"short\"}")]
    [TestCase("{}")]
    [TestCase("nothing")]
    public void Bad_settings_say_so(string json) =>
        Assert.That(() => SharedSettings.Read(json), Throws.TypeOf<InvalidDataException>().With.Message.StartsWith("settings.json: "));
}
