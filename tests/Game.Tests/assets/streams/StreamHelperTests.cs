/*
 * Drives small stream operators with hand-made signals and reads what came out through Answer,
 * which collects values, error and completion. The child and resource tests need a Stage, because
 * their results arrive only as its frames are stepped. Log.Written and Resources.Folders are
 * static, so the tests that change them put them back before asserting, and a failed assertion
 * leaves nothing behind.
 */
namespace Game.Tests;

public sealed class StreamHelperTests
{
    [Test]
    public void Delta_tells_how_much_values_change()
    {
        var source = new Signal<long>();
        // The argument is what the first value is measured against: 100 - 100 gives 0, then 150 -
        // 100 gives 50.
        var answer = new Answer<long>(source.Delta(100));
        foreach (long value in (long[])[100, 150, 150, 120]) source.OnNext(value);
        Assert.That(answer.Values, Is.EqualTo([0, 50, 0, -30]));
    }

    [TestCase(3, 2, true)]
    [TestCase(3, 4, false)]
    [TestCase(0, 50, true)]
    public void A_child_may_come_within_some_frames(int maxWaitFrame, int comesAfter, bool isFound)
    {
        // The limit counts frames: with 3, a child after 2 frames is found and one after 4 is an
        // error. Zero sets no such limit, as the child that comes after 50 frames is still found.
        using var stage = new Stage();
        var parent = new SceneObject("Parent");
        var answer = new Answer<Transform>(parent.GetChildTransformUntil("Canvas", maxWaitFrame));
        stage.Step(comesAfter);
        new SceneObject("Canvas").Transform.Parent = parent.Transform;
        stage.Step(2);
        Assert.That((answer.Values.Count, answer.Error?.Message),
            Is.EqualTo(isFound ? (1, (string?)null) : (0, "Can't find child transform : Canvas")));
        Assert.That(new Answer<Transform>(ObservableExtension.GetChildTransformUntil(null, "Canvas", 0)).Error,
            Is.TypeOf<NullReferenceException>());
    }

    [Test]
    public void Events_are_logged_as_they_pass()
    {
        var lines = new List<string>();
        void Listen(string text, string stack, LogKind kind) => lines.Add(text);
        Log.Written += Listen;
        var source = new Signal<int>();
        // Leaving the using disposes the subscription before the source completes, which is what
        // logs the cancellation.
        using (source.DumpWith("left").Subscribe()) source.OnNext(1);
        var answer = new Answer<int>(source.DumpWith("whole"));
        source.OnNext(2);
        source.OnCompleted();
        Log.Written -= Listen;
        Assert.That(lines, Is.EqualTo(["left -> 1", "left is cancelled.", "whole -> 2", "whole is complete."]));
        Assert.That((answer.Values.Single(), answer.IsOver), Is.EqualTo((2, true)));
    }

    [Test]
    public void Shipped_resources_come_one_by_one_or_by_their_folder()
    {
        using var stage = new Stage();
        string folder = Directory.CreateTempSubdirectory("resources-").FullName;
        IReadOnlyList<string> before = Resources.Folders;
        Directory.CreateDirectory(Path.Combine(folder, "Texts"));
        // Written as b, then a, so the expected order a, b cannot come from the order of creation.
        foreach (string name in (string[])["b", "a"]) File.WriteAllText(Path.Combine(folder, "Texts", name + ".txt"), name);
        Resources.Folders = [folder];
        var one = new Answer<TextAsset?>(ObservableResources.LoadAsset<TextAsset>("Texts/a"));
        var none = new Answer<TextAsset?>(ObservableResources.LoadAsset<TextAsset>("Texts/c"));
        var all = new Answer<TextAsset[]>(ObservableResources.LoadAllAssets<TextAsset>("Texts"));
        stage.Step(2);
        Resources.Folders = before;
        Directory.Delete(folder, true);
        Assert.That((one.Values.Single()!.Text, none.Values.Single()), Is.EqualTo(("a", (TextAsset?)null)));
        Assert.That(all.Values.Single().Select(static asset => asset.Text), Is.EqualTo(["a", "b"]));
    }
}
