using System.Collections;

namespace Game.Tests;

/// <summary>Calls that come later, and messages that are used again.</summary>
public sealed class RoutineTests
{
    private Stage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new Stage();

    [TearDown]
    public void End() => _stage.Dispose();

    private sealed class Bell : RxMessage<Bell, int, string>;

    private sealed class Host : Component;

    [Test]
    public void Calls_come_in_the_next_frame_or_after_some_time_and_outlive_the_scene()
    {
        var calls = new List<string>();
        KyRoutineCommon.CallWaitForOneFrame(() => calls.Add("frame"));
        KyRoutineCommon.CallWaitForSeconds(0.1f, () => calls.Add("time"));
        KyRoutineCommon.StopRoutine(KyRoutineCommon.CallWaitForSeconds(0.1f, () => calls.Add("never")));
        KyRoutineCommon.StopRoutine(null);
        Assert.That(calls, Is.Empty);
        Scenes.Unload("");
        _stage.Step();
        Assert.That(calls, Is.EqualTo(new[] { "frame" }));
        _stage.Step(2);
        Assert.That(calls, Is.EqualTo(new[] { "frame", "time" }));
    }

    [Test]
    public void Next_routine_stops_the_last_unless_that_has_ended()
    {
        var helper = new KyRoutineHelper(new SceneObject("Host").AddComponent<Host>());
        var steps = new List<string>();
        IEnumerator Walk(string name)
        {
            while (true)
            {
                steps.Add(name);
                yield return null;
            }
        }

        helper.StartRoutine(Walk("a"));
        helper.StartRoutine(Walk("b"));
        _stage.Step();
        helper.EndRoutine();
        helper.StartRoutine(Walk("c"));
        _stage.Step();
        Assert.That(steps, Is.EqualTo(new[] { "a", "b", "b", "c", "b", "c" }));
    }

    [Test]
    public void Message_is_filled_anew()
    {
        var heard = new List<string>();
        MessageBroker.Default.Receive<Bell>().Subscribe(bell => heard.Add(bell.param2 + bell.param1));
        Bell first = Bell.Get(1, "ding");
        MessageBroker.Default.Publish(first);
        MessageBroker.Default.Publish(Bell.Get(2, "dong"));
        Assert.That(heard, Is.EqualTo(new[] { "ding1", "dong2" }));
        Assert.That(Bell.Get(3, ""), Is.SameAs(first));
    }
}
