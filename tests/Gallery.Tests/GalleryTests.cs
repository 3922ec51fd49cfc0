/*
 * Plays through the gallery as a user would, by touching the places where texts are shown. Open
 * makes the stage, loads the scene and lets it settle; Tap finds a label by its text and steps on
 * until the effect can be seen. The tests then read the state from the list, the tabs and the
 * window managers. End steps the stage before disposing it, so each test has to set _stage first.
 */
using Main.Common;
using Main.Windows;

namespace Gallery.Tests;

/// <summary>A screen with tabs, a list, a window and a message, used with fingers.</summary>
public sealed class GalleryTests
{
    private Stage _stage = null!;

    private void Open(int width = 540, int height = 960)
    {
        _stage = new Stage(width, height);
        GalleryContent.Use();
        Scenes.Load(GalleryContent.Scene);
        // Errors are looked for only after these steps, so that those from start steps and the
        // first display count as well.
        _stage.Step(15);
        Assert.That(_stage.Errors, Is.Empty);
    }

    [TearDown]
    public void End()
    {
        _stage.Step(7);                                 // the tap lock is the process's, not the world's
        _stage.Dispose();
    }

    private static Vector2 MiddleOf(RectTransform rect)
    {
        // Corners 0 and 2 lie opposite each other, so half their sum is the middle.
        var corners = new Vector3[4];
        rect.GetWorldCorners(corners);
        return new Vector2(corners[0].X + corners[2].X, corners[0].Y + corners[2].Y) / 2;
    }

    /// <summary>On the topmost thing that shows the text.</summary>
    private void Tap(string text)
    {
        List<TextLabel> labels = SceneObject.FindAll<TextLabel>();
        // The text must match exactly, and the last match wins, as with a window's button over a
        // tab of the same name. A text that is not shown ends the test with an exception.
        _stage.Tap(MiddleOf(labels.FindLast(l => l.Text == text)!.RectTransform));
        _stage.Step(12);
    }

    /// <summary>
    /// Looks only among the rows now shown; First throws if the player is scrolled away or filtered
    /// out.
    /// </summary>
    private static PlayerRow Row(int number) =>
        SceneObject.FindFirst<ManyPlayers>()!.GetVisibleComponents().First(r => r.Item.Number == number);
    private static bool HasWindow => WindowsManager.Instance.IsActiveWindow();

    [Test]
    public void A_player_is_followed_in_his_window_and_unfollowed_after_a_question()
    {
        Open();
        Tap("第 4 名");
        Assert.That(HasWindow);
        // Player 4 is not followed yet, so this button takes no touches and no question may
        // appear.
        Tap("取消關注");
        Assert.That(CommonDialogManager.Instance.AnyActiveDialog(), Is.False, "it is switched off");
        Tap("關注");
        Assert.That((HasWindow, Row(4).Item.IsFollowed, Row(4).Followed.ActiveSelf), Is.EqualTo((false, true, true)));
        Tap("關注");                                    // the tab
        // Choosing the tab filters the thousand players down to the one just followed.
        Assert.That(SceneObject.FindFirst<ManyPlayers>()!.DataSource, Has.Count.EqualTo(1));
        Tap("第 4 名");
        Tap("取消關注");
        Assert.That(CommonDialogManager.Instance.AnyActiveDialog());
        // This answers the question with 0, so the window stays and nothing changes.
        Tap("保留");
        Assert.That((HasWindow, Row(4).Item.IsFollowed), Is.EqualTo((true, true)));
        Tap("取消關注");
        Tap("取消關注");                                // in the message
        // The row is still found although its player is no longer followed, because the list is
        // filtered only when a tab is chosen.
        Assert.That((HasWindow, Row(4).Item.IsFollowed), Is.EqualTo((false, false)));
    }

    [Test]
    public void Tabs_keep_the_players_choice_unless_it_is_the_first_one()
    {
        Open();
        var tabs = SceneObject.FindFirst<PlayerListView>()!.Tabs;
        List<int> chosen = [];
        tabs.OnSelectTab.Add(chosen.Add);
        Tap("關注");
        Tap("關注");
        // Init(0) gives way to the tab the player chose and returns false. Once the first tab is
        // chosen again, Init(1) does move and returns true.
        Assert.That((tabs.Init(0), tabs.CurrentTabIndex), Is.EqualTo((false, 1)));
        Tap("全部");
        Assert.That((tabs.Init(1), tabs.CurrentTabIndex), Is.EqualTo((true, 1)));
        Assert.That(tabs.btnTabList.Select(static tab => (tab.selected.ActiveSelf, tab.button.Interactable)),
            Is.EqualTo(new[] { (false, true), (true, false) }));
        // Only taps that change the tab are reported: the second tap on the same tab and both
        // calls of Init add nothing.
        Assert.That(chosen, Is.EqualTo(new[] { 1, 0 }));
    }

    [Test]
    public void The_list_scrolls_under_a_finger_and_a_drag_opens_nothing()
    {
        Open();
        var start = new Vector2(270, 300);
        _stage.Touch(InputKind.TouchDown, start);
        for (int i = 1; i <= 10; i++)
        {
            // One step for each move of 40 makes a drag of 400 over ten frames, not one jump.
            _stage.Step();
            _stage.Touch(InputKind.TouchMove, start + new Vector2(0, 40 * i));
        }
        _stage.Step();
        _stage.Touch(InputKind.TouchUp, start + new Vector2(0, 400));
        _stage.Step(60);
        var list = SceneObject.FindFirst<ManyPlayers>()!;
        // Indexes count from 0 and players from 1, so the row at the top must show its index plus
        // one.
        Assert.That((HasWindow, list.GetVisibleComponents()[0].Item.Number), Is.EqualTo((false, list.GetFirstVisibleIndex(false) + 1)));
        Assert.That(list.GetFirstVisibleIndex(true), Is.GreaterThan(5));
    }

    [TestCase(360, 640)]
    [TestCase(1080, 2400)]
    [TestCase(1440, 2560)]
    [TestCase(1920, 1080)]
    [TestCase(800, 800)]
    public void Everything_that_can_be_touched_lies_in_the_window_and_takes_its_touches(int width, int height)
    {
        Open(width, height);
        Tap("第 4 名");
        List<Button> buttons = SceneObject.FindAll<Button>();
        var hits = new List<SceneObject>();
        foreach (Button button in buttons)
        {
            // Buttons behind the open window are covered by it and are left out.
            if (button.GetComponentInParent<PlayerWindow>() == null) continue;
            hits.Clear();
            EventSystem.RaycastAll(MiddleOf((RectTransform)button.Transform), hits);
            // The first hit may be a part of the button, such as its label, so the button above it
            // is compared. No hit at all fails as well.
            Assert.That(hits.Count > 0 && hits[0].GetComponentInParent<Button>() == button, $"{button.Name} at {width} x {height}");
        }
    }

    [Test]
    public void All_components_of_the_gallery_are_free_of_mistakes()
    {
        // Open is not used, since it would load the other scene.
        _stage = new Stage(1080, 1920);
        GalleryContent.Use();
        Scenes.Load("Components");
        _stage.Step(30);
        Assert.That(_stage.Errors, Is.Empty);
        Assert.That(MainContentViewManager.Instance.CurrentView is ComponentsView);
    }
}
