/*
 * Checks when routines started on a component run, wait, stop and fail. Each test starts iterators
 * on a fresh host, steps the stage and reads one shared counter that the iterators raise, so the
 * count tells how many parts have run. The counter is set back before each test, and the stage is
 * disposed afterwards.
 */
using System.Collections;
using Engine.Testing;

namespace Engine.Tests;

public sealed class RoutineTests
{
    private Stage _stage = null!;
    private Host _host = null!;
    private int _count;

    private sealed class Host : Component;

    [SetUp]
    public void Begin()
    {
        _stage = new Stage();
        _host = new SceneObject("host").AddComponent<Host>();
        _count = 0;
        _stage.Step();
    }

    [TearDown]
    public void End() => _stage.Dispose();

    private IEnumerator Count()
    {
        // Never ends by itself, so whatever stops the counting comes from outside.
        while (true)
        {
            _count++;
            yield return null;
        }
    }

    private IEnumerator Wait(float seconds)
    {
        yield return new WaitSeconds(seconds);
        _count++;
    }

    [Test]
    public void The_first_part_runs_in_the_starting_call_and_one_part_in_each_further_frame()
    {
        _host.StartRoutine(Count());
        Assert.That(_count, Is.EqualTo(1));
        _stage.Step(3);
        // One part ran in the starting call and three in the steps.
        Assert.That(_count, Is.EqualTo(4));
    }

    [Test]
    public void A_fifth_of_a_second_is_six_frames_and_stands_still_with_time()
    {
        _host.StartRoutine(Wait(0.2f));
        _stage.Step(3);
        // Fifty frames at almost no speed must add nothing to the wait: 3 frames before and 2
        // after make 5, one short of the six that 0.2 s needs.
        Time.Scale = float.Epsilon;
        _stage.Step(50);
        Time.Scale = 1;
        _stage.Step(2);
        Assert.That(_count, Is.Zero);
        _stage.Step();
        Assert.That(_count, Is.EqualTo(1));
    }

    [Test]
    public void Hiding_drops_routines_for_good_but_the_iterator_goes_on_when_started_again()
    {
        IEnumerator steps = Count();
        _host.StartRoutine(steps);
        _host.SceneObject.SetActive(false);
        _host.SceneObject.SetActive(true);
        _stage.Step(2);
        // Showing the object again does not revive the routine, so the count is still that of the
        // starting call.
        Assert.That(_count, Is.EqualTo(1));
        _host.StartRoutine(steps);
        // The same iterator object goes on from its last yield and counts at once.
        Assert.That(_count, Is.EqualTo(2));
    }

    [Test]
    public void All_routines_of_a_name_stop_and_who_waits_for_one_goes_on()
    {
        Routine first = _host.StartRoutine(Count());
        _host.StartRoutine(Count());
        bool isOver = false;
        IEnumerator Waiter() { yield return first; isOver = true; }
        _host.StartRoutine(Waiter());
        _stage.Step();
        // The name matches both counting routines but not the waiter, which has to be released by
        // the stop of the one it waits for.
        _host.StopRoutine(nameof(Count));
        int before = _count;
        _stage.Step(2);
        Assert.That((_count, isOver), Is.EqualTo((before, true)));
    }

    [Test]
    public void A_routine_inside_a_routine_runs_as_a_part_of_it()
    {
        IEnumerator Outer() { yield return Wait(0.1f); _count += 10; }
        _host.StartRoutine(Outer());
        _stage.Step(4);
        // The inner wait adds 1 after three frames, and only then does the outer part go on and
        // add 10.
        Assert.That(_count, Is.EqualTo(11));
    }

    [Test]
    public void An_inactive_object_starts_no_routine_and_a_failing_one_ends()
    {
        _host.SceneObject.SetActive(false);
        Assert.That(_host.StartRoutine(Count()).IsRunning, Is.False);
        Assert.That(_count, Is.Zero);
        // Takes the error out of the stage, so that the exception expected from the later step can
        // only be that of the failing routine.
        Assert.That(_stage.TakeErrors(), Has.Length.EqualTo(1));
        _host.SceneObject.SetActive(true);
        // Yields first, so the exception comes in a later frame and not out of the starting call.
        IEnumerator Fail() { yield return null; throw new InvalidOperationException("broken"); }
        Routine failing = _host.StartRoutine(Fail());
        Assert.Throws<InvalidOperationException>(() => _stage.Step(2));
        Assert.That(failing.IsRunning, Is.False);
    }
}
