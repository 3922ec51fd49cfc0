/*
 * Checks the notation of a single template text: field values, curves, references, bound events,
 * places and short forms. Texts go straight to Resources.Read, which returns the root object, so
 * no content folder is needed. The tests then look at the fields of Holder and Other, or at the
 * transforms, to see what the reader made. A Stage is opened first in each test and also collects
 * the errors that reading reports.
 */
using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests;

public sealed class TreeTests
{
    /// <summary>
    /// Puts the given field lines into a Holder on the root A. Its child B has two Others, with
    /// Count 0 and 2, and a child C, so references have something to tell apart.
    /// </summary>
    private static Holder Read(string fields) =>
        Resources.Read($"A\n  + Holder\n      {fields}\n  B | Other | Other Count=2\n    C").GetComponent<Holder>()!;

    [Test]
    public void Every_type_of_field_has_its_way_of_writing()
    {
        using var stage = new Stage();
        // The sign # begins a comment only where a value does not: #FF000080 is a colour with
        // alpha 0x80, which is 128 / 255. Commas and spaces both separate numbers, as in (1, 2 3).
        // The + line adds a second Holder, because within one layer the first is not changed
        // again.
        Holder h = Resources.Read("""
            # a comment
            A layer BattleObj tag "x/y" | Holder "one \"two\"" Number=-0.5 Sides=Left|Right Tint=#FF000080 Enabled=false   # another
              + Holder
                  Text = word
                  Long = 9000000000
                  Colour = Red
                  Place = (1, 2 3)
                  Burst = (0.5 12)
                  Bursts = [(0 1), (1 2)]
                  Numbers = [3 4]
                  _hidden = 7
                  Entries[1].Text = "b"
                  Entries[0].Id = 5
                  Single = (Id=3 Text="c d")
            """).GetComponent<Holder>()!;
        Assert.That((h.Text, h.Number, h.Sides, h.Tint, h.Enabled),
            Is.EqualTo(("one \"two\"", -0.5f, Sides.Left | Sides.Right, new Color(1, 0, 0, 128 / 255f), false)));
        Assert.That((h.SceneObject.Layer, h.SceneObject.Tag), Is.EqualTo((9, "x/y")));
        h = h.SceneObject.GetComponents<Holder>()[1];
        Assert.That((h.Text, h.Long, h.Colour, h.Place, h.Hidden), Is.EqualTo(("word", 9000000000, Colours.Red, new Vector3(1, 2, 3), 7)));
        Assert.That((h.Burst, h.Bursts[1]), Is.EqualTo((new Burst(0.5f, 12), new Burst(1, 2))));
        Assert.That(h.Numbers, Is.EqualTo([3, 4]));
        // Element 1 is written before element 0, so the array must grow to the highest index and
        // fill the gap. What a line leaves out keeps its default, hence "" and 0.
        Assert.That(h.Entries.Select(static e => (e.Id, e.Text)), Is.EqualTo([(5, ""), (0, "b")]));
        Assert.That((h.Single!.Id, h.Single.Text), Is.EqualTo((3, "c d")));
    }

    [Test]
    public void Curves_gradients_and_ranges()
    {
        using var stage = new Stage();
        Assert.That(Read("Curve = [(0 0) (1 2) (2 0)]").Curve!.Evaluate(0.5f), Is.EqualTo(1).Within(1e-5));
        // With step the first key's value holds until the next key, so 0.9 still gives 0 and not
        // something near 2.
        Assert.That(Read("Curve = [(0 0 0 step) (1 2)]").Curve!.Evaluate(0.9f), Is.Zero);
        Assert.That(Read("Gradient = [0 #FFFFFFFF, 1 #FFFFFF00]").Gradient!.Evaluate(0.5f).A, Is.EqualTo(0.5f).Within(1e-3));
        Assert.That(Read("Range = 3").Range!.Evaluate(0, 0), Is.EqualTo(3));
        // The second argument chooses between the two ends: 0 would be the lower one, 1 gives 1.5.
        Assert.That(Read("Range = 1..1.5").Range!.Evaluate(0, 1), Is.EqualTo(1.5f));
        // At time 1 the curves give 2 and 3, and 0.5 takes the middle, 2.5.
        Assert.That(Read("Range = [(0 1) (1 2)]..[(0 2) (1 3)]").Range!.Evaluate(1, 0.5f), Is.EqualTo(2.5f));
    }

    [Test]
    public void References_name_objects_and_the_field_takes_what_it_needs()
    {
        using var stage = new Stage();
        // A plain path starts at the object that holds the component, a dot is that object itself,
        // a slash starts at the root, and ~ searches by name at any depth, as ~C shows below.
        Assert.That(Read("Object = B/C").Object!.Name, Is.EqualTo("C"));
        Assert.That(Read("Object = .").Object!.Name, Is.EqualTo("A"));
        Assert.That(Read("Where = /B").Where!.Name, Is.EqualTo("B"));
        // Without an index the first Other is taken, whose Count is 0; [1] picks the second.
        Assert.That(Read("Other = ~B").Other!.Count, Is.Zero);
        Assert.That(Read("Other = ~B:Other[1]").Other!.Count, Is.EqualTo(2));
        Assert.That(Read("Any = B").Any, Is.TypeOf<Other>());
        // The word none keeps its place in the list as null, so the length is still 2.
        Assert.That(Read("Others = [B, none]").Others, Has.Length.EqualTo(2).And.Some.Null);
        Assert.That(Read("Entries[0].Target = ~C").Entries[0].Target!.Name, Is.EqualTo("C"));
    }

    [Test]
    public void Bound_events_call_methods_and_set_properties_in_the_copy()
    {
        using var stage = new Stage();
        // A method without an argument in brackets gets the raised value if it takes one; a value
        // in brackets is fixed. So raising 2 gives "level 2" and then "level 3". Level(7) sets a
        // property in the same notation.
        SceneObject template = Resources.Read("""
            A
              + Holder Changed+=B:Other.Tell
                  Changed += B:Other.TellLevel
                  Changed += B:Other.TellLevel(3)
                  Changed += B:Other.TellText("a b")
                  Changed += B:Other.TellObject(~B)
                  Changed += B:Other.Level(7)
                  Changed += ~B.SetActive(false)
              B | Other
            """);
        // The event is raised on a copy, and the copy's own B must hear it, which needs the calls
        // to be redirected while copying.
        Holder copy = EngineObject.Copy(template).GetComponent<Holder>()!;
        copy.Changed.Raise(2);
        Other other = copy.Transform.Find("B")!.GetComponent<Other>()!;
        Assert.That(other.Heard, Is.EqualTo(["nothing", "level 2", "level 3", "text a b", "object B"]));
        Assert.That((other.Level, other.SceneObject.ActiveSelf), Is.EqualTo((7f, false)));
    }

    [Test]
    public void Places_tell_rectangles_from_objects_in_space()
    {
        using var stage = new Stage();
        SceneObject root = Resources.Read("""
            Root 400x300
              Wide HorStretchTop 0x50 at 0,-10
              Inner StretchAll in 10,20,30,40
                Corner BottomRight 8x6
              Deep at 1,2,3 turn 0,90,0 scale 2
              Plain
            """);
        // Gives a rectangle measured from the lower left corner of Root. Root is centred on the
        // origin, so half its size, 200 and 150, is added to the corner.
        Rect Area(string path)
        {
            var rect = (RectTransform)root.Transform.Find(path)!;
            Vector3[] corners = new Vector3[4];
            rect.GetWorldCorners(corners);
            return new Rect(corners[0].X + 200, corners[0].Y + 150, rect.Rect.Width, rect.Rect.Height);
        }
        // The width 0 is added to the stretched 400. The top lies 10 below 300, so the lower edge
        // is at 290 - 50 = 240.
        Assert.That(Area("Wide"), Is.EqualTo(new Rect(0, 240, 400, 50)));
        // The four insets are left, top, right and bottom: 400 - 10 - 30 = 360 wide, 300 - 20 - 40
        // = 240 high.
        Assert.That(Area("Inner"), Is.EqualTo(new Rect(10, 40, 360, 240)));
        // Inner ends at x = 370, so a corner 8 wide begins at 362.
        Assert.That(Area("Inner/Corner"), Is.EqualTo(new Rect(362, 40, 8, 6)));
        Transform deep = root.Transform.Find("Deep")!;
        // A place with depth makes an ordinary transform even below a rectangle, while Plain,
        // which says nothing, becomes a rectangle.
        Assert.That(deep, Is.Not.InstanceOf<RectTransform>());
        Assert.That((deep.LocalPosition, deep.LocalScale), Is.EqualTo((new Vector3(1, 2, 3), new Vector3(2))));
        Assert.That(deep.LocalEulerAngles.Y, Is.EqualTo(90).Within(1e-3));
        Assert.That(root.Transform.Find("Plain"), Is.InstanceOf<RectTransform>());
    }

    [Test]
    public void A_component_that_another_one_needs_is_changed_and_not_doubled()
    {
        using var stage = new Stage();
        // Flat brings an Other of its own. The first Other on the line must change that one,
        // otherwise there would be three.
        SceneObject o = Resources.Read("A | Flat | Other Count=3 | Other Count=4");
        Assert.That(o.GetComponents<Other>().Select(static c => c.Count), Is.EqualTo([3, 4]));
        Assert.That(o.Transform, Is.InstanceOf<RectTransform>());
    }

    [Test]
    public void Short_forms_put_components_on_the_object_or_say_what_is_wrong()
    {
        using var stage = new Stage();
        // The handler gets the text after the sign and returns null on success or the message to
        // report.
        ShortForms.Register('%', static (o, text) =>
        {
            if (!int.TryParse(text, out int count)) return $"{text} is no number of things";
            o.AddComponent<Other>().Count = count;
            return null;
        });
        Assert.That(Resources.Read("A | Holder %3").GetComponent<Other>()!.Count, Is.EqualTo(3));
        Assert.That(Resources.Read("A | Holder $3").GetComponent<Holder>()!.Text, Is.EqualTo("$3"), "a sign that nobody has taken");
        Resources.Read("A | Holder %x");
        Assert.That(stage.TakeErrors(), Is.EqualTo(["text:1: 12: x is no number of things"]));
    }
}
