/*
 * Covers the easing functions, the timers and curves built on them, and the colour scale. An
 * easing takes start, distance, elapsed time and duration. NewEase reads the time of the stage's
 * frames, while NewBezier and NewCatmullRom divide their way into a fixed number of slices. The
 * curves are lazy sequences, so a test can move a point and enumerate again.
 */
namespace Game.Tests;

/// <summary>Easings, curves and colours along a scale.</summary>
public sealed class InterpolateTests
{
    [Test]
    public void Every_easing_begins_and_ends_where_it_should([Values] YbInterpolate.EaseType type)
    {
        YbInterpolate.Function ease = YbInterpolate.Ease(type)!;
        // The method must bear the name of its enum value, so two easings exchanged in the lookup
        // are noticed.
        Assert.That(ease.Method.Name, Is.EqualTo(type.ToString()));
        // The exponential easings only come near their ends: 2^-10 of the distance 10 is about
        // 0.0098, just inside 0.011.
        float tolerance = type.ToString().EndsWith("Expo", StringComparison.Ordinal) ? 0.011f : 1e-4f;
        Assert.That(ease(5, 10, 0, 2), Is.EqualTo(5).Within(tolerance));
        Assert.That(ease(5, 10, 2, 2), Is.EqualTo(15).Within(tolerance));
        // Time beyond the duration holds the end value, 5 + 10 = 15.
        Assert.That(ease(5, 10, 3, 2), Is.EqualTo(15).Within(tolerance));
        float middle = ease(5, 10, 1, 2);
        // InOut easings are exactly half way at half time. Of the others, those that ease in lag
        // behind 10 there and those that ease out are ahead.
        if (type.ToString().Contains("InOut", StringComparison.Ordinal)) Assert.That(middle, Is.EqualTo(10).Within(1e-4f));
        else if (type != YbInterpolate.EaseType.Linear)
            Assert.That(middle < 10, Is.EqualTo(type.ToString().StartsWith("EaseIn", StringComparison.Ordinal)));
    }

    [Test]
    public void Easings_have_their_edges()
    {
        // Only the end is held. Time before the start runs on backwards: 10 * -1 / 2 = -5.
        Assert.That(YbInterpolate.Linear(0, 10, -1, 2), Is.EqualTo(-5));
        // 1024 * 2^-10 = 1 is what remains at the edge, so one easing starts at 1 and the other
        // ends at 1023.
        Assert.That((YbInterpolate.EaseInExpo(0, 1024, 0, 1), YbInterpolate.EaseOutExpo(0, 1024, 1, 1)), Is.EqualTo((1f, 1023f)));
        Assert.That(YbInterpolate.EaseInQuint(0, 32, 1, 2), Is.EqualTo(1));
        Assert.That(YbInterpolate.Ease((YbInterpolate.EaseType)22), Is.Null);
        // With false as the last argument alpha stays at 1, whatever the two colours hold.
        Assert.That(YbInterpolate.Ease(YbInterpolate.Linear, Color.Clear, Color.Clear, 1, 2, false).A, Is.EqualTo(1));
    }

    [Test]
    public void Timer_follows_the_frames()
    {
        using var stage = new Stage();
        Assert.That(YbInterpolate.NewTimer(0), Is.Empty);
        using IEnumerator<Vector3> way = YbInterpolate.NewEase(YbInterpolate.Linear, default, new Vector3(3, 0, 0), 0.05f);
        var seen = new List<float>();
        // A frame has to pass before each MoveNext, since the value follows frame time. At a
        // thirtieth of a second, 3 * 0.0333 / 0.05 gives 2, and the next frame passes the duration
        // and is held at 3.
        for (stage.Step(); way.MoveNext(); stage.Step()) seen.Add(way.Current.X);
        Assert.That(seen, Is.EqualTo(new[] { 0, 2f, 3 }).Within(1e-4f));
        Assert.That(way.Reset, Throws.TypeOf<NotSupportedException>());
    }

    [Test]
    public void Curve_passes_through_points_that_move()
    {
        using var stage = new Stage();
        Transform a = new SceneObject("a").Transform, b = new SceneObject("b").Transform;
        b.Position = new Vector3(2, 0, 0);
        IEnumerable<Vector3> line = YbInterpolate.NewBezier(YbInterpolate.Linear, [a, b], 1);
        Assert.That(line, Is.EqualTo(new Vector3[] { new(0, 0, 0), new(1, 0, 0), new(2, 0, 0) }));
        b.Position = new Vector3(4, 0, 0);
        // The sequence reads the transforms anew on each walk, so the middle follows b from 1 to
        // 2.
        Assert.That(line.ElementAt(1), Is.EqualTo(new Vector3(2, 0, 0)));
        Assert.That(YbInterpolate.NewBezier(YbInterpolate.Linear, [a], 1), Is.Empty);
    }

    [Test]
    public void Spline_passes_through_all_nodes()
    {
        Vector3[] nodes = [new(0, 0, 0), new(1, 0, 0), new(1, 1, 0)];
        Assert.That(YbInterpolate.NewCatmullRom(nodes, 0, false), Is.EqualTo(nodes));
        // A closed way goes on from the last node to the first and round again, so it has to be
        // limited with Take.
        Assert.That(YbInterpolate.NewCatmullRom(nodes, 0, true).Take(5),
            Is.EqualTo(new[] { nodes[0], nodes[1], nodes[2], nodes[0], nodes[1] }));
        // Half way from the first node, which is its own neighbour when the way has ends.
        Assert.That(YbInterpolate.NewCatmullRom(nodes, 1, false).ElementAt(1), Is.EqualTo(new Vector3(0.5f, -0.0625f, 0)));
        // On the closed way the last node comes before the first and bends the curve more: x is
        // (-1 + 0 + 9 - 1) / 16 = 0.4375 and y is (-1 - 1) / 16 = -0.125.
        Assert.That(YbInterpolate.NewCatmullRom(nodes, 1, true).ElementAt(1), Is.EqualTo(new Vector3(0.4375f, -0.125f, 0)));
    }

    [Test]
    public void Handles_bend_the_curve()
    {
        // The two handles are offsets from their ends, so the inner points lie at 1 and 3 - 1 = 2.
        // Half way that gives (0 + 3 + 6 + 3) / 8 = 1.5.
        var curve = new YbBezier(default, new Vector3(1, 0, 0), new Vector3(-1, 0, 0), new Vector3(3, 0, 0));
        Assert.That((curve.GetPointAtTime(0.5f), curve.GetPointAtTime(1)), Is.EqualTo((new Vector3(1.5f, 0, 0), new Vector3(3, 0, 0))));
        // So small a shift does not count as a move and the result stays at exactly 3, while the
        // change to 6 below is picked up.
        curve.p3.X += 1e-6f;
        Assert.That(curve.GetPointAtTime(1).X, Is.EqualTo(3));
        curve.p3.X = 6;
        Assert.That(curve.GetPointAtTime(1).X, Is.EqualTo(6));
        Assert.That(new YbBezier().GetPointAtTime(0.7f), Is.EqualTo(Vector3.Zero));
    }

    [Test]
    public void Numbers_become_colours()
    {
        Assert.That(YbColorHelper.PseudoColor(0.25f), Is.EqualTo(new Color(0, 1, 1)));
        // Between 0.5 and 0.75 red rises from 0 to 1 with green full: (0.6 - 0.5) * 4 = 0.4. The
        // distance allows for rounding.
        Assert.That(Vector4.Distance(YbColorHelper.PseudoColor(0.6f).ToVector(), new Vector4(0.4f, 1, 0, 1)), Is.LessThan(1e-5f));
        Assert.That(YbColorHelper.PseudoColor32(1), Is.EqualTo(((byte)255, (byte)0, (byte)0, (byte)255)));
        Assert.That(YbColorHelper.PseudoColor32(-1).G, Is.Zero);
    }
}
