/*
 * Checks three kinds of single manager by how they treat a missing or a second instance. Each
 * nested class closes its base over itself and so has a static instance of its own, apart from the
 * others. A first instance registers as soon as it is added, while a surplus one is gone after a
 * step. The last test covers a component that hides its own object.
 */
namespace Game.Tests;

/// <summary>Who is the one manager of a class, and what becomes of a second one.</summary>
public sealed class SingletonTests
{
    private Stage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new Stage();

    [TearDown]
    public void End() => _stage.Dispose();

    private sealed class Manager : Singleton<Manager>;

    private sealed class ObjectManager : SingletonSceneObject<ObjectManager>;

    private sealed class MadeManager : CreatableSingleton<MadeManager>;

    [Test]
    public void Missing_manager_is_reported_at_each_access()
    {
        // Asking IsValid reports nothing, so it suits code that can do without the manager. Each
        // read of Instance reports once more, hence two messages below.
        Assert.That(Manager.IsValid, Is.False);
        Assert.That(_stage.Errors, Is.Empty);
        _ = Manager.Instance;
        Assert.That(Manager.Instance == null);
        string message = $"An instance of {typeof(Manager).FullName} is needed in the scene, but there is none.";
        Assert.That(_stage.TakeErrors(), Is.EqualTo(new[] { message, message }));
    }

    [Test]
    public void Second_component_goes_and_its_object_stays()
    {
        var first = new SceneObject("First").AddComponent<Manager>();
        SceneObject second = new("Second", typeof(Manager));
        _stage.Step();
        Assert.That(Manager.Instance == first);
        Assert.That(Manager.TransformLink == first.Transform);
        Assert.That(second != null);
        // Just the surplus component is removed, so other parts of its object survive. The scene
        // object variant in the next test takes the whole object.
        Assert.That(second!.GetComponent<Manager>() == null);
    }

    [Test]
    public void Second_object_goes_whole()
    {
        var first = new SceneObject("First").AddComponent<ObjectManager>();
        var second = new SceneObject("Second", typeof(ObjectManager));
        _stage.Step();
        Assert.That(ObjectManager.Instance == first);
        Assert.That(second == null);
    }

    [Test]
    public void Next_manager_takes_the_place_of_a_destroyed_one()
    {
        var first = new SceneObject("First").AddComponent<Manager>();
        EngineObject.DestroyNow(first.SceneObject);
        // The place is free at once, without a step, and both Instance and TransformLink must
        // follow the new manager.
        Assert.That(Manager.IsValid, Is.False);
        var second = new SceneObject("Second").AddComponent<Manager>();
        Assert.That(Manager.IsValid && Manager.Instance == second);
        Assert.That(Manager.TransformLink == second.Transform);
    }

    [Test]
    public void Creatable_manager_is_made_once_and_outlives_its_scene()
    {
        // This query must not create the manager; the first read of Instance does, on an object
        // named after the class.
        Assert.That(MadeManager.IsInstantiated, Is.False);
        MadeManager made = MadeManager.Instance;
        Assert.That(made.SceneObject.Name, Is.EqualTo("MadeManager"));
        var placed = new SceneObject("Placed", typeof(MadeManager));
        Scenes.Unload("");
        _stage.Step();
        Assert.That(placed == null);
        // The instance made on demand survives the unloading, and neither the placed one nor a new
        // one replaces it.
        Assert.That(MadeManager.IsInstantiated && MadeManager.Instance == made);
    }

    [Test]
    public void Object_that_runs_only_once_is_hidden_after_its_first_start()
    {
        var once = new SceneObject("Once", typeof(RunOnlyOnce));
        Assert.That(once.ActiveSelf);
        // Hiding waits for the start, which comes with the first step, so the object is still
        // active right after it is made.
        _stage.Step();
        Assert.That(once.ActiveSelf, Is.False);
    }
}
