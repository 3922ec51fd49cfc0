namespace Game.Tests;

public sealed class GrowingShotTests : SkillFixture
{
    [Test]
    public void GrowsStrongerWithTheHoldBetweenItsTwoTimes()
    {
        Begin("bg00");
        int[] losses = [.. new[] { 0.1f, 0.5f, 1.1f, 1.9f, 3 }.Select(seconds => Shoot(seconds, 5, 0))];

        Assert.That(losses[0], Is.Zero, "too short a hold");
        Assert.That(losses[..4], Is.Ordered.And.Unique);
        Assert.That(losses[4], Is.EqualTo(losses[3]).Within(3).Percent, "it grows no further");
    }

    [TestCase(0.5f, 5, 1.5f, false)]
    [TestCase(2, 5, 1.5f, true)]
    [TestCase(2, 12, 0, true)]
    [TestCase(2, 15, 0, false)]
    public void ReachesAsWideAsItHasGrownAndNoFartherThanItsRange(float seconds, float ahead, float aside, bool hits)
    {
        Begin("bg00");
        Assert.That(Shoot(seconds, ahead, aside) > 0, Is.EqualTo(hits));
    }

    [Test]
    public void StopsAtAWall()
    {
        Begin("bg00");
        var wall = new SceneObject("Wall") { Layer = LayerMask.NameToLayer("StageCollider") };
        wall.Transform.Position = Origin + Ahead * 4;
        wall.AddComponent<BoxCollider>().Size = new Vector3(0.5f, 8, 8);

        Assert.That(Shoot(2, 8, 0), Is.Zero);
        Assert.That(Shows("fx_bg00_shot"), Is.False, "it has faded there");
    }

    private int Shoot(float seconds, float ahead, float aside)
    {
        Enemy.Hero.SetHp(Enemy.Hero.MaxHp);
        Enemy.Warp(Origin + Ahead * ahead + Vector3.UnitZ * aside, Quaternion.Identity, true);
        Hold(seconds);
        Release(3);
        return LossOf(Enemy);
    }
}
