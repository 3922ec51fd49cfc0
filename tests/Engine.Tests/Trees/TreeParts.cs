/*
 * Supplies the components, records and enums that template texts in the tests fill in. Holder has
 * fields of many shapes, Other records what is called on it, and Signal stores bound calls until a
 * test raises it.
 */
using Engine.Ui;

namespace Engine.Tests;

// What the templates of these tests are made of.

internal enum Colours { Blue, Red }

[Flags]
internal enum Sides { None, Left = 1, Right = 2 }

internal record struct Burst(float Time, int Count);

[TemplateRecord]
internal sealed class Entry
{
    public int Id;
    public string Text = "";
    public SceneObject? Target;
}

internal sealed class Signal : IBoundEvent
{
    private readonly List<BoundCall> _calls = [];
    public Type? ValueType => typeof(float);
    public void Bind(BoundCall call) => _calls.Add(call);
    public void Raise(float value) => _calls.ForEach(c => c.Invoke(value));
    /// <summary>
    /// Each call is copied through inCopy, which maps an object of the template to its counterpart.
    /// Sharing the calls instead would leave the copy's event acting on the template.
    /// </summary>
    public object Copy(Func<EngineObject, EngineObject> inCopy)
    {
        var copy = new Signal();
        copy._calls.AddRange(_calls.Select(c => c.Copy(inCopy)));
        return copy;
    }
}

/// <summary>
/// Names the field that takes a value written without a name, as in Holder "word".
/// </summary>
[TemplateArguments(nameof(Text))]
internal class Holder : Component
{
    public string Text = "";
    public float Number;
    public long Long;
    public Colours Colour;
    public Sides Sides;
    public Color Tint;
    public Vector3 Place;
    public Burst Burst;
    public Burst[] Bursts = [];
    public List<int> Numbers = [];
    public Entry[] Entries = [];
    public Entry? Single;
    public AnimationCurve? Curve;
    public Gradient? Gradient;
    public MinMaxCurve? Range;
    public SceneObject? Object;
    public Transform? Where;
    public Other? Other;
    public Other[] Others = [];
    public Component? Any;
    public Signal Changed = null!;
    /// <summary>
    /// Private, so it needs the attribute to be written from a template; Hidden lets tests read it.
    /// </summary>
    [TemplateField] private int _hidden;
    [NotInTemplate] public int RunTime;
    public int Hidden => _hidden;
}

internal sealed class Other : Component
{
    public int Count;
    public readonly List<string> Heard = [];
    public float Level { get; set; }
    public void Tell() => Heard.Add("nothing");
    public void TellLevel(float level) => Heard.Add($"level {level}");
    public void TellText(string text) => Heard.Add($"text {text}");
    public void TellObject(SceneObject o) => Heard.Add($"object {o.Name}");
}

internal sealed class Needy : Component
{
    [TemplateField(Required = true)] public Other? Other;
}

/// <summary>
/// Adding Flat also brings an Other and makes the transform a RectTransform.
/// </summary>
[Requires(typeof(RectTransform)), Requires(typeof(Other))]
internal sealed class Flat : Component;
