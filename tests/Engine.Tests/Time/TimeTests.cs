using Engine.Testing;

namespace Engine.Tests;

public sealed class TimeTests
{
    private static readonly List<(float Delta, float Unscaled)> s_steps = [];

    private sealed class Counter : Component
    {
        protected internal override void FixedStep() => s_steps.Add((Time.Delta, Time.UnscaledDelta));
    }

    [SetUp]
    public void Begin() => s_steps.Clear();

    private static void SetScale(float scale) => (Time.Scale, Time.FixedStep) = (scale, scale * 0.033333335f);

    [TestCase(1)]
    [TestCase(0.1f)]
    [TestCase(3)]
    public void There_are_thirty_fixed_steps_a_second_at_any_scale_and_frame_times_read_as_theirs(float scale)
    {
        using var stage = new Stage();
        _ = new SceneObject("a", typeof(Counter));
        SetScale(scale);
        stage.Step(30);
        Assert.That(s_steps, Has.Count.EqualTo(30));
        Assert.That(s_steps[0].Delta, Is.EqualTo(scale * 0.033333335f));
        Assert.That(s_steps[0].Unscaled, Is.EqualTo(1 / 30f).Within(1e-6));
    }

    [Test]
    public void Stopped_time_has_no_fixed_steps_and_going_on_releases_no_burst()
    {
        using var stage = new Stage();
        _ = new SceneObject("a", typeof(Counter));
        stage.Step(2);
        SetScale(float.Epsilon);
        Assert.That(Time.FixedStep, Is.Zero);
        stage.Step(30);
        Assert.That(s_steps, Has.Count.EqualTo(2));
        SetScale(1);
        stage.Step();
        Assert.That(s_steps, Has.Count.EqualTo(3));
        SetScale(0);
        stage.Step(5);
        Assert.That(s_steps, Has.Count.EqualTo(3));
        Assert.That(float.IsFinite(Time.Now) && float.IsFinite(Time.UnscaledDelta));
    }
}
