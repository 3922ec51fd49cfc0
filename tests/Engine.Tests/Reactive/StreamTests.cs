/*
 * Checks the streams that run on the game's frames: timers, retries, pool work, routines, and
 * subscriptions tied to components. Most tests open a stage, subscribe, step a number of frames
 * and compare what was heard, with 30 frames to a second. Values that a signal or broker sends
 * arrive inside the call, while timers need a step, so the place of each assertion between steps
 * is part of what is tested. The stage also turns uncaught listener exceptions into a failure of
 * its step, so tests that cause them must expect it there.
 */
using System.Collections;
using System.Reactive;
using System.Reactive.Linq;
using System.Runtime.CompilerServices;
using Engine.Reactive;
using Engine.Testing;

namespace Engine.Tests.Reactive;

public sealed class StreamTests
{
    private sealed class Host : Component;

    /// <summary>
    /// The frame count is the time times 30, rounded up: 0.2 s gives 6, 0.21 s gives 6.3 and so 7.
    /// Zero still waits for one frame. The first number lets frames pass beforehand, so a timer
    /// must not drift when much time has already gone by.
    /// </summary>
    [TestCase(0, 0.2f, 6)]
    [TestCase(17, 0.2f, 6)]
    [TestCase(1000, 0.2f, 6)]
    [TestCase(1000, 1f, 30)]
    [TestCase(5, 0.21f, 7)]
    [TestCase(5, 0f, 1)]
    public void A_timer_fires_in_the_first_frame_in_which_its_time_has_passed(int before, float seconds, int frames)
    {
        using var stage = new Stage();
        stage.Step(before);
        int own = 0, delayed = 0;
        Streams.Timer(seconds).Subscribe(_ => own++);
        Observable.Return(0).Delay(TimeSpan.FromSeconds(seconds), Streams.GameTime).Subscribe(_ => delayed++);
        stage.Step(frames - 1);
        // With zero seconds the library's Delay may have answered already, so its count is
        // compared with itself; the stream's own timer must still be silent.
        Assert.That((own, delayed), Is.EqualTo((0, seconds == 0 ? delayed : 0)));
        stage.Step();
        Assert.That((own, delayed), Is.EqualTo((1, 1)));
    }

    [Test]
    public void A_timer_set_in_a_callback_counts_from_the_next_frame_on()
    {
        using var stage = new Stage();
        var frames = new List<int>();
        // The first callback runs in frame 1, the zero timer set there fires in frame 2, and 0.1 s
        // counted from there is three frames more, giving 5.
        Streams.NextFrame().SelectMany(_ => { frames.Add(Time.FrameCount); return Streams.Timer(0); })
            .SelectMany(_ => { frames.Add(Time.FrameCount); return Streams.Timer(0.1f); }).Subscribe(_ => frames.Add(Time.FrameCount));
        stage.Step(8);
        Assert.That(frames, Is.EqualTo(new[] { 1, 2, 5 }));
    }

    [Test]
    public void Game_time_stands_still_with_the_scale_and_an_objects_clock_with_the_object()
    {
        using var stage = new Stage();
        var owner = new SceneObject("owner");
        var fired = new List<string>();
        FrameScheduler clock = Streams.WhileActive(owner);
        Streams.Timer(0.1f).Subscribe(_ => fired.Add("game"));
        Streams.Timer(0.1f, Streams.RealTime).Subscribe(_ => fired.Add("real"));
        Streams.Timer(0.1f, clock).Subscribe(_ => fired.Add("owner"));
        // The smallest positive float makes game time practically stand still without a scale of
        // exactly zero.
        Time.Scale = float.Epsilon;
        stage.Step(10);
        Assert.That(fired, Is.EqualTo(new[] { "real" }));
        Time.Scale = 1;
        // Game time runs again, but the owner is hidden, so its clock must still have gained
        // nothing.
        owner.SetActive(false);
        stage.Step(10);
        Assert.That(fired, Is.EqualTo(new[] { "real", "game" }));
        owner.SetActive(true);
        // Three frames are the whole 0.1 s, which shows that the owner's timer kept waiting and
        // was not dropped while hidden.
        stage.Step(3);
        Assert.That(fired[^1], Is.EqualTo("owner"));
        Streams.Timer(0.1f, clock).Subscribe(_ => fired.Add("never"));
        // With its owner destroyed, the clock must not fire the timer just set, so the count stays
        // at three.
        EngineObject.Destroy(owner);
        stage.Step(10);
        Assert.That(fired, Has.Count.EqualTo(3));
    }

    [Test]
    public void Every_keeps_its_rate_and_a_throttle_of_frames_lets_one_through()
    {
        using var stage = new Stage();
        int ticks = 0, passed = 0;
        using IDisposable ticking = Streams.Every(0.05f).Subscribe(_ => ticks++);
        using IDisposable throttled = Streams.EveryFrame.OncePer(10).Subscribe(_ => passed++);
        stage.Step(30);
        // 0.05 s is one and a half frames, so ticks fall unevenly on frames but must still add up
        // to 20 in a second. Rounding each pause up to 2 frames would give only 15.
        Assert.That(ticks, Is.EqualTo(20).Within(1));
        Assert.That(passed, Is.EqualTo(3));
        ticking.Dispose();
        int last = ticks;
        stage.Step(10);
        Assert.That(ticks, Is.EqualTo(last));
    }

    [Test]
    public void A_listener_that_throws_is_reported_and_stops_neither_the_others_nor_the_frame()
    {
        using var stage = new Stage();
        var broker = new MessageBroker();
        var signal = new Signal<int>();
        int heard = 0;
        // Two sources answer inside the call and two in the next frame. Each gets a throwing
        // listener ahead of a counting one, so a count shows that the throw did not cut off the
        // rest.
        foreach (IObservable<int> source in new[] { broker.Receive<int>(), signal, Streams.EveryFrame.Take(1).Select(_ => 0), Streams.NextFrame().Select(_ => 0) })
        {
            source.Subscribe(_ => throw new InvalidOperationException("one"));
            source.Subscribe(_ => heard++);
        }
        broker.Publish(1);
        signal.OnNext(1);
        // Neither call above threw to its caller; their two errors wait for the stage's next step.
        Assert.That(heard, Is.EqualTo(2));
        string told = Assert.Throws<InvalidOperationException>(() => stage.Step())!.Message;       // the stage's way to tell of uncaught exceptions
        Assert.That(heard, Is.EqualTo(4));
        // One line per failing listener: two from before the step and two from within it.
        Assert.That(told.Split('\n').Count(static line => line.Contains("Exception: ")), Is.EqualTo(4));
    }

    [Test]
    public void Listeners_may_come_and_go_during_a_message()
    {
        var broker = new MessageBroker();
        var heard = new List<string>();
        IDisposable? second = null;
        broker.Receive<string>().Subscribe(m =>
        {
            heard.Add("first " + m);
            // Only "a" sets off the changes; without this check the nested "b" would publish again
            // without end.
            if (m != "a") return;
            second!.Dispose();
            broker.Receive<string>().Subscribe(n => heard.Add("late " + n));
            broker.Publish("b");
        });
        second = broker.Receive<string>().Subscribe(m => heard.Add("second " + m));
        broker.Receive<string>().Subscribe(m => heard.Add("third " + m));
        broker.Publish("a");
        // The nested "b" runs to its end before "a" goes on. The second listener is gone for both
        // messages, and the late one hears "b" but not "a", as it joined when "a" was already
        // under way.
        Assert.That(heard, Is.EqualTo(new[] { "first a", "first b", "third b", "late b", "third a" }));
    }

    [Test]
    public void Retry_follows_the_handler()
    {
        var error = new InvalidOperationException("source");
        int attempts = 0;
        // Each subscription is a new attempt that gives its number and then fails, all inside the
        // call.
        IObservable<int> failing = Observable.Create<int>(o =>
        {
            attempts++;
            o.OnNext(attempts);
            o.OnError(error);
            return () => { };
        });
        List<string> Events(Func<Exception, IObservable<Unit>> handler)
        {
            // Set back for each handler, because the source counts its attempts in a shared
            // variable.
            attempts = 0;
            var events = new List<string>();
            failing.RetryWhen(handler).Subscribe(v => events.Add($"{v}"), e => events.Add(e.Message), () => events.Add("end"));
            return events;
        }

        // The handler is asked after each error: a value means try again, and an empty stream ends
        // the result normally. Attempts 1 and 2 are retried, and after the third the stream
        // completes.
        Assert.That(Events(e => e == error && attempts < 3 ? Observable.Return(Unit.Default) : Observable.Empty<Unit>()),
            Is.EqualTo(new[] { "1", "2", "3", "end" }));
        // An error from the handler's stream takes the place of the source's error, and so does an
        // exception thrown by the handler itself.
        Assert.That(Events(_ => Observable.Throw<Unit>(new InvalidOperationException("handler"))), Is.EqualTo(new[] { "1", "handler" }));
        Assert.That(Events((Exception _) => throw new InvalidOperationException("thrown")), Is.EqualTo(new[] { "1", "thrown" }));
        // Every retry happens at once, so nesting one inside another would exhaust the stack. The
        // count is 100,000 values and one end.
        Assert.That(Events(_ => attempts < 100_000 ? Observable.Return(Unit.Default) : Observable.Empty<Unit>()),
            Has.Count.EqualTo(100_001));
    }

    [Test]
    public void Retry_with_a_pause_goes_on_until_it_is_left()
    {
        using var stage = new Stage();
        int attempts = 0;
        // The first attempt runs on subscribing and each pause lasts three frames, so further
        // attempts come in frames 3, 6 and 9. The handler's explicit parameter type picks the
        // overload that is given each exception, not the library's one that is given a stream of
        // them.
        IDisposable subscription = Observable.Defer(() => { attempts++; return Observable.Throw<int>(new InvalidOperationException()); })
            .RetryWhen((Exception _) => Streams.Timer(0.1f)).Subscribe();
        stage.Step(9);
        Assert.That(attempts, Is.EqualTo(4));
        // A pause has just begun; leaving must cancel it too, or a fifth attempt would follow
        // three frames later.
        subscription.Dispose();
        stage.Step(9);
        Assert.That(attempts, Is.EqualTo(4));
    }

    [Test]
    public void Several_loads_start_together_and_give_one_answer()
    {
        using var stage = new Stage();
        var first = new Signal<int>();
        var second = new Signal<int>();
        var answers = new List<string>();
        void Listen(params IObservable<int>[] loads) =>
            Streams.WhenAll(loads).Subscribe(all => answers.Add(string.Join(",", all)), e => answers.Add(e.Message),
                () => answers.Add("end"));

        // A load that ends without a value counts as the default, here 0, and a list of no loads
        // answers with an empty array.
        Listen(Observable.Return(1), Observable.Empty<int>());
        Listen();
        Assert.That(answers, Is.EqualTo(new[] { "1,0", "end", "", "end" }), "answers that are there come inside the call");
        answers.Clear();
        Listen(first, second);
        second.OnNext(2);
        second.OnCompleted();
        // Only the last value before the end counts, so 4 replaces 3, and the answer follows the
        // order of the arguments, not the order of finishing.
        first.OnNext(3);
        first.OnNext(4);
        Assert.That(answers, Is.Empty);
        first.OnCompleted();
        Assert.That(answers, Is.EqualTo(new[] { "4,2", "end" }));
        answers.Clear();
        var third = new Signal<int>();
        // The second load fails while the loads are still being started, so the third must not
        // start and the first must be let go.
        Listen(third, Observable.Throw<int>(new InvalidOperationException("no")),
            Observable.Defer(() => { answers.Add("started"); return Observable.Return(1); }));
        Assert.That(answers, Is.EqualTo(new[] { "no" }));
        Assert.That(third.HasObservers, Is.False);
    }

    [Test]
    public void Pool_work_answers_on_the_main_thread_and_so_does_what_awaits_it()
    {
        using var stage = new Stage();
        stage.Step();
        int main = Environment.CurrentManagedThreadId, worker = 0, answered = 0, awaited = 0;
        string? failure = null;
        Streams.OnPool(() => worker = Environment.CurrentManagedThreadId).Subscribe(_ => answered = Environment.CurrentManagedThreadId);
        // The type argument is written out because a lambda that only throws gives the compiler no
        // type to infer.
        Streams.OnPool<int>(() => throw new InvalidOperationException("pool")).Subscribe(_ => { }, e => failure = e.Message);
        async Task Await()
        {
            // The second piece of work starts only after the first has answered, yet the one step
            // below must see both through.
            await Streams.OnPool(() => 1);
            await Streams.OnPool(() => 2);
            // Recorded after the last await, so it tells on which thread the method goes on.
            awaited = Environment.CurrentManagedThreadId;
        }

        Task waiting = Await();
        stage.Step();
        Assert.That(waiting.IsCompletedSuccessfully);
        Assert.That((answered, awaited, failure), Is.EqualTo((main, main, "pool")));
        Assert.That(worker, Is.Not.EqualTo(main));
    }

    [Test]
    public void Values_of_other_threads_reach_the_main_thread_in_their_order()
    {
        using var stage = new Stage();
        stage.Step();
        int main = Environment.CurrentManagedThreadId;
        var source = new Signal<int>();
        List<int> heard = [], scheduled = [];
        // A value that arrives on another thread is recorded as -1, so one comparison checks
        // thread and order together.
        source.OnMainThread().Subscribe(v => heard.Add(Environment.CurrentManagedThreadId == main ? v : -1));
        source.ObserveOn(Streams.MainThread).Subscribe(v => scheduled.Add(Environment.CurrentManagedThreadId == main ? v : -1));
        var other = new Thread(() => { source.OnNext(1); source.OnNext(2); });
        other.Start();
        // Joining makes sure that 1 and 2 have been sent before the main thread sends 3.
        other.Join();
        source.OnNext(3);
        // Although 3 comes from the main thread, it must queue behind 1 and 2; handing it on at
        // once would break the order.
        Assert.That(heard, Is.Empty);
        stage.Step();
        // Nothing is waiting any more, so OnMainThread passes this value straight through, while
        // the scheduler's list is checked only after another step.
        source.OnNext(4);
        Assert.That(heard, Is.EqualTo(new[] { 1, 2, 3, 4 }), "the last one at once");
        stage.Step();
        Assert.That(scheduled, Is.EqualTo(new[] { 1, 2, 3, 4 }));
    }

    private static IEnumerator CountThenFail(IObserver<int> observer, int values)
    {
        for (int i = 0; i < values; i++)
        {
            observer.OnNext(i);
            yield return null;
        }
        // Reached in the frame after the last value, since the loop yields once after each value.
        throw new InvalidOperationException("routine");
    }

    [Test]
    public void A_routine_as_a_stream_begins_in_the_call_and_hands_on_its_end()
    {
        using var stage = new Stage();
        var events = new List<string>();
        Streams.FromRoutine<int>((o, _) => CountThenFail(o, 2)).Subscribe(v => events.Add($"{v}"), e => events.Add(e.Message));
        // The part up to the first yield runs while subscribing, before any step.
        Assert.That(events, Is.EqualTo(new[] { "0" }));
        stage.Step(3);
        // The routine's exception goes to the subscriber's error handler; had it counted as
        // uncaught, the step above would have thrown.
        Assert.That(events, Is.EqualTo(new[] { "0", "1", "routine" }));
        events.Clear();
        static IEnumerator Wait() { yield return new WaitSeconds(0.1f); }
        IDisposable left = Streams.FromRoutine(Wait).Subscribe(_ => events.Add("left"));
        Streams.FromRoutine(Wait).Subscribe(_ => events.Add("done"), () => events.Add("end"));
        // Leaving one subscription must not disturb the other, which runs its own iterator of the
        // same routine.
        left.Dispose();
        stage.Step(5);
        Assert.That(events, Is.EqualTo(new[] { "done", "end" }));

        // With no error handler, and the fault in the listener instead of the routine, the
        // exception surfaces from the step.
        Streams.FromRoutine(Wait).Subscribe(static _ => throw new FormatException("a listener's"));
        Assert.That(() => stage.Step(5), Throws.InvalidOperationException.With.Message.Contains("a listener's"));
        stage.TakeErrors();
    }

    [Test]
    public void Subscriptions_end_with_their_component()
    {
        using var stage = new Stage();
        Host host = new SceneObject("host").AddComponent<Host>(), hidden = new SceneObject("hidden").AddComponent<Host>();
        var signal = new Signal<int>();
        int bound = 0, frames = 0;
        var ends = new List<string>();
        // Bound to the component's life, not to its being active: it still hears the value sent
        // while the host is hidden.
        signal.Subscribe(_ => bound++).BindTo(host);
        signal.UntilDisabled(host).Subscribe(_ => { }, () => ends.Add("disabled"));
        host.EveryFrame().Subscribe(_ => frames++, () => ends.Add("destroyed"));
        stage.Step(2);
        host.SceneObject.SetActive(false);
        // The end comes inside the SetActive call, without a step.
        Assert.That(ends, Is.EqualTo(new[] { "disabled" }));
        stage.Step(2);
        // The two frames passed while hidden are not counted, but that stream only ends when the
        // host is destroyed.
        Assert.That(frames, Is.EqualTo(2));
        signal.OnNext(1);
        EngineObject.DestroyNow(host.SceneObject);
        Assert.That(ends, Is.EqualTo(new[] { "disabled", "destroyed" }));
        Assert.That((bound, signal.HasObservers), Is.EqualTo((1, false)));
        // Binding to a destroyed component must drop the subscription at once, as no later event
        // would end it.
        signal.Subscribe(_ => bound++).BindTo(host);
        Assert.That(signal.HasObservers, Is.False, "bound to a component that is gone");
    }

    [Test]
    public void A_component_that_lives_long_keeps_nothing_of_streams_that_have_ended()
    {
        using var stage = new Stage();
        Host host = new SceneObject("host").AddComponent<Host>();
        var signal = new Signal<int>();
        int heard = 0;
        // The source lives only in the local function's frame, so after the return nothing but the
        // living host could still hold it.
        WeakReference ended = ListenToItsEnd();
        GC.Collect();
        Assert.That(ended.IsAlive, Is.False);

        signal.WhileAlive(host).Subscribe(_ => heard++);
        signal.OnNext(1);
        EngineObject.DestroyNow(host.SceneObject);
        signal.OnNext(2);
        // One value came from the source that has ended and one from this signal; the value sent
        // after the host's destruction is not heard.
        Assert.That((heard, signal.HasObservers), Is.EqualTo((2, false)));

        // Inlined, the source could stay reachable from the test's own frame, and the collection
        // would prove nothing.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference ListenToItsEnd()
        {
            var source = new Signal<int>();
            source.WhileAlive(host).Subscribe(_ => heard++);
            source.OnNext(1);
            source.OnCompleted();
            return new WeakReference(source);
        }
    }

    [Test]
    public void A_reactive_property_tells_its_value_and_each_different_one()
    {
        var property = new ReactiveProperty<string?>("a");
        var values = new List<string?>();
        property.Subscribe(values.Add, () => values.Add("end"));
        property.Value = "a";
        property.Value = null;
        property.Value = "b";
        property.Dispose();
        property.Value = "c";
        // Subscribing gives the present value, so "a" comes once: setting it again is no change.
        // Null counts as a value, and after Dispose nothing more is told.
        Assert.That(values, Is.EqualTo(new[] { "a", null, "b", "end" }));
    }

    [Test]
    public void The_library_s_own_operators_count_frames_too()
    {
        using var stage = new Stage();
        var keys = new Signal<int>();
        var heard = new List<string>();
        void Hear(string name, IObservable<int> source) =>
            source.Subscribe(v => heard.Add($"{name} {v} {Time.FrameCount}"),
                e => heard.Add($"{name} {e.GetType().Name} {Time.FrameCount}"));
        // 0.25 s is 7.5 frames, rounded up to 8. The key of frame 2 replaces the one of frame 0
        // and comes out in frame 10.
        Hear("last", keys.Throttle(TimeSpan.FromSeconds(0.25), Streams.RealTime));
        // Each key starts the 15 frames anew, so the timeout falls in frame 17, counted from the
        // key in frame 2.
        Hear("late", keys.Timeout(TimeSpan.FromSeconds(0.5), Streams.RealTime));
        // The sample is taken in frame 3 and finds the newer key; Take(1) stops it there.
        Hear("some", keys.Sample(TimeSpan.FromSeconds(0.1), Streams.RealTime).Take(1));
        keys.OnNext(1);
        stage.Step(2);
        keys.OnNext(2);
        stage.Step(20);
        // The order of the lines is left open, since each one carries its own frame number.
        Assert.That(heard, Is.EquivalentTo(new[] { "late 1 0", "late 2 2", "some 2 3", "last 2 10", "late TimeoutException 17" }));
    }

    [Test]
    public void What_happens_once_is_told_to_late_listeners_too()
    {
        var signal = new OneShot<int>();
        var heard = new List<string>();
        void Listen(string name) => signal.Subscribe(v => heard.Add($"{name} {v}"), () => heard.Add($"{name} end"));
        Listen("early");
        // Subscribes from within the firing, so the newcomer must get the value at once and its
        // end only once, after that of the early listener.
        signal.Subscribe(_ => Listen("inside"));
        signal.Fire(1);
        // A second firing must change nothing: the late listener below still gets 1.
        signal.Fire(2);
        Listen("late");
        Assert.That(heard, Is.EqualTo(new[] { "early 1", "inside 1", "early end", "inside end", "late 1", "late end" }));
    }

    [Test]
    public void What_is_done_at_a_streams_end_is_done_when_it_throws_at_once()
    {
        var heard = new List<string>();
        // The subscribe function itself throws, so the stream fails before any subscription has
        // been handed back.
        var broken = new Source<int>(static _ => throw new InvalidOperationException("broken"));
        broken.AtEnd(() => heard.Add("end")).Subscribe(static _ => { }, error => heard.Add(error.Message));
        // The action at the end runs before the error is passed on.
        Assert.That(heard, Is.EqualTo(["end", "broken"]));
    }

    [Test]
    public void Frames_with_listeners_allocate_nothing()
    {
        using var stage = new Stage();
        Host host = new SceneObject("host").AddComponent<Host>();
        int calls = 0;
        for (int i = 0; i < 100; i++) host.EveryFrame().Subscribe(_ => calls++);
        using IDisposable timer = Streams.Timer(1000).Subscribe();
        // Warms up before measuring, so that one-time allocations of the first frames do not
        // count.
        stage.Step(5);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
        {
            // Drives the streams directly, which leaves the stage's own work out of the
            // measurement.
            Streams.Advance();
            Streams.FramePass();
        }
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.Zero);
        // 100 listeners times 105 frames, 5 from the stage and 100 from the loop; it proves that
        // the measured frames did call them.
        Assert.That(calls, Is.EqualTo(10_500));
    }
}
