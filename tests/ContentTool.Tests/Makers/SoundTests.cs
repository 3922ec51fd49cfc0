using Engine;

namespace Vandrix.ContentTool.Tests.Makers;

public sealed class SoundTests
{
    [TestCase("hum:A4~1", 440)]
    [TestCase("flute:D5~1", 587.3f)]
    [TestCase("hum:F#3~1*.5", 185)]
    public void Notes_have_their_pitch(string note, float pitch)
    {
        float[] samples = Play(note).Samples;
        // Over half a second, while the note holds.
        int crossings = Enumerable.Range(11025, 22050).Count(i => samples[i] <= 0 && samples[i + 1] > 0);
        Assert.That(crossings * 2, Is.EqualTo(pitch).Within(6));
    }

    [Test]
    public void All_sounds_are_heard_and_none_is_cut_off()
    {
        var mistakes = new Mistakes();
        using IDisposable all = Assert.EnterMultipleScope();
        foreach (MadeFile file in SoundMaker.Jobs(GameContent.Source).SelectMany(job => job.Make(mistakes)))
        {
            AudioClip clip = AudioClip.Read(file.Bytes);
            float loudest = clip.Samples.Max(MathF.Abs);
            Assert.That(loudest, Is.InRange(0.1f, 0.99f), file.Path);
            // A loop goes on with its first sample, and may leap there as far as it does inside.
            float leap = clip.Samples.Zip(clip.Samples.Skip(1), static (a, b) => MathF.Abs(a - b)).Max();
            float last = clip.Samples[^1];
            Assert.That(MathF.Abs(last) < 0.05f || MathF.Abs(last - clip.Samples[0]) <= leap, $"{file.Path} ends with a click");
        }
        Assert.That(mistakes.All, Is.Empty);
    }

    [TestCase("rush:A4~1")]
    [TestCase("hum:A4~1")]
    public void A_loop_is_as_loud_at_its_seam_as_inside(string note)
    {
        float[] samples = Play("round~1 " + note).Samples;
        Assert.That(samples, Has.Length.EqualTo(44100));
        Assert.That(Level([.. samples[^2000..], .. samples[..2000]]), Is.EqualTo(Level(samples[20000..24000])).Within(30).Percent);

        static float Level(float[] part) => MathF.Sqrt(part.Average(static sample => sample * sample));
    }

    [Test]
    public void Mistakes_in_sounds_are_told()
    {
        using var content = new SmallContent();
        content.Write("sounds/x.txt", "se_x wod:A4 wood:H4\nse_y\n");
        Assert.That(content.Build().Run().Select(mistake => mistake.ToString()), Is.EqualTo(new[]
        {
            "sounds/x.txt:1: 6: no instrument \"wod\" (wood?)",
            "sounds/x.txt:1: 13: \"wood:H4\" is no note: it is written INSTRUMENT:PITCH@TIME~LENGTH*VOLUME", "sounds/x.txt:2: 1: se_y has no notes",
        }));
    }

    private static AudioClip Play(string line)
    {
        using var content = new SmallContent();
        content.Write("sounds/x.txt", "se_x " + line);
        return AudioClip.Read(SoundMaker.Jobs(new SourceFolder(content.Authored)).Single().Make(new Mistakes()).Single().Bytes);
    }
}
