using Engine.Testing;

namespace Engine.Desktop.Tests.Window;

public sealed class SleepWatchTests
{
    private sealed class Listener : Component
    {
        public List<bool> Heard { get; } = [];
        protected override void PauseStep(bool isPaused) => Heard.Add(isPaused);
    }

    [Test]
    public void A_sleep_is_a_pause_of_one_frame_and_a_slow_frame_is_none()
    {
        using var stage = new Stage();
        Listener listener = new SceneObject("Listener").AddComponent<Listener>();
        var watch = new SleepWatch();
        TimeSpan now = MachineClock.Now;
        Assert.That(MachineClock.Now - now, Is.InRange(TimeSpan.Zero, TimeSpan.FromMinutes(1)));
        foreach (double seconds in (double[])[0, 0.03, 8, 0.03])
        {
            watch.Look(now += TimeSpan.FromSeconds(seconds));
            stage.Step();
        }
        Assert.That(listener.Heard, Is.Empty);
        foreach (double seconds in (double[])[3600, 0.03, 0.03])
        {
            watch.Look(now += TimeSpan.FromSeconds(seconds));
            stage.Step();
        }
        Assert.That(listener.Heard, Is.EqualTo([true, false]));
    }
}
