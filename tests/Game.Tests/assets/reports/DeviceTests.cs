/*
 * Checks how the name of the graphics chip decides on the picture quality, how the facts about the
 * machine are laid out as text and how the score of a battle is kept. The first test swaps the
 * machine that the whole application uses, so it has to put it back. The score is followed through
 * a restart of the stage.
 */
namespace Game.Tests;

/// <summary>What the game finds out about the machine.</summary>
public sealed class DeviceTests
{
    /// <summary>
    /// Only the name of the graphics differs between cases; the other members do nothing or give
    /// fixed answers.
    /// </summary>
    private sealed class Phone(string graphics) : IMachine
    {
        public string Clipboard { get; set; } = "";
        public bool KeepsAwake { get; set; }
        public string GraphicsName => graphics;
        public string Language => "en";
        public void StartTextInput(Rect area) { }
        public void StopTextInput() { }
        public bool OpenAddress(string address) => false;
    }

    /// <summary>
    /// Both names with "Mali-T" count as weak, with or without words around them. "Mali-G71" and an
    /// empty name count as strong, so an unknown chip is not held back.
    /// </summary>
    [TestCase("Mali-T760 MP8", false)]
    [TestCase("ARM Mali-T628", false)]
    [TestCase("Mali-G71", true)]
    [TestCase("", true)]
    public void Weak_graphics_get_the_plainest_pictures(string graphics, bool isStrong)
    {
        IMachine before = Application.Machine;
        Application.Machine = new Phone(graphics);
        try
        {
            Application.QualityPreset = 2;
            EntryPoint.RuntimeInitializeOnLoad();
            Assert.That((SystemInfoEx.IsHdrSupported, Pictures.Quality.Bloom), Is.EqualTo((isStrong, isStrong)));
        }
        finally
        {
            // These settings belong to the whole run, so they are restored even when the check
            // above fails.
            Application.Machine = before;
            Pictures.Tier = 3;
            Application.QualityPreset = 1;
        }
    }

    [Test]
    public void All_facts_stand_in_one_text()
    {
        string[] lines = SystemInfoEx.Dump(false).TrimEnd('\n').Split('\n');
        // The separator must stand at the same position in all lines but the last three, which are
        // left out of this check.
        Assert.That(lines.Select(static line => line.IndexOf(" : ", StringComparison.Ordinal)).Take(lines.Length - 3).Distinct().Count(),
            Is.EqualTo(1), "the names end in one column");
        Assert.That(lines, Has.One.Contains($"ProcessorCount : {Environment.ProcessorCount}").And.One.EndsWith("supported render texture : Rgba8, RgbaHalf"));
        Assert.That(SystemInfoEx.Dump(true), Is.Empty);
    }

    [Test]
    public void The_last_battle_s_score_is_kept()
    {
        using (var stage = new ContentStage())
        {
            // The value before any battle has been measured, halfway between the 0 and the 1 seen
            // below.
            Assert.That(InGameProfiler.Instance.GetLastPerformanceScore(), Is.EqualTo(0.5f));
            InGameProfiler.Instance.Begin();
            stage.Step(20);                             // much faster than a thirtieth each
            InGameProfiler.Instance.End();
            stage.Step(20);
            Assert.That(InGameProfiler.Instance.GetLastPerformanceScore(), Is.EqualTo(1));
            stage.Restart();
            // The score outlives the restart, so the next start can still go by the last battle.
            Assert.That(InGameProfiler.Instance.GetLastPerformanceScore(), Is.EqualTo(1));
            // Ending at once measures no frame. The score then becomes 0 and does not stay at the
            // earlier 1.
            InGameProfiler.Instance.Begin();
            InGameProfiler.Instance.End();
            Assert.That(InGameProfiler.Instance.GetLastPerformanceScore(), Is.Zero, "no frame at all");
        }
    }
}
