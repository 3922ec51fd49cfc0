using System.Collections;
using System.Diagnostics;
using Engine.Reactive;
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

        /// <summary>So many frames in a row have it, and the others of five do not.</summary>
        public int SlowOfFive { get; set; } = 5;
        public Renderer? Watched { get; set; }

        protected internal override void FrameStep()
        {
            Frames.Add(Time.UnscaledDelta);
            if (Input.WasPressed(Key.F)) Heard.Add($"{Frames.Count} pressed");
            if (Input.WasReleased(Key.F)) Heard.Add($"{Frames.Count} released");
            foreach (Touch touch in Input.Touches)
                if (touch.Phase != TouchPhase.Stationary) Heard.Add($"{Frames.Count} {touch.Phase} {touch.Delta.X}");
            if (Watched != null && !Watched.IsVisible) Heard.Add("unseen");
            if (Slowness > 0 && Time.FrameCount % 5 < SlowOfFive) Thread.CurrentThread.Join(Slowness);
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

    /// <summary>Each picture is as long as the frames of the one before have taken.</summary>
    [Test]
    public void A_processor_that_is_slow_in_some_frames_catches_up_as_well()
    {
        Loop.IsStepped = false;
        _witness.SlowOfFive = 2;
        _witness.Slowness = 150;
        float seconds = 0.3f;
        for (int picture = 0; picture < 5; picture++)
        {
            long begin = Stopwatch.GetTimestamp();
            Loop.StepInParts(seconds);
            seconds = (float)Stopwatch.GetElapsedTime(begin).TotalSeconds + Stage.Frame;
        }
        Assert.That(seconds, Is.LessThan(0.6f), "or it would hang longer and longer");
    }

    /// <summary>As when something is loaded, or code runs for the first time.</summary>
    [Test]
    public void A_single_slow_frame_is_made_up_for_in_usual_ones()
    {
        Loop.IsStepped = false;
        for (int frame = 0; frame < 10; frame++) Loop.StepInParts(Stage.Frame);
        _witness.Slowness = 450;
        Loop.StepInParts(Stage.Frame);
        _witness.Slowness = 0;
        _witness.Frames.Clear();
        Loop.StepInParts(0.45f);
        Assert.That(_witness.Frames, Has.All.LessThan(0.05f));
    }

    [Test]
    public void What_has_come_in_meanwhile_counts_in_the_frame_in_which_it_happened()
    {
        long now = Stopwatch.GetTimestamp();
        void Feed(double secondsAgo, InputKind kind, float x = 0) =>
            Input.Feed(new InputEvent(kind, 0, x, Code: (int)Key.F, At: now - (long)(secondsAgo * Stopwatch.Frequency)));

        Feed(0.29, InputKind.KeyDown);
        Feed(0.22, InputKind.TouchDown, 10);
        Feed(0.18, InputKind.TouchMove, 13);
        Feed(0.12, InputKind.TouchMove, 17);
        Feed(0.11, InputKind.KeyUp);
        Feed(0.05, InputKind.TouchUp, 17);
        Loop.StepInParts(0.3f);
        Assert.That(_witness.Heard, Is.EqualTo(["1 pressed", "3 Began 0", "4 Moved 3", "6 released", "6 Moved 4", "8 Ended 0"]));
    }

    [Test]
    public void Who_is_asked_while_a_slow_picture_is_caught_up_with_has_time_to_answer()
    {
        List<string> over = [];
        Streams.OutsideTime.Schedule(1, () =>
        {
            over.Add("first");
            Streams.OutsideTime.Schedule(1, () => over.Add("second"));
        });
        Loop.StepInParts(5);
        Assert.That(over, Is.EqualTo(["first"]));
        Loop.StepInParts(0.9f);
        Assert.That(over, Has.Count.EqualTo(1));
        Loop.StepInParts(0.2f);
        Assert.That(over, Is.EqualTo(["first", "second"]));
    }

    /// <summary>A button that is locked for half a second takes no tap that came sooner.</summary>
    [Test]
    public void What_ends_within_a_slow_picture_ends_in_the_frame_of_its_time()
    {
        int endedIn = 0;
        Streams.RealTime.Schedule(0.5f, () => endedIn = _witness.Frames.Count);
        Loop.StepInParts(0.9f);
        Assert.That(endedIn, Is.EqualTo(15));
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
