/*
 * Times the mixing of 32 looping sources that share one noise clip, with output switched on only
 * for this benchmark.
 */
namespace Engine.Bench;

/// <summary>32 looping sounds, half of them in space, as a full battle has them.</summary>
internal static class VoiceBench
{
    private const int Voices = 32;

    public static void Run()
    {
        Loop.Reset();
        Mixer.Main.HasOutput = true;
        var noise = new Random(1);
        var clip = new AudioClip([.. Enumerable.Range(0, 2 * 44100).Select(_ => noise.NextSingle() * 0.1f)], 2, 44100);
        new SceneObject("ears").AddComponent<AudioListener>();
        for (int i = 0; i < Voices; i++)
        {
            // Pitches run from 0.9 to 1.21, so the voices differ in speed; i % 2 makes every
            // second one spatial.
            AudioSource source = new SceneObject("sound").AddComponent<AudioSource>();
            (source.Clip, source.Loop, source.Pitch, source.SpatialBlend) = (clip, true, 0.9f + i * 0.01f, i % 2);
            source.Play();
        }
        Loop.Step(1 / 30f);
        // A hundredth of a second for two channels: at a rate of 48,000 that would be 480 * 2 =
        // 960 values.
        var block = new float[Mixer.Rate / 100 * 2];
        Measure.Step($"mixing 10 ms of {Mixer.Main.PlayingCount} voices", () => Mixer.Main.Render(block));
        Mixer.Main.HasOutput = false;
    }
}
