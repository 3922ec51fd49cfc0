/*
 * Checks where rectangles lie, how canvases take their size from the window or camera, and in
 * which order canvases and graphics are found. Tests build boxes and canvases with Screens, set
 * properties and read the result, mostly as world corners through Corners. Changes to a rectangle
 * are read back at once, while a CanvasScaler needs a step of the stage before its canvas has the
 * new size.
 */
using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests.Ui;

public sealed class RectTests
{
    /// <summary>
    /// GetWorldCorners fills four corners; index 0 is the lower left and 2 the upper right. Two
    /// corners describe the rectangle only as long as it is not rotated.
    /// </summary>
    private static (Vector2 LowerLeft, Vector2 UpperRight) Corners(RectTransform rect)
    {
        var corners = new Vector3[4];
        rect.GetWorldCorners(corners);
        return (new Vector2(corners[0].X, corners[0].Y), new Vector2(corners[2].X, corners[2].Y));
    }

    // In a parent of 200 x 100 about the world's origin: anchors, pivot, anchored position, size delta; then the corners.
    private static readonly float[][] s_placings =
    [
        [0, 0, 0, 0, /**/ 0.5f, 0.5f, /**/ 30, 20, /**/ 10, 10, /**/ -75, -35, -65, -25],
        [0, 0, 1, 1, /**/ 0.5f, 0.5f, /**/ 0, 0, /**/ -20, -10, /**/ -90, -45, 90, 45],
        [0, 1, 1, 1, /**/ 0.5f, 1, /**/ 0, -5, /**/ 0, 20, /**/ -100, 25, 100, 45],
        [0.25f, 0, 0.75f, 1, /**/ 0, 0, /**/ 2, 3, /**/ 4, -6, /**/ -48, -47, 56, 47],
    ];

    /// <summary>
    /// Take the last row. The anchors lie at a quarter and three quarters of the width, at x = -50
    /// and 50, so the width is 100 + 4 = 104. With pivot 0 the left edge is -50 + 2 = -48 and the
    /// right one 56. The height is 100 - 6 = 94, from -50 + 3 = -47 up to 47.
    /// </summary>
    [TestCaseSource(nameof(s_placings))]
    public void Anchors_pivot_position_and_size_make_the_rectangle(float[] v)
    {
        using var stage = new Stage();
        RectTransform child = Screens.Box(Screens.Box(null, 200, 100), 1, 1);
        (child.AnchorMin, child.AnchorMax, child.Pivot) = (new Vector2(v[0], v[1]), new Vector2(v[2], v[3]), new Vector2(v[4], v[5]));
        (child.AnchoredPosition, child.SizeDelta) = (new Vector2(v[6], v[7]), new Vector2(v[8], v[9]));
        Assert.That(Corners(child), Is.EqualTo((new Vector2(v[10], v[11]), new Vector2(v[12], v[13]))));

        (Vector2 lowerLeft, Vector2 upperRight) = (child.LowerLeftOffset, child.UpperRightOffset);
        // Setting one offset moves its own corner and leaves the other in place. Four different
        // amounts would show a mixed-up axis or corner.
        child.LowerLeftOffset = lowerLeft + new Vector2(1, 2);
        child.UpperRightOffset = upperRight - new Vector2(3, 4);
        Assert.That(Corners(child), Is.EqualTo((new Vector2(v[10] + 1, v[11] + 2), new Vector2(v[12] - 3, v[13] - 4))));
    }

    [Test]
    public void A_child_follows_every_change_above_it()
    {
        using var stage = new Stage();
        RectTransform top = Screens.Box(null, 200, 100), middle = Screens.Box(top, 0, 0), child = Screens.Box(middle, 0, 0);
        // Stretched over the whole parent with a size delta of zero, both have exactly the size of
        // what is above them.
        foreach (RectTransform r in new[] { middle, child }) (r.AnchorMin, r.AnchorMax) = (Vector2.Zero, Vector2.One);
        Assert.That(child.Rect.Size, Is.EqualTo(new Vector2(200, 100)));
        top.SizeDelta = new Vector2(300, 100);
        Assert.That(child.Rect.Size, Is.EqualTo(new Vector2(300, 100)));
        // Moves only the left edge of the middle one, from -150 to -50. It is then 200 wide, with
        // its centre at 50.
        middle.LowerLeftOffset = new Vector2(100, 0);
        Assert.That(child.Rect.Size, Is.EqualTo(new Vector2(200, 100)));
        Assert.That(child.Position.X, Is.EqualTo(50));
        top.SizeDelta = new Vector2(400, 100);
        // The top now reaches from -200 to 200. The right edges follow it, while the left offset
        // of 100 stays.
        Assert.That(Corners(child).UpperRight.X, Is.EqualTo(200));
    }

    [Test]
    public void A_copy_has_the_same_rectangle_and_a_new_parent_keeps_it_or_its_place()
    {
        using var stage = new Stage();
        RectTransform parent = Screens.Box(null, 200, 100), other = Screens.Box(null, 400, 100), child = Screens.Box(parent, 20, 10);
        (child.AnchorMin, child.AnchorMax, child.Pivot) = (Vector2.One, Vector2.One, new Vector2(1));
        (child.AnchoredPosition, child.Depth) = (new Vector2(-5, -6), 7);
        RectTransform copy = EngineObject.Copy(child, other);
        // The anchor is the parent's upper right corner, now (200, 50) instead of (100, 50).
        // Adding (-5, -6) gives (195, 44), and the size of 20 x 10 gives the other corner.
        Assert.That(Corners(copy), Is.EqualTo((new Vector2(175, 34), new Vector2(195, 44))));
        Assert.That(copy.LocalPosition.Z, Is.EqualTo(7));
        // Without the extra argument the place in the world is kept: the corner stays at 95, which
        // is 95 - 200 = -105 from the new anchor.
        child.SetParent(other);
        Assert.That(Corners(child).UpperRight, Is.EqualTo(new Vector2(95, 44)));
        Assert.That(child.AnchoredPosition, Is.EqualTo(new Vector2(-105, -6)));
    }

    /// <summary>
    /// The reference is 1080 x 1920. With match 0 the width decides: 360 / 1080 is a third, so 800
    /// pixels are 2400 units. With match 1 the height decides: 1080 / 1920 = 0.5625, and 1920
    /// pixels are 3413.33 units.
    /// </summary>
    [TestCase(1080, 1920, 0, 1080, 1920)]
    [TestCase(540, 960, 0, 1080, 1920)]
    [TestCase(360, 800, 0, 1080, 2400)]
    [TestCase(1920, 1080, 1, 3413.3333f, 1920)]
    public void An_overlay_canvas_has_the_reference_units_and_the_pixels_of_the_window(
        int width, int height, float match, float unitsWide, float unitsHigh)
    {
        using var stage = new Stage(540, 960);
        var canvas = new SceneObject("canvas", typeof(CanvasScaler));
        canvas.GetComponent<CanvasScaler>()!.MatchWidthOrHeight = match;
        // The window changes after the canvas was made, so the canvas has to follow it and not
        // just start right.
        Application.SetScreen(width, height);
        stage.Step();
        var rect = (RectTransform)canvas.Transform;
        Assert.That(rect.Rect.Width, Is.EqualTo(unitsWide).Within(0.01));
        Assert.That(rect.Rect.Height, Is.EqualTo(unitsHigh).Within(0.01));
        (Vector2 lowerLeft, Vector2 upperRight) = Corners(rect);
        // The size above is in units, but the world corners of an overlay are pixels: from the
        // origin to the window's upper right.
        Assert.That(lowerLeft.Length(), Is.LessThan(0.01));
        Assert.That((upperRight - new Vector2(width, height)).Length(), Is.LessThan(0.01));
    }

    [Test]
    public void Roots_come_in_their_sorting_order_and_a_canvas_below_another_is_none()
    {
        using var stage = new Stage();
        Canvas Make(string name, int order)
        {
            var canvas = new SceneObject(name, typeof(Canvas)).GetComponent<Canvas>()!;
            canvas.SortingOrder = order;
            return canvas;
        }
        Canvas tips = Make("tips", 20), hud = Make("hud", 0), windows = Make("windows", 5), inner = Make("inner", 9);
        // Below another canvas it is no longer a root, so its order of 9 has no place between
        // windows and tips.
        inner.Transform.SetParent(hud.Transform);
        Assert.That(Canvas.Roots, Is.EqualTo(new[] { hud, windows, tips }));
        // With 30 the hud passes the tips at 20, and a disabled canvas drops out of the roots.
        hud.SortingOrder = 30;
        windows.Enabled = false;
        Assert.That(Canvas.Roots, Is.EqualTo(new[] { tips, hud }));
    }

    [Test]
    public void Hits_come_in_the_order_of_drawing_from_above()
    {
        using var stage = new Stage(200, 200);
        Canvas hud = Screens.Canvas("hud"), dialog = Screens.Canvas("dialog");
        dialog.SortingOrder = 5;
        Image panel = Screens.Add<Image>(hud, 100, 100, "panel"), button = Screens.Add<Image>(panel, 50, 50, "button"),
            beside = Screens.Add<Image>(panel, 10, 10, "beside");
        // Spans 140 to 150 on both axes, so the point (100, 100) misses it.
        beside.RectTransform.AnchoredPosition = new Vector2(45, 45);
        Image blocker = Screens.Add<Image>(dialog, 200, 200, "blocker"), deaf = Screens.Add<Image>(dialog, 200, 200, "deaf");
        deaf.IsTouchTarget = false;
        // Names of the graphics under the middle of the 200 x 200 screen, topmost first. It asks
        // the canvases directly, so no raycaster is needed.
        string Hits()
        {
            var hits = new List<Graphic>();
            Canvas.FindHits(new Vector2(100, 100), hits);
            return string.Join(' ', hits.Select(static h => h.Name));
        }
        // The dialog has the higher order and comes first. In the hud a child is drawn over its
        // parent, so the button comes before the panel.
        Assert.That(Hits(), Is.EqualTo("blocker button panel"));
        blocker.SceneObject.AddComponent<CanvasGroup>().BlocksTouches = false;
        button.Enabled = false;
        Assert.That(Hits(), Is.EqualTo("panel"));
        hud.Enabled = false;
        Assert.That(Hits(), Is.Empty);
    }

    [Test]
    public void A_rectangle_scaled_to_nothing_contains_no_point()
    {
        using var stage = new Stage();
        RectTransform box = Screens.Box(Screens.Canvas(), 100, 100);
        Assert.That(ScreenPoint.Contains(box, box.Position.Flat(), null));
        // The rectangle collapses to a line and its scale can't be undone to find the local point.
        // The same centre that was inside before must now be outside.
        box.LocalScale = new Vector3(1, 0, 1);
        Assert.That(ScreenPoint.Contains(box, box.Position.Flat(), null), Is.False);
    }

    [TestCase(false)]
    [TestCase(true)]
    public void A_camera_canvas_fills_the_view_so_that_touches_meet_it_as_an_overlay(bool isOrthographic)
    {
        using var stage = new Stage(540, 960);
        var camera = new SceneObject("camera").AddComponent<Camera>();
        (camera.Orthographic, camera.Transform.Position, camera.Transform.EulerAngles) =
            (isOrthographic, new Vector3(3, 4, 5), new Vector3(20, 130, 0));
        Canvas canvas = Screens.Canvas();
        canvas.SceneObject.AddComponent<CanvasScaler>();
        (canvas.WorldCamera, canvas.Space, canvas.PlaneDistance) = (camera, CanvasSpace.Camera, 10);
        RectTransform box = Screens.Box(canvas, 100, 100);
        box.AnchoredPosition = new Vector2(200, 300);
        stage.Step();
        // The window is half the reference, so a unit is half a pixel. The box is at (270 + 100,
        // 480 + 150) = (370, 630), and this touch is (20, -20) pixels from it, which makes (40,
        // -40) units.
        var touch = new Vector2(270 + 120, 480 + 130);
        Assert.That((ScreenPoint.ToLocal(box, touch, canvas.PointerCamera) - new Vector2(40, -40)).Length(), Is.LessThan(0.1));
        Assert.That((ScreenPoint.FromWorld(box.Position, canvas.PointerCamera) - new Vector2(370, 630)).Length(), Is.LessThan(0.1));
        // An equal version after three more steps shows that the canvas was not painted anew,
        // though it is placed by a camera.
        int version = CanvasPainter.Paint()[0].Version;
        stage.Step(3);
        Assert.That(CanvasPainter.Paint()[0].Version, Is.EqualTo(version), "it stands still while the camera does");
    }

    /// <summary>
    /// The smaller of the two scales wins, so neither side gets fewer units than the reference. For
    /// 1920 x 960 they are 1.78 and 0.5; dividing by 0.5 gives 3840 x 1920.
    /// </summary>
    [TestCase(1080, 1920, 1080, 1920)]
    [TestCase(1080, 2400, 1080, 2400)]
    [TestCase(1920, 960, 3840, 1920)]
    public void A_canvas_that_fits_its_reference_always_has_room_for_it(int width, int height, float unitsWide, float unitsHigh)
    {
        using var stage = new Stage(width, height);
        var canvas = new SceneObject("canvas", typeof(CanvasScaler));
        canvas.GetComponent<CanvasScaler>()!.FitsReference = true;
        stage.Step();
        Rect rect = ((RectTransform)canvas.Transform).Rect;
        Assert.That((rect.Width, rect.Height), Is.EqualTo((unitsWide, unitsHigh)));
    }
}
