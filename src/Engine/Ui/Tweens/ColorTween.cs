/*
 * Blends the whole colour of the object's graphic from one end to the other; without a graphic it
 * reads white and writes nothing.
 */
namespace Engine.Ui;

/// <summary>Colours the graphic on its object.</summary>
public class ColorTween : ValueTweener<Color>
{
    public ColorTween() => From = To = Color.White;

    public override Color Value
    {
        get => GetComponent<Graphic>()?.Color ?? Color.White;
        set
        {
            if (GetComponent<Graphic>() is { } graphic) graphic.Color = value;
        }
    }

    public static ColorTween Begin(SceneObject target, Color from, Color to, float duration, float delay = 0) =>
        Begin<ColorTween>(target, from, to, duration, delay);

    /// <summary>
    /// The sum is done on vectors, with one t for the whole colour, and turned back last.
    /// </summary>
    protected override Color Between(Color from, Color to, float t) =>
        Color.FromVector(from.ToVector() + (to.ToVector() - from.ToVector()) * t);
}
