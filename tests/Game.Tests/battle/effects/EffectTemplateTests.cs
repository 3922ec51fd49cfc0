namespace Game.Tests;

/// <summary>The game's own effects.</summary>
public sealed class EffectTemplateTests : EffectFixture
{
    private static IEnumerable<SceneObject> Templates() => Directory
        .EnumerateFiles(Path.Combine(Resources.Folders[0], "effects"), "fx_*.tree", SearchOption.AllDirectories)
        .Select(static file => Path.ChangeExtension(Path.GetRelativePath(Resources.Folders[0], file), null).Replace('\\', '/'))
        .Select(static path => Resources.Load<SceneObject>(path)!);

    private static int Particles(SceneObject effect) =>
        effect.GetComponentsInChildren<ParticleSystem>().Sum(static system => system.ParticleCount);

    [Test]
    public void NoTimerCutsOffAnEffectThatStillShows()
    {
        List<string> cut = [];
        List<SceneObject> effects =
            [.. Templates().Where(static t => t.GetComponent<KyDestroyTimer>() != null).Select(static t => EngineObject.Copy(t))];
        foreach (SceneObject effect in effects)
            effect.GetComponent<KyDestroyTimer>()!.OnEnd = () =>
            {
                if (Particles(effect) > 0) cut.Add(effect.Name);
            };
        Stage.Until(() => effects.TrueForAll(static effect => effect == null), "all have ended", 450);
        Assert.That(effects, Is.Not.Empty);
        Assert.That(cut, Is.Empty);
    }

    [Test]
    public void LastingEffectsLeaveNothingOnceTheyArePlayedOut()
    {
        List<SceneObject> effects =
            [.. Templates().Where(static t => t.GetComponent<KyBattleFxInOutEffect>() != null).Select(static t => EngineObject.Copy(t))];
        Stage.Step(30);
        Assert.That(effects.Sum(Particles), Is.Positive);
        foreach (SceneObject effect in effects.Where(static effect => effect != null)) effect.SendPlayOut(reset: true);
        Stage.Step(75);
        Assert.That(effects.Where(static effect => effect != null).Select(static effect => effect.Name), Is.Empty);
    }
}
