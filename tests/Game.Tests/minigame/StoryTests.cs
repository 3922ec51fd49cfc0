/*
 * Walks the branching stories by playing them over and over, each time through a new StoryPlayer
 * on one shared stage. A story known only by its ways is searched breadth first: every finished
 * play queues the ways that leave it at one later choice. The stage is made before a test and
 * disposed after it, and the remembered flags are written anew before each play of the search.
 */
using minigame;

namespace Game.Tests;

/// <summary>The stories, played on all their ways.</summary>
public sealed class StoryTests
{
    private ConsoleStage _stage = null!;

    [SetUp] public void Begin() => _stage = new ConsoleStage();
    [TearDown] public void End() => _stage.Dispose();

    /// <summary>An ending is known by what the story remembers; those that lose begin the same story again.</summary>
    [TestCase("", new[] { "horn_duet", "honey_jar", "again" })]
    [TestCase("letter_read", new[] { "lamp_asleep", "lamp_dancing", "again" })]
    public void Each_story_reaches_all_its_endings(string known, string[] endings)
    {
        HashSet<string> reached = [];
        var open = new Queue<string>([""]);
        while (open.TryDequeue(out string? way))
        {
            KySave.SaveLoveVandrixFlagList(known == "" ? [] : [known]);
            KyMiniGameLoveVandrix game = _stage.Play<KyMiniGameLoveVandrix>("LoveVandrix");
            (string taken, string ending) = new StoryPlayer(_stage, game).Play(way);
            reached.Add(ending);
            // Branching only beyond the given way queues no way twice: "" that took "AAA" queues
            // "B", "AB" and "AAB", while "AB" that took "ABA" queues just "ABB".
            for (int i = way.Length; i < taken.Length; i++) open.Enqueue(taken[..i] + "B");
            _stage.Leave();
        }
        Assert.That(reached, Is.SupersetOf(endings));
    }

    [Test]
    public void Hidden_at_any_moment_a_story_goes_on_afterwards()
    {
        KyMiniGameLoveVandrix game = _stage.Play<KyMiniGameLoveVandrix>("LoveVandrix");
        (_, string ending) = new StoryPlayer(_stage, game) { HidesEvery = 37 }.Play("");
        Assert.That(ending, Is.Not.Empty);
    }
}
