/*
 * Checks what `EngineObject.Copy` does with the fields, references and placement of a tree of
 * objects. The nested components and the record serve as specimens: the first test fills them,
 * copies the tree and compares both sides, and the second has a component note its position during
 * its creation step. The stage has to exist before the objects are made.
 */
using Engine.Testing;

namespace Engine.Tests;

public sealed class CopyTests
{
    /// <summary>
    /// A plain class that is copied by value along with its owner: the copy gets its own entry, and
    /// a reference inside it is redirected like one in the component itself.
    /// </summary>
    [TemplateRecord]
    private sealed class Entry
    {
        public string Text = "";
        public Component? Target;
    }

    private sealed class Holder : Component
    {
        public Holder? Inner;
        public SceneObject? Outside;
        public Entry[] Entries = [];
        public List<int> Numbers = [];
        public AnimationCurve? Curve;
        /// <summary>
        /// The attribute makes this private field travel with a copy. `_runTime` has none, so in a
        /// copy it holds its initial 1.
        /// </summary>
        [TemplateField] private int _kept = 1;
        private int _runTime = 1;
        public (int, int) Private { get => (_kept, _runTime); set => (_kept, _runTime) = value; }
    }

    /// <summary>
    /// Covers one case per kind of field. A reference into the tree is led to its counterpart in
    /// the copy, while one to an object outside still points to the same object.
    /// </summary>
    [Test]
    public void References_inside_a_tree_point_into_its_copy_and_run_time_fields_stay_behind()
    {
        using var stage = new Stage();
        var outside = new SceneObject("outside");
        var o = new SceneObject("a", typeof(Holder));
        var child = new SceneObject("child", typeof(Holder));
        child.Transform.SetParent(o.Transform);
        Holder holder = o.GetComponent<Holder>()!, inner = child.GetComponent<Holder>()!;
        (holder.Inner, holder.Outside, holder.Private) = (inner, outside, (7, 8));
        holder.Entries = [new Entry { Text = "x", Target = inner }];
        holder.Numbers = [1, 2];
        holder.Curve = AnimationCurve.Linear(0, 0, 1, 1);

        // Copying a component copies its whole object with the children, and returns the matching
        // component of the new tree.
        Holder copy = EngineObject.Copy(holder);
        Holder copiedInner = copy.Transform.Find("child")!.GetComponent<Holder>()!;
        Assert.That(copy.SceneObject.Name, Is.EqualTo("a(Clone)"));
        Assert.That(copy.Inner, Is.SameAs(copiedInner).And.Not.SameAs(inner));
        Assert.That(copy.Outside, Is.SameAs(outside));
        Assert.That(copy.Entries[0], Is.Not.SameAs(holder.Entries[0]));
        Assert.That((copy.Entries[0].Text, copy.Entries[0].Target), Is.EqualTo(("x", (Component)copiedInner)));
        // 7 was copied through the marked field; 8 stayed behind, and the initial 1 shows instead.
        Assert.That(copy.Private, Is.EqualTo((7, 1)));
        // Changes to the list and curve of the copy must not show in the source, which proves that
        // they are not shared.
        copy.Numbers.Add(3);
        copy.Curve!.Keys[0].Value = 5;
        Assert.That(holder.Numbers, Has.Count.EqualTo(2));
        Assert.That(holder.Curve.Keys[0].Value, Is.Zero);
    }

    private sealed class PlaceTeller : Component
    {
        /// <summary>
        /// Static, so the test can read what the copy saw without searching for it. Each copy
        /// overwrites it.
        /// </summary>
        public static Vector3 Seen;
        protected internal override void CreationStep() => Seen = Transform.Position;
    }

    /// <summary>
    /// Without a given place the local position is kept, so x is 10 + 1 = 11. A given position is
    /// meant in world space: (0, 5, 0) stays so although the parent stands at x 10. The template
    /// itself runs no creation step.
    /// </summary>
    [Test]
    public void A_copy_has_its_parent_and_place_when_its_creation_step_runs()
    {
        using var stage = new Stage();
        var parent = new SceneObject("parent") { Transform = { Position = new Vector3(10, 0, 0) } };
        var template = new SceneObject("t", isTemplate: true) { Transform = { LocalPosition = new Vector3(1, 0, 0) } };
        template.AddComponent<PlaceTeller>();
        EngineObject.Copy(template, parent.Transform);
        Assert.That(PlaceTeller.Seen, Is.EqualTo(new Vector3(11, 0, 0)));
        EngineObject.Copy(template, new Vector3(0, 5, 0), Quaternion.Identity, parent.Transform);
        Assert.That(PlaceTeller.Seen, Is.EqualTo(new Vector3(0, 5, 0)));
    }
}
