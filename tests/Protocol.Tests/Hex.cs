/*
 * Turns messages into spaced hexadecimal text and back, so that a failed comparison shows the
 * differing bytes.
 */
namespace Protocol.Tests;

/// <summary>Messages as text: "08 E9 07".</summary>
internal static class Hex
{
    public static string Of(Record record) => Of(VdxSerializer.Encode(record));

    public static string Of(ReadOnlySpan<byte> bytes) =>
        string.Join(' ', Convert.ToHexString(bytes).Chunk(2).Select(pair => new string(pair)));

    /// <summary>
    /// An empty text gives no bytes; an odd number of digits throws.
    /// </summary>
    public static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));

    public static T Read<T>(string hex) where T : Record, new() => VdxSerializer.Decode<T>(Bytes(hex));
}
