/*
 * Tests the spoken voices: the pitch of single syllables from Speaker, the length and loudness of
 * the lines that VoiceMaker makes, and the phrases as Phrase reads them. The first measures raw
 * samples, the second decodes the finished clips, and the last two need no sound at all.
 */
using Engine;
using static Vandrix.MASTER_SOUND_ID;

namespace Vandrix.ContentTool.Tests.Makers;

public sealed class VoiceTests
{
    /// <summary>
    /// The throat below speaks at 200 Hz and the number in the word is in semitones: +12 doubles
    /// that, -5 gives 149.8.
    /// </summary>
    [TestCase("a~.5", 200)]
    [TestCase("ho+12~.5", 400)]
    [TestCase("mi-5~.5", 150)]
    public void A_syllable_is_spoken_at_its_pitch(string word, float pitch)
    {
        var throat = new Throat(200, 1.1f, Breath: 0.1f, Pace: 1, Range: 1, Tremble: 0, "h");
        float[] samples = new Speaker(throat, 1).Say([Syllable.Read(word)!.Value]);
        // Begins a third into the syllable, past its consonant, and multiplies 2000 samples with
        // those a shift later; the sum is greatest when the shift is a whole wave.
        float Likeness(int shift) => Enumerable.Range(samples.Length / 3, 2000).Sum(i => samples[i] * samples[i + shift]);
        // The search ends at one and a half waves, because two waves would be as much alike as one
        // and halve the measured pitch.
        int period = Enumerable.Range(Speaker.Rate / 600, (int)(Speaker.Rate / pitch * 1.5f) - Speaker.Rate / 600).MaxBy(Likeness);
        Assert.That(Speaker.Rate / (float)period, Is.EqualTo(pitch).Within(2).Percent);
    }

    [Test]
    public void All_lines_are_short_and_about_equally_loud()
    {
        var mistakes = new Mistakes();
        MadeFile[] lines = [.. VoiceMaker.Jobs(GameContent.Source).SelectMany(job => job.Make(mistakes))];
        Assert.That(mistakes.All, Is.Empty);
        // Without any lines the loop below would prove nothing.
        Assert.That(lines, Is.Not.Empty);
        using IDisposable all = Assert.EnterMultipleScope();
        foreach (MadeFile line in lines)
        {
            AudioClip clip = AudioClip.Read(line.Bytes);
            Assert.That(clip.Length, Is.InRange(0.05f, 1.5f), line.Path);
            // Loudness is the root of the mean square, so a single loud peak does not make a quiet
            // line pass.
            Assert.That(MathF.Sqrt(clip.Samples.Average(static sample => sample * sample)), Is.InRange(0.1f, 0.18f), line.Path);
        }
    }

    [Test]
    public void Every_hero_has_a_line_for_all_that_happens_at_home()
    {
        MASTER_SOUND_ID[] occasions =
        [
            VO_HOME_START, VO_SELECTED, VO_GACHA_RESULT, VO_LEVEL_UP, VO_RANK_UP, VO_RANK_DOWN, VO_MISSION_CLEAR, VO_INBOX, VO_EVENT, VO_MEDAL,
        ];
        const string Common = "voices/phrases.txt";
        // Only the common file is read, so a phrase in another one does not count. More groups
        // than the occasions are allowed.
        Assert.That(Phrase.Read(Common, GameContent.Source.Text(Common), new Mistakes()).Select(static phrase => phrase.Group),
            Is.SupersetOf(occasions));
    }

    [TestCase("hello selected all 1", "1: 1: a phrase is written NAME GROUP HEARERS LEVEL SYLLABLE ...")]
    [TestCase("hello greeting all 1 ha", "1: 7: no group of voices \"greeting\"")]
    [TestCase("hello selected all 1 ha xa", "1: 25: \"xa\" is no syllable: it is written like hai+3>-2~.2")]
    public void Mistakes_in_phrases_are_told(string text, string told)
    {
        var mistakes = new Mistakes();
        // One bad word drops the whole phrase: the good syllable "ha" before "xa" does not save
        // it.
        Assert.That(Phrase.Read("x.txt", text, mistakes), Is.Empty);
        Assert.That(mistakes.All.Select(static mistake => $"{mistake}"), Is.EqualTo(["x.txt:" + told]));
    }
}
