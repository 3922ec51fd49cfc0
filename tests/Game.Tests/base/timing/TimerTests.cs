/*
 * Steps a stage by hand and reads the times and speeds of the timer tree. Creating the scene
 * object with KyGameTimer makes the timers available, and KyTimer.Init resets the clocks before
 * and after each test.
 */
namespace Game.Tests;

/// <summary>The game's clocks: speeds multiply down the tree, and stopping the root stops all.</summary>
public sealed class TimerTests
{
    private Stage _stage = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new Stage();
        KyTimer.Init();
    }

    [TearDown]
    public void End()
    {
        // Reached even when an assertion fails between stopping and resuming, so that the next
        // test does not begin in stopped time.
        KyTimer.ResumeTime();
        KyTimer.Init();
        _stage.Dispose();
    }

    [Test]
    public void Speeds_multiply()
    {
        _ = new SceneObject("Timer", typeof(KyGameTimer));
        KyGameTimer.System.timeScale = 0.5f;
        KyGameTimer.UI.localTimeScale = 2;
        // Thirty frames are one second. The root's 0.5 halves it for Game, while UI's own factor
        // of 2 brings it back to 1.
        _stage.Step(30);
        Assert.That(KyGameTimer.Game.time, Is.EqualTo(0.5f).Within(1e-4f));
        Assert.That(KyGameTimer.UI.time, Is.EqualTo(1).Within(1e-4f));
        Assert.That(KyGameTimer.UI.unscaledTime, Is.EqualTo(1).Within(1e-4f));
        Assert.That(KyGameTimer.UI.timeScale, Is.EqualTo(1));
        // Setting the total speed works out the local one: 1.5 / 0.5 = 3.
        KyGameTimer.UI.timeScale = 1.5f;
        Assert.That(KyGameTimer.UI.localTimeScale, Is.EqualTo(3));
        Assert.That((Time.Scale, Time.FixedStep), Is.EqualTo((0.5f, 0.033333335f / 2)));
    }

    [Test]
    public void Stopped_time_stands_still_for_all_and_goes_on_with_the_speed_set_meanwhile()
    {
        _ = new SceneObject("Timer", typeof(KyGameTimer));
        KyGameTimer.Obj.localTimeScale = 2;
        KyGameTimer.StopTime();
        _stage.Step(30);
        Assert.That(KyGameTimer.Obj.time, Is.Zero.Within(1e-30f));
        Assert.That(KyGameTimer.System.unscaledDeltaTime, Is.Zero.Within(1e-30f));
        // The root's new speed is kept back until ResumeTime, while the total speed set on Obj
        // leaves its local factor at 2.
        KyGameTimer.System.timeScale = 0.3f;
        KyGameTimer.Obj.timeScale = 1;
        Assert.That(Time.Scale, Is.EqualTo(YbTimerSystem.STOP_TIME_SCALE));
        KyGameTimer.ResumeTime();
        Assert.That((Time.Scale, Time.FixedStep), Is.EqualTo((0.3f, 0.3f * 0.033333335f)));
        Assert.That(KyGameTimer.Obj.localTimeScale, Is.EqualTo(2));
    }
}
