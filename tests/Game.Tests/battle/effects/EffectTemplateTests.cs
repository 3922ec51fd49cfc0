namespace Game.Tests;

/// <summary>The game's own effects.</summary>
public sealed class EffectTemplateTests : EffectFixture
{
    /// <summary>The effects of later kits need their heroes; the verb "roster" watches those.</summary>
    private static readonly string[] s_folders = ["effects", "kits/an00", "kits/du00", "kits/gu00", "kits/he00", "kits/kz00", "kits/sp00"];

    private WholeContent _content = null!;

    [SetUp] public void ShowBundled() => _content = new WholeContent();
    [TearDown] public void HideBundled() => _content.Dispose();

    private static IEnumerable<SceneObject> Templates() => s_folders
        .SelectMany(static folder =>
            Directory.EnumerateFiles(Path.Combine(Resources.Folders[0], folder), "fx_*.tree", SearchOption.AllDirectories))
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
        Stage.Step(105); // the water of a great jet falls for three seconds
        Assert.That(effects.Where(static effect => effect != null).Select(static effect => effect.Name), Is.Empty);
    }

    [Test]
    public void TheFiguresOfCardsWearTheColourOfWhoHasPlayedThem()
    {
        string folder = Path.Combine(Resources.Folders[1], "kits/cards");
        int worn = 0;
        foreach (string file in Directory.EnumerateFiles(folder, "fx_*.tree", SearchOption.AllDirectories))
        {
            string path = Path.ChangeExtension(Path.GetRelativePath(Resources.Folders[1], file), null).Replace('\\', '/');
            SceneObject effect = EngineObject.Copy(Resources.Load<SceneObject>(path)!);
            effect.SendTeamColor(EGroupId.Red);
            foreach (SkinnedMeshRenderer figure in effect.GetComponentsInChildren<SkinnedMeshRenderer>(includeInactive: true))
            {
                if (!Array.Exists(figure.SharedMesh!.Corners, static corner => Color.FromBytes(corner.Color).A > 0)) continue;
                worn++;
                Assert.That(figure.Tint.R, Is.GreaterThan(figure.Tint.B), path);
            }
        }
        Assert.That(worn, Is.Positive);
    }
}
