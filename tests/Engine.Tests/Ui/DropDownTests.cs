/*
 * Checks a drop-down list from opening to choosing, and its closing by the back key or by being
 * hidden. Make builds the closed control with an inactive list template below it; showing it works
 * on a copy of that template with a row for each option. Tests tap at distances computed from the
 * control's size and the row height, then read Value, IsOpen and the shown label.
 */
using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests.Ui;

public sealed class DropDownTests
{
    private static readonly Vector2 s_middle = new(540, 960);

    /// <summary>A closed list of 100 x 40 in the middle of the screen, whose rows open below it.</summary>
    private static DropDown Make(Component parent, params string[] options)
    {
        DropDown down = Screens.Add<DropDown>(parent, 100, 40, "down");
        down.SceneObject.AddComponent<Image>();
        // Width 0 is added to the stretched anchors, so the list is as wide as the control. Its
        // top edge hangs on the control's lower edge, 20 below the middle.
        ScrollView list = Screens.Add<ScrollView>(down, 0, 200, "list");
        RectTransform rect = (RectTransform)list.Transform;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.AnchoredPosition) =
            (Vector2.Zero, new Vector2(1, 0), new Vector2(0.5f, 1), Vector2.Zero);
        list.SceneObject.AddComponent<RectMask>();
        list.Content = Screens.Box(list, 100, 0, "content");
        (list.Content.AnchorMin, list.Content.AnchorMax, list.Content.Pivot, list.Content.AnchoredPosition) =
            (new Vector2(0.5f, 1), new Vector2(0.5f, 1), new Vector2(0.5f, 1), Vector2.Zero);
        // The single row is the pattern for the options and sets their height, 40.
        RectTransform row = Screens.Box(list.Content, 100, 40, "row");
        row.SceneObject.AddComponent<Image>();
        (down.ListTemplate, down.OptionLabel, down.ShownLabel) = (rect, Screens.Label(row, "", 80, 30), Screens.Label(down, "", 80, 30));
        rect.SceneObject.SetActive(false);
        foreach (string option in options) down.Options.Add((option, null));
        // Options added to the list do not show by themselves; the label is set here.
        down.RefreshShownValue();
        return down;
    }

    [Test]
    public void A_tap_opens_the_list_and_the_next_one_chooses()
    {
        using var stage = new Stage();
        Canvas canvas = Screens.OpenCanvas();
        // This mask is barely larger than the closed control and would cut off the list, so the
        // open list must escape it and also lie above the image that follows.
        RectTransform clipped = Screens.Box(canvas, 110, 50);
        clipped.SceneObject.AddComponent<RectMask>();
        DropDown down = Make(clipped, "a", "b", "c");
        Screens.Add<Image>(canvas, 1000, 300).RectTransform.AnchoredPosition = new Vector2(0, -200);        // covers what lies below the list
        var heard = new List<int>();
        down.ValueChanged.Add(heard.Add);
        stage.Tap(s_middle);
        Assert.That(down.IsOpen);
        // 20 is half the control, and 1.5 rows further is the middle of the second row, "b".
        stage.Tap(s_middle - new Vector2(0, 20 + 40 * 1.5f));
        Assert.That((down.IsOpen, down.Value, down.ShownLabel!.Text), Is.EqualTo((false, 1, "b")));
        stage.Tap(s_middle);
        // With three options the rows end 20 + 120 = 140 below the middle. This tap is at 160, so
        // it only closes the list, although the template is 200 high.
        stage.Tap(s_middle - new Vector2(0, 20 + 40 * 3.5f));
        Assert.That((down.IsOpen, down.Value), Is.EqualTo((false, 1)), "a tap beside the list, which is no higher than its rows");
        down.Value = 9;
        down.Value = 2;
        // The two assignments above are heard once between them, as 2.
        Assert.That(heard, Is.EqualTo(new[] { 1, 2 }));
    }

    [Test]
    public void The_list_is_a_fresh_copy_of_its_template_with_its_scroll_position()
    {
        using var stage = new Stage();
        DropDown down = Make(Screens.OpenCanvas(), [.. Enumerable.Range(0, 20).Select(static i => $"{i}")]);
        var template = down.ListTemplate.GetComponent<ScrollView>()!;
        // Scrolled up by 400, which is ten rows of 40, so row 10 is the first one visible.
        template.Content!.AnchoredPosition = new Vector2(0, 400);
        down.Show();
        stage.Step(20);
        // 25 below the middle is 5 inside the list, on its top row.
        stage.Tap(s_middle - new Vector2(0, 25));
        Assert.That(down.Value, Is.EqualTo(10));
        down.Options.RemoveRange(2, 18);
        // Value was 10 and only two options are left, so the last one, "1", is shown.
        down.RefreshShownValue();
        Assert.That(down.ShownLabel!.Text, Is.EqualTo("1"));
        template.Content.AnchoredPosition = Vector2.Zero;
        // Opening again must take the template's new scroll position and not keep the one of the
        // earlier list.
        down.Show();
        stage.Step();
        stage.Tap(s_middle - new Vector2(0, 25));
        Assert.That(down.Value, Is.Zero);
    }

    /// <summary>
    /// Stands for a screen that also listens to the back key, and counts the presses that reach it.
    /// </summary>
    private sealed class BackKey : Component
    {
        public int Presses;
        protected internal override void FrameStep() => Presses += Input.WasPressed(Key.Escape) ? 1 : 0;
    }

    [Test]
    public void The_back_key_closes_the_open_list_only()
    {
        using var stage = new Stage();
        DropDown down = Make(Screens.OpenCanvas(), "a");
        BackKey screen = new SceneObject("screen").AddComponent<BackKey>();
        down.Show();
        for (int i = 0; i < 2; i++)
        {
            Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)Key.Escape));
            stage.Step();
            // The key has to be released, or the next round would not count as a new press.
            Input.Feed(new InputEvent(InputKind.KeyUp, Code: (int)Key.Escape));
            stage.Step();
            // In round 0 the list uses the press up and the screen counts 0; in round 1 nothing is
            // open and it counts 1.
            Assert.That((down.IsOpen, screen.Presses), Is.EqualTo((false, i)));
        }
        down.Show();
        // Hiding the control must close its list too.
        down.SceneObject.SetActive(false);
        Assert.That(down.IsOpen, Is.False);
    }
}
