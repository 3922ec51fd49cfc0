/*
 * Tries the logger, its dump of objects, the paged log display, the small status overlays and the
 * developers' menu. The overlays are checked from outside: a label under "/Panels" is found by a
 * piece of its text, and a button is pressed by a tap at the place of its label. The log level is
 * static, so it is put back after each test.
 */
namespace Game.Tests;

/// <summary>The logger and the overlays that developers may place.</summary>
public sealed class DeveloperToolTests
{
    private Stage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new Stage();

    [TearDown]
    public void End()
    {
        // The level would otherwise carry over into later tests and change which lines they see.
        YbLogger.CurrentDebugLevel = YbLogger.EDebugLevel.ERROR;
        _stage.Dispose();
    }

    private static SceneObject Add<T>(string name) where T : Component
    {
        var o = new SceneObject(name, typeof(RectTransform));
        o.AddComponent<T>();
        return o;
    }

    /// <summary>
    /// A part of the text is enough, and the first label that has it is taken. "/Panels" has to
    /// exist already, so an overlay must have been built before this is called.
    /// </summary>
    private static TextLabel? Shown(string text) =>
        Array.Find(SceneObject.Find("/Panels")!.GetComponentsInChildren<TextLabel>(), label => label.Text.Contains(text));

    private static bool IsShown(string text) => Shown(text) != null;

    /// <summary>
    /// Goes through the real input instead of calling a handler; the button must be shown, or there
    /// is no place to tap.
    /// </summary>
    private void Press(string button)
    {
        Vector3 place = Shown(button)!.Transform.Position;
        _stage.Tap(new Vector2(place.X, place.Y));
    }

    /// <summary>
    /// At the level ERROR the first two lines vanish. Four remain: the error, two debug lines and
    /// the dump.
    /// </summary>
    [Test]
    public void Only_the_wanted_levels_are_logged_and_counted()
    {
        var lines = new List<string>();
        void Listen(string text, string stack, LogKind kind) => lines.Add($"{kind} {text}");
        Log.Written += Listen;
        YbLogger.Debug("hidden");
        YbLogger.Warning("hidden");
        YbLogger.Error("first");
        YbLogger.CurrentDebugLevel = YbLogger.EDebugLevel.DEBUG | YbLogger.EDebugLevel.ERROR;
        YbLogger.Debug("second");
        YbLogger.Debug("third");
        // Replaces the former flags instead of adding to them; the dump needs only its own.
        YbLogger.CurrentDebugLevel = YbLogger.EDebugLevel.BYTE_DUMP;
        YbLogger.DebugDump([0, 10, 255, 16], "bytes");
        Log.Written -= Listen;
        Assert.That((lines.Count, lines[0]), Is.EqualTo((4, "Error first")));
        Assert.That(LoggedErrors.Take(), Is.EqualTo(["first"]));
        // Bytes are written in hexadecimal without leading zeros: 10 becomes "a", 255 "ff" and 16
        // "10".
        Assert.That(lines[3], Is.EqualTo("Info bytes\n0 a ff 10 - "));
        // The number in the first parentheses of a debug line is a running count, so two lines in
        // a row differ by 1.
        Assert.That(int.Parse(lines[2].Split('(', ')')[1]) - int.Parse(lines[1].Split('(', ')')[1]), Is.EqualTo(1));
    }

    private sealed class Node
    {
        public string Name => "n";
        public int[] Numbers => [7];
        public Node? Next { get; set; }
        /// <summary>
        /// A getter that throws must not end the dump; the property is left out of it.
        /// </summary>
        public int Broken => throw new NotSupportedException();
    }

    [Test]
    public void Objects_are_written_as_a_tree()
    {
        Assert.That(YbLogger.var_dump_ret(new Node(), 0), Does.StartWith("Name = \"n\"\n|...Length = 1\n").And.Contain("|...Numbers[0] = 7\n").And.Contain("Next = null\n").And.Not.Contain("Broken"));
        var ring = new Node();
        ring.Next = ring;
        // Eleven pieces mean that "Next = " was written ten times: the dump of a ring ends at a
        // limit of depth instead of running on forever.
        Assert.That(YbLogger.var_dump_ret(ring, 0).Split("Next = ").Length, Is.EqualTo(11));
    }

    [Test]
    public void Pushed_lines_are_shown_page_by_page()
    {
        // With two lines to a page, three lines make two pages. The newest comes first: "three"
        // and "two" on the first page, "one" on the second.
        var display = new SceneObject("Display").AddComponent<YbLoggerDisplay>();
        (display.PageLineMax, display.PageMax) = (2, 3);
        foreach (string line in (string[])["one", "two", "three"]) display.Print(line);
        _stage.Step(2);
        Assert.That(IsShown("three\ntwo\n"));
        Press("next");
        Assert.That((IsShown("one\n"), IsShown("1 / 2")), Is.EqualTo((true, true)));
        // From page 2 the first press leads back to page 1, the second past the beginning to the
        // last page.
        Press("prev");
        Press("prev");
        Assert.That(IsShown("2 / 2"), "the pages go round");
        Press("pause");
        // What is printed during a pause is dropped and not kept for later.
        display.Print("lost");
        Press("next");
        Assert.That(IsShown("lost"), Is.False);
        display.Enabled = false;
        _stage.Step();
        Assert.That(IsShown("0 / 2"), Is.False);
    }

    [Test]
    public void Overlays_show_the_state_of_the_machine()
    {
        SceneObject status = Add<TextLabel>("Status"), memory = new("Memory");
        var display = status.AddComponent<DebugDispSystemStatus>();
        memory.AddComponent<YbMemoryProfiler>();
        _stage.Step(2);
        var label = status.GetComponent<TextLabel>()!;
        Assert.That((label.Text, IsShown("mono:")), Is.EqualTo(("Sleep Time: -2", true)));
        // The text goes in the same frame, while after switching on again it takes a step to
        // return.
        display.Enabled = false;
        Assert.That(label.Text, Is.Empty);
        display.Enabled = true;
        _stage.Step();
        Assert.That(label.Text, Is.EqualTo("Sleep Time: -2"));

        SceneObject area = Add<DispSafeArea>("Area");
        _stage.Step();
        var rect = (RectTransform)area.Transform;
        // Here the whole screen is usable, so the anchors span it from corner to corner.
        Assert.That((rect.AnchorMin, rect.AnchorMax), Is.EqualTo((Vector2.Zero, Vector2.One)));
    }

    /// <summary>
    /// Setting the switch to true has no effect, and neither has an entry that is registered and
    /// taken away again.
    /// </summary>
    [Test]
    public void The_developers_menu_never_opens()
    {
        new SceneObject("Menu").AddComponent<DebugMenu>();
        DebugMenu.IsActive = true;
        DebugMenu.Regist("entry", static () => true).Dispose();
        Assert.That(DebugMenu.IsActive, Is.False);
    }
}
