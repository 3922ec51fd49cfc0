/*
 * Holds a number of its own and passes it on through an event instead of changing a component;
 * each sample of the base class ends in the Value setter.
 */
namespace Engine.Ui;

/// <summary>Leads a number for whoever listens.</summary>
public class ValueTween : ValueTweener<float>
{
    /// <summary>Each written value.</summary>
    [TemplateField]
    public UiEvent<float> Changed { get; private set; } = new();

    public override float Value
    {
        get;
        set
        {
            // Stored first, so a listener that reads Value gets the new number; an equal number is
            // raised too.
            field = value;
            Changed.Raise(value);
        }
    }

    public static ValueTween Begin(SceneObject target, float from, float to, float duration, float delay = 0) =>
        Begin<ValueTween>(target, from, to, duration, delay);

    protected override float Between(float from, float to, float t) => from + (to - from) * t;
}
