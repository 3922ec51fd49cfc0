/*
 * Exercises independent helpers for numbers, texts, copying, scene objects, rendering, geometry
 * and input. Each test gets a new stage, which is disposed afterwards, because many of the helpers
 * work on live scene objects or need frames to pass. Expected values are literals worked out by
 * hand. Child and Named build the small hierarchies and materials that several tests need.
 */
namespace Game.Tests;

/// <summary>The small chores of <see cref="YbUtility"/>.</summary>
public sealed class UtilityTests
{
    private Stage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new Stage();

    [TearDown]
    public void End() => _stage.Dispose();

    /// <summary>
    /// Both limits belong to the range, so 0 to 4 has a period of 5: 7 becomes 2, and -6 becomes 4
    /// after two rounds. When the limits are equal the value comes back unchanged.
    /// </summary>
    [TestCase(0, 4, -1, 4)]
    [TestCase(0, 4, -6, 4)]
    [TestCase(0, 4, 5, 0)]
    [TestCase(0, 4, 7, 2)]
    [TestCase(0, 4, 3, 3)]
    [TestCase(3, 3, 9, 9)]
    public void Index_runs_round(int min, int max, int value, int expected) =>
        Assert.That(YbUtility.LimitLoopIndex(min, max, value), Is.EqualTo(expected));

    /// <summary>
    /// From 0 to 1 the period is 2, so 2.25 becomes 0.25 and -1.25 becomes 0.75. Values half a unit
    /// outside the limits are left as they are.
    /// </summary>
    [TestCase(1.5f, 1.5f)]
    [TestCase(2.25f, 0.25f)]
    [TestCase(-0.5f, -0.5f)]
    [TestCase(-1.25f, 0.75f)]
    public void Float_runs_round_with_a_period_of_one_more(float value, float expected) =>
        Assert.That(YbUtility.LimitLoopFloat(value, 0, 1), Is.EqualTo(expected));

    [Test]
    public void Time_runs_out_and_goes_on_below_zero()
    {
        float left = 0.1f;
        // Each call takes its step off the same variable, so the order counts: 0.05 is left, then
        // 0, then -0.1. Reaching zero exactly already counts as run out.
        Assert.That(!YbUtility.UpdateElapsedTime(ref left, 0.05f)
            && YbUtility.UpdateElapsedTime(ref left, 0.05f)
            && YbUtility.UpdateElapsedTime(ref left, 0.1f));
        Assert.That(left, Is.EqualTo(-0.1f).Within(1e-6f));
    }

    [Test]
    public void Characters_become_one_byte_or_two()
    {
        // The character is U+3042. One byte keeps just the low half, 0x42, so the text cannot be
        // regained from it; two bytes put the low half first.
        Assert.That(YbUtility.ConvertStrToBytes("あ", YbUtility.ByteSize.One), Is.EqualTo(new byte[] { 0x42 }));
        Assert.That(YbUtility.ConvertStrToBytes("あ", YbUtility.ByteSize.Two), Is.EqualTo(new byte[] { 0x42, 0x30 }));
        // The third byte has no partner and is dropped.
        Assert.That(YbUtility.ConvertBytesToStr([0x42, 0x30, 0x41], YbUtility.ByteSize.Two), Is.EqualTo("あ"));
        Assert.That(YbUtility.ConvertBytesToStr([0x42, 0xE9], YbUtility.ByteSize.One), Is.EqualTo("Bé"));
    }

    [Test]
    public void Texts_are_cut_into_rows_of_tokens()
    {
        // Comma, space and carriage return each separate, so ", " leaves an empty token between a
        // and b, and the line's end leaves one after b. A line that starts with # is skipped, as
        // is one whose tokens are all empty; after leading spaces the # is an ordinary token.
        List<string[]>? rows = YbUtility.SplitFileToTokenList("a, b\r\n#no\n , \n  #kept\nc");
        Assert.That(rows, Is.EqualTo(new string[][] { ["a", "", "b", ""], ["", "", "#kept"], ["c"] }));
        // When no row remains the result is null, not an empty list.
        Assert.That(YbUtility.SplitFileToTokenList("#only\n\n,,"), Is.Null);
        // With the separators given, the space stays inside its token, and the comment mark counts
        // at the start of a line alone.
        Assert.That(YbUtility.SplitFileToTokenList(new TextAsset("a b;//c"), [';'], "//"), Is.EqualTo(new string[][] { ["a b", "//c"] }));
        Assert.That(YbUtility.ToUcc("HERO_NAME  two"), Is.EqualTo("HeroNameTwo"));
        Assert.That(YbUtility.GetCombinedListDelimiter([1, 2], "/", true), Is.EqualTo("1/2/"));
    }

    /// <summary>
    /// Brings together what a deep copy has to cope with: a two-dimensional array, lists inside a
    /// dictionary, and a tuple whose reference can close a circle.
    /// </summary>
    private sealed class Node
    {
        public int[,] Grid = { { 1, 2 }, { 3, 4 } };
        public Dictionary<string, List<Node>> Next = [];
        public (string Name, Node? Back) Pair;
    }

    [Test]
    public void Copy_shares_nothing_with_its_source()
    {
        var source = new Node { Pair = ("a", null) };
        var next = new Node { Pair = ("b", source) };
        // Source leads to next and next leads back to source, so the copying must remember what it
        // has already copied or it would not end.
        source.Next["x"] = [next];
        Node copy = YbUtility.Clone(source);
        // The source is changed after the copy was made; a shared array or list would show the 9
        // or come up empty.
        next.Grid[1, 1] = 9;
        source.Next["x"].Clear();
        Node copiedNext = copy.Next["x"][0];
        // The way back must lead to the copy itself, not to the source or to a second copy.
        Assert.That((copiedNext.Grid[1, 1], copiedNext.Pair.Name, ReferenceEquals(copiedNext.Pair.Back, copy), ReferenceEquals(copy, source)), Is.EqualTo((4, "b", true, false)));
        // Scene objects are refused with an exception instead of being copied field by field.
        Assert.That(() => YbUtility.Clone(new SceneObject("o")), Throws.TypeOf<NotSupportedException>());
    }

    [Test]
    public void Protocol_records_can_be_copied()
    {
        var source = new structure.Position { x = 1 };
        List<structure.Position> copy = YbUtility.Clone(new List<structure.Position> { source });
        source.x = 2;
        Assert.That(copy[0].x, Is.EqualTo(1));
    }

    [Test]
    public void Search_takes_a_direct_child_first()
    {
        var root = new SceneObject("Root");
        // First is added before the direct child, so a plain depth-first search would meet the
        // deeper Wanted sooner.
        SceneObject first = Child(root, "First"), deep = Child(first, "Wanted"), direct = Child(root, "Wanted");
        Assert.That(YbUtility.GetSceneObjectByName(root, "Wanted") == direct);
        EngineObject.DestroyNow(direct);
        Assert.That(YbUtility.GetSceneObjectByName(root, "Wanted") == deep);
        Assert.That(YbUtility.GetSceneObjectByName(root, "First/Wanted") == deep);
        // The search covers what lies below the root, not the root itself.
        Assert.That(YbUtility.GetSceneObjectTransform(root.Transform, "Root") == null);
        Assert.That(deep.Transform.GetHierarchyPath(), Is.EqualTo("Root/First/Wanted"));
    }

    [Test]
    public void Destroyed_is_not_the_same_as_none()
    {
        var o = new SceneObject("o");
        Assert.That(YbUtility.IsSceneObjectDestroyed(o) || YbUtility.IsSceneObjectDestroyed(null), Is.False);
        YbUtility.DestroySceneObjectList([o]);
        YbUtility.DestroySceneObject(null, 0);
        // The destruction takes effect with the step, so the check has to come after it. The null
        // passed above is simply accepted.
        _stage.Step();
        Assert.That(YbUtility.IsSceneObjectDestroyed(o));
    }

    [Test]
    public void Hidden_main_model_of_a_hero_stays_hidden()
    {
        var hero = new SceneObject("Hero");
        var main = Child(hero, "hero_main").AddComponent<SkinnedMeshRenderer>();
        var weapon = Child(hero, "weapon").AddComponent<MeshRenderer>();
        var other = Child(hero, "other").AddComponent<MeshRenderer>();
        // While the substitute model is in use, the main renderer must not come back, or two
        // models would show at once.
        var substitute = hero.AddComponent<KyBattleHeroSubstituteControl>();
        (substitute.mainHeroRenderer, substitute.isUsingSubModel) = (main, true);
        // The list names renderers to leave alone; "oth", a part of the name, is enough to spare
        // "other".
        YbUtility.SetRendererEnable(hero, false, ["oth"]);
        Assert.That((main.Enabled, weapon.Enabled, other.Enabled), Is.EqualTo((false, false, true)));
        YbUtility.SetRendererEnable(hero, true);
        Assert.That((main.Enabled, weapon.Enabled), Is.EqualTo((false, true)));
        // Changing the flag alone does not show the main model; the renderers have to be enabled
        // once more.
        substitute.isUsingSubModel = false;
        YbUtility.SetRendererEnable(hero, true);
        Assert.That(main.Enabled);
    }

    [Test]
    public void Particles_take_a_colour_and_keep_their_alpha()
    {
        var particle = new SceneObject("p").AddComponent<ParticleSystem>();
        (particle.StartColor, particle.StartColorTo) = (new Color(1, 1, 1, 0.5f), Color.Red);
        YbUtility.SetParticleColor(particle.SceneObject, new Color(0, 1, 0, 0));
        Assert.That((particle.StartColor, particle.StartColorTo), Is.EqualTo((new Color(0, 1, 0, 0.5f), (Color?)null)));
    }

    [Test]
    public void Materials_are_found_by_their_names()
    {
        var renderer = new SceneObject("r").AddComponent<MeshRenderer>();
        Material body = Named("hero_body"), face = Named("hero_a_b_c_face");
        renderer.SharedMaterials = [body, face];
        Material? found = YbUtility.GetMaterialSurfix(renderer.SceneObject, "_face");
        // The result is neither null nor the shared material but an instance that now sits in the
        // renderer's second place, so changing it leaves face untouched.
        Assert.That(found != null && found != face && found == renderer.SharedMaterials[1]);
        Assert.That(YbUtility.GetMaterialSurfix(renderer.SceneObject, "_hand") == null);
        // A material alone in the list is taken whatever its name; beside body, face loses, and
        // two of face give no answer.
        Assert.That(YbUtility.GetMainMaterialForHero([face]) == face && YbUtility.GetMainMaterialForHero([face, body]) == body);
        Assert.That(YbUtility.GetMainMaterialForHero([face, face]) == null);
    }

    [Test]
    public void Nearest_point_lies_on_the_line_or_the_segment()
    {
        // The point lies past b, so its foot on the endless line is x = 5, while the segment ends
        // at x = 2.
        Vector3 a = new(0, 0, 0), b = new(2, 0, 0), beyond = new(5, 3, 0);
        Assert.That(YbUtility.NearestPointOnLine(a, b, beyond, true), Is.EqualTo(b));
        Assert.That(YbUtility.NearestPointOnLine(a, b, beyond, false), Is.EqualTo(new Vector3(5, 0, 0)));
        // With both ends equal there is no direction to project on, and the point itself is
        // returned.
        Assert.That(YbUtility.NearestPointOnLine(b, b, beyond, false), Is.EqualTo(b));
        Assert.That(YbUtility.LineToPointDistance(a, b, beyond, false), Is.EqualTo(3));
    }

    [Test]
    public void Picture_of_another_shape_has_bands()
    {
        // The screen is half as wide as it is high. A square picture takes 1000 of the 2000 rows,
        // leaving a quarter above and below; a 1:4 picture is 500 wide and leaves a quarter on
        // each side.
        Application.SetScreen(1000, 2000);
        Assert.That(YbUtility.CalcAspectRect(1, 1), Is.EqualTo(new Rect(0, 0.25f, 1, 0.5f)));
        Assert.That(YbUtility.CalcAspectRect(1, 4), Is.EqualTo(new Rect(0.25f, 0, 0.5f, 1)));
    }

    [Test]
    public void Colours_come_from_texts_and_numbers()
    {
        Assert.That(YbUtility.StringToRgba("ff8000FF"), Is.EqualTo(new Color(1, 128 / 255f, 0, 1)));
        Assert.That((YbUtility.StringToRgba(""), YbUtility.StringToRgba("nonsense")), Is.EqualTo((Color.Clear, Color.Clear)));
        // The lowest byte is the alpha, so 0x80 gives 128 / 255.
        Assert.That(YbUtility.HexToColor(0xFF000080).A, Is.EqualTo(128 / 255f).Within(1e-6f));
        // Parts above 255 are limited, so 300 counts as full red.
        Assert.That(YbUtility.IntToColor(300, -5, 0).R, Is.EqualTo(1).Within(1e-6f));
    }

    /// <summary>
    /// The model's number decides, and a higher one is not enough: iPhone12,8 has no notch while
    /// iPhone10,3 has.
    /// </summary>
    [TestCase("iPhone10,3", true)]
    [TestCase("iPhone10,1", false)]
    [TestCase("iPhone12,8", false)]
    [TestCase("iPad4,1", false)]
    [TestCase("Desktop", false)]
    public void Notch_is_guessed_before_the_texts_are_there(string model, bool expected)
    {
        string before = Application.DeviceModel;
        Application.DeviceModel = model;
        Assert.That(YbUtility.IsIphoneX(), Is.EqualTo(expected));
        Application.DeviceModel = before;
    }

    [Test]
    public void Back_key_counts_in_the_frame_in_which_it_goes_down()
    {
        // The fed event is seen in the next step. One frame later the answer is false although no
        // release was fed.
        Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)Key.Escape));
        _stage.Step();
        Assert.That(YbUtility.IsPushAndroidBackKey());
        _stage.Step();
        Assert.That(YbUtility.IsPushAndroidBackKey(), Is.False);
    }

    [Test]
    public void New_message_takes_the_place_of_the_old_one_and_goes_by_itself()
    {
        YbUtility.ShowToastMessage("first");
        YbUtility.ShowToastMessage("second");
        List<TextLabel> labels = SceneObject.FindAll<TextLabel>();
        Assert.That(labels.Select(static label => label.Text), Is.EqualTo(new[] { "second" }));
        // The message must vanish even while game time stands still; seventy frames are a little
        // over two seconds.
        Time.Scale = 0;
        _stage.Step(70);
        Assert.That(SceneObject.FindFirst<TextLabel>() == null);
    }

    private static SceneObject Child(SceneObject parent, string name)
    {
        var child = new SceneObject(name);
        child.Transform.SetParent(parent.Transform);
        return child;
    }

    private static Material Named(string name) => new(Shader.Stage) { Name = name };
}
