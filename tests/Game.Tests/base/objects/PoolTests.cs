/*
 * Checks the reuse of effect copies and the order of work in the thread pool. A template hands out
 * copies through Rent, takes them back when their timer runs out as the stage steps, and forgets
 * them on Clear. The thread pool test needs no steps; it holds the worker at a gate to make the
 * full queue visible.
 */
namespace Game.Tests;

/// <summary>Copies that are used again, and threads that work in the background.</summary>
public sealed class PoolTests
{
    private Stage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new Stage();

    [TearDown]
    public void End() => _stage.Dispose();

    private static PoolableEffect Template() => Resources.Read("""
        Effect at 0,0,0 | PoolableEffect
          + PositionTween From=(0,0,0) To=(1,0,0) Duration=0.5 Enabled=false
        """).GetComponent<PoolableEffect>()!;

    [Test]
    public void Longest_idle_copy_is_rented_first()
    {
        PoolableEffect template = Template(), first = template.Rent(), second = template.Rent();
        Assert.That(first != second && first != template);
        // The second copy comes back after 0.1 s and the first after 0.2 s, so the queue holds
        // second, then first. The two Rent calls below run from left to right and must meet that
        // order.
        second.ReturnByTimer(0.1f);
        first.ReturnByTimer(0.2f);
        _stage.Step(10);
        Assert.That(first.SceneObject.ActiveSelf || second.SceneObject.ActiveSelf, Is.False);
        Assert.That(template.Rent() == second && template.Rent() == first && second.SceneObject.ActiveSelf);
        template.Clear(false);
    }

    [Test]
    public void Copies_that_went_with_their_scene_are_passed_over()
    {
        PoolableEffect template = Template(), first = template.Rent(), second = template.Rent(), third = template.Rent();
        first.ReturnByTimer(0);
        second.ReturnByTimer(0);
        third.ReturnByTimer(0.2f);
        _stage.Step(2);
        // One copy is destroyed while idle, the other while its return is still pending. Neither
        // may be handed out afterwards.
        EngineObject.DestroyNow(first.SceneObject);
        EngineObject.DestroyNow(third.SceneObject);
        _stage.Step(10);
        Assert.That(template.Rent() == second);
        second.ReturnByTimer(0);
        _stage.Step(2);
        template.Clear(true);
        _stage.Step();
        Assert.That(second == null);
        Assert.That(template.Rent() != null);
        template.Clear(false);
    }

    [Test]
    public void Effect_plays_from_its_start()
    {
        // The tween is disabled in the template, so it moves only once replayed. 20 steps are 0.67
        // s, longer than its 0.5 s, and it must end exactly on its last value.
        PoolableEffect effect = Template().Rent().RePlayTweeners(PlayDirection.Forward);
        _stage.Step(20);
        Assert.That(effect.CachedTransform.LocalPosition.X, Is.EqualTo(1));
        effect.RePlayTweeners(PlayDirection.Reverse);
        _stage.Step(20);
        Assert.That(effect.CachedTransform.LocalPosition.X, Is.Zero);
    }

    [Test]
    public void Threads_work_off_the_queue_in_its_order()
    {
        Assert.That(YbThreadPool.InitInstance(2, 1));
        Assert.That(YbThreadPool.InitInstance(9, 9), Is.False);
        using var gate = new ManualResetEventSlim();
        var done = new List<object?>();
        // This item occupies the one worker until the gate opens, so the producer fills the queue
        // and then blocks in QueueUserWorkItem.
        YbThreadWork first = YbThreadPool.QueueUserWorkItem(_ => gate.Wait(), null);
        var all = new List<YbThreadWork> { first };
        var producer = new Thread(() =>
        {
            // Item 3 throws, yet it must count as complete and the items after it must still run.
            for (int i = 0; i < 20; i++)
                all.Add(YbThreadPool.QueueUserWorkItem(i == 3 ? _ => throw new InvalidOperationException("task") : done.Add, i));
        });
        producer.Start();
        Assert.That(producer.Join(100), Is.False, "the queue is full");
        Assert.That(first.IsComplete(), Is.False);
        gate.Set();
        // Join comes first, since the producer is still adding to the list until it ends.
        Assert.That(producer.Join(10_000) && SpinWait.SpinUntil(() => all.TrueForAll(static work => work.IsComplete()), 10_000));
        Assert.That(done, Is.EqualTo(Enumerable.Range(0, 20).Where(static i => i != 3)));
        _stage.TakeErrors();
    }
}
