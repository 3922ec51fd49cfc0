/*
 * Feeds a SleepWatch made-up clock times and frame lengths, and checks through a listening
 * component that only a gap of an hour becomes a pause, which ends one frame later.
 */
using Engine.Testing;

namespace Engine.Desktop.Tests.Window;

public sealed class SleepWatchTests
{
    private sealed class Listener : Component
    {
        public List<bool> Heard { get; } = [];
        protected override void PauseStep(bool isPaused) => Heard.Add(isPaused);
    }

    /// <param name="longestFrame">whether the clock of the frames stands still meanwhile is the system's affair</param>
    [TestCase(0.03f)]
    [TestCase(3600)]
    public void A_sleep_is_a_pause_of_one_frame_and_a_slow_frame_is_none(float longestFrame)
    {
        using var stage = new Stage();
        Listener listener = new SceneObject("Listener").AddComponent<Listener>();
        var watch = new SleepWatch();
        TimeSpan now = MachineClock.Now;
        Assert.That(MachineClock.Now - now, Is.InRange(TimeSpan.Zero, TimeSpan.FromMinutes(1)));
        // Eight seconds are a slow frame and no sleep.
        foreach (double seconds in (double[])[0, 0.03, 8, 0.03])
        {
            watch.Look(now += TimeSpan.FromSeconds(seconds), (float)seconds);
            stage.Step();
        }
        Assert.That(listener.Heard, Is.Empty);
        // Both lengths of the waking frame must give the same pause. Only the seconds asleep
        // differ: a frame of 0.03 leaves 3599.97, while a frame of 3600 has already counted the
        // whole hour and leaves 0.
        foreach (double seconds in (double[])[3600, 0.03, 0.03])
        {
            watch.Look(now += TimeSpan.FromSeconds(seconds), frameSeconds: Math.Min((float)seconds, longestFrame));
            stage.Step();
        }
        Assert.That(listener.Heard, Is.EqualTo([true, false]));
        Assert.That(Time.SecondsAsleep, Is.EqualTo(3600 - longestFrame).Within(0.1), "no second counts twice");
    }
}
