/*
 * Checks that a Paginator turns the pages of a sideways scroll view and keeps marks, arrows and
 * listeners in step with it. Make builds the view, its pages, the mark templates and the arrows,
 * and the test then works them as a user would, by clicks and simulated touches. After each action
 * enough frames are stepped for the page to settle, and the whole visible state is compared as one
 * string. The checks build on each other, since each begins on the page where the last one ended.
 */
using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests.Ui;

public sealed class PaginatorTests
{
    private static readonly Vector2 s_middle = new(540, 960);

    private static Paginator Make(int count)
    {
        Canvas canvas = Screens.OpenCanvas();
        ScrollView view = Screens.Add<ScrollView>(canvas, 400, 200, "view");
        view.SceneObject.AddComponent<Image>();
        (view.Horizontal, view.Vertical, view.Content) = (true, false, Screens.Box(view, 0, 200));
        (view.Content.AnchorMin, view.Content.AnchorMax, view.Content.Pivot, view.Content.AnchoredPosition) =
            (new Vector2(0, 1), new Vector2(0, 1), new Vector2(0, 1), Vector2.Zero);
        // Pages of 400 with a gap of 20 lie 420 apart, which is where the offsets 420 and 840 in
        // the test come from.
        view.Content.SceneObject.AddComponent<RowLayout>().Spacing = new Vector2(20, 0);
        view.Content.SceneObject.AddComponent<ContentSizeFitter>().FitWidth = true;
        for (int i = 0; i < count; i++) Screens.Box(view.Content, 400, 200);
        Paginator pages = Screens.Add<Paginator>(canvas, 10, 10);
        pages.ScrollView = view;
        RectTransform marks = Screens.Box(canvas, 100, 10, "marks");
        (pages.PageMark, pages.CurrentPageMark) = (Screens.Box(marks, 5, 5, "o").SceneObject, Screens.Box(marks, 5, 5, "x").SceneObject);
        (pages.PrevPage, pages.NextPage) = (Screens.Add<Button>(canvas, 5, 5).SceneObject, Screens.Add<Button>(canvas, 5, 5).SceneObject);
        return pages;
    }

    /// <summary>
    /// One letter for each active child, in sibling order: x is the current page and o another one,
    /// so "oxo" is the second of three. Inactive children are left out.
    /// </summary>
    private static string Marks(Paginator pages) =>
        string.Concat(pages.PageMark!.Transform.Parent!.Children.Where(static c => c.SceneObject.ActiveSelf).Select(static c => c.Name[0]));

    [Test]
    public void Pages_are_turned_by_arrows_and_drags_and_come_to_rest()
    {
        using var stage = new Stage();
        Paginator pages = Make(3);
        var heard = new List<int>();
        pages.PageChanged.Add(heard.Add);
        stage.Step(2);
        // Page, scrolled distance, marks, then whether the arrows back and forward are shown.
        // Subtracting from 0 turns the content's negative X into a distance and, unlike a bare
        // minus, makes no negative zero.
        string State() => $"{pages.CurrentPage} {0 - pages.ScrollView.Content!.AnchoredPosition.X:0.#} {Marks(pages)} {pages.PrevPage!.ActiveSelf} {pages.NextPage!.ActiveSelf}";
        // Places are distances from s_middle, negative to the left, one for each frame. The finger
        // lifts at the last of them, so at least one is needed.
        void Drag(params float[] places)
        {
            stage.Touch(InputKind.TouchDown, s_middle);
            stage.Step();
            foreach (float x in places)
            {
                stage.Touch(InputKind.TouchMove, s_middle + new Vector2(x, 0));
                stage.Step();
            }
            stage.Touch(InputKind.TouchUp, s_middle + new Vector2(places[^1], 0));
            stage.Step(15);
        }

        Assert.That(State(), Is.EqualTo("0 0 xoo False True"));
        pages.NextPage!.GetComponent<Button>()!.Click.Raise();
        stage.Step(15);
        Assert.That(State(), Is.EqualTo("1 420 oxo True True"));
        // 120 is less than half of the 420 between pages, so it is the speed that turns the page
        // here, not the distance.
        Drag(-20, -40, -80, -120);
        Assert.That(State(), Is.EqualTo("2 840 oox True False"), "a flick");
        // Repeating 60 holds the finger still for several frames, so that no speed is left on
        // release and the page returns to its place.
        Drag(20, 40, 60, 60, 60, 60, 60, 60, 60, 60);
        Assert.That(State(), Is.EqualTo("2 840 oox True False"), "moved a little and held still");
        // Already on the last page and without Loop, so this does nothing: the listener has heard
        // 1 from the arrow and 2 from the flick, and no more.
        pages.Next();
        Assert.That(heard, Is.EqualTo(new[] { 1, 2 }));
        pages.Loop = true;
        pages.Next();
        stage.Step(15);
        // With Loop the last page is followed by the first, and both arrows stay on even there.
        Assert.That(State(), Is.EqualTo("0 0 xoo True True"));
        EngineObject.DestroyNow(pages.ScrollView.Content!.GetChild(2).SceneObject);
        stage.Step();
        Assert.That((pages.PageCount, Marks(pages)), Is.EqualTo((2, "xo")));
    }
}
