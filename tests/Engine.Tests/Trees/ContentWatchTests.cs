using Engine.Testing;

namespace Engine.Tests;

public sealed class ContentWatchTests
{
    [Test]
    public void What_depends_on_a_changed_file_is_built_anew_in_its_place()
    {
        using var stage = new Stage();
        using var content = new ContentFolder(
            ("scenes/Main.tree", "Before\nTop\n  Still < Other\n  Changing < Window\n  After"),
            ("Window.tree", "Window\n  < Row"), ("Row.tree", "Row | Other Count=1"), ("Other.tree", "Other"));
        using var watch = new ContentWatch([]);
        Scenes.Load("Main");
        stage.Step();
        SceneObject still = SceneObject.Find("Still")!;
        Other Row() => SceneObject.Find("/Top/Changing/Row")!.GetComponent<Other>()!;
        Assert.That(Row().Count, Is.EqualTo(1));

        for (int count = 2; count < 4; count++)
        {
            content.Write("Row.tree", $"Row | Other Count={count}");
            watch.Change("Row.tree");
            watch.Rebuild();
            Assert.That(Row().Count, Is.EqualTo(count));
        }
        Assert.That(still.IsDestroyed, Is.False);
        Assert.That(still.Transform.Parent!.Children.Select(static c => c.Name), Is.EqualTo(["Still", "Changing", "After"]));

        content.Write("scenes/Main.tree", "New");
        watch.Change("scenes/Main.tree");
        watch.Rebuild();
        stage.Step();
        Assert.That(Scenes.Active.Roots.Select(static r => r.Name), Is.EqualTo(["New"]));
    }
}
