/*
 * Checks what link components create when a copy of their shell comes to life, where it hangs and
 * when it goes. Place configures a link on an unborn shell and copies it, so the settings are
 * there before the link starts; Effect does the same with settings written into the template text.
 * The tests then read the instances from the link and step the stage where time or delayed
 * destruction matters. Begin and End give each test a stage of its own.
 */
namespace Game.Tests;

/// <summary>Models and effects that their links bring along.</summary>
public sealed class ModelLinkTests
{
    private Stage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new Stage();

    [TearDown]
    public void End() => _stage.Dispose();

    private static SceneObject Model() => Resources.Read("""
        Model at 1,2,3 layer 5 | Animator AlwaysAnimate=false
          Shown layer 6
          Hidden off layer 7
        """);

    /// <summary>A living copy of a shell that carries the link.</summary>
    private static T Place<T>(Action<T> set, Transform? parent = null) where T : YbLinkModel
    {
        // The type name goes into the template text, so one helper serves the different link
        // classes.
        T link = Resources.Read($"Shell at 10,0,0 | {typeof(T).Name}").GetComponent<T>()!;
        set(link);
        // The model is made during this copy. Setting the fields afterwards would be too late, and
        // callers read the instances without a step.
        return EngineObject.Copy(link, parent);
    }

    /// <summary>
    /// With overwriting, the offset (0, 1, 0) replaces the template's position; without it the
    /// template's own (1, 2, 3) stays.
    /// </summary>
    [TestCase(true, 0, 1, 0)]
    [TestCase(false, 1, 2, 3)]
    public void Model_is_placed_by_the_link_or_by_its_template(bool overwrites, float x, float y, float z)
    {
        YbLinkModel link =
            Place<YbLinkModel>(l => (l.template_model, l.overwrite_trans, l.offset_position) = (Model(), overwrites, new Vector3(0, 1, 0)));
        SceneObject model = link.InstancedSceneObject!;
        Assert.That((model.Name, model.Transform.Parent == link.Transform, model.Transform.LocalPosition),
            Is.EqualTo(("Model", true, new Vector3(x, y, z))));
        // The active child takes the model's layer 5 in place of its 6, while the inactive one
        // keeps 7.
        Assert.That((model.Transform.Find("Shown")!.SceneObject.Layer, model.Transform.Find("Hidden")!.SceneObject.Layer),
            Is.EqualTo((5, 7)));
        link.DestroySceneObject();
        Assert.That(link.InstancedSceneObject == null);
    }

    [Test]
    public void Link_without_a_template_makes_nothing() => Assert.That(Place<YbLinkModel>(static _ => { }).InstancedSceneObject == null);

    [Test]
    public void Guest_is_the_first_that_there_is()
    {
        // The entry without a template is skipped and the next one with a template wins.
        // VariationNo does not decide here: 9 comes before 2 in the list.
        YbLinkModelHomeGuest link = Place<YbLinkModelHomeGuest>(static l =>
            l.guestVariationLinkList = [new() { VariationNo = 1 }, new() { VariationNo = 9, template = Model() },
                new() { VariationNo = 2, template = Resources.Read("Other") }]);
        Assert.That(link.InstancedSceneObject!.Name, Is.EqualTo("Model"));
        Assert.That(link.animator != null);
    }

    [Test]
    public void Pod_carries_the_model_below_the_link()
    {
        YbLinkModelPod link = Place<YbLinkModelPod>(static l => (l.template_model, l.podTemplate,
            l.defaultLocalPositionOffset) = (Model(), Resources.Read("Pod at 4,4,4"), new Vector3(0, 0, 1)));
        SceneObject model = link.InstancedSceneObject!, pod = link.InstancedPod!;
        Assert.That(pod.Transform.Parent == link.Transform && model.Transform.Parent == pod.Transform);
        // The pod loses its template position (4, 4, 4) and sits at the link's origin; the default
        // offset goes to the model inside it.
        Assert.That((pod.Transform.LocalPosition, model.Transform.LocalPosition), Is.EqualTo((Vector3.Zero, new Vector3(0, 0, 1))));
        Assert.That(model.GetComponent<Animator>()!.AlwaysAnimate);
    }

    [Test]
    public void Trunk_stands_beside_the_link_and_goes_with_it()
    {
        var parent = new SceneObject("Parent").Transform;
        parent.Position = new Vector3(100, 0, 0);
        YbLinkModelTrunk link =
            Place<YbLinkModelTrunk>(static l => (l.template_model, l.trunkTemplate) = (Model(), Resources.Read("Trunk at 4,0,0")), parent);
        SceneObject model = link.InstancedSceneObject!, trunk = link.InstancedTrunk!;
        // The trunk is a sibling of the link, so destroying the link's object does not reach it
        // through the hierarchy. The link has to take it along.
        Assert.That(trunk.Transform.Parent == parent && model.Transform.Parent == trunk.Transform);
        Assert.That(trunk.Transform.LocalPosition, Is.EqualTo(new Vector3(4, 0, 0)));
        EngineObject.Destroy(link.SceneObject);
        _stage.Step();
        Assert.That(trunk == null && model == null);
    }

    private static YbLinkModelParticle Effect(string settings) => EngineObject.Copy(Resources.Read($"""
        Effect at 0,0,0 | YbLinkModelParticle {settings}
          Sparks at 0,0,0 | ParticleSystem
        """).GetComponent<YbLinkModelParticle>()!);

    [Test]
    public void Cached_effect_hides_at_its_end_and_can_begin_again()
    {
        YbLinkModelParticle effect = Effect("m_lifeTime=0.5 m_stopParticleEmitterTime=0.2");
        var sparks = effect.GetComponentInChildren<ParticleSystem>()!;
        effect.IsCached = true;
        // A step is a thirtieth of a second: 5 steps are 0.17 s, before the emitter stops at 0.2
        // s. After 10 steps (0.33 s) the effect is still active without emitting, and after 20
        // (0.67 s) its lifetime of 0.5 s is over.
        _stage.Step(5);
        Assert.That(sparks.Emission);
        _stage.Step(5);
        Assert.That((effect.IsActive, sparks.Emission), Is.EqualTo((true, false)));
        _stage.Step(10);
        Assert.That(effect.IsActive, Is.False);
        effect.Resume();
        Assert.That(effect.IsActive && sparks.Emission);
        _stage.Step(20);
        Assert.That(effect.IsActive, Is.False);
    }

    [Test]
    public void Other_effect_ends_for_good()
    {
        YbLinkModelParticle effect = Effect("m_lifeTime=0.5");
        _stage.Step(10);
        Assert.That(effect != null);
        _stage.Step(10);
        // A destroyed object compares equal to null through its own operator, though the variable
        // still holds a reference. Hence == and not Is.Null.
        Assert.That(effect == null);
    }
}
