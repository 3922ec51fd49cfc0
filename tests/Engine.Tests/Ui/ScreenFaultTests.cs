/*
 * Checks the faults that ShownObjects.Faults reports for a screen: texts cut short, cut off,
 * covered or written over each other, and lists with nothing in them. Begin sets up a stage of 400
 * x 400 with a canvas and a title before each test, and End disposes of the stage. A test adds its
 * objects and calls Look, which steps the stage and returns the faults as text.
 */
using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests.Ui;

/// <summary>What a look at the screen finds fault with.</summary>
public sealed class ScreenFaultTests
{
    private Stage _stage = null!;
    private Canvas _canvas = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new Stage(400, 400);
        _canvas = Screens.OpenCanvas();
        // At height 150 it is clear of what the tests put around the middle, so it adds no fault
        // of its own.
        Label("Title", "Harbour", 0, 150);
    }

    [TearDown]
    public void End() => _stage.Dispose();

    /// <summary>
    /// At 90 the name does not fit even though it may shrink. At x = 180 it spans 80 to 280, while
    /// the screen ends 200 from its middle.
    /// </summary>
    [TestCase(200, 0, null)]
    [TestCase(90, 0, "canvas/Name \"Harbourmaster\" is cut short")]
    [TestCase(200, 180, "canvas/Name \"Harbourmaster\" is cut off")]
    public void A_text_of_which_a_part_is_missing(float width, float x, string? fault)
    {
        TextLabel name = Label("Name", "Harbourmaster", x, 0, width);
        (name.Shrinks, name.WrapHorizontal) = (true, false);
        Assert.That(Look(), Is.EqualTo(fault));
    }

    [Test]
    public void Texts_below_something_and_over_each_other()
    {
        Label("Name", "Harbourmaster");
        // Added after the name and centred like it, so it is drawn over the text.
        var button = Screens.Add<Image>(_canvas, 100, 40, "Button");
        Assert.That(Look(), Is.EqualTo("canvas/Name \"Harbourmaster\" lies below canvas/Button"));

        // The group alone makes the difference; the button still covers the name.
        button.SceneObject.AddComponent<CanvasGroup>();
        Assert.That(Look(), Is.Null, "a window may cover what lies behind it");

        Label("Rank", "S9");
        Assert.That(Look(), Is.EqualTo("canvas/Name \"Harbourmaster\" and canvas/Rank \"S9\" are written over each other"));
    }

    [Test]
    public void A_list_without_rows_and_without_a_word()
    {
        var list = Screens.Add<ScrollView>(_canvas, 300, 200, "List");
        list.Content = Screens.Box(list, 300, 0, "Content");
        Assert.That(Look(), Is.EqualTo("canvas/List is empty without a word"));

        // A child of the canvas and not of the list: it is enough that the words stand within the
        // list's area.
        Label("Nothing", "Nobody yet");
        Assert.That(Look(), Is.Null);
    }

    /// <summary>
    /// Null when there is no fault. All faults are joined, so one more than expected fails the
    /// comparison too.
    /// </summary>
    private string? Look()
    {
        _stage.Step();
        return ShownObjects.Faults() is { Count: > 0 } faults ? string.Join('\n', faults) : null;
    }

    /// <summary>
    /// The name is set afterwards because the faults call objects by their path, such as
    /// canvas/Name.
    /// </summary>
    private TextLabel Label(string name, string text, float x = 0, float y = 0, float width = 200)
    {
        TextLabel label = Screens.Label(_canvas, text, width, 30);
        label.SceneObject.Name = name;
        label.RectTransform.AnchoredPosition = new Vector2(x, y);
        return label;
    }
}
