namespace Game.Tests;

public sealed class InputBlockerTests
{
    /// <summary>+ and -: take and release; t: a block of half a second; .: a second passes.</summary>
    [TestCase("", false)]
    [TestCase("++-", true)]
    [TestCase("++--", false)]
    [TestCase("--+", true, Description = "releasing too often counts for nothing")]
    [TestCase("t", true)]
    [TestCase("t.", false)]
    [TestCase("t+.", true)]
    [TestCase("t-.+", true)]
    [TestCase("t-", false)]
    public void Input_is_blocked_while_anybody_holds_a_block(string steps, bool isBlocked)
    {
        using var stage = new Stage();
        var blocker = new SceneObject("Blocker").AddComponent<BlockInput>();
        foreach (char step in steps)
        {
            if (step == 't') blocker.SetBlockByTween(0.5f);
            else if (step == '.') stage.Step(30);
            else blocker.SetBlock(step == '+');
        }
        Assert.That(blocker.IsBlocking(), Is.EqualTo(isBlocked));
    }

    [Test]
    public void Taps_on_the_blocker_are_told()
    {
        using var stage = new Stage();
        var canvas = new SceneObject("Canvas", typeof(Canvas), typeof(GraphicRaycaster));
        var blocker = new SceneObject("Blocker", typeof(Image), typeof(Button), typeof(BlockInput)).GetComponent<BlockInput>()!;
        blocker.Transform.SetParent(canvas.Transform, keepWorldPlacement: false);
        int taps = 0;
        blocker.ClickOnBlock.Subscribe(_ => taps++);
        stage.Tap(new Vector2(540, 960));
        blocker.SetBlock(true);
        stage.Step();
        stage.Tap(new Vector2(540, 960));
        Assert.That(taps, Is.EqualTo(1));
    }
}
