using Engine.Testing;

namespace Engine.Tests;

public sealed class ClipEventTests
{
    private enum Side { Left, Right }

    private sealed class Ear : Component
    {
        public readonly List<string> Heard = [];
        private void Step() => Heard.Add("step");
        private void Say(string text) => Heard.Add(text);
        private void Count(int number) => Heard.Add($"{number}");
        private void Turn(Side side) => Heard.Add($"{side}");
    }

    private static readonly ClipEvent[] s_events =
        [new(0, "Step"), new(0.25f, "Say", "hello"), new(0.5f, "Count", 3f), new(1, "Turn", "Right")];

    [TestCase(1f, 10, "step hello 3 Right", Description = "a tenth of a second a frame")]
    [TestCase(7f, 4, "step hello 3 Right", Description = "most frames jump over an event")]
    [TestCase(40f, 1, "step hello 3 Right", Description = "the whole clip in one frame")]
    [TestCase(0f, 5, "")]
    public void A_clip_that_ends_calls_each_event_once(float speed, int frames, string heard)
    {
        using var stage = new Stage();
        (Animator animator, _) = Figures.Make("layer Base\n  only clip=only", Figures.Slide("only", 1, 0, 1, events: s_events));
        Ear ear = animator.SceneObject.AddComponent<Ear>();
        animator.Speed = speed;
        for (int i = 0; i < frames; i++) animator.Evaluate(0.1f);
        animator.Evaluate(0.1f);
        Assert.That(string.Join(' ', ear.Heard), Is.EqualTo(heard));
    }

    [Test]
    public void A_looping_clip_calls_its_events_in_every_pass()
    {
        using var stage = new Stage();
        (Animator animator, _) = Figures.Make("layer Base\n  only clip=only loop", Figures.Slide("only", 1, 0, 1, events: s_events));
        Ear ear = animator.SceneObject.AddComponent<Ear>();
        animator.Evaluate(0.9f);
        ear.Heard.Clear();
        animator.Evaluate(0.2f);
        Assert.That(string.Join(' ', ear.Heard), Is.EqualTo("Right step"));
        animator.Evaluate(1.5f);
        Assert.That(string.Join(' ', ear.Heard), Is.EqualTo("Right step hello 3 Right step hello 3"));
    }

    private sealed class Quitter : Component
    {
        public int Calls;
        private void Step()
        {
            Calls++;
            EngineObject.DestroyNow(SceneObject);
        }
    }

    [Test]
    public void An_event_may_end_its_own_object()
    {
        using var stage = new Stage();
        (Animator animator, _) = Figures.Make("layer Base\n  only clip=only loop",
            Figures.Slide("only", 0.1f, 0, 1, events: [new(0, "Step"), new(0.01f, "Step")]));
        Quitter quitter = animator.SceneObject.AddComponent<Quitter>();
        stage.Step(3);
        Assert.That((quitter.Calls, animator == null), Is.EqualTo((1, true)));
    }
}
