/*
 * Feeds simulated touches to interface objects and checks which handlers hear them and in what
 * order. The small components derived from Ear write lines into the shared static s_heard, and
 * Target builds square images that carry them. A test opens a Stage, calls Open for an empty
 * record and a canvas, feeds touches, steps the stage so that they are handled, and compares
 * Take() with the expected lines. Because the record is static, tests of this class must not run
 * side by side.
 */
using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests.Ui;

public sealed class PointerTests
{
    /// <summary>
    /// Outlives each test, so Open empties it at the start and Take after each reading.
    /// </summary>
    private static readonly List<string> s_heard = [];

    /// <summary>Writes down what it is told.</summary>
    private abstract class Ear : Component
    {
        /// <summary>
        /// The star marks an event sent while a drag is on, so "a drag 3*" is a drag event heard by
        /// object "a" during a drag.
        /// </summary>
        protected void Hear(string what, PointerEvent e) => s_heard.Add($"{Name} {what}{(e.IsDragging ? "*" : "")}");
    }

    private sealed class Clicks : Ear, IPointerClick { public void OnPointerClick(PointerEvent e) => Hear("click", e); }

    private sealed class Presses : Ear, IPointerDown, IPointerUp
    {
        public bool PreventsClick;
        public void OnPointerDown(PointerEvent e) => Hear("down", e);

        public void OnPointerUp(PointerEvent e)
        {
            Hear("up", e);
            // The click is decided after the up handlers have run, so clearing the pressed object
            // here holds it back.
            if (PreventsClick) e.PressedObject = null;
        }
    }

    /// <summary>
    /// Beginning a drag is not enough to be its target: a card that carries this stays silent while
    /// the list around it, which has Drags, is dragged.
    /// </summary>
    private sealed class BeginsOnly : Ear, IBeginDrag { public void OnBeginDrag(PointerEvent e) => Hear("begin only", e); }

    private sealed class Drags : Ear, IPotentialDrag, IBeginDrag, IDrag, IEndDrag
    {
        public bool PreventsClick;
        public void OnPotentialDrag(PointerEvent e) => Hear("potential", e);
        public void OnBeginDrag(PointerEvent e) => Hear("begin", e);
        /// <summary>
        /// The delta goes into the text so that a test can check how far each step moved, not just
        /// that it did.
        /// </summary>
        public void OnDrag(PointerEvent e) => Hear($"drag {e.Delta.Y}", e);

        public void OnEndDrag(PointerEvent e)
        {
            Hear("end", e);
            // The end of a drag comes after the release and before the click, so this is the last
            // moment to hold the click back.
            if (PreventsClick) e.PressedObject = null;
        }
    }

    private sealed class RightHalf : Component, IRaycastFilter
    {
        /// <summary>
        /// The comparison is strict, so a touch at exactly x = 540, where s_middle lies, is
        /// refused.
        /// </summary>
        public bool IsRaycastLocationValid(Vector2 screenPoint, Camera? camera) => screenPoint.X > 540;
    }

    private static Canvas Open()
    {
        s_heard.Clear();
        return Screens.OpenCanvas();
    }

    /// <summary>
    /// A square in the middle of its parent. The image makes it something a touch can hit; without
    /// ears it is hit but handles nothing itself.
    /// </summary>
    private static SceneObject Target(Component parent, string name, float size, params Type[] ears)
    {
        SceneObject o = Screens.Add<Image>(parent, size, size, name).SceneObject;
        foreach (Type ear in ears) o.AddComponent(ear);
        return o;
    }

    /// <summary>
    /// Copies before clearing, so each call returns just what was heard since the last one.
    /// </summary>
    private static string[] Take()
    {
        string[] heard = [.. s_heard];
        s_heard.Clear();
        return heard;
    }

    /// <summary>
    /// The centre of a 1080 x 1920 screen. Targets are centred on their parents, so this point lies
    /// on each one that has not been moved.
    /// </summary>
    private static readonly Vector2 s_middle = new(540, 960);

    [Test]
    public void Press_release_and_click_go_to_the_nearest_object_that_wants_them()
    {
        using var stage = new Stage();
        Canvas canvas = Open();
        SceneObject outer = Target(canvas, "outer", 300, typeof(Clicks), typeof(Presses)), inner = Target(outer.Transform, "inner", 100);
        // The icon is on top and takes the hit, but neither it nor "inner" has a handler, so the
        // events climb to "outer".
        Target(inner.Transform, "icon", 50);
        stage.Tap(s_middle);
        Assert.That(Take(), Is.EqualTo(new[] { "outer down", "outer up", "outer click" }));
        // A disabled component hears nothing, while Presses on the same object still does.
        outer.GetComponent<Clicks>()!.Enabled = false;
        stage.Tap(s_middle);
        Assert.That(Take(), Is.EqualTo(new[] { "outer down", "outer up" }));
        outer.GetComponent<Clicks>()!.Enabled = true;
        outer.GetComponent<Presses>()!.PreventsClick = true;
        stage.Tap(s_middle);
        Assert.That(Take(), Is.EqualTo(new[] { "outer down", "outer up" }));
    }

    [Test]
    public void A_finger_that_slides_off_releases_and_does_not_click()
    {
        using var stage = new Stage();
        Canvas canvas = Open();
        // Half its width is 50, so the move by 200 leaves it. The release still goes to the
        // pressed object, but a click needs the lift to be on it too.
        Target(canvas, "a", 100, typeof(Clicks), typeof(Presses));
        stage.Touch(InputKind.TouchDown, s_middle);
        stage.Step();
        stage.Touch(InputKind.TouchMove, s_middle + new Vector2(200, 0));
        stage.Step();
        stage.Touch(InputKind.TouchUp, s_middle + new Vector2(200, 0));
        stage.Step();
        Assert.That(Take(), Is.EqualTo(new[] { "a down", "a up" }));
        stage.Touch(InputKind.TouchDown, s_middle);
        stage.Step();
        // Added later, so it is drawn above "a" and the lift hits it, although the finger has not
        // moved.
        Target(canvas, "blocker", 1000);
        stage.Touch(InputKind.TouchUp, s_middle);
        stage.Step();
        Assert.That(Take(), Is.EqualTo(new[] { "a down", "a up" }), "what covers it now takes the click");
    }

    /// <summary>
    /// Presses the middle, moves through the heights and lifts at the last one, with a step after
    /// each touch. Heights are offsets from the middle, not from the previous touch, and at least
    /// one is needed because the last is split off for the lift.
    /// </summary>
    private static void Drag(Stage stage, params float[] heights)
    {
        stage.Touch(InputKind.TouchDown, s_middle);
        stage.Step();
        foreach (float height in heights[..^1])
        {
            stage.Touch(InputKind.TouchMove, s_middle + new Vector2(0, height));
            stage.Step();
        }
        stage.Touch(InputKind.TouchUp, s_middle + new Vector2(0, heights[^1]));
        stage.Step();
    }

    [Test]
    public void A_drag_begins_behind_the_threshold_and_the_lift_is_no_part_of_it()
    {
        using var stage = new Stage();
        Canvas canvas = Open();
        SceneObject a = Target(canvas, "a", 200, typeof(Clicks), typeof(Presses), typeof(Drags));
        // At 9 nothing happens yet. At 12 the drag begins and its first delta is 12 - 9 = 3. The
        // second 12 moves nothing and sends no event, and the lift at 20 adds no drag of 8.
        Drag(stage, 9, 12, 12, 20);
        Assert.That(Take(), Is.EqualTo(new[] { "a down", "a potential", "a begin*", "a drag 3*", "a up*", "a end*", "a click*" }),
            "a drag on the pressed object itself ends in a click ...");
        a.GetComponent<Drags>()!.PreventsClick = true;
        Drag(stage, 12, 20);
        Assert.That(Take()[^1], Is.EqualTo("a end*"), "... unless the end of the drag says no");
    }

    [Test]
    public void A_drag_of_something_above_takes_the_press_from_the_object()
    {
        using var stage = new Stage();
        Canvas canvas = Open();
        SceneObject list = Target(canvas, "list", 400, typeof(Drags));
        Target(list.Transform, "card", 200, typeof(Presses), typeof(Clicks), typeof(BeginsOnly));
        // The first move, to 15, begins the list's drag. The card then gets its release early,
        // before "list drag 15*", and so no click later. The next move gives 20 - 15 = 5, and the
        // lift at the same height ends the drag.
        Drag(stage, 15, 20, 20);
        Assert.That(Take(),
            Is.EqualTo(new[] { "card down", "list potential", "list begin*", "card up*", "list drag 15*", "list drag 5*", "list end*" }));
    }

    [Test]
    public void Touches_follow_the_window_s_present_size()
    {
        using var stage = new Stage();
        Canvas canvas = Open();
        canvas.SceneObject.AddComponent<CanvasScaler>();
        // Covers the 100 x 100 units in the lower left corner of the 1080 x 1920 canvas: the
        // centre is at 540 - 490 = 50 and 960 - 910 = 50.
        Target(canvas, "corner", 100, typeof(Clicks)).Transform.LocalPosition = new Vector3(-490, -910, 0);
        Input.Feed(new InputEvent(InputKind.Resize, X: 540, Y: 960));
        stage.Step();
        // In a window of half the size those 100 units are 50 pixels, so 45 hits and 55 misses.
        // With the scale from before the resize both would hit.
        stage.Tap(new Vector2(45, 45));
        stage.Tap(new Vector2(55, 55));
        Assert.That(Take(), Is.EqualTo(new[] { "corner click" }));
    }

    [Test]
    public void Fingers_go_their_own_ways()
    {
        using var stage = new Stage();
        Canvas canvas = Open();
        SceneObject a = Target(canvas, "a", 100, typeof(Presses), typeof(Clicks)),
            b = Target(canvas, "b", 100, typeof(Presses), typeof(Clicks));
        ((RectTransform)b.Transform).AnchoredPosition = new Vector2(200, 0);
        stage.Touch(InputKind.TouchDown, s_middle);
        stage.Step();
        // The last argument tells the fingers apart. This one presses "b", which is moved 200 to
        // the right and does not overlap "a".
        stage.Touch(InputKind.TouchDown, s_middle + new Vector2(200, 0), 1);
        stage.Step();
        // Both lifts arrive in one step and are handled in the order they were fed, each finished
        // with its click before the next.
        stage.Touch(InputKind.TouchUp, s_middle);
        stage.Touch(InputKind.TouchUp, s_middle + new Vector2(200, 0), 1);
        stage.Step();
        Assert.That(Take(), Is.EqualTo(new[] { "a down", "b down", "a up", "a click", "b up", "b click" }));
    }

    [Test]
    public void A_pause_ends_presses_and_drags_without_a_click()
    {
        using var stage = new Stage();
        Canvas canvas = Open();
        Target(canvas, "a", 200, typeof(Clicks), typeof(Presses), typeof(Drags));
        stage.Touch(InputKind.TouchDown, s_middle);
        stage.Step();
        // A move of 30 is past the threshold, so both a press and a drag are open when the pause
        // comes. Take() then drops the lines heard so far.
        stage.Touch(InputKind.TouchMove, s_middle + new Vector2(0, 30));
        stage.Step();
        Take();
        Application.SetPaused(true);
        stage.Step();
        // The finger still lies on "a", yet there is a release and an end of the drag but no
        // click.
        Assert.That(Take(), Is.EqualTo(new[] { "a up*", "a end*" }));
        Application.SetPaused(false);
        // The finger was down before the pause and its press has ended, so its later move and lift
        // reach nobody until a new press.
        stage.Touch(InputKind.TouchMove, s_middle);
        stage.Step();
        stage.Touch(InputKind.TouchUp, s_middle);
        stage.Step();
        Assert.That(Take(), Is.Empty);
        stage.Tap(s_middle);
        Assert.That(Take()[^1], Is.EqualTo("a click"));
    }

    [Test]
    public void Only_what_is_open_to_touches_is_hit()
    {
        using var stage = new Stage();
        Canvas canvas = Open();
        // All three lie over the middle. "top" is a child of the small "branch", so settings on
        // the branch can be seen to act on its child.
        SceneObject below = Target(canvas, "below", 300), branch = Target(canvas, "branch", 10), top = Target(branch.Transform, "top", 100);
        Image image = top.GetComponent<Image>()!;
        // The first hit is the topmost object; null means that nothing was hit.
        SceneObject? Hit()
        {
            var hits = new List<SceneObject>();
            EventSystem.RaycastAll(s_middle, hits);
            return hits.Count == 0 ? null : hits[0];
        }

        Assert.That(Hit(), Is.SameAs(top));
        image.Color = Color.Clear;
        Assert.That(Hit(), Is.SameAs(top), "invisible, but a target");
        var group = branch.AddComponent<CanvasGroup>();
        // Being transparent does not let touches through; only BlocksTouches does, and that for
        // the whole branch.
        group.Alpha = 0;
        Assert.That(Hit(), Is.SameAs(top));
        group.BlocksTouches = false;
        Assert.That(Hit(), Is.SameAs(below));
        group.BlocksTouches = true;
        image.IsTouchTarget = false;
        // "top" no longer counts, and the 10 x 10 branch under it still contains the middle.
        Assert.That(Hit(), Is.SameAs(branch));
        image.IsTouchTarget = true;
        branch.AddComponent<RectMask>();
        Assert.That(Hit(), Is.SameAs(top));
        ((RectTransform)branch.Transform).SizeDelta = new Vector2(0, 10);
        // With the branch at no width, the mask leaves nothing of "top", although its own
        // rectangle still covers the middle.
        Assert.That(Hit(), Is.SameAs(below), "cut off by the mask");
        branch.GetComponent<RectMask>()!.Enabled = false;
        // The mask is off, so only the disabled image keeps "top" from being hit. The branch
        // itself has no width to hit.
        image.Enabled = false;
        Assert.That(Hit(), Is.SameAs(below));
        image.Enabled = true;
        var raycaster = branch.AddComponent<GraphicRaycaster>();
        // A disabled raycaster on the branch closes it, even while the canvas above has one that
        // is enabled.
        raycaster.Enabled = false;
        Assert.That(Hit(), Is.SameAs(below));
        raycaster.Enabled = true;
        branch.AddComponent<RightHalf>();
        // The middle is at x = 540, which RightHalf refuses, and a filter on the branch counts for
        // its child as well.
        Assert.That(Hit(), Is.SameAs(below));
        canvas.GetComponent<GraphicRaycaster>()!.Enabled = false;
        Assert.That(Hit(), Is.Null);
    }

    [Test]
    public void The_higher_canvas_is_asked_first_and_one_without_a_raycaster_never()
    {
        using var stage = new Stage();
        Canvas high = Open(), low = Open(), deaf = Screens.Canvas();
        (high.SortingOrder, deaf.SortingOrder) = (5, 9);
        // Only the first tap is inside this one, which reaches 50 from the middle. The second, at
        // 100, is still inside "low", which reaches 150. "deaf" covers both taps and has the
        // highest order, but no raycaster.
        Target(high, "high", 100, typeof(Clicks));
        Target(low, "low", 300, typeof(Clicks));
        Target(deaf, "deaf", 300, typeof(Clicks));
        stage.Tap(s_middle);
        stage.Tap(s_middle + new Vector2(100, 0));
        Assert.That(Take(), Is.EqualTo(new[] { "high click", "low click" }));
    }

    [Test]
    public void A_canvas_in_the_scene_is_touched_through_its_camera()
    {
        using var stage = new Stage();
        Canvas canvas = Open();
        Camera camera = new SceneObject("camera").AddComponent<Camera>();
        (canvas.Space, canvas.WorldCamera) = (CanvasSpace.World, camera);
        // One hundred units become one in the world, so "a", 200 units to the right, spans 1.5 to
        // 2.5 in x and -0.5 to 0.5 in y. The point (2.3, 0.3) is on it and (2.7, 0) is beside it.
        canvas.RectTransform.LocalScale = new Vector3(0.01f);
        canvas.RectTransform.Position = new Vector3(0, 0, 10);
        SceneObject a = Target(canvas, "a", 100, typeof(Clicks));
        ((RectTransform)a.Transform).AnchoredPosition = new Vector2(200, 0);
        stage.Step();
        Vector3 place = camera.WorldToScreenPoint(new Vector3(2.3f, 0.3f, 10)),
            beside = camera.WorldToScreenPoint(new Vector3(2.7f, 0, 10));
        stage.Tap(new Vector2(place.X, place.Y));
        stage.Tap(new Vector2(beside.X, beside.Y));
        Assert.That(Take(), Is.EqualTo(new[] { "a click" }));
    }

    [Test]
    public void A_tap_beside_the_interface_reaches_the_nearest_collider_that_wants_clicks()
    {
        using var stage = new Stage();
        Canvas canvas = Open();
        SceneObject button = Target(canvas, "button", 100, typeof(Clicks));
        SceneObject camera = new("camera", typeof(Camera)) { Tag = "MainCamera" }, floor = new("floor", typeof(BoxCollider)),
            hero = new("hero", typeof(Clicks)), body = new("body", typeof(SphereCollider));
        // The floor is nearer to the camera than the hero but handles no clicks, so the tap passes
        // it by.
        floor.Transform.Position = new Vector3(0, 0, 3);
        hero.Transform.Position = new Vector3(0, 0, 6);
        // The hero has no collider of its own: the ray hits the body, and the click climbs to its
        // parent.
        body.Transform.SetParent(hero.Transform, keepWorldPlacement: false);
        stage.Tap(s_middle);
        Assert.That(Take(), Is.EqualTo(new[] { "button click" }));
        // While the button is there it takes the tap and the scene behind gets none. Once it is
        // gone the colliders are asked.
        button.SetActive(false);
        stage.Tap(s_middle);
        Assert.That(Take(), Is.EqualTo(new[] { "hero click" }));
        // Turned aside, the camera has neither collider in front of it.
        camera.Transform.LocalEulerAngles = new Vector3(0, 90, 0);
        stage.Tap(s_middle);
        Assert.That(Take(), Is.Empty);
    }

    [Test]
    public void A_handler_that_fails_is_reported_and_the_others_are_told()
    {
        using var stage = new Stage();
        Canvas canvas = Open();
        Target(canvas, "a", 100, typeof(Failing), typeof(Clicks));
        stage.Touch(InputKind.TouchDown, s_middle);
        stage.Step();
        stage.Touch(InputKind.TouchUp, s_middle);
        // The exception comes out of the step, yet Clicks on the same object has still been told.
        Assert.Throws<InvalidOperationException>(() => stage.Step());
        stage.TakeErrors();
        Assert.That(Take(), Is.EqualTo(new[] { "a click" }));
    }

    private sealed class Failing : Component, IPointerClick { public void OnPointerClick(PointerEvent e) => throw new InvalidOperationException("click"); }
}
