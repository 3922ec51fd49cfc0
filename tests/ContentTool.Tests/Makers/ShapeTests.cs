using Engine;
using Engine.Testing;

namespace Vandrix.ContentTool.Tests.Makers;

/// <summary>What recipes make of the general shapes: props, extra bones, costumes and companions.</summary>
public sealed class ShapeTests
{
    private readonly IReadOnlyList<string> _folders = Resources.Folders;

    [TearDown] public void End() => Resources.Folders = _folders;

    /// <summary>A surface that is open, or inside out, encloses another volume.</summary>
    [TestCase("box wood size=1,2,3", 48)]
    [TestCase("box wood size=1 at=5,0,0 mirror=x times=3 step=0,4,0", 48)]
    [TestCase("ball wood size=1 axis=z", 4.19f)]
    [TestCase("lathe wood rings=0,1/2,1", 6.28f)]
    [TestCase("lathe wood rings=2,1/0,1 arc=0,270", 4.71f)]
    [TestCase("lathe wood rings=0,2/2,2/2,1/1,1", 21.99f)]
    [TestCase("rod wood path=0,0,0/0,0,20 r=1", 62.8f)]
    [TestCase("hoop wood r=5 thick=1 at=0,9,0 round=2 about=x", 197.4f)]
    [TestCase("plate wood outline=0,0/2,0/2,2/1,2/1,1/0,1 both=1 thick=.5", 6)]
    [TestCase("plate wood outline=0,1/1,1/1,2/2,2/2,0/0,0 thick=.5", 3)]
    public void Shapes_enclose_what_they_should(string line, float volume)
    {
        var mistakes = new Mistakes();
        Model model = new Thing(new Recipe("thing", line, mistakes), 1).Model;
        Vector3 Corner(int index) => model.Vertices[index].Position;
        float enclosed = model.Triangles.Chunk(3).Sum(t => Vector3.Dot(Corner(t[0]), Vector3.Cross(Corner(t[1]), Corner(t[2])))) / 6;
        Assert.That(mistakes.All, Is.Empty);
        Assert.That(enclosed, Is.EqualTo(volume).Within(5).Percent);
    }

    [TestCase("ball wood", "a shape needs an \"on\"")]
    [TestCase("on bak", "no place \"bak\" (back?)")]
    [TestCase("on back bone=Head", "there is a \"Head\" already")]
    [TestCase("on back\nball wod", "no colour \"wod\"")]
    [TestCase("on back\nball wood size=1,2", "a size is one number, or three")]
    [TestCase("on back\nrod wood path=0,0/1,1", "path needs at least 2 places of 3 numbers")]
    [TestCase("on back\nlathe wood", "rings needs at least 2 places")]
    [TestCase("on back\nplate wood outline=0,0/1,1/1,0/0,1", "the outline crosses itself")]
    [TestCase("prop shapes hold=staf", "no \"staf\" (staff?)")]
    [TestCase("costume 1 skin=#000000", "skin is the same in all costumes")]
    [TestCase("costume 1\ncostume 1", "each costume has a number of its own")]
    public void Mistakes_are_told(string lines, string told)
    {
        var mistakes = new Mistakes();
        var recipe = new Recipe("hero", lines, mistakes);
        _ = new Figure(recipe);
        Costume.AllOf(recipe);
        Assert.That(mistakes.All.Select(static mistake => mistake.ToString()), Has.Exactly(1).Items.And.All.Contains(told));
    }

    [Test]
    public void A_costume_is_the_everyday_mesh_in_the_colours_that_its_palette_would_give()
    {
        using var content = new SmallContent();
        string recipe = content.Read("heroes/xx00.txt") + "\non back\nball main:-0.3 size=.2";
        content.Write("heroes/xx00.txt", recipe + "\ncostume 4 main=#f0a020");
        content.Write("heroes/yy00.txt", recipe.Replace("main=#3f9a86", "main=#f0a020"));
        using Stage stage = Built(content);
        Mesh everyday = Resources.Load<Mesh>("xx00")!, costume = Resources.Load<Mesh>("xx00_04")!, remade = Resources.Load<Mesh>("yy00")!;
        static byte[] Colours(Mesh mesh) => [.. mesh.Corners.SelectMany(static corner => BitConverter.GetBytes(corner.Color))];
        Assert.That(Colours(costume), Is.EqualTo(Colours(remade)).Within(1).And.Not.EqualTo(Colours(everyday)));
        Assert.That(costume.BoneNames, Is.EqualTo(everyday.BoneNames));
        Assert.That(content.BuiltFiles().Keys, Has.Member("Hero/xx00_04.tree").And.Member("Hero/ui_game_face_xx00_04.png"));
    }

    [Test]
    public void Extra_bones_follow_their_parents_and_the_pose_and_hidden_ones_stay_without_size()
    {
        using var content = new SmallContent();
        content.Write("heroes/xx00.txt", content.Read("heroes/xx00.txt") + "\non crown bone=hat\non hat bone=bird at=0,1,0 hidden=1");
        content.Write("clips/hero.txt", content.Read("clips/hero.txt").Replace("hip+=0,-.02", "own1=0,0,0,0,.5,0"));
        using Stage stage = Built(content);
        SceneObject hero = EngineObject.Copy(Resources.Load<SceneObject>("figures/xx00_model")!);
        Transform bird = Bone(hero, "bird");
        float Height(float passes) => PlaceAt(hero, "Idle", passes, bird).Y;
        Assert.That(Height(0.6f) - Height(0.1f), Is.EqualTo(0.5f).Within(0.01f));
        Assert.That(bird.LocalScale, Is.EqualTo(Vector3.Zero));
    }

    [Test]
    public void A_thing_plays_its_clips_on_its_own_bones()
    {
        using var content = new SmallContent();
        content.Write("things/xx00_mill.txt", """
            on   Root bone=Hub at=0,1,0
            on   Hub bone=Tip at=0,0,2
            ball wood size=.1
            clip rest frames=4 loop=1
            clip swing frames=10
            key  at=0
            key  at=5 Hub=90
            key  at=10 Root=0,0,0,0,3,0
            """);
        using Stage stage = Built(content);
        SceneObject mill = EngineObject.Copy(Resources.Load<SceneObject>("figures/xx00_mill")!);
        Transform tip = Bone(mill, "Tip");
        Assert.That(Vector3.Distance(PlaceAt(mill, "rest", 0.5f, tip), new Vector3(0, 1, 2)), Is.LessThan(0.01f));
        Assert.That(Vector3.Distance(PlaceAt(mill, "swing", 0.999f, tip), new Vector3(-2, 4, 0)), Is.LessThan(0.01f), "to its left");
    }

    private static Stage Built(SmallContent content)
    {
        Assert.That(content.Build().Run(), Is.Empty);
        Resources.Folders = [content.Authored, content.Built];
        return new Stage();
    }

    private static Transform Bone(SceneObject figure, string name) =>
        figure.GetComponentsInChildren<Transform>().Single(bone => bone.Name == name);

    private static Vector3 PlaceAt(SceneObject figure, string state, float passes, Transform bone)
    {
        Animator animator = figure.GetComponent<Animator>()!;
        animator.Play(state, 0, passes);
        animator.Evaluate(0);
        return bone.Position;
    }
}
