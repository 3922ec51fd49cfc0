using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests;

public sealed class ClipPlayerTests
{
    private static ClipPlayer Make(out Transform bone, params AnimationClip[] clips)
    {
        var o = new SceneObject("player");
        bone = new SceneObject("Bone").Transform;
        bone.SetParent(o.Transform);
        ClipPlayer player = o.AddComponent<ClipPlayer>();
        foreach (AnimationClip clip in clips) player.AddClip(clip, clip.Name);
        return player;
    }

    [TestCase(WrapMode.Default, 1f, false)]
    [TestCase(WrapMode.Once, 1f, false)]
    [TestCase(WrapMode.ClampForever, 1f, true)]
    [TestCase(WrapMode.Loop, 0.5f, true)]
    [TestCase(WrapMode.PingPong, 0.5f, true)]
    public void A_clip_ends_as_its_wrap_mode_says(WrapMode wrap, float place, bool goesOn)
    {
        using var stage = new Stage();
        ClipPlayer player = Make(out Transform bone, Figures.Slide("a", 1, 0, 1));
        player["a"]!.Wrap = wrap;
        player.Play("a");
        stage.Step(45);
        Assert.That(bone.LocalPosition.X, Is.EqualTo(place).Within(1e-3f));
        Assert.That(player.IsPlaying, Is.EqualTo(goesOn));
    }

    [Test]
    public void A_clip_begins_where_its_time_was_set_and_stops_the_others_of_its_layer()
    {
        using var stage = new Stage();
        ClipPlayer player = Make(out Transform bone, Figures.Slide("a", 1, 0, 1), Figures.Slide("b", 1, 10, 11),
            Figures.Slide("events", 1, 0, 0, path: "none"));
        player["events"]!.Layer = 1;
        player.Play("events");
        player.Play("a");
        player["b"]!.Time = 0.5f;
        Assert.That(player.Play("b"), Is.True);
        Assert.That(player.Play("c"), Is.False);
        stage.Step();
        Assert.That((player["a"]!.IsPlaying, player["b"]!.IsPlaying, player["events"]!.IsPlaying), Is.EqualTo((false, true, true)));
        Assert.That(bone.LocalPosition.X, Is.EqualTo(10.5f + 1 / 30f).Within(1e-3f));
        player["b"]!.NormalizedTime = 1;
        player.Sample();
        Assert.That(bone.LocalPosition.X, Is.EqualTo(11).Within(1e-3f));
        player.Stop();
        Assert.That((player.IsPlaying, player["b"]!.Time), Is.EqualTo((false, 0f)));
    }

    [Test]
    public void A_cross_fade_starts_from_what_is_seen()
    {
        using var stage = new Stage();
        ClipPlayer player = Make(out Transform bone, Figures.Slide("a", 1, 10, 10));
        bone.LocalPosition = new Vector3(4, 0, 0);
        player.CrossFade("a", 0.3f);
        stage.Step(3);
        Assert.That(bone.LocalPosition.X, Is.EqualTo(6).Within(1e-3f));
        stage.Step(9);
        Assert.That(bone.LocalPosition.X, Is.EqualTo(10).Within(1e-3f));
    }

    private sealed class Lens : Component
    {
        public Vector3 Seen;
        protected internal override void AfterFrameStep() => Seen = Transform.LocalScale;
    }

    [Test]
    public void The_scale_that_a_camera_clip_writes_is_there_in_the_after_frame_steps()
    {
        using var stage = new Stage();
        ClipPlayer player = Make(out _, new AnimationClip { Name = "camera", Length = 1, Transforms = [new TransformTrack("", null, null, [new Vector3(0.3f, 100, 40)])] });
        Lens lens = player.SceneObject.AddComponent<Lens>();
        player.Play("camera");
        stage.Step();
        Assert.That(lens.Seen, Is.EqualTo(new Vector3(0.3f, 100, 40)));
        player.Transform.LocalScale = Vector3.One;
        player.Stop();
        stage.Step();
        Assert.That(lens.Seen, Is.EqualTo(Vector3.One), "a clip that is over leaves the object alone");
    }

    [Test]
    public void Clips_move_and_fade_interface_objects()
    {
        using var stage = new Stage();
        var o = new SceneObject("panel", typeof(RectTransform), typeof(CanvasGroup), typeof(ClipPlayer));
        AnimationCurve half = AnimationCurve.Constant(0.5f);
        o.GetComponent<ClipPlayer>()!.Clip = new AnimationClip
        {
            Name = "fade",
            Length = 1,
            Values = [new ValueTrack("", "RectTransform", "AnchoredPosition.Y", half), new ValueTrack("", "CanvasGroup", "Alpha", half)],
        };
        o.GetComponent<ClipPlayer>()!.Play();
        stage.Step();
        Assert.That((((RectTransform)o.Transform).AnchoredPosition, o.GetComponent<CanvasGroup>()!.Alpha),
            Is.EqualTo((new Vector2(0, 0.5f), 0.5f)));
    }

    private enum Mood { Calm, Wild }

    private class Panel : Component
    {
        [TemplateField] private Mood _mood = Mood.Calm;
        public Color Tint { get; set; } = Color.White;
        public bool IsOpen = false;
        public int Level { get; set; }
        public Vector2 Size = Vector2.One;
        public (Mood, bool, int) Rest => (_mood, IsOpen, Level);
    }

    private sealed class WidePanel : Panel;

    [Test]
    public void Clips_change_values_of_components_and_show_and_hide_objects()
    {
        using var stage = new Stage();
        ValueTrack Track(string member, float value, string component = "Panel") =>
            new("Bone", component, member, AnimationCurve.Linear(0, 0, 1, value));
        ClipPlayer player = Make(out Transform bone, new AnimationClip
        {
            Name = "open",
            Length = 1,
            Values = [Track("Tint.A", 0.5f), Track("Size.Y", 8), Track("IsOpen", 1), Track("Level", 7), Track("_mood", 1),
                new ValueTrack("Hidden", "", "", AnimationCurve.Constant(0)),
                new ValueTrack("Bone", "Camera", "Depth", AnimationCurve.Constant(0))],
        });
        Panel panel = bone.SceneObject.AddComponent<WidePanel>();
        var hidden = new SceneObject("Hidden");
        hidden.Transform.SetParent(player.Transform);
        player.Play("open");
        stage.Step(30);
        Assert.That(panel.Tint, Is.EqualTo(new Color(1, 1, 1, 0.5f)).Using<Color>((a, b) => MathF.Abs(a.A - b.A) < 1e-3f && a.R == b.R));
        Assert.That((panel.Size.X, MathF.Round(panel.Size.Y, 3)), Is.EqualTo((1f, 8f)));
        Assert.That(panel.Rest, Is.EqualTo((Mood.Wild, true, 7)));
        Assert.That(hidden.ActiveSelf, Is.False);
    }
}
