/*
 * Checks the life of components by having them write each step they receive into the shared list
 * `s_calls`. A test builds objects directly or copies a template, advances the stage frame by
 * frame, and compares the text that `Calls` returns. As `Calls` also empties the list, each
 * comparison covers what happened since the call before.
 */
using Engine.Testing;

namespace Engine.Tests;

/// <summary>The order in which components are created, started, run and ended.</summary>
public sealed class LifeTests
{
    private static readonly List<string> s_calls = [];
    private Stage _stage = null!;

    /// <summary>
    /// The list is static and outlives a test, so it is emptied before the new stage can add to it.
    /// </summary>
    [SetUp]
    public void Begin()
    {
        s_calls.Clear();
        _stage = new Stage();
    }

    [TearDown]
    public void End() => _stage.Dispose();

    /// <summary>
    /// Writes a word for each step, with its label in front if it has one. The word is written
    /// before the object hides itself, so "start" comes before the "disable" that it causes.
    /// </summary>
    private class Teller : Component
    {
        public string Label = "";
        public bool HidesAtStart, HidesAtCreation;
        private void Tell(string what) => s_calls.Add(Label.Length > 0 ? $"{Label}.{what}" : what);
        protected internal override void CreationStep() { Tell("create"); if (HidesAtCreation) SceneObject.SetActive(false); }
        protected internal override void EnablingStep() => Tell("enable");
        protected internal override void StartStep() { Tell("start"); if (HidesAtStart) SceneObject.SetActive(false); }
        protected internal override void FrameStep() => Tell("frame");
        protected internal override void AfterFrameStep() => Tell("after");
        protected internal override void FixedStep() => Tell("fixed");
        protected internal override void DisablingStep() => Tell("disable");
        protected internal override void DestructionStep() => Tell("destroy");
    }

    [StepOrder(-5)]
    private sealed class Early : Teller;

    /// <summary>
    /// The given tellers are just descriptions: their type and four settings are read, and the
    /// components of the template are made anew from them.
    /// </summary>
    private static SceneObject Template(string name, params Teller[] tellers)
    {
        var o = new SceneObject(name, isTemplate: true);
        foreach (Teller teller in tellers)
        {
            var c = (Teller)o.AddComponent(teller.GetType());
            (c.Label, c.HidesAtStart, c.HidesAtCreation, c.Enabled) =
                (teller.Label, teller.HidesAtStart, teller.HidesAtCreation, teller.Enabled);
        }
        return o;
    }

    /// <summary>
    /// Returns the record and empties it. Some tests call it merely to drop the steps of their
    /// preparation.
    /// </summary>
    private static string Calls()
    {
        string all = string.Join(" ", s_calls);
        s_calls.Clear();
        return all;
    }

    /// <summary>
    /// Creation and enabling run at once in the constructor; start waits for the next frame.
    /// Switching the object off and on repeats disabling and enabling alone.
    /// </summary>
    [Test]
    public void A_component_lives_in_fixed_order()
    {
        var o = new SceneObject("a", typeof(Teller));
        Assert.That(Calls(), Is.EqualTo("create enable"));
        _stage.Step();
        Assert.That(Calls(), Is.EqualTo("start fixed frame after"));
        o.SetActive(false);
        o.SetActive(true);
        Assert.That(Calls(), Is.EqualTo("disable enable"));
        _stage.Step();
        Assert.That(Calls(), Is.EqualTo("fixed frame after"), "creation and start are not repeated");
        Teller teller = o.GetComponent<Teller>()!;
        EngineObject.Destroy(o);
        // Comparing with null asks whether the component is still alive, not whether the reference
        // is set. That is why it equals null after the frame, yet `IsDestroyed` can still be read
        // from it.
        Assert.That(teller != null, "it stays until the end of the frame");
        _stage.Step();
        Assert.That(Calls(), Is.EqualTo("fixed frame after disable destroy"));
        Assert.That(teller == null && o == null);
        Assert.That(teller!.IsDestroyed);
    }

    /// <summary>
    /// Creation runs through the whole tree first, so an enabling step can rely on all components
    /// below being created. The disabled second one is created too, but gets no enabling, start or
    /// frame steps.
    /// </summary>
    [Test]
    public void All_creation_steps_of_a_copy_come_before_any_enabling_and_start()
    {
        SceneObject template = Template("a", new Teller { Label = "1" }, new Teller { Label = "2", Enabled = false });
        Template("b", new Teller { Label = "3" }).Transform.SetParent(template.Transform);
        Assert.That(Calls(), Is.Empty, "a template never runs");
        EngineObject.Copy(template);
        Assert.That(Calls(), Is.EqualTo("1.create 2.create 3.create 1.enable 3.enable"));
        _stage.Step();
        Assert.That(Calls(), Is.EqualTo("1.start 3.start 1.fixed 3.fixed 1.frame 3.frame 1.after 3.after"));
    }

    /// <summary>
    /// When the first component hides the object, all three are disabled. The second sits on the
    /// same object and still gets its start step; the third lies on the child and gets it in the
    /// first frame after the object is shown again. No frame steps run while it is hidden.
    /// </summary>
    [Test]
    public void An_object_that_hides_itself_in_its_start_step_starts_whole_but_not_what_lies_below()
    {
        SceneObject template = Template("a", new Teller { Label = "1", HidesAtStart = true }, new Teller { Label = "2" });
        Template("b", new Teller { Label = "3" }).Transform.SetParent(template.Transform);
        SceneObject o = EngineObject.Copy(template);
        Calls();
        _stage.Step();
        Assert.That(Calls(), Is.EqualTo("1.start 1.disable 2.disable 3.disable 2.start"));
        o.SetActive(true);
        Calls();
        _stage.Step();
        Assert.That(Calls(), Does.StartWith("3.start 1.fixed"));
    }

    /// <summary>
    /// Neither copying nor a passing frame touches an inactive object. Its creation step is put off
    /// until `SetActive(true)`, which runs it together with enabling.
    /// </summary>
    [Test]
    public void An_inactive_copy_is_created_when_it_is_first_shown()
    {
        SceneObject template = Template("a", new Teller());
        template.SetActive(false);
        SceneObject o = EngineObject.Copy(template);
        _stage.Step();
        Assert.That(Calls(), Is.Empty);
        o.SetActive(true);
        Assert.That(Calls(), Is.EqualTo("create enable"));
    }

    /// <summary>
    /// The late one was added first, so the order comes from the attribute and not from the
    /// sequence of components. Each pass finishes for both before the next begins.
    /// </summary>
    [Test]
    public void An_order_attribute_puts_a_class_before_the_others_in_every_pass()
    {
        SceneObject template = Template("a", new Teller { Label = "late" }, new Early { Label = "early" });
        EngineObject.Copy(template);
        Assert.That(Calls(), Does.StartWith("early.create late.create"));
        _stage.Step();
        Assert.That(Calls(), Does.Contain("early.frame late.frame early.after late.after"));
    }

    private sealed class Failing : Component
    {
        protected internal override void FrameStep() => throw new InvalidOperationException("broken");
    }

    /// <summary>
    /// The failing component comes first, and the teller still gets its frame and after-frame
    /// steps. The error is then thrown out of `Step`, once the frame has run to its end.
    /// </summary>
    [Test]
    public void A_step_that_fails_is_reported_and_the_others_go_on()
    {
        _ = new SceneObject("a", typeof(Failing), typeof(Teller));
        Assert.That(() => _stage.Step(), Throws.InvalidOperationException.With.Message.Contains("broken"));
        Assert.That(Calls(), Does.EndWith("frame after"));
    }

    /// <summary>
    /// A step lasts 1/30 second, and half scale makes it 1/60, so one scaled second takes 60 steps.
    /// After 59 the object lives; after 61 it is gone.
    /// </summary>
    [Test]
    public void Delayed_destruction_counts_scaled_time()
    {
        var o = new SceneObject("a");
        EngineObject.Destroy(o, 1);
        Time.Scale = 0.5f;
        _stage.Step(59);
        Assert.That(o != null);
        _stage.Step(2);
        Assert.That(o == null);
    }

    private sealed class Finder : Component
    {
        public static Finder? Found;
        protected internal override void CreationStep() => Found = SceneObject.FindFirst<Finder>();
    }

    /// <summary>
    /// A component must be known to the search by type before its creation step runs.
    /// </summary>
    [Test]
    public void A_component_finds_itself_by_type_while_it_is_created()
    {
        var o = new SceneObject("a", typeof(Finder));
        Assert.That(Finder.Found, Is.SameAs(o.GetComponent<Finder>()));
    }
}
