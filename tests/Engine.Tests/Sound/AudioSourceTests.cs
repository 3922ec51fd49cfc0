using Engine.Testing;

namespace Engine.Tests;

public sealed class AudioSourceTests
{
    private static AudioClip Flat(int frames, float value) => new(Enumerable.Repeat(value, frames).ToArray(), 1, Mixer.Rate);

    private static AudioSource Source(AudioClip clip)
    {
        AudioSource source = new SceneObject("sound").AddComponent<AudioSource>();
        source.Clip = clip;
        return source;
    }

    /// <summary>The left side of the next frames.</summary>
    private static float[] Hear(int frames)
    {
        var stereo = new float[frames * 2];
        Mixer.Main.Render(stereo);
        return [.. stereo.Where(static (_, i) => i % 2 == 0)];
    }

    [TearDown]
    public void NoDevice() => Mixer.Main.HasOutput = false;

    [Test]
    public void A_loop_follows_its_intro_without_a_gap_though_the_device_pulls_in_between()
    {
        using var stage = new Stage();
        Mixer.Main.HasOutput = true;
        AudioSource intro = Source(Flat(3000, 1)), loop = Source(Flat(1000, 0.5f));
        loop.Loop = true;
        intro.Play();
        Hear(480);
        loop.PlayDelayed(intro.Clip!.Length);
        stage.Step();
        float[] heard = [.. Hear(480), .. Hear(2700), .. Hear(3000)];
        Assert.That(heard[..3000], Is.All.EqualTo(1f));
        Assert.That(heard[3000..], Is.All.EqualTo(0.5f));
        Assert.That((intro.IsPlaying, loop.IsPlaying), Is.EqualTo((false, true)));
    }

    private sealed class Musician : Component
    {
        public AudioSource Music { get; set; } = null!;
        protected internal override void FrameStep()
        {
            if (!Music.IsPlaying) Music.Play();
        }
    }

    [Test]
    public void Music_that_begins_while_a_slow_picture_is_caught_up_with_is_in_time_all_the_same()
    {
        using var stage = new Stage();
        Mixer.Main.HasOutput = true;
        float[] rising = [.. Enumerable.Range(0, Mixer.Rate).Select(static i => i / (float)Mixer.Rate)];
        AudioSource music = Source(new AudioClip(rising, 1, Mixer.Rate));
        music.StartAt = 0.5f;
        music.SceneObject.AddComponent<Musician>().Music = music;
        Loop.StepInParts(0.3f);
        Assert.That(Hear(1)[0], Is.EqualTo(0.5f + 0.3f - Stage.Frame).Within(0.001f));
    }

    [Test]
    public void Without_a_device_sounds_count_as_playing_for_their_time_and_no_longer()
    {
        using var stage = new Stage();
        AudioSource source = Source(Flat(Mixer.Rate / 2, 1));
        source.PlayDelayed(0.2f);
        Assert.That(source.IsPlaying, Is.True);
        Time.Scale = 0;                                 // stopped time does not stop sounds
        stage.Step(20);
        Assert.That(source.IsPlaying, Is.True);
        stage.Step(2);
        Assert.That(source.IsPlaying, Is.False);
        source.Pitch = 2;
        source.Play();
        stage.Step(7);
        Assert.That(source.IsPlaying, Is.True);
        stage.Step(2);
        Assert.That(source.IsPlaying, Is.False);
    }

    [Test]
    public void A_source_that_is_switched_off_or_gets_another_clip_falls_silent_without_a_click()
    {
        using var stage = new Stage();
        Mixer.Main.HasOutput = true;
        AudioSource source = Source(Flat(48000, 1));
        source.Play();
        stage.Step();
        Assert.That(Hear(10), Is.All.EqualTo(1f));
        source.SceneObject.SetActive(false);
        float[] end = [1, .. Hear(100), .. Hear(200)];
        Assert.That(end.Zip(end[1..], static (a, b) => a - b), Is.All.InRange(-1e-6f, 0.01f));
        Assert.That((end[^1], Hear(10).Max(), source.IsPlaying), Is.EqualTo((0f, 0f, false)));
        source.Play();
        Assert.That(source.IsPlaying, Is.False, "nobody hears a hidden object");
        source.SceneObject.SetActive(true);
        source.Play();
        stage.Step();
        source.Clip = null;
        Assert.That((Hear(300)[^1], source.IsPlaying), Is.EqualTo((0f, false)));
    }

    [Test]
    public void A_pause_keeps_the_place()
    {
        using var stage = new Stage();
        Mixer.Main.HasOutput = true;
        AudioSource source = Source(new AudioClip([.. Enumerable.Range(0, 1000).Select(static i => i / 1000f)], 1, Mixer.Rate));
        source.Play();
        stage.Step();
        Hear(500);
        source.Pause();
        Assert.That((Hear(500).Max(), source.IsPlaying), Is.EqualTo((0f, false)));
        source.Play();
        Assert.That((Hear(1)[0], source.IsPlaying), Is.EqualTo((0.5f, true)));
    }

    [Test]
    public void A_sound_in_space_is_heard_from_the_listener()
    {
        using var stage = new Stage();
        Mixer.Main.HasOutput = true;
        AudioSource source = Source(Flat(1000, 0.5f));
        (source.SpatialBlend, source.MinDistance, source.MaxDistance, source.Loop) = (1, 2, 100, true);
        source.Transform.Position = new Vector3(10, 0, 0);
        source.Play();
        stage.Step();
        Assert.That(Hear(100).Max(), Is.Zero, "there is no listener");
        AudioListener listener = new SceneObject("ears").AddComponent<AudioListener>();

        (float Left, float Right) After(Vector3 place, float yaw)
        {
            (listener.Transform.Position, listener.Transform.EulerAngles) = (place, new Vector3(0, yaw, 0));
            stage.Step();
            var stereo = new float[2000];
            Mixer.Main.Render(stereo);
            Mixer.Main.Render(stereo);
            return (stereo[^2], stereo[^1]);
        }

        (float left, float right) = After(Vector3.Zero, 0);
        Assert.That((left, right), Is.EqualTo((0.03f, 0.1f)).Using<(float, float)>(static (a, b) => Math.Abs(a.Item1 - b.Item1) + Math.Abs(a.Item2 - b.Item2) < 1e-4));
        (left, right) = After(Vector3.Zero, 180);
        Assert.That(left, Is.GreaterThan(right));
        (left, right) = After(new Vector3(200, 0, 0), 0);
        Assert.That(left + right, Is.EqualTo(0).Within(1e-6));
    }
}
