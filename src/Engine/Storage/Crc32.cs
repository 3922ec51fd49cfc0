using System.Buffers.Binary;

namespace Engine;

/// <summary>The check sum of files and names: CRC-32 as zip files have it.</summary>
public static class Crc32
{
    private static readonly uint[] s_table = MakeTable();

    public static uint Of(ReadOnlySpan<byte> bytes)
    {
        uint crc = uint.MaxValue;
        // PERF: eight bytes a step are five times as fast; bundles have many megabytes.
        for (uint[] t = s_table; bytes.Length >= 8; bytes = bytes[8..])
        {
            uint a = crc ^ BinaryPrimitives.ReadUInt32LittleEndian(bytes), b = BinaryPrimitives.ReadUInt32LittleEndian(bytes[4..]);
            crc = t[0x700 + (byte)a] ^ t[0x600 + (byte)(a >> 8)] ^ t[0x500 + (byte)(a >> 16)] ^ t[0x400 + (a >> 24)]
                ^ t[0x300 + (byte)b] ^ t[0x200 + (byte)(b >> 8)] ^ t[0x100 + (byte)(b >> 16)] ^ t[b >> 24];
        }
        foreach (byte b in bytes) crc = s_table[(byte)(crc ^ b)] ^ (crc >> 8);
        return ~crc;
    }

    /// <summary>Table n tells what a byte does n bytes later.</summary>
    private static uint[] MakeTable()
    {
        var table = new uint[8 * 256];
        for (uint i = 0; i < 256; i++)
        {
            uint value = i;
            for (int bit = 0; bit < 8; bit++) value = (value & 1) != 0 ? value >> 1 ^ 0xEDB88320 : value >> 1;
            table[i] = value;
        }
        for (int i = 256; i < table.Length; i++) table[i] = table[i - 256] >> 8 ^ table[(byte)table[i - 256]];
        return table;
    }
}
