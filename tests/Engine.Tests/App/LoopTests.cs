using System.Collections;
using Engine.Testing;

namespace Engine.Tests;

/// <summary>Frames by the real clock, on machines that draw or think slowly.</summary>
public sealed class LoopTests
{
    /// <summary>Notes what each frame sees.</summary>
    private sealed class Witness : Component
    {
        public List<float> Frames { get; } = [];
        public List<string> Heard { get; } = [];

        /// <summary>In milliseconds.</summary>
        public int Slowness { get; set; }
        public Renderer? Watched { get; set; }

        protected internal override void FrameStep()
        {
            Frames.Add(Time.UnscaledDelta);
            if (Watched != null && !Watched.IsVisible) Heard.Add("unseen");
            if (Slowness > 0) Thread.CurrentThread.Join(Slowness);
        }
    }

    private Stage _stage = null!;
    private Witness _witness = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new Stage(100, 100);
        _witness = new SceneObject("Witness").AddComponent<Witness>();
        _stage.Step();
        _witness.Frames.Clear();
    }

    [TearDown] public void End() => _stage.Dispose();

    [TestCase(1 / 30f, 1)]
    [TestCase(0.035f, 1)]
    [TestCase(0.1f, 3)]
    [TestCase(0.9f, 27)]
    [TestCase(5, 150)]
    [TestCase(3600, 1, Description = "the machine has slept")]
    public void A_slow_picture_is_lived_through_in_usual_frames(float seconds, int frames)
    {
        Loop.StepInParts(seconds);
        Assert.That(_witness.Frames, Has.Count.EqualTo(frames).And.All.EqualTo(seconds / frames).Within(1e-5));
    }

    [Test]
    public void A_slow_processor_is_not_given_more_to_do_the_slower_it_is()
    {
        Loop.IsStepped = false;
        _witness.Slowness = 50;
        for (int picture = 0; picture < 3; picture++)
        {
            _witness.Frames.Clear();
            Loop.StepInParts(0.3f);
            Loop.EndFrame();
            Assert.That(_witness.Frames.Sum(), Is.EqualTo(0.3f).Within(1e-5));
        }
        Assert.That(_witness.Frames, Has.Count.LessThanOrEqualTo(2), "100 ms of work, and not 450, for 300 ms of play");
    }

    [Test]
    public void Only_the_last_frame_has_a_picture_and_all_have_an_end()
    {
        new SceneObject("Camera").AddComponent<Camera>();
        MeshRenderer box = new SceneObject("Box").AddComponent<MeshRenderer>();
        (box.Mesh, box.SharedMaterial) = (Mesh.Cube, new Material(Shader.Stage));
        box.Transform.Position = new Vector3(0, 0, 5);
        _stage.Step();
        _witness.Watched = box;

        int framesToEnd = 0;
        IEnumerator AwaitEnd()
        {
            yield return new WaitEndOfFrame();
            framesToEnd = _witness.Frames.Count;
        }

        _witness.Frames.Clear();
        _witness.StartRoutine(AwaitEnd());
        SceneObject doomed = new("Doomed");
        EngineObject.Destroy(doomed);
        int pictures = Pictures.Count;
        Loop.StepInParts(0.3f);
        Pictures.DrawFrame();
        Assert.That((framesToEnd, doomed == null, Pictures.Count - pictures), Is.EqualTo((1, true, 1)));
        Assert.That(_witness.Heard, Is.Empty, "what a camera saw counts as visible until the next picture");
    }
}
