namespace Game.Tests;

/// <summary>What effects do to heroes and stage in a running battle.</summary>
public sealed class EffectsInBattleTests
{
    [Test]
    public void AKnockedOutHeroBurstsInItsTeamsColorAndComesBackWhole()
    {
        using var battle = BattleStage.Trial();
        KyBattleHeroControl enemy = battle.Enemies[0];
        Renderer body = enemy.GetComponentInChildren<SkinnedMeshRenderer>()!;
        battle.KnockOut(enemy, by: battle.Own);
        battle.Until(() => !body.Enabled, "the body vanishes");
        SceneObject burst = SceneObject.Find("Blocks")!;
        Color color = burst.GetComponent<ParticleSystem>()!.CustomColor1!.ColorMin;
        Assert.That(color.R, Is.GreaterThan(color.B));
        Assert.That(enemy.GetComponent<RigidBody>()!.IsKinematic);

        battle.Until(() => body.Enabled, "the body is back", seconds: 30);
        Assert.That(enemy.GetComponent<RigidBody>()!.IsKinematic, Is.False);
        Assert.That(burst.ActiveInHierarchy, Is.False);
    }

    [Test]
    public void TheStageDarkensForAHeroSkillAndKeepsNothingOfIt()
    {
        using var battle = BattleStage.Trial();
        Material[] materials = [.. SceneObject.Find("StageRoot")!.GetComponentsInChildren<MeshRenderer>()
            .Select(static r => r.SharedMaterial!)];
        Color[] day = Colors();
        KyBattleFxStageBaseColor.ExecHeroSkill();
        battle.Wait(0.8f);
        Assert.That(Colors().Sum(static color => color.G), Is.LessThan(day.Sum(static color => color.G) * 0.6f));
        KyBattleFxStageBaseColor.ExecHeroSkill();
        battle.Wait(3);
        Assert.That(Colors(), Is.EqualTo(day));

        Color[] Colors() => Array.ConvertAll(materials, static material => material.Color);
    }

    [Test]
    public void OnlyAFriendsEffectIsFaintAlsoWhenOthersUseItNext()
    {
        using var battle = BattleStage.Match();
        SceneObject effect = KyBattleFactory.CreateEffect("fx_hero_dust", default, default, System.Numerics.Vector3.One)!;
        float[] strengths = Array.ConvertAll([battle.Friends[0], battle.Own, battle.Friends[1], battle.Enemies[0]], sender =>
        {
            effect.GetComponent<FaintForFriends>()!.Initialize(sender);
            return effect.GetComponentInChildren<ParticleRenderer>()!.SharedMaterial!.Color.A;
        });
        Assert.That(strengths, Is.EqualTo(new[] { 0.6f, 1, 0.6f, 1 }));
    }
}
