/*
 * Plays scripts without frame numbers and random input against a small canvas, and checks what was
 * clicked or why it failed. Both rows have the same object names and differ only in their labels,
 * so a script must tell them apart by text. The buttons write the row's name into _clicks. The
 * cover is added last, lies above both rows and takes their touches once a test switches it on.
 */
using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests;

/// <summary>Walks and the monkey, on two rows with a button each.</summary>
public sealed class WalkTests
{
    private readonly List<string> _clicks = [];
    private Stage _stage = null!;
    private SceneObject _canvas = null!, _cover = null!;

    [SetUp]
    public void Begin()
    {
        _clicks.Clear();
        _stage = new Stage(400, 400);
        _canvas = new SceneObject("Canvas", typeof(RectTransform), typeof(Canvas), typeof(GraphicRaycaster));
        AddRow("Ann", 100);
        AddRow("Bob", -100);
        _cover = Add<Image>(_canvas, "Cover", default, 400).SceneObject;
        _cover.SetActive(false);
    }

    [TearDown]
    public void End() => _stage.Dispose();

    [TestCase("tap Pick", "Ann")]
    [TestCase("tap Bob/Pick", "Bob")]
    [TestCase("tap Canvas/Row/Pick Bob", "Bob")]
    [TestCase("tap @second/Pick\nhold 20 Ann/Pick", "Bob Ann")]
    public void A_walk_taps_what_it_names(string script, string clicks) =>
        Assert.That((Run(script), string.Join(' ', _clicks)), Is.EqualTo(((string?)null, clicks)));

    /// <summary>
    /// The failure begins with the number of its line and the line itself. The tap added at the end
    /// aims at Ann's button, which the cover shields here.
    /// </summary>
    [TestCase("wait 2\ntap Pick within 5", "2: tap Pick within 5: Canvas/Cover takes the touch")]
    [TestCase("until Cover\nuntil Cy within 5", "2: until Cy within 5: it is not shown")]
    [TestCase("gone Cover within 5", "1: gone Cover within 5: it is still shown")]
    public void A_walk_fails_at_the_line_that_cannot_be_done(string script, string failure)
    {
        _cover.SetActive(true);
        Assert.That(Run(script + "\ntap 200 100"), Does.StartWith(failure));
        Assert.That(_clicks, Is.Empty);
    }

    [TestCase(InputDevice.Keyboard)]
    [TestCase(InputDevice.Gamepad)]
    public void A_walk_by_keys_leads_the_focus_and_fails_at_what_only_a_finger_can_press(InputDevice device)
    {
        _canvas.AddComponent<FocusArea>();
        // Cover is switched off here, so the walk can only succeed if lines for a finger are
        // passed over when keys are used.
        Assert.That((Run("tap Bob/Pick\ntap Ann/Pick\nfinger: tap Cover\nkeys: wait 1", device), string.Join(' ', _clicks)),
            Is.EqualTo(((string?)null, "Bob Ann")));
        // Find gives the first Pick, which is Ann's; without focus, keys cannot reach it.
        SceneObject.Find("Pick")!.GetComponent<Button>()!.TakesFocus = false;
        Assert.That(Run("tap Ann/Pick", device), Does.Contain("only a finger"));
    }

    [Test]
    public void What_is_faded_out_is_gone()
    {
        _cover.SetActive(true);
        // The cover stays switched on, so the walk must look at its alpha to call it gone.
        _cover.AddComponent<CanvasGroup>().Alpha = 0;
        Assert.That(Run("gone Cover within 1"), Is.Null);
    }

    [Test]
    public void The_monkey_fails_on_input_that_stays_blocked()
    {
        SceneObject.Find("Pick")!.GetComponent<Button>()!.Click.Add(() => _cover.SetActive(true));
        Assert.That(() => new Monkey(_stage, 1).Play(100), Throws.InvalidOperationException.With.Message.Contains("can be pressed"));
    }

    [Test]
    public void The_monkey_fails_on_an_error_and_tells_what_it_did()
    {
        SceneObject.Find("Pick")!.GetComponent<Button>()!.Click.Add(static () => Log.Error("broken"));
        // (?s) lets the dot run over line breaks, since the error comes first and the steps that
        // led to it follow.
        Assert.That(() => new Monkey(_stage, 1).Play(100), Throws.InvalidOperationException.With.Message.Match("(?s)broken.*Row/Pick"));
    }

    /// <summary>
    /// Plays a walk to its end and returns its failure, or null if every line was done. The script
    /// is fed before each step, and the loop has no limit of its own, so the walk itself has to
    /// end.
    /// </summary>
    private string? Run(string text, InputDevice device = InputDevice.Touch)
    {
        var script = InputScript.Parse(text, static _ => "Bob");
        script.Walk!.UseKeys(device, static _ => null);
        for (int frame = 1; !script.Walk!.IsOver; frame++)
        {
            script.Feed(frame);
            _stage.Step();
        }
        return script.Walk.Failure;
    }

    private void AddRow(string name, float height)
    {
        SceneObject row = Add<Image>(_canvas, "Row", new Vector2(0, height), 150).SceneObject;
        Add<TextLabel>(row, "Name", new Vector2(-60, 0), 20).Text = name;
        SceneObject button = Add<Image>(row, "Pick", default, 60).SceneObject;
        button.AddComponent<Button>().Click.Add(() => _clicks.Add(name));
        Add<TextLabel>(button, "Text", default, 40).Text = $"Pick {name}";
    }

    private static T Add<T>(SceneObject parent, string name, Vector2 place, float size) where T : Graphic
    {
        // The RectTransform is given at creation because the cast below needs it.
        var added = new SceneObject(name, typeof(RectTransform));
        added.Transform.SetParent(parent.Transform, false);
        var rect = (RectTransform)added.Transform;
        rect.SizeDelta = new Vector2(size);
        rect.AnchoredPosition = place;
        return added.AddComponent<T>();
    }
}
