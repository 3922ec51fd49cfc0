/*
 * Tests the music at three levels: the finished .ogg files for loudness and clean loops, single
 * instruments for their pitch, and scores for their notes and mistakes. The files are read from
 * GameContent.Built, while instruments and scores are played or parsed here from Band, Player and
 * Score. Where many files or instruments are tried, a multiple scope gathers the failures, so that
 * one bad tune does not hide the next. PeriodOf serves the test of the instruments.
 */
using Engine;

namespace Vandrix.ContentTool.Tests.Makers;

public sealed class TuneTests
{
    [Test]
    public void All_tunes_are_equally_loud_and_go_round_without_a_seam()
    {
        string[] files = Directory.GetFiles(GameContent.Built, "*.ogg", SearchOption.AllDirectories);
        // Stands before the multiple scope, so a tune that is missing ends the test at once
        // instead of going unnoticed in the loop.
        Assert.That(files, Has.Length.EqualTo(GameContent.Source.Files("music", ".txt").Length));
        using IDisposable all = Assert.EnterMultipleScope();
        foreach (string file in files)
        {
            string path = Path.GetFileName(file);
            AudioClip clip = AudioClip.Read(File.ReadAllBytes(file), inPieces: false);
            // The samples of the two sides alternate: even indexes go to the first, odd ones to
            // the second.
            float[][] sides = [.. Enumerable.Range(0, 2).Select(side => clip.Samples.Where((_, i) => i % 2 == side).ToArray())];
            Assert.That(Loudness.Of(clip.Rate, sides[0], sides[1]), Is.EqualTo(TuneMaker.Level).Within(0.3), path);
            Assert.That(clip.Samples.Max(MathF.Abs), Is.LessThan(0.8f), path);
            foreach (float[] side in sides)
            {
                // From the last sample to the first it is no farther than from one to the next around them.
                float[] around = [.. side[^2000..], .. side[..2000]];
                // In around, the step over the seam is the one from 1999 to 2000. The ranges leave
                // out the steps from 1991 to 2009, so that a click cannot raise the limit by which
                // it is judged.
                float farthest =
                    Enumerable.Range(1, 1990).Concat(Enumerable.Range(2010, 1980)).Max(i => MathF.Abs(around[i] - around[i - 1]));
                // The small constant lets tunes pass that are almost silent at the seam, where
                // farthest is close to zero.
                Assert.That(MathF.Abs(side[0] - side[^1]), Is.LessThan(farthest * 1.5f + 0.002f), $"{path} clicks");
            }
        }
    }

    /// <summary>Half a semitone away a note would spoil every chord; a tenth is hardly heard.</summary>
    [Test]
    public void All_instruments_are_in_tune()
    {
        using IDisposable all = Assert.EnterMultipleScope();
        foreach ((string name, Timbre timbre) in Band.All)
            foreach (int pitch in timbre.Pitch > 0 ? [] : new[] { 50, 69, 81 })
            {
                // Vibrato and breaths would blur the period, so they are switched off for the
                // measurement.
                var steady = timbre with { Vibrato = 0, Breaths = [] };
                float[] samples = new Player(steady, TuneMaker.Rate).Play(new Tone(0, 1, pitch, pitch, 1)).ToArray();
                // The length of one wave in samples. Pitch 69 is 440 Hz, and 12 more double it: 81
                // gives 880 Hz and half the length.
                double wanted = TuneMaker.Rate / (440 * Math.Pow(2, (pitch - 69) / 12.0));
                // The ratio of the lengths in semitones, positive when the note is too high. The
                // first 8000 samples are skipped to get past the attack, and the tone must last
                // for 20000 or AsSpan throws.
                Assert.That(12 * Math.Log2(wanted / PeriodOf(samples.AsSpan(8000, 12000), wanted)), Is.EqualTo(0).Within(0.1),
                    $"{name} at {pitch}");
            }
    }

    /// <summary>Each note fits its chord already; this is about two melodies at once.</summary>
    [Test]
    public void No_two_voices_hold_notes_a_semitone_apart()
    {
        var mistakes = new Mistakes();
        using IDisposable all = Assert.EnterMultipleScope();
        foreach (string file in GameContent.Source.Files("music", ".txt"))
        {
            var score = new Score(file, GameContent.Source.Text(file), mistakes);
            (string Voice, double From, double To, float Pitch)[] held = [.. score.Voices
                .Where(static voice => voice.Timbre.Holds)
                .SelectMany(voice => voice.Tones.Select(tone => (voice.Name, tone.Start / score.Eighth,
                    (tone.Start + tone.Length) / score.Eighth, tone.ToPitch)))
                .OrderBy(static note => note.Item2)];
            // Notes are sorted by their start, so the inner loop may stop at the first that comes
            // too late. With the check of its own length, a pair counts when both sound together
            // for more than 1.6 eighths: beside a note from 0 to 4, one that starts at 2 is
            // examined, one at 3 is not.
            for (int i = 0; i < held.Length; i++)
                for (int k = i + 1; k < held.Length && held[k].From < held[i].To - 1.6; k++)
                    if (held[i].Voice != held[k].Voice
                        && held[k].To - held[k].From > 1.6
                        && MathF.Abs(held[i].Pitch - held[k].Pitch) is 1 or 13)
                        Assert.Fail($"{file}, bar {(int)(held[k].From / score.Bar) + 1}: {held[i].Voice} and {held[k].Voice}");
        }
        Assert.That(mistakes.All, Is.Empty);
    }

    [Test]
    public void Voices_follow_the_chords()
    {
        var mistakes = new Mistakes();
        var score = new Score("x.txt", """
            tempo 60
            bar 4
            voice bass bass low=E2
            voice comp harp low=D4
            voice lead flute
            part A
            chords Bm A/C# | D
            bass   r f n r | o - . .
            comp   1+2 - 3 . | %
            part B A
            lead   A4/B4 - D5>E5 .
            play A B
            """, mistakes);

        Assert.That(mistakes.All, Is.Empty);
        // Length is in eighths: two parts of two bars with 4 eighths each. At tempo 60 an eighth
        // lasts half a second, so part B begins at second 4.
        Assert.That(score.Length, Is.EqualTo(16));
        string Told(string voice) =>
            string.Join(" ", score.Voices.Single(v => v.Name == voice).Tones.Select(static tone => $"{tone.Start:0.##}:{tone.Pitch}"));
        using IDisposable all = Assert.EnterMultipleScope();
        // Each of two chords in a bar gets half of it: 47 and 42 are B and F sharp of Bm, 49 is
        // the C sharp under A. All lie at or above E2, which is 40.
        Assert.That(Told("bass"), Does.StartWith("0:47 0.5:42 1:49 1.5:49 2:62"));
        // The numbers pick tones of the chord from D4 upwards. 1+2 on Bm gives 62 and 66, the
        // second 0.02 seconds later; 3 on A/C# counts 64, 69, 73. The % plays the bar again on the
        // new chord, D.
        Assert.That(Told("comp"), Does.StartWith("0:62 0.02:66 1:73 2:62"));
        // Part B takes its chords from A, and its one bar of melody is repeated to fill both bars.
        // A slash halves the eighth, and a glide is listed by the pitch at which it starts.
        Assert.That(Told("lead"), Is.EqualTo("4:69 4.25:71 5:74 6:69 6.25:71 7:74"));
    }

    [Test]
    public void Mistakes_in_scores_are_told()
    {
        using var content = new SmallContent();
        content.Write("music/bgm_x.txt", """
            tempo fast
            voice lead flut
            part A
            chords D | H
            lead   A5 - G4 - E4 - . X | D4 - -
            leed   . . . . . . . .
            play A C
            """);
        // The score names no bar, so one has 8 eighths and "D4 - -" is 5 short. G4 is refused over
        // D because it is held next to F sharp.
        Assert.That(content.Build().Run().Select(static mistake => mistake.ToString()), Is.EqualTo(new[]
        {
            "music/bgm_x.txt:1: 1: tempo needs one number",
            "music/bgm_x.txt:2: 12: no instrument \"flut\" (flute?)",
            "music/bgm_x.txt:4: 12: \"H\" is no chord",
            "music/bgm_x.txt:5: 13: G4 is held a semitone above a tone of its chord",
            "music/bgm_x.txt:5: 25: \"X\" is no note",
            "music/bgm_x.txt:5: 29: 3 eighths in a bar of 8",
            "music/bgm_x.txt:6: 1: no voice \"leed\" (lead?)",
            "music/bgm_x.txt:7: 8: no part \"C\" (A?)",
        }));
    }

    /// <summary>The length after which the wave is most like itself, in samples.</summary>
    private static double PeriodOf(ReadOnlySpan<float> samples, double wanted)
    {
        // Over eight waves, so that a part of a sample counts.
        const int Waves = 8;
        var likeness = new Dictionary<int, double>();
        // Three percent to either side is about half a semitone. A wider search could settle on
        // another multiple of the wave.
        int from = (int)(wanted * Waves * 0.97), to = (int)(wanted * Waves * 1.03) + 1;
        // One shift more at both ends, so that the best one has two neighbours for the parabola.
        for (int shift = from - 1; shift <= to + 1; shift++)
        {
            double sum = 0;
            // The bound uses the longest shift for all, so each sum has equally many products and
            // can be compared with the others.
            for (int i = 0; i + to + 1 < samples.Length; i++) sum += samples[i] * samples[i + shift];
            likeness[shift] = sum;
        }
        int best = Enumerable.Range(from, to - from + 1).MaxBy(shift => likeness[shift]);
        double before = likeness[best - 1], at = likeness[best], after = likeness[best + 1];
        // The top of a parabola through the three values gives the part of a sample: 6, 10, 8 puts
        // it 0.17 towards the 8. Dividing by Waves returns to a single wave.
        return (best + (before - after) / (2 * (before - 2 * at + after))) / Waves;
    }
}
