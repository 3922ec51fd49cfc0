using System.Buffers.Binary;

namespace Engine.Tests;

public sealed class SoundFileTests
{
    private static byte[] Ogg()
    {
        using Stream stream = typeof(SoundFileTests).Assembly.GetManifestResourceStream("tone.ogg")!;
        var bytes = new byte[stream.Length];
        stream.ReadExactly(bytes);
        return bytes;
    }

    private static byte[] Wav(int kind, int bits, byte[] data, int channels = 1, int rate = 48000)
    {
        var file = new byte[44 + data.Length];
        "RIFF\0\0\0\0WAVEfmt \x10\0\0\0"u8.CopyTo(file);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(20), (short)kind);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(22), (short)channels);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(24), rate);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(34), (short)bits);
        "data"u8.CopyTo(file.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(40), data.Length);
        data.CopyTo(file, 44);
        return file;
    }

    [TestCase(1, 8, new byte[] { 64, 192 })]
    [TestCase(1, 16, new byte[] { 0, 0xC0, 0, 0x40 })]
    [TestCase(1, 24, new byte[] { 0, 0, 0xC0, 0, 0, 0x40 })]
    [TestCase(1, 32, new byte[] { 0, 0, 0, 0xC0, 0, 0, 0, 0x40 })]
    [TestCase(3, 32, new byte[] { 0, 0, 0, 0xBF, 0, 0, 0, 0x3F })]
    public void Every_kind_of_wave_file_gives_the_same_samples(int kind, int bits, byte[] data)
    {
        AudioClip clip = AudioClip.Read(Wav(kind, bits, data));
        Assert.That(clip.Samples, Is.EqualTo(new[] { -0.5f, 0.5f }));
        Assert.That(AudioClip.Read(Wav(kind, bits, data, channels: 2, rate: 24000)).Length, Is.EqualTo(1 / 24000f));
    }

    private static readonly byte[][] s_broken =
    [
        [], [1, 2, 3], "RIFF"u8.ToArray(), Wav(1, 16, []), Wav(1, 16, [0, 0], channels: 0), Wav(1, 0, [0, 0]), Wav(85, 16, [0, 0]), Wav(3, 64, new byte[8]), "OggS"u8.ToArray(), [.. "OggS"u8, .. new byte[500]], Ogg()[..60],
    ];

    [TestCaseSource(nameof(s_broken))]
    public void A_broken_file_is_refused(byte[] file) => Assert.Throws<InvalidDataException>(() => AudioClip.Read(file));

    [TestCase(1f, 480)]
    [TestCase(1.3f, 777)]
    public void A_sound_that_is_read_in_pieces_loops_as_exactly_as_one_in_memory(float pitch, int block)
    {
        byte[] file = Ogg();
        AudioClip whole = AudioClip.Read(file, inPieces: false), pieces = AudioClip.Read(file, inPieces: true);
        Assert.That((whole.Length, pieces.Length, pieces.Samples.Length), Is.EqualTo((1f, 1f, 11025)));
        Assert.That(whole.Samples.Max(), Is.EqualTo(0.37f).Within(0.1f));
        float[] expected = Play(whole, pitch, block), heard = Play(pieces, pitch, block);
        Assert.That(expected.Max(), Is.GreaterThan(0.3f));
        for (int i = 0; i < expected.Length; i++)
            if (MathF.Abs(expected[i] - heard[i]) > 1e-3f) Assert.Fail($"sample {i}: {heard[i]} for {expected[i]}");
    }

    private static float[] Play(AudioClip clip, float pitch, int block)
    {
        var mixer = new Mixer();
        mixer.Start([(new Voice(clip, loops: true) { Left = 1, Right = 1, Pitch = pitch }, 0)]);
        var all = new List<float>();
        var stereo = new float[block * 2];
        while (all.Count < Mixer.Rate * 2 * 4)          // four passes
        {
            mixer.Render(stereo);
            all.AddRange(stereo);
        }
        return [.. all];
    }
}
