/*
 * Exercises 2D boxes and bodies: landing, pushing, trigger messages and overlap queries. Box makes
 * a collider without a body, while Body makes one with a Listener beside it, which records what
 * the stage's steps report. Expected places follow from box half sizes and a step of 1/30 second.
 */
using Engine.Testing;

namespace Engine.Tests;

/// <summary>Boxes in the plane of the interface.</summary>
public sealed class Physics2DTests
{
    private Stage _stage = null!;

    [SetUp] public void Begin() => _stage = new Stage();
    [TearDown] public void End() => _stage.Dispose();

    private sealed class Listener : Component, ITrigger2D, IContact2D
    {
        public int Entered { get; private set; }
        public Vector2 Normal { get; set; }

        public void OnTriggerEnter2D(BoxCollider2D other) => Entered++;
        /// <summary>
        /// Only the latest normal is kept; an earlier contact is overwritten.
        /// </summary>
        public void OnContact2D(BoxCollider2D other, Vector2 normal) => Normal = normal;
    }

    private static BoxCollider2D Box(float x, float y, float width, float height, bool isTrigger = false)
    {
        BoxCollider2D box = new SceneObject("Box").AddComponent<BoxCollider2D>();
        box.Transform.Position = new Vector3(x, y, 0);
        (box.Size, box.IsTrigger) = (new Vector2(width, height), isTrigger);
        return box;
    }

    private static (RigidBody2D Body, Listener Ears) Body(float x, float y, bool isKinematic, bool isTrigger = false, float width = 10)
    {
        var o = new SceneObject("Body", typeof(RigidBody2D), typeof(Listener));
        o.Transform.Position = new Vector3(x, y, 0);
        RigidBody2D body = o.GetComponent<RigidBody2D>()!;
        body.IsKinematic = isKinematic;
        BoxCollider2D box = o.AddComponent<BoxCollider2D>();
        (box.Size, box.IsTrigger) = (new Vector2(width, 10), isTrigger);
        return (body, o.GetComponent<Listener>()!);
    }

    [Test]
    public void A_body_lands_runs_over_the_joint_of_two_boxes_and_is_pushed_by_a_wall()
    {
        // The two floors span -50 to 50 and 50 to 150 with their tops at 0, so the runner must
        // cross a joint at x = 50.
        Box(0, -5, 100, 10);
        Box(100, -5, 100, 10);
        (RigidBody2D runner, Listener ears) = Body(20, 8, isKinematic: false);
        runner.GravityScale = 10;
        _stage.Step(30);
        Assert.That(runner.Position.Y, Is.EqualTo(5).Within(0.01f));
        Assert.That(ears.Normal, Is.EqualTo(Vector2.UnitY));

        for (int i = 0; i < 60; i++)
        {
            // The speed is set anew before each step; 60 steps at 30 per second cover 60 units,
            // from 20 to 80.
            runner.Velocity = runner.Velocity with { X = 30 };
            _stage.Step();
        }
        Assert.That(runner.Position.X, Is.EqualTo(80).Within(0.1f), "nothing held it up");

        (RigidBody2D wall, _) = Body(120, 5, isKinematic: true);
        for (int i = 0; i < 30; i++)
        {
            wall.MovePosition(wall.Position - new Vector2(2, 0));
            _stage.Step();
        }
        // The wall goes from 120 to 60 in 30 steps of 2. Both half widths are 5, so the runner
        // ends 10 before it, at 50.
        Assert.That((runner.Position - new Vector2(50, 5)).Length(), Is.LessThan(0.1f), "it lies before the wall");
        // 2 units a step are 60 a second, and the pushed body takes on that speed.
        Assert.That(runner.Velocity.X, Is.EqualTo(-60).Within(0.1f));
    }

    [Test]
    public void A_trigger_hears_a_box_once_and_anew_when_that_was_hidden()
    {
        BoxCollider2D target = Box(40, 0, 10, 10, isTrigger: true);
        (RigidBody2D shot, Listener ears) = Body(0, 0, isKinematic: true, isTrigger: true);
        shot.Velocity = new Vector2(60, 0);
        // At 2 units a step the shot reaches 36. Overlap with the target begins beyond 30, so it
        // is well inside by then.
        _stage.Step(18);
        Assert.That(ears.Entered, Is.EqualTo(1));
        shot.Velocity = default;
        _stage.Step(5);
        Assert.That(ears.Entered, Is.EqualTo(1));
        target.SceneObject.SetActive(false);
        // A step is needed while the target is hidden, so that the overlap is seen to end before
        // it begins again.
        _stage.Step();
        target.SceneObject.SetActive(true);
        _stage.Step(2);
        Assert.That(ears.Entered, Is.EqualTo(2));
    }

    [Test]
    public void A_box_finds_what_it_overlaps_and_the_two_ways_out()
    {
        BoxCollider2D box = Box(0, 0, 10, 10), beside = Box(8, 1, 10, 10, isTrigger: true);
        Box(30, 0, 10, 10);
        // This box shares only the edge at y = 5 with the first, and a bare touch must not count
        // as overlap.
        Box(0, 10, 10, 10);
        var found = new BoxCollider2D[4];
        Assert.That((box.FindOverlaps(found), found[0]), Is.EqualTo((1, beside)));
        // The boxes overlap by 5 - 3 = 2 along X and 5 - (-4) = 9 along Y. Each component alone is
        // a way out, pointing away from the other box.
        Assert.That(box.WaysOutOf(beside), Is.EqualTo(new Vector2(-2, -9)));
        Assert.That(beside.WaysOutOf(box), Is.EqualTo(new Vector2(2, 9)));
    }
}
