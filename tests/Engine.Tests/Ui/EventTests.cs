/*
 * Checks how component events deliver bound calls, which name a method on a component, beside
 * handlers added from code. Listener carries two events and writes what reaches it to Heard, so
 * order, arguments and target can be read from that list. One test copies a listener and raises
 * the events of copy and source; the other lets handlers throw and counts the errors the stage
 * took in.
 */
using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests.Ui;

public sealed class EventTests
{
    private sealed class Listener : Component
    {
        public readonly List<string> Heard = [];
        public UiEvent Done = new();
        public UiEvent<int> Chosen = new();

        public void Plain() => Heard.Add("plain");
        public void Value(int value) => Heard.Add($"value {value}");
        public void Show(SceneObject value) => Heard.Add(value.Name);
        public void Fail() => throw new InvalidOperationException("bound");

        /// <summary>
        /// GetMethod finds public methods only, so a method that is to be bound here must be
        /// public.
        /// </summary>
        public BoundCall Call(string method, params object?[]? constants) => new(this, GetType().GetMethod(method)!, constants);
    }

    [Test]
    public void Bound_calls_go_along_with_a_copy_and_point_into_it()
    {
        using var stage = new Stage();
        var o = new SceneObject("a");
        Listener listener = o.AddComponent<Listener>();
        listener.Done.Bind(listener.Call("Plain"));
        listener.Done.Bind(listener.Call("Show", o));
        // Without constants the raised value goes through, so Raise(7) gives "value 7"; the
        // constant 3 below replaces it.
        listener.Chosen.Bind(listener.Call("Value", null));
        listener.Chosen.Bind(listener.Call("Value", 3));
        listener.Done.Add(() => listener.Heard.Add("code"));

        Listener copy = EngineObject.Copy(listener);
        copy.Done.Raise();
        copy.Chosen.Raise(7);
        Assert.That(copy.Heard, Is.EqualTo(new[] { "plain", "a(Clone)", "value 7", "value 3" }));
        Assert.That(listener.Heard, Is.Empty);
        listener.Done.Raise();
        Assert.That(listener.Heard, Is.EqualTo(new[] { "plain", "a", "code" }));
    }

    [Test]
    public void A_failing_call_is_reported_and_the_next_ones_run()
    {
        using var stage = new Stage();
        Listener listener = new SceneObject("a").AddComponent<Listener>();
        listener.Done.Bind(listener.Call("Fail"));
        listener.Done.Bind(listener.Call("Plain"));
        listener.Done.Add(() => throw new InvalidOperationException("code"));
        listener.Done.Add(() => listener.Heard.Add("code"));
        listener.Done.Raise();
        Assert.That(listener.Heard, Is.EqualTo(new[] { "plain", "code" }));
        Assert.That(stage.TakeErrors(), Has.Length.EqualTo(2));
    }
}
