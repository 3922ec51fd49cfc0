namespace Game.Tests;

/// <summary>An empty world with the game's clocks and settings, for effects.</summary>
public abstract class EffectFixture
{
    private TemporaryData _data = null!;

    protected Stage Stage { get; private set; } = null!;

    [SetUp]
    public void Begin()
    {
        _data = new TemporaryData();
        Stage = new Stage();
        KyTimer.Init();
        _ = new SceneObject("System", typeof(KyGameTimer), typeof(KyConfigParam));
    }

    [TearDown]
    public void End()
    {
        Stage.Dispose();
        _data.Dispose();
    }

    protected static SceneObject Make(string tree) => EngineObject.Copy(Resources.Read(tree));

    protected static T Make<T>(string tree) where T : Component => Make(tree).GetComponentInChildren<T>(includeInactive: true)!;

    protected static MeshRenderer Draw(SceneObject on, string materialName, string shader = "Effect")
    {
        var renderer = on.AddComponent<MeshRenderer>();
        renderer.SharedMaterial = new Material(Shader.Find(shader)!) { Name = materialName };
        return renderer;
    }

    protected static void AssertNear(Vector3 actual, Vector3 expected) =>
        Assert.That(Vector3.Distance(actual, expected), Is.LessThan(0.002f), $"{actual} is not {expected}");
}
