namespace Engine;

/// <summary>A sound: decoded whole, or read piece by piece while it plays.</summary>
public sealed class AudioClip : Asset
{
    /// <summary>Longer sounds are music: decoded whole they would fill the memory.</summary>
    private const float LongestDecodedWhole = 15;

    /// <summary>What of a long sound is decoded in advance, so that it starts without delay.</summary>
    private const float HeadSeconds = 0.5f;

    /// <param name="samples">-1 to 1, the channels in turn</param>
    /// <param name="rate">frames a second</param>
    public AudioClip(float[] samples, int channels, int rate) =>
        (Samples, Channels, Rate, Frames) = (samples, channels, rate, samples.Length / channels);

    private AudioClip(byte[] file, SoundReader reader)
    {
        File = file;
        Channels = reader.Channels;
        Rate = reader.Rate;
        Frames = reader.Frames;
        var head = new float[(int)Math.Min(Frames, (long)(Rate * HeadSeconds)) * Channels];
        int at = 0;
        for (int n; at < head.Length && (n = reader.Read(head.AsSpan(at))) > 0;) at += n;
        Samples = head[..at];
    }

    /// <summary>The whole sound, or the start of one that is read while it plays.</summary>
    public float[] Samples { get; }
    public int Channels { get; }
    public int Rate { get; }

    /// <summary>In seconds.</summary>
    public float Length => Frames / (float)Rate;

    internal long Frames { get; }

    /// <summary>Null for a sound that is decoded whole.</summary>
    internal byte[]? File { get; }

    /// <summary>Reads a WAV or Ogg Vorbis file, on any thread.</summary>
    /// <exception cref="InvalidDataException">says what is wrong with the bytes</exception>
    public static AudioClip Read(byte[] file)
    {
        using SoundReader reader = SoundReader.Open(file);
        return Read(file, reader, reader.Frames > reader.Rate * LongestDecodedWhole);
    }

    internal static AudioClip Read(byte[] file, bool inPieces)
    {
        using SoundReader reader = SoundReader.Open(file);
        return Read(file, reader, inPieces);
    }

    private static AudioClip Read(byte[] file, SoundReader reader, bool inPieces)
    {
        if (reader.Frames <= 0) throw new InvalidDataException("the sound is empty");
        return inPieces ? new AudioClip(file, reader) : new AudioClip(reader.ReadAll(), reader.Channels, reader.Rate);
    }
}
