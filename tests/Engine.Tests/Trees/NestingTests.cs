/*
 * Checks how objects are built when template text comes in layers: lines below a rule, styles,
 * nested templates, references between templates, and scenes. Each test opens a Stage, puts its
 * texts into a ContentFolder under the paths they will be loaded by, and then loads one of them.
 * Outline turns the loaded tree into text, so that one comparison covers names, order, components
 * and active state.
 */
using Engine.Testing;

namespace Engine.Tests;

public sealed class NestingTests
{
    /// <summary>
    /// Writes one line per object, parent before children, with one more space for each level. The
    /// Count of each Other follows the name in component order, so "First 3 7" means two such
    /// components.
    /// </summary>
    private static string Outline(SceneObject o, string indent = "")
    {
        string parts = string.Concat(o.GetComponents<Other>().Select(static c => $" {c.Count}"));
        return $"{indent}{o.Name}{parts}{(o.ActiveSelf ? "" : " off")}\n"
            + string.Concat(o.Transform.Children.Select(c => Outline(c.SceneObject, indent + " ")));
    }

    [Test]
    public void Lines_below_a_rule_change_those_above_it()
    {
        // The rule splits one text into two layers. Above it Page has Count 1; the + line below
        // changes that same component to 3 instead of adding a second. Icon is matched by name,
        // keeps its 2 and is switched off, while New matches nothing and is added last.
        using var stage = new Stage();
        using var content = new ContentFolder(("ui/Page.tree", """
            Page | Other Count=1
              Icon | Other Count=2
                Star
              ---
              + Other Count=3
              Icon off
                Star | Other Count=4
              New
            """));
        Assert.That(Outline(Resources.Load<SceneObject>("ui/Page")!), Is.EqualTo("""
            Page 3
             Icon 2 off
              Star 4
             New

            """));
    }

    [Test]
    public void Lines_change_what_styles_and_nested_templates_made_and_add_the_rest()
    {
        using var stage = new Stage();
        // Repeated names are matched in turn: Row has two Icons, so Icon on meets the first and
        // Icon off the second. Likewise the bare Other on First meets the one from the style,
        // which stays 3, and Count=7 makes another.
        using var content = new ContentFolder(
            ("styles.tree", """
                small | Other Count=1
                  Label | Other Count=2
                big : small | Other Count=3
                """),
            ("ui/Row.tree", """
                Row : big
                  Icon off
                  Icon
                """),
            ("ui/Page.tree", """
                Page
                  First < ui/Row | Other | Other Count=7
                    Icon on
                    Icon off
                    Label
                      Star
                    New
                  Last : small
                  < ui/Row off
                  First/Label/Star | Other Count=9
                """));
        Assert.That(Outline(Resources.Load<SceneObject>("ui/Page")!), Is.EqualTo("""
            Page
             First 3 7
              Label 2
               Star 9
              Icon
              Icon off
              New
             Last 1
              Label 2
             Row 3 off
              Label 2
              Icon off
              Icon

            """));
        // Both calls must give the one loaded template, whichever type is asked for.
        Assert.That(Resources.Load<SceneObject>("ui/Page"), Is.SameAs(Resources.Load<Transform>("ui/Page")!.SceneObject));
        Assert.That(Resources.Load<SceneObject>("ui/None"), Is.Null);
    }

    [Test]
    public void References_of_a_style_begin_at_the_styled_object_and_templates_can_refer_to_templates()
    {
        using var stage = new Stage();
        // A and b/B refer to each other, so loading must cope with a circle.
        using var content = new ContentFolder(
            ("styles.tree", "box | Holder Object=/Inner Where=~Inner\n  Inner"),
            ("A.tree", "A\n  One : box\n  Two : box\n    + Holder Other=b/B Text=x"),
            ("b/B.tree", "B | Other Count=5 | Holder Object=A"));
        SceneObject a = Resources.Load<SceneObject>("A")!;
        Holder two = a.Transform.Find("Two")!.GetComponent<Holder>()!;
        // The path /Inner starts at Two, which uses the style, and not at the root A.
        Assert.That((two.Object, two.Where), Is.EqualTo((two.Transform.GetChild(0).SceneObject, two.Transform.GetChild(0))));
        Assert.That((two.Text, two.Other!.Count), Is.EqualTo(("x", 5)));
        Assert.That(two.Other.GetComponent<Holder>()!.Object, Is.SameAs(a));
    }

    private sealed class Waker : Component
    {
        /// <summary>
        /// Static because the components are made by the loader; the test clears it before loading.
        /// </summary>
        public static readonly List<string> Order = [];
        protected internal override void CreationStep() => Order.Add(SceneObject.Name);
    }

    [Test]
    public void A_scene_comes_to_life_in_the_order_of_its_lines()
    {
        using var stage = new Stage();
        using var content = new ContentFolder(
            ("scenes/Main.tree", "< parts/System\nCamera | Waker\n  < parts/System"),
            ("scenes/Boot.tree", "Boot"),
            ("parts/System.tree", "System | Waker\n  Inner | Waker"));
        Waker.Order.Clear();
        // Loading takes frames, so the stage has to step until it is done.
        AsyncStep load = Scenes.Load("Main");
        stage.Until(() => load.IsDone, "the scene is loaded");
        // A parent wakes before its children, and a nested template wakes at the place of its
        // line.
        Assert.That(Waker.Order, Is.EqualTo(["System", "Inner", "Camera", "System", "Inner"]));
        Assert.That((Scenes.Active.Name, Scenes.Active.BuildIndex), Is.EqualTo(("Main", 1)));
    }
}
