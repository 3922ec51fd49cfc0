/*
 * Shows a running number as text: each sample of the base class lands in the Value setter, which
 * rewrites the label only when the rounded number has changed. The unrounded number stays
 * readable, so taking the current value as a start or end loses no digits.
 */
using System.Globalization;

namespace Engine.Ui;

/// <summary>Counts a number in the label on its object.</summary>
[TemplateArguments(nameof(Format))]
public class CountTextTween : ValueTweener<float>
{
    /// <summary>
    /// NaN equals nothing, so the first write passes the comparison, even a 0.
    /// </summary>
    private double _shown = double.NaN;
    private float _value;

    /// <summary>None: the one on the own object.</summary>
    [TemplateField]
    public TextLabel? Label { get; set; }

    /// <summary>{0} stands for the number.</summary>
    [TemplateField]
    public string Format { get; set; } = "{0}";

    /// <summary>Behind the decimal point.</summary>
    [TemplateField]
    public int Digits { get; set; }

    public override float Value
    {
        get => _value;
        set
        {
            _value = value;
            double rounded = Math.Round(value, Math.Clamp(Digits, 0, 6));
            // With Digits at 0, 3.2 and 3.4 both give 3, so the second builds no string.
            if (rounded == _shown) return;
            _shown = rounded;
            TextLabel? label = Label == null ? GetComponent<TextLabel>() : Label;
            if (label is not null)
                label.Text = string.Format(CultureInfo.InvariantCulture, Format,
                    rounded.ToString("F" + Math.Clamp(Digits, 0, 6), CultureInfo.InvariantCulture));
        }
    }

    public static CountTextTween Begin(SceneObject target, float from, float to, float duration, float delay = 0) =>
        Begin<CountTextTween>(target, from, to, duration, delay);

    protected override float Between(float from, float to, float t) => from + (to - from) * t;
}
