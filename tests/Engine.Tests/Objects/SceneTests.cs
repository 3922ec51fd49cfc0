/*
 * Checks loading, adding and unloading of scenes with a made-up source in place of stored ones.
 * `Begin` registers the source and brings up the scene "First"; a test then requests a change,
 * which takes effect during the next `Step`, and looks at the objects and at the calls noted in
 * the static list of `Teller`.
 */
using Engine.Testing;

namespace Engine.Tests;

/// <summary>Scenes come and go between frames; what is kept, added or moved stays where it belongs.</summary>
public sealed class SceneTests
{
    private sealed class Source : ISceneSource
    {
        /// <summary>
        /// Each scene has a root of its own name and one named "Shared", so that objects of equal
        /// name from two scenes can meet. Null means that the scene does not exist. The roots are
        /// templates, so their creation steps run when the scene comes up and not here.
        /// </summary>
        public IReadOnlyList<SceneObject>? Build(string name) =>
            name == "Missing" ? null : [Root(name), Root("Shared")];

        public bool Has(string name) => Build(name) is not null;
        public int BuildIndexOf(string name) => name == "First" ? 0 : 1;

        private static SceneObject Root(string name)
        {
            var root = new SceneObject(name, isTemplate: true);
            root.AddComponent<Teller>();
            return root;
        }
    }

    private sealed class Teller : Component
    {
        public static readonly List<string> Calls = [];
        protected internal override void CreationStep() => Calls.Add("create " + Name);
        protected internal override void StartStep() => Calls.Add("start " + Name);
        protected internal override void DestructionStep() => Calls.Add("destroy " + Name);
    }

    private readonly Source _source = new();
    private Stage _stage = null!;

    /// <summary>
    /// The source goes to the front of the list. The first step brings the scene in and the second
    /// runs its start steps; then the record is emptied, so a test sees its own calls alone.
    /// </summary>
    [SetUp]
    public void Begin()
    {
        _stage = new Stage();
        Scenes.Sources.Insert(0, _source);
        Scenes.Load("First");
        _stage.Step(2);
        Teller.Calls.Clear();
    }

    /// <summary>
    /// The source list is reached through `Scenes` and not through the stage, so the entry is taken
    /// out by hand.
    /// </summary>
    [TearDown]
    public void End()
    {
        Scenes.Sources.Remove(_source);
        _stage.Dispose();
    }

    /// <summary>
    /// Right after the request nothing has changed, so the caller can finish its work with the old
    /// objects. In the frame the old root ends before the new ones are created. The kept "Shared"
    /// is not destroyed and lives beside the new one of the same name.
    /// </summary>
    [Test]
    public void A_change_of_scene_waits_for_the_frame_ends_the_old_objects_and_keeps_the_chosen_ones()
    {
        SceneObject first = SceneObject.Find("/First")!;
        SceneObject kept = SceneObject.Find("/Shared")!;
        kept.KeepAcrossScenes();
        AsyncStep load = Scenes.Load("Second");
        Assert.That((load.IsDone, first != null), Is.EqualTo((false, true)), "the calling step finishes");
        _stage.Step();
        Assert.That(load.IsDone);
        Assert.That(first == null && kept != null);
        Assert.That((Scenes.Active.Name, Scenes.Active.BuildIndex), Is.EqualTo(("Second", 1)));
        Assert.That(Teller.Calls, Is.EqualTo(new[] { "destroy First", "create Second", "create Shared" }));
        _stage.Step();
        Assert.That(Teller.Calls, Does.Contain("start Second"));
    }

    /// <summary>
    /// The new root is moved below an object of "First" before its scene is unloaded. That changes
    /// the scene it belongs to, so the unloading passes it by.
    /// </summary>
    [Test]
    public void An_added_scene_is_there_when_its_load_is_done_and_the_active_scene_stays()
    {
        AsyncStep load = Scenes.LoadAdditive("Stage");
        _stage.Step();
        Assert.That(load.IsDone && Scenes.Active.Name == "First");
        SceneObject stage = SceneObject.Find("/Stage")!;
        Assert.That(Teller.Calls, Is.EqualTo(new[] { "create Stage", "create Shared" }), "start steps come in the next frame");
        // Below an object of the first scene it belongs to that one, and outlives its own.
        stage.Transform.SetParent(SceneObject.Find("/First")!.Transform);
        Scenes.Unload("Stage");
        _stage.Step();
        Assert.That(stage != null && stage.Scene!.Name == "First");
        Assert.That(Scenes.All.Select(static s => s.Name), Does.Not.Contain("Stage"));
    }

    /// <summary>
    /// The load counts as done even though it failed, so nobody waits for it forever. The failure
    /// is not thrown by `Step` but kept as a single error that names the scene.
    /// </summary>
    [Test]
    public void A_scene_that_does_not_exist_is_reported_and_leaves_the_old_one()
    {
        AsyncStep load = Scenes.Load("Missing");
        _stage.Step();
        Assert.That(load.IsDone && Scenes.Active.Name == "First");
        Assert.That(_stage.TakeErrors(), Has.Length.EqualTo(1).And.Some.Contains("Missing"));
    }
}
