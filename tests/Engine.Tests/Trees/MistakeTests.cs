using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests;

public sealed class MistakeTests
{
    /// <summary>Each file of the folder is loaded; what is reported comes back in a line each.</summary>
    private static string[] Load(params (string Path, string Text)[] files)
    {
        using var stage = new Stage();
        using var content = new ContentFolder(files);
        foreach ((string path, _) in files)
            if (!path.StartsWith("styles"))
                Assert.That(Resources.Load<SceneObject>(path[..^5]), Is.Not.Null, "something takes the place of a broken template");
        return stage.TakeErrors();
    }

    [TestCase("A\n\tB", "a tab", 2, 1)]
    [TestCase("A\n   B", "half a level", 2, 4)]
    [TestCase("A\n    B", "indented too far", 2, 5)]
    [TestCase("A\n  + Holder\n    Text = x", "four spaces deeper", 3, 5)]
    [TestCase("A strech", "what does \"strech\" mean here", 1, 3)]
    [TestCase("A StretchAl", "(StretchAll?)", 1, 3)]
    [TestCase("A at 1,b", "\"b\" is no number", 1, 6)]
    [TestCase("A&B", "needs quotes", 1, 2)]
    [TestCase("A layer Hiro", "(Hero?)", 1, 1)]
    [TestCase("A | Holdr", "no component class Holdr (Holder?)", 1, 5)]
    [TestCase("A | ", "a component is missing", 1, 3)]
    [TestCase("A | Holder Txt=x", "no field Txt (Text?)", 1, 12)]
    [TestCase("A | Holder Text = x", "no spaces around the =", 1, 17)]
    [TestCase("A | Holder Text=\"x", "quote is not closed", 1, 17)]
    [TestCase("A | Holder Place=(1,2", "the ( is not closed", 1, 18)]
    [TestCase("A | Holder Place=(1,2)", "3 numbers", 1, 18)]
    [TestCase("A | Holder Colour=Rad", "Colours has no Rad (Red?)", 1, 19)]
    [TestCase("A | Holder Colour=1", "Colours has no 1", 1, 19)]
    [TestCase("A | Holder Long=1.5", "no whole number", 1, 17)]
    [TestCase("A | Holder Number=NaN", "no number", 1, 19)]
    [TestCase("A | Holder RunTime=1", "no field RunTime", 1, 12)]
    [TestCase("A | Holder x y", "takes 1 at the most", 1, 14)]
    [TestCase("A | Holder Entries[0].Idd=1", "no field Idd (Id?)", 1, 23)]
    [TestCase("A | Holder Entries[99999999].Id=1", "an entry is written", 1, 19)]
    [TestCase("A | Holder Object=Bb\n  B", "no object Bb below \"A\" (B?), and no template", 1, 19)]
    [TestCase("A | Holder Object=~B\n  B\n  C\n    B", "2 objects are called B", 1, 19)]
    [TestCase("A | Holder Other=B\n  B", "\"B\" has no Other", 1, 18)]
    [TestCase("A | Holder Changed+=B:Other.Tall\n  B | Other", "no public method Tall", 1, 29)]
    [TestCase("A | Holder Changed+=B:Other.TellText\n  B | Other", "takes a Single or nothing", 1, 29)]
    [TestCase("A | Holder Curve=[(1 0),(0 1)]", "the times of a curve go up", 1, 25)]
    [TestCase("A | Needy", "Needy.Other must be set", 1, 5)]
    [TestCase("A < b/B", "there is no template b/B", 1, 5)]
    [TestCase("A : b", "there is no style b", 1, 5)]
    [TestCase("A\n  B/C", "no object B/C to reach into", 2, 3)]
    [TestCase("A\n  B\n    C\n  B/C < x/D", "B/C is there already", 4, 9)]
    [TestCase("A\nB", "one root object", 0, 0)]
    [TestCase("", "there is no object in it", 0, 0)]
    public void A_mistake_is_named_with_its_place(string text, string message, int line, int column)
    {
        string[] errors = Load(("x/A.tree", text));
        Assert.That(errors, Has.Length.EqualTo(1), string.Join("\n", errors));
        Assert.That(errors[0], Does.StartWith(line == 0 ? "x/A.tree: " : $"x/A.tree:{line}: {column}: ").And.Contain(message));
    }

    [Test]
    public void What_contains_itself_is_reported_and_ends()
    {
        string[] errors = Load(("A.tree", "A\n  < B"), ("B.tree", "B : loop\n  < A"), ("styles.tree", "loop : loop"));
        Assert.That(errors, Has.Length.EqualTo(2));
        Assert.That(errors, Has.Some.Contain("B.tree:2: 5: A contains the template that stands here").And.Some.Contain("styles.tree:1: 8: the style loop contains itself"));
    }

    [Test]
    public void The_rest_of_a_file_is_built_in_spite_of_its_mistakes()
    {
        using var stage = new Stage();
        SceneObject o = Resources.Read("A | Holder Number=x Text=y\n  B wrong\n    BelowB\n  C");
        Assert.That(o.GetComponent<Holder>()!.Text, Is.EqualTo("y"));
        Assert.That(o.Transform.Children.Select(static c => c.Name), Is.EqualTo(["B", "C"]));
        Assert.That(o.Transform.Find("B/BelowB"), Is.Not.Null);
        Assert.That(stage.TakeErrors(), Has.Length.EqualTo(2));
    }

    [Test]
    public void Every_kind_of_broken_file_is_named_and_leaves_something_to_go_on_with()
    {
        using var stage = new Stage();
        string[] files = ["a.tree", "a.png", "a.ogg", "a.font", "a.mesh", "a.mat", "a.sprite", "a.texture"];
        using var content = new ContentFolder([.. files.Select(static f => (f, "?"))]);
        Assert.That(Resources.Load<SceneObject>("a"), Is.Not.Null);
        Assert.That(Resources.Load<Texture>("a"), Is.Not.Null);
        Assert.That(Resources.Load<Sprite>("a"), Is.Not.Null);
        Assert.That(Resources.Load<AudioClip>("a"), Is.Not.Null);
        Assert.That(Resources.Load<Mesh>("a"), Is.Not.Null);
        Assert.That(Resources.Load<Material>("a"), Is.Not.Null);
        Assert.That(Resources.Load<Font>("a"), Is.Null, "labels take the usual one");
        string[] errors = stage.TakeErrors();
        foreach (string file in files.Where(static f => f != "a.png")) Assert.That(errors, Has.Some.StartWith(file));      // the picture's settings come first
    }

    [Test]
    public void A_broken_or_missing_picture_is_named_and_shows_as_a_placeholder()
    {
        using var stage = new Stage();
        using var content =
            new ContentFolder(("sprites/bad.png", "no picture"), ("A.tree", "A | Image Sprite=bad\n  B | Image Sprite=none_such"));
        SceneObject o = Resources.Load<SceneObject>("A")!;
        Assert.That(o.GetComponent<Image>()!.Sprite!.Texture.Width, Is.Positive);
        Assert.That(o.Transform.GetChild(0).GetComponent<Image>()!.Sprite, Is.Not.Null);
        Assert.That(stage.TakeErrors(), Has.Some.Contain("sprites/bad.png: this is no picture, or a broken one").And.Some.Contain("A.tree:2: 20: there is no Sprite none_such"));
    }
}
