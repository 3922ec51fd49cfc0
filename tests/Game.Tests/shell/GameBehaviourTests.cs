/*
 * Drives a stage frame by frame to check how an object's own speed combines with the clocks above
 * it, how a timed object is held in place, and how the stopwatch keeps count. The clocks are
 * shared static state, so the setup builds them anew and the teardown lets time run again before
 * it resets them.
 */
namespace Game.Tests;

/// <summary>Things that live in the time of one of the game's clocks.</summary>
public sealed class GameBehaviourTests
{
    private Stage _stage = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new Stage();
        KyTimer.Init();
        _ = new SceneObject("Timer", typeof(KyGameTimer));
    }

    [TearDown]
    public void End()
    {
        // One test stops the time, and a stop left in place would reach the tests that follow.
        KyTimer.ResumeTime();
        KyTimer.Init();
        _stage.Dispose();
    }

    private sealed class Thing : KyGameBehaviour
    {
        protected override void onAwake() => timerType = TIMER.OBJ;
    }

    [Test]
    public void Speed_of_its_own_comes_on_top_of_the_clocks()
    {
        Thing thing = new SceneObject("Thing").AddComponent<Thing>();
        KyGameTimer.System.timeScale = 0.5f;
        thing.timeScale = 2;
        _stage.Step(2);
        // Setting the speed to 2 under a system clock of 0.5 stores 2 / 0.5 = 4 as the local
        // scale. The animation speed leaves the system clock out, so it is 4 × 1.
        Assert.That((thing.localTimeScale, thing.animSpeed, thing.deltaTime), Is.EqualTo((4f, 4f, Stage.Frame * 2)));
        KyGameTimer.Obj.localTimeScale = 0.25f;
        // The local scale stays 4: the whole speed is now 4 × 0.5 × 0.25 = 0.5, the animation's 4
        // × 0.25 = 1.
        Assert.That((thing.timeScale, thing.animSpeed), Is.EqualTo((0.5f, 1f)));
    }

    [TestCase(true)]
    [TestCase(false)]
    public void Time_that_stands_still_spoils_no_speed(bool isStopped)
    {
        Thing thing = new SceneObject("Thing").AddComponent<Thing>();
        Animator animator = thing.SceneObject.AddComponent<Animator>();
        KyGameTimer.Obj.localTimeScale = 0.5f;
        if (isStopped) KyGameTimer.StopTime();
        else KyGameTimer.System.timeScale = 0;
        thing.timeScale = 3;
        _stage.Step();
        // Dividing by a clock that stands at zero would ruin the local scale. The standstill is
        // left out instead: 3 / 0.5 = 6, and the animator gets 6 × 0.5 = 3.
        Assert.That((thing.localTimeScale, animator.Speed), Is.EqualTo((6f, 3f)));
        Assert.That(thing.deltaTime, Is.Zero);
    }

    [Test]
    public void Object_is_held_where_it_is_when_its_time_runs_out()
    {
        KyFixedTimer timer = new SceneObject("Thing").AddComponent<KyFixedTimer>();
        timer.m_fixedTime = 1;
        KyGameTimer.Game.localTimeScale = 2;
        for (int i = 0; i < 30; i++)
        {
            timer.Transform.Position += Vector3.UnitX;
            _stage.Step();
        }
        // The clock runs at double speed, so the time of 1 is used up about halfway through the 30
        // moves; later moves must be undone.
        Assert.That(timer.Transform.Position.X, Is.EqualTo(16).Within(1));
    }

    [Test]
    public void Stopwatch_counts_only_while_it_runs()
    {
        var watch = new KyStopwatch();
        // Tuple items run from left to right, so the first update comes before the start and
        // counts nothing.
        Assert.That((watch.Update(1), watch.Begin(), watch.Update(2), watch.Update(0.5f)), Is.EqualTo((0f, true, 2f, 2.5f)));
        // Beginning a running watch stops it and returns false, with 2.5 kept; the next beginning
        // starts again from 0.
        Assert.That((watch.Begin(), watch.IsRunning(), watch.Update(1), watch.GetElapsedTimeSec()), Is.EqualTo((false, false, 0f, 2.5f)));
        Assert.That((watch.Begin(), watch.GetElapsedTimeSec(), watch.End(), watch.End()), Is.EqualTo((true, 0f, true, false)));
    }
}
