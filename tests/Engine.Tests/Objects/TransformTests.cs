/*
 * Checks the placement of objects in the world, the conversion between rotations and angles, and
 * the search for objects by path. Tests with objects make a stage first and write positions,
 * angles or parents, then read the derived values back; the purely mathematical ones need no
 * stage. `Near` compares vectors by distance, since the values pass through rotations and
 * divisions that leave rounding errors.
 */
using Engine.Testing;

namespace Engine.Tests;

public sealed class TransformTests
{
    private static void Near(Vector3 actual, Vector3 expected) =>
        Assert.That((actual - expected).Length(), Is.LessThan(1e-3f), $"{actual} is not {expected}");

    /// <summary>
    /// Reads follow each write directly, so a stored world value that is not renewed would show. A
    /// yaw of 90 turns local (0, 0, 2) to (2, 0, 0), and a scale of 3 makes that 6. Writing the
    /// world position goes the other way: height 3 divided by scale 3 is local height 1.
    /// </summary>
    [Test]
    public void World_values_are_fresh_after_every_write_through_parents()
    {
        using var stage = new Stage();
        var parent = new SceneObject("p");
        var child = new SceneObject("c");
        child.Transform.SetParent(parent.Transform);
        child.Transform.LocalPosition = new Vector3(0, 0, 2);
        parent.Transform.EulerAngles = new Vector3(0, 90, 0);
        Near(child.Transform.Position, new Vector3(2, 0, 0));
        parent.Transform.LocalScale = new Vector3(3);
        Near(child.Transform.Position, new Vector3(6, 0, 0));
        Near(child.Transform.WorldScale, new Vector3(3));
        child.Transform.Position = new Vector3(0, 3, 0);
        Near(child.Transform.LocalPosition, new Vector3(0, 1, 0));
    }

    /// <summary>
    /// By default the local values are recomputed so that the object stays put: under a scale of 2
    /// its world scale remains 1. Without a parent local and world are the same. With
    /// `keepWorldPlacement: false` the local numbers are kept and the object moves in the world
    /// instead.
    /// </summary>
    [Test]
    public void A_new_parent_keeps_the_place_in_the_world_or_the_local_values()
    {
        using var stage = new Stage();
        var parent = new SceneObject("p") { Transform = { Position = new Vector3(5, 1, 0), EulerAngles = new Vector3(0, 30, 0), LocalScale = new Vector3(2) } };
        var child = new SceneObject("c") { Transform = { Position = new Vector3(1, 2, 3), EulerAngles = new Vector3(10, 20, 30) } };
        child.Transform.SetParent(parent.Transform);
        Near(child.Transform.Position, new Vector3(1, 2, 3));
        Near(child.Transform.EulerAngles, new Vector3(10, 20, 30));
        Near(child.Transform.WorldScale, Vector3.One);
        child.Transform.SetParent(null);
        Near(child.Transform.LocalPosition, new Vector3(1, 2, 3));
        child.Transform.SetParent(parent.Transform, keepWorldPlacement: false);
        Near(child.Transform.LocalPosition, new Vector3(1, 2, 3));
    }

    /// <summary>
    /// Angles come back in the range from 0 up to 360, so 350 and 300 must not return as -10 and
    /// -60. The pitch of 80 lies close to 90, where yaw and roll become hard to tell apart.
    /// </summary>
    [TestCase(10, 20, 30)]
    [TestCase(80, 350, 10)]
    [TestCase(300, 0, 0)]
    [TestCase(0, 180, 0)]
    public void Euler_angles_read_back_as_written(float x, float y, float z) => Near(Maths.Euler(x, y, z).ToEuler(), new Vector3(x, y, z));

    [Test]
    public void Yaw_turns_forward_to_the_right_and_two_sets_of_angles_can_be_one_rotation()
    {
        Near(Vector3.Transform(Vector3.UnitZ, Maths.Euler(0, 90, 0)), Vector3.UnitX);
        Quaternion a = Maths.Euler(20, 40, 60), b = Maths.Euler(180 - 20, 40 + 180, 60 + 180);
        // A quaternion and its negative are the same rotation, hence the absolute value: a dot
        // product of 1 or -1 means equal.
        Assert.That(MathF.Abs(Quaternion.Dot(a, b)), Is.EqualTo(1).Within(1e-5));
    }

    /// <summary>
    /// Covers inputs for which the plain formula would divide by zero or lack an axis: a zero
    /// vector, a look straight up, and a turn between opposite directions. The results must stay
    /// usable and not become NaN.
    /// </summary>
    [Test]
    public void Directions_without_length_do_no_harm()
    {
        Assert.That(Vector3.Zero.Normalized(), Is.EqualTo(Vector3.Zero));
        Assert.That(Maths.LookRotation(Vector3.Zero), Is.EqualTo(Quaternion.Identity));
        Near(Vector3.Transform(Vector3.UnitZ, Maths.LookRotation(Vector3.UnitY)), Vector3.UnitY);
        Near(Vector3.Transform(Vector3.UnitZ, Maths.FromTo(Vector3.UnitZ, -Vector3.UnitZ)), -Vector3.UnitZ);
    }

    /// <summary>
    /// A path without a leading slash may begin at any depth, so "B/C" is found below A. With a
    /// slash it begins at a root, and B is none. `SceneObject.Find` passes over the inactive B,
    /// while `Transform.Find` still goes through it.
    /// </summary>
    [Test]
    public void Search_by_path_sees_active_objects_and_search_among_children_sees_all()
    {
        using var stage = new Stage();
        var a = new SceneObject("A");
        var b = new SceneObject("B");
        var c = new SceneObject("C");
        b.Transform.SetParent(a.Transform);
        c.Transform.SetParent(b.Transform);
        Assert.That(SceneObject.Find("B/C"), Is.SameAs(c));
        Assert.That(SceneObject.Find("/A/B/C"), Is.SameAs(c));
        Assert.That(SceneObject.Find("/B") == null);
        b.SetActive(false);
        Assert.That(SceneObject.Find("A/B") == null);
        Assert.That(a.Transform.Find("B/C"), Is.SameAs(c.Transform));
    }
}
