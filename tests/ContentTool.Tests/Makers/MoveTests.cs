using System.Numerics;
using Engine;
using Engine.Testing;

namespace Vandrix.ContentTool.Tests;

public sealed class MoveTests
{
    [Test]
    public void A_move_passes_its_keys_without_overshooting_and_jumps_at_a_cut()
    {
        using var content = new SmallContent();
        content.Write("moves/door.txt", """
            thing clips/door frames=30
            key     at=0
            key     at=10 place=0,4,0
            key     at=19
            key cut at=20 place=0,9,0
            """);
        using var made = new GameContent(MoveMaker.Jobs(new SourceFolder(content.Authored)));
        using var stage = new Stage();
        AnimationClip clip = Resources.Load<AnimationClip>("clips/door")!;
        ClipPlayer door = new SceneObject("Door").AddComponent<ClipPlayer>();
        door.AddClip(clip, "door");
        door.Play("door");

        float[] heights = [.. Enumerable.Range(0, 31).Select(frame =>
        {
            door["door"]!.Time = frame / 30f;
            door.Sample();
            return MathF.Round(Vector3.Dot(door.Transform.LocalPosition, Vector3.UnitY), 2);
        })];
        Assert.That(heights[..11], Is.Ordered.And.Unique);
        Assert.That(heights[10..20], Is.All.EqualTo(4));
        Assert.That(heights[20..], Is.All.EqualTo(9));
    }

    [TestCase("key at=0", "a camera or a thing comes first")]
    [TestCase("thing clips/a frames=10\nkey at=11", "the clip has the frames 0 to 10")]
    [TestCase("thing clips/a\nkey at=5\nkey at=5", "keys follow each other in time")]
    public void Mistakes_are_told(string recipe, string told)
    {
        using var content = new SmallContent();
        content.Write("moves/wrong.txt", recipe);
        var mistakes = new Mistakes();
        _ = MoveMaker.Jobs(new SourceFolder(content.Authored)).Single().Make(mistakes).ToList();
        Assert.That(mistakes.All.Select(static mistake => mistake.ToString()), Has.One.Contains(told));
    }
}
