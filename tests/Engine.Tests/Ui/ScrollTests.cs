/*
 * Checks how scroll views move their content under fingers and the wheel: following, sliding on,
 * resisting at the ends and sharing input when nested. View builds a view of 400 x 400 with its
 * content pinned to the upper left corner, so scrolling down raises the content's Y and scrolling
 * right lowers its X. Move feeds one touch and steps the stage, after which the tests read the
 * content's AnchoredPosition.
 */
using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests.Ui;

public sealed class ScrollTests
{
    private static readonly Vector2 s_middle = new(540, 960);

    /// <summary>A view of 400 x 400 in the middle of the screen.</summary>
    private static T View<T>(Component parent, float width, float height) where T : ScrollView
    {
        T view = Screens.Add<T>(parent, 400, 400);
        // Gives the finger something to hit, since the content is an empty box.
        view.SceneObject.AddComponent<Image>();
        view.Content = Screens.Box(view, width, height);
        (view.Content.AnchorMin, view.Content.AnchorMax, view.Content.Pivot) = (new Vector2(0, 1), new Vector2(0, 1), new Vector2(0, 1));
        // Puts the upper left corners of content and view together, the start of the list. The way
        // to scroll is the content's size less 400.
        view.Content.AnchoredPosition = Vector2.Zero;
        return view;
    }

    /// <summary>
    /// Places the finger at an offset from the middle of the screen, not from its last place.
    /// </summary>
    private static void Move(Stage stage, InputKind kind, float x, float y)
    {
        stage.Touch(kind, s_middle + new Vector2(x, y));
        stage.Step();
    }

    [Test]
    public void The_content_follows_the_finger_slides_on_and_stops()
    {
        using var stage = new Stage();
        ScrollView view = View<ScrollView>(Screens.OpenCanvas(), 400, 4000);
        var told = new List<float>();
        view.ValueChanged.Add(p => told.Add(p.Y));
        Move(stage, InputKind.TouchDown, 0, 0);
        // Drops what the press may have told, so that only the moves are counted.
        told.Clear();
        // The first move, to 20, only begins the drag, so the content follows from there: 100 - 20
        // = 80, told in four steps. The 30 sideways have no effect because the view scrolls
        // vertically.
        for (int y = 20; y <= 100; y += 20) Move(stage, InputKind.TouchMove, 30, y);
        Assert.That(view.Content!.AnchoredPosition, Is.EqualTo(new Vector2(0, 80)), "from where the drag began, on its axis alone");
        Assert.That(told, Has.Count.EqualTo(4));
        // The way is 4000 - 400 = 3600, and the value falls from 1 at the top.
        Assert.That(told[^1], Is.EqualTo(1 - 80 / 3600f).Within(1e-4f));
        Move(stage, InputKind.TouchUp, 30, 100);
        Assert.That(view.Velocity.Y, Is.InRange(200, 600));
        float before = view.Content.AnchoredPosition.Y;
        stage.Step(30);
        Assert.That(view.Content.AnchoredPosition.Y, Is.GreaterThan(before + 50));
        // A new press alone stops the slide, without any move.
        Move(stage, InputKind.TouchDown, 0, 0);
        float stopped = view.Content.AnchoredPosition.Y;
        stage.Step(10);
        Assert.That(view.Content.AnchoredPosition.Y, Is.EqualTo(stopped), "a finger holds it");
    }

    [Test]
    public void Beyond_its_ends_the_content_resists_and_swings_back()
    {
        using var stage = new Stage();
        ScrollView view = View<ScrollView>(Screens.OpenCanvas(), 400, 1000);
        Move(stage, InputKind.TouchDown, 0, 0);
        // Pulls 900 beyond the top after the drag has begun at -20. The content gives way by less
        // than a third of that.
        for (int y = -20; y >= -920; y -= 100) Move(stage, InputKind.TouchMove, 0, y);
        Assert.That(view.Content!.AnchoredPosition.Y, Is.InRange(-300, -200), "enough for a pull that refreshes");
        Move(stage, InputKind.TouchUp, 0, -920);
        stage.Step(40);
        Assert.That(view.Content.AnchoredPosition.Y, Is.Zero.Within(1e-3f));
        Assert.That(view.Velocity, Is.EqualTo(Vector2.Zero));
        view.IsElastic = false;
        Move(stage, InputKind.TouchDown, 0, 0);
        Move(stage, InputKind.TouchMove, 0, 20);
        Move(stage, InputKind.TouchMove, 0, 900);
        // Without elasticity the content stops dead at its end, 1000 - 400 = 600, although the
        // finger asks for 880.
        Assert.That(view.Content.AnchoredPosition.Y, Is.EqualTo(600));
        Move(stage, InputKind.TouchUp, 0, 900);
        stage.Step(10);
        Assert.That(view.Content.AnchoredPosition.Y, Is.EqualTo(600));
    }

    [Test]
    public void One_is_the_top_and_content_that_fits_stays_there()
    {
        using var stage = new Stage();
        ScrollView view = View<ScrollView>(Screens.OpenCanvas(), 900, 1000);
        view.Horizontal = true;
        Assert.That(view.NormalizedPosition, Is.EqualTo(new Vector2(0, 1)));
        view.NormalizedPosition = new Vector2(1, 0);
        // The far end on both axes: 900 - 400 = 500 to the left and 1000 - 400 = 600 up.
        Assert.That(view.Content!.AnchoredPosition, Is.EqualTo(new Vector2(-500, 600)));
        view.VerticalNormalizedPosition = 0.5f;
        Assert.That(view.Content.AnchoredPosition.Y, Is.EqualTo(300));
        // Content shorter than the view has no way to scroll, so it returns from 300 to the top
        // and reports 1.
        view.Content.SizeDelta = new Vector2(900, 100);
        stage.Step(40);
        Assert.That(view.Content.AnchoredPosition.Y, Is.Zero.Within(1e-3f));
        Assert.That(view.VerticalNormalizedPosition, Is.EqualTo(1));
    }

    [Test]
    public void The_wheel_turns_the_list_even_over_a_row_that_goes_sideways()
    {
        using var stage = new Stage();
        ScrollView list = View<ScrollView>(Screens.OpenCanvas(), 400, 4000), row = View<ScrollView>(list.Content!, 900, 400);
        (row.Horizontal, row.Vertical) = (true, false);
        ((RectTransform)row.Transform).AnchoredPosition = new Vector2(0, 1800);
        // The wheel event carries no place here, so the pointer is first moved over the row.
        stage.Touch(InputKind.TouchMove, s_middle);
        Input.Feed(new InputEvent(InputKind.Wheel, Y: -2));
        stage.Step(30);
        Assert.That(list.Content!.AnchoredPosition.Y, Is.EqualTo(2 * list.WheelStep).Within(1e-3f));
        Assert.That(row.Content!.AnchoredPosition.X, Is.Zero);
        // Far more than the two steps back, so the list has to stop at its top.
        Input.Feed(new InputEvent(InputKind.Wheel, Y: 20));
        stage.Step(30);
        Assert.That(list.Content.AnchoredPosition.Y, Is.Zero.Within(1e-3f));
        // When the list no longer scrolls vertically the wheel is left to the row, which turns it
        // into a sideways move.
        list.Vertical = false;
        Input.Feed(new InputEvent(InputKind.Wheel, Y: -1));
        stage.Step(30);
        Assert.That(row.Content.AnchoredPosition.X, Is.EqualTo(-row.WheelStep).Within(1e-3f));
    }

    [Test]
    public void A_finger_that_drags_leaves_no_garbage()
    {
        using var stage = new Stage();
        View<ScrollView>(Screens.OpenCanvas(), 400, 100_000);
        void Drag(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                stage.Touch(InputKind.TouchMove, s_middle + new Vector2(0, i % 100));
                Loop.Step(Stage.Frame);
                Loop.EndFrame();
            }
        }

        Move(stage, InputKind.TouchDown, 0, 0);
        // A first round lets buffers grow and code be compiled, so that only what each frame
        // allocates is left for the measured one.
        Drag(100);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Drag(100);
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.Zero);
    }

    /// <summary>Hands drags across its own direction to the views around it.</summary>
    private sealed class InnerView : ScrollView
    {
        /// <summary>
        /// Decided once when a drag begins and kept to its end, so one view gets the whole gesture.
        /// </summary>
        private bool _isHandedOn;

        public override void OnPotentialDrag(PointerEvent e)
        {
            // The direction is not known yet, so the views above and this one both prepare for the
            // drag.
            Above<IPotentialDrag>(h => h.OnPotentialDrag(e));
            base.OnPotentialDrag(e);
        }

        public override void OnBeginDrag(PointerEvent e)
        {
            // A drag at exactly 45 degrees stays with this view.
            _isHandedOn = MathF.Abs(e.Delta.Y) > MathF.Abs(e.Delta.X);
            if (_isHandedOn) Above<IBeginDrag>(h => h.OnBeginDrag(e));
            else base.OnBeginDrag(e);
        }

        public override void OnDrag(PointerEvent e)
        {
            if (_isHandedOn) Above<IDrag>(h => h.OnDrag(e));
            else base.OnDrag(e);
        }

        public override void OnEndDrag(PointerEvent e)
        {
            if (_isHandedOn) Above<IEndDrag>(h => h.OnEndDrag(e));
            else base.OnEndDrag(e);
        }

        private void Above<T>(Action<T> call) where T : class
        {
            // Starts at the parent, since starting here would call this view's own handler again
            // without end. It does not stop at the first handler but calls those on all objects
            // above.
            for (Transform? t = Transform.Parent; t != null; t = t.Parent)
                foreach (T handler in t.SceneObject.GetComponents<T>()) call(handler);
        }
    }

    /// <summary>
    /// The move to a tenth of the way begins the drag, so 100 - 10 = 90 remain, for the list when
    /// upward and for the row when sideways.
    /// </summary>
    [TestCase(0, 100, 0, 90)]
    [TestCase(-100, 0, -90, 0)]
    public void A_nested_view_can_hand_drags_on(float x, float y, float inner, float outer)
    {
        using var stage = new Stage();
        ScrollView list = View<ScrollView>(Screens.OpenCanvas(), 400, 4000);
        InnerView row = View<InnerView>(list.Content!, 900, 400);
        (row.Horizontal, row.Vertical) = (true, false);
        ((RectTransform)row.Transform).AnchoredPosition = new Vector2(0, 1800);
        Move(stage, InputKind.TouchDown, 0, 0);
        Move(stage, InputKind.TouchMove, x / 10, y / 10);
        Move(stage, InputKind.TouchMove, x, y);
        Assert.That((row.Content!.AnchoredPosition.X, list.Content!.AnchoredPosition.Y), Is.EqualTo((inner, outer)));
        Move(stage, InputKind.TouchUp, x, y);
        // A second drag, upward in both cases. After a sideways one the row must decide anew and
        // hand this one on, so the list moves by the 30 between 20 and 50.
        Move(stage, InputKind.TouchDown, 0, 0);
        Move(stage, InputKind.TouchMove, 0, 20);
        Move(stage, InputKind.TouchMove, 0, 50);
        Assert.That(list.Content.AnchoredPosition.Y, Is.GreaterThan(outer + 20), "the first drag has ended for both");
    }
}
