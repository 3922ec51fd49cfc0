using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests.Ui;

public sealed class EventTests
{
    private enum Sound { None, Tap }

    private sealed class Listener : Component
    {
        public readonly List<string> Heard = [];
        public UiEvent Done = new();
        public UiEvent<int> Chosen = new();

        public void Plain() => Heard.Add("plain");
        public void Number(float value) => Heard.Add($"number {value}");
        public void Value(int value) => Heard.Add($"value {value}");
        public void Text(string value) => Heard.Add(value);
        public void Show(SceneObject value) => Heard.Add(value.Name);
        public void Fail() => throw new InvalidOperationException("bound");
        private void Hidden() => Heard.Add("hidden");
    }

    [Test]
    public void Bound_calls_go_along_with_a_copy_and_point_into_it()
    {
        using var stage = new Stage();
        var o = new SceneObject("a");
        Listener listener = o.AddComponent<Listener>();
        listener.Done.Bind(listener, "Plain");
        listener.Done.Bind(listener, "Number", 3);
        listener.Done.Bind(listener, "Text", "text");
        listener.Done.Bind(listener, "Show", o);
        listener.Chosen.Bind(listener, "Value");
        listener.Chosen.Bind(listener, "Plain");
        listener.Done.Add(() => listener.Heard.Add("code"));

        Listener copy = EngineObject.Copy(listener);
        copy.Done.Raise();
        copy.Chosen.Raise(7);
        Assert.That(copy.Heard, Is.EqualTo(new[] { "plain", "number 3", "text", "a(Clone)", "value 7", "plain" }));
        Assert.That(listener.Heard, Is.Empty);
        listener.Done.Raise();
        Assert.That(listener.Heard, Is.EqualTo(new[] { "plain", "number 3", "text", "a", "code" }));
    }

    [Test]
    public void A_failing_call_is_reported_and_the_next_ones_run()
    {
        using var stage = new Stage();
        Listener listener = new SceneObject("a").AddComponent<Listener>();
        listener.Done.Bind(listener, "Fail");
        listener.Done.Bind(listener, "Plain");
        listener.Done.Add(() => throw new InvalidOperationException("code"));
        listener.Done.Add(() => listener.Heard.Add("code"));
        listener.Done.Raise();
        Assert.That(listener.Heard, Is.EqualTo(new[] { "plain", "code" }));
        Assert.That(stage.TakeErrors(), Has.Length.EqualTo(2));
    }

    [TestCase("Missing", null)]
    [TestCase("Hidden", null)]
    [TestCase("Value", null)]
    [TestCase("Plain", 1)]
    [TestCase("Value", "text")]
    [TestCase("Value", Sound.Tap)]
    public void Only_a_public_method_that_fits_can_be_bound(string method, object? constant)
    {
        using var stage = new Stage();
        Listener listener = new SceneObject("a").AddComponent<Listener>();
        Assert.Throws<ArgumentException>(() => listener.Done.Bind(listener, method, constant));
    }
}
