namespace Engine;

/// <summary>A colour, a range between two, or colours over a life.</summary>
[TemplateRecord]
public sealed class ColorRange
{
    public ColorRange() { }
    public ColorRange(Color color) => ColorMin = ColorMax = color;
    public ColorRange(Color min, Color max) => (ColorMin, ColorMax) = (min, max);
    public ColorRange(Gradient gradient) => Gradient = gradient;

    /// <summary>Equal for a single colour; without effect while there is a gradient.</summary>
    [TemplateField] public Color ColorMin { get; set; } = Color.White;
    [TemplateField] public Color ColorMax { get; set; } = Color.White;
    [TemplateField] public Gradient? Gradient { get; set; }

    public static implicit operator ColorRange(Color color) => new(color);

    public Color Evaluate(float time, float random) =>
        Gradient is not null ? Gradient.Evaluate(time) : Color.Lerp(ColorMin, ColorMax, random);
}
