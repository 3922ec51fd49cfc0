using System.Buffers.Binary;

namespace Engine;

/// <summary>WAV files of 8, 16, 24 and 32 bits and of floats.</summary>
internal sealed class WavReader : SoundReader
{
    private const int Pcm = 1, Float = 3, Extensible = 0xFFFE;
    private readonly byte[] _file;
    private readonly int _end, _width;
    private readonly bool _isFloat;
    private int _at;

    public WavReader(byte[] file)
    {
        _file = file;
        int kind = 0;
        for (int at = 12; at + 8 <= file.Length;)
        {
            ReadOnlySpan<byte> id = file.AsSpan(at, 4);
            int start = at + 8, size = (int)Math.Min(BinaryPrimitives.ReadUInt32LittleEndian(file.AsSpan(at + 4)), file.Length - start);
            ReadOnlySpan<byte> body = file.AsSpan(start, size);
            if (id.SequenceEqual("fmt "u8) && size >= 16)
            {
                kind = BinaryPrimitives.ReadUInt16LittleEndian(body);
                if (kind == Extensible && size >= 26) kind = BinaryPrimitives.ReadUInt16LittleEndian(body[24..]);
                Channels = BinaryPrimitives.ReadUInt16LittleEndian(body[2..]);
                Rate = BinaryPrimitives.ReadInt32LittleEndian(body[4..]);
                _width = BinaryPrimitives.ReadUInt16LittleEndian(body[14..]) / 8;
            }
            else if (id.SequenceEqual("data"u8) && kind != 0)
            {
                Check();
                _isFloat = kind == Float;
                if (_isFloat ? _width != 4 : kind != Pcm || _width is < 1 or > 4)
                    throw new InvalidDataException($"WAV files of kind {kind} with {_width * 8} bits cannot be read");
                Frames = size / (_width * Channels);
                (_at, _end) = (start, start + (int)Frames * _width * Channels);
                return;
            }
            at = start + size + (size & 1);
        }
        throw new InvalidDataException("this WAV file holds no sound");
    }

    public override int Read(Span<float> samples)
    {
        int count = Math.Min(samples.Length / Channels * Channels, (_end - _at) / _width);
        ReadOnlySpan<byte> bytes = _file.AsSpan(_at, count * _width);
        for (int i = 0; i < count; i++)
        {
            ReadOnlySpan<byte> b = bytes[(i * _width)..];
            samples[i] = _width switch
            {
                1 => (b[0] - 128) / 128f,
                2 => BinaryPrimitives.ReadInt16LittleEndian(b) / 32768f,
                3 => (b[0] << 8 | b[1] << 16 | b[2] << 24) / 2147483648f,
                _ => _isFloat ? BinaryPrimitives.ReadSingleLittleEndian(b) : BinaryPrimitives.ReadInt32LittleEndian(b) / 2147483648f,
            };
        }
        _at += count * _width;
        return count;
    }

    public override void Dispose() { }
}
