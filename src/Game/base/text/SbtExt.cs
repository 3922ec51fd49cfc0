/*
 * Forwards to Sbt and returns new strings, which outlast its shared buffer.
 */
namespace StringBufferTemporary;

/// <summary>Formats values with the shared number builder.</summary>
public static class SbtExt
{
    /// <summary>
    /// Pads or cuts at the front: with digit 2, 5 gives "05" and 123 gives "23".
    /// </summary>
    public static string ToStringBySbt(this int self, int digit) => Sbt.ToString(self, digit, false);
    public static string ToStringBySbt(this float self, string format) => Sbt.ToString(self, format);
    public static string ToHexStringBySbt(this byte[] self, bool isLower) => Sbt.ToHexString(self, isLower);
}
