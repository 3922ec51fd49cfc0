/*
 * Checks that the bone named board is scaled to nothing while the hero stands, shows under his
 * feet during a dash, and is gone again once the button is released and he is idle.
 */
namespace Game.Tests;

public sealed class HeroWatcherTests : SkillFixture
{
    [Test]
    public void BoardIsUnderTheFeetForADashOnly()
    {
        Begin("ex00");
        Put(Enemy, -8);
        Transform Bone(string name) => Own.Hero.HeroAnimation.FindTransform(name)!;
        Transform board = Bone("board");
        Assert.That(board.LocalScale, Is.EqualTo(Vector3.Zero));

        PressButton();
        Battle.Until(() => Own.Hero.IsDashingAll(), "he dashes", 3);
        Battle.Wait(0.4f);
        Vector3 feet = (Bone("Character1_LeftFoot").Position + Bone("Character1_RightFoot").Position) / 2;
        Assert.That(board.LocalScale.X, Is.GreaterThan(1));
        Assert.That(Vector3.Distance(board.Position, feet), Is.LessThan(0.25f));
        // The distance check alone would accept a board above the feet, so its height is also
        // bounded by the body's position below and the midpoint of the feet above.
        Assert.That(board.Position.Y, Is.InRange(Own.Transform.Position.Y - 0.05f, feet.Y));

        Release();
        Battle.Until(() => Own.Hero.IsIdle(), "he stands", 3);
        Assert.That(board.LocalScale, Is.EqualTo(Vector3.Zero));
    }
}
