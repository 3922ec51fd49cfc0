/*
 * Tests a scroll guide, a paginator and a tween player, which all act on other widgets. Add and
 * Scroll build those on a canvas with known sizes, mostly 400 by 400, and the tests then link them
 * by fields and step the stage. The frame counts are chosen against fades and tweens at 30 frames
 * a second.
 */
using Main.Common;

namespace Game.Tests;

/// <summary>Guides, pages and movements around other widgets.</summary>
public sealed class SmallPanelTests
{
    private Stage _stage = null!;
    private SceneObject _canvas = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new Stage();
        _canvas = new SceneObject("Canvas", typeof(Canvas), typeof(GraphicRaycaster));
    }

    [TearDown]
    public void End() => _stage.Dispose();

    private T Add<T>(Transform? parent = null, float width = 400, float height = 400) where T : Component
    {
        var made = new SceneObject(typeof(T).Name, typeof(RectTransform));
        // A missing parent means the canvas. Parent and size are set before the component is
        // added, so it wakes with its final size.
        made.Transform.SetParent(parent == null ? _canvas.Transform : parent, keepWorldPlacement: false);
        ((RectTransform)made.Transform).SizeDelta = new Vector2(width, height);
        return made.AddComponent<T>();
    }

    private ScrollView Scroll(float height)
    {
        var view = Add<ScrollView>();
        view.Content = (RectTransform)Add<Image>(view.Transform, 400, height).Transform;
        // Anchors and pivot at the top edge make the content hang down from the top of the view.
        // With a height of 1000 in a view of 400, 600 are left to scroll.
        view.Content.AnchorMin = view.Content.AnchorMax = view.Content.Pivot = new Vector2(0.5f, 1);
        return view;
    }

    [Test]
    public void Guide_shows_that_there_is_more_below_and_steps_back_while_the_view_moves()
    {
        ScrollView view = Scroll(1000);
        CanvasGroup group = Add<CanvasGroup>();
        var guide = group.SceneObject.AddComponent<BottomScrollGuide>();
        (guide.scrollRect, guide.container) = (view, (RectTransform)view.Transform);
        _stage.Step(15);
        Assert.That(group.Alpha, Is.EqualTo(1));
        // Speed alone hides the guide, although there is still more below. The 12 frames, 0.4
        // seconds, leave time for the fade.
        view.Velocity = new Vector2(0, 200);
        _stage.Step(12);
        Assert.That(group.Alpha, Is.Zero);
        view.StopMovement();
        _stage.Step(12);
        Assert.That(group.Alpha, Is.EqualTo(1));
        // Zero is the lower end of the content, where nothing is left to point at.
        view.VerticalNormalizedPosition = 0;
        _stage.Step(12);
        Assert.That(group.Alpha, Is.Zero, "the end");
    }

    [TestCase(0, false, true)]
    [TestCase(1, true, true)]
    [TestCase(2, true, false)]
    public void Arrows_of_pages_stay_and_are_switched_off_at_the_ends(int page, bool hasPrev, bool hasNext)
    {
        ScrollView view = Scroll(400);
        view.Content!.SceneObject.AddComponent<ColumnLayout>();
        // Three images, each as high as the view, make pages 0 to 2.
        for (int i = 0; i < 3; i++) Add<Image>(view.Content);
        Button prev = Add<Button>(), next = Add<Button>();
        var pages = view.SceneObject.AddComponent<CustomPaginator>();
        (pages.ScrollView, pages.PrevPage, pages.NextPage) = (view, prev.SceneObject, next.SceneObject);
        _stage.Step(2);
        pages.GoToPage(page, true);
        // Both arrows stay active at the ends, and only Interactable changes.
        Assert.That((prev.SceneObject.ActiveSelf, next.SceneObject.ActiveSelf, prev.Interactable, next.Interactable),
            Is.EqualTo((true, true, hasPrev, hasNext)));
    }

    [Test]
    public void Played_tweens_show_their_object_until_the_last_one_has_ended()
    {
        Image shown = Add<Image>();
        // The tweens last 3 and 9 frames. The check after 6 falls between their ends, and the one
        // after 12 comes when both are over.
        foreach (float seconds in new[] { 0.1f, 0.3f }) shown.SceneObject.AddComponent<AlphaTween>().Duration = seconds;
        var made = new SceneObject("Play");
        // Inactive until targetImage is set, because waking up already hides the target.
        made.SetActive(false);
        var play = made.AddComponent<PlayTweeners>();
        play.targetImage = shown.SceneObject;
        made.SetActive(true);
        Assert.That(shown.SceneObject.ActiveSelf, Is.False);
        play.Play();
        _stage.Step(6);
        Assert.That(shown.SceneObject.ActiveSelf);
        _stage.Step(6);
        Assert.That(shown.SceneObject.ActiveSelf, Is.False);
    }
}
