using NVorbis;

namespace Engine;

/// <summary>Reads a sound file from front to back: WAV or Ogg Vorbis. A frame is one sample for each channel.</summary>
internal abstract class SoundReader : IDisposable
{
    public int Channels { get; protected init; }
    public int Rate { get; protected init; }
    public long Frames { get; protected init; }

    /// <exception cref="InvalidDataException">says what is wrong with the bytes</exception>
    public static SoundReader Open(byte[] file)
    {
        if (file.AsSpan().StartsWith("RIFF"u8)) return new WavReader(file);
        if (file.AsSpan().StartsWith("OggS"u8)) return new OggReader(file);
        throw new InvalidDataException("this is neither a WAV nor an Ogg file");
    }

    /// <summary>The next samples, channels in turn; whole frames, 0 at the end.</summary>
    public abstract int Read(Span<float> samples);

    public float[] ReadAll()
    {
        var all = new float[checked(Frames * Channels)];
        int at = 0;
        for (int n; at < all.Length && (n = Read(all.AsSpan(at))) > 0;) at += n;
        return at == all.Length ? all : all[..at];
    }

    public abstract void Dispose();

    private protected void Check()
    {
        if (Channels is < 1 or > 8 || Rate is < 1000 or > 400_000)
            throw new InvalidDataException($"{Channels} channels of {Rate} samples a second cannot be played");
    }

    private sealed class OggReader : SoundReader
    {
        private readonly VorbisReader _reader;

        public OggReader(byte[] file)
        {
            try { _reader = new VorbisReader(new MemoryStream(file, writable: false), closeOnDispose: true) { ClipSamples = false }; }
            catch (Exception e) when (e is ArgumentException or InvalidDataException or InvalidOperationException or NotSupportedException or IndexOutOfRangeException)
            {
                throw new InvalidDataException("this Ogg file holds no sound that can be read", e);
            }
            (Channels, Rate, Frames) = (_reader.Channels, _reader.SampleRate, _reader.TotalSamples);
            Check();
        }

        public override int Read(Span<float> samples) => _reader.ReadSamples(samples[..(samples.Length / Channels * Channels)]);
        public override void Dispose() => _reader.Dispose();
    }
}
