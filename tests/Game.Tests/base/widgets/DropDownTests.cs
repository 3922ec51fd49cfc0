/*
 * Builds a drop-down from a text layout and checks how far its list is scrolled once it has been
 * shown.
 */
namespace Game.Tests;

/// <summary>Where a long list opens.</summary>
public sealed class DropDownTests
{
    /// <summary>
    /// Rows are 40 high and the view 200, so the middle of option 5 lies at 5 * 40 + 20 = 220 and
    /// 220 - 100 = 120 centres it. Option 1 would need -40 and stays at 0.
    /// </summary>
    [TestCase(1, 0)]
    [TestCase(5, 120)]
    public void List_opens_at_the_chosen_option(int option, float scrolled)
    {
        using var stage = new Stage();
        SceneObject canvas = EngineObject.Copy(Resources.Read("""
            Canvas | Canvas
              Down 100x40 | DropDown ListTemplate=List OptionLabel=List/Content/Row/Label
                List 100x200 off | ScrollView Content=Content
                  Content TopCenter 100x400
                    Row TopCenter 100x40
                      Label StretchAll | TextLabel
            """));
        DropDown down = canvas.GetComponentInChildren<DropDown>()!;
        for (int i = 0; i < 10; i++) down.Options.Add(($"{i}", null));
        down.SetValueWithScroll(option);
        Assert.That(down.Value, Is.EqualTo(option));
        down.Show();
        stage.Step();
        ScrollView list = canvas.GetComponentInChildren<ScrollView>()!;
        Assert.That(list.Content!.AnchoredPosition.Y, Is.EqualTo(scrolled).Within(0.01f));
        // Without a list there is nothing to scroll, and the call must not throw.
        new SceneObject("Empty").AddComponent<DropDown>().SetScrollPosition();
    }
}
