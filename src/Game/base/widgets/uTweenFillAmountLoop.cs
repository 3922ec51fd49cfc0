using System.Globalization;

namespace Vandrix;

/// <summary>
/// A gauge that fills up, begins anew with another maximum, and stops part-way in its last stretch; two labels count along.
/// </summary>
public sealed class uTweenFillAmountLoop : Tweener
{
    /// <summary>None: the one on the own object.</summary>
    public Image? mImage;

    /// <summary>{0} stands for the number.</summary>
    public string formatter = "{0}";
    public TextLabel? txtNmerator;
    public TextLabel? txtDenominator;

    /// <summary>Each time the shown number is the maximum.</summary>
    [TemplateField] public UiEvent onFill = new();

    private List<(int from, int to, int denominator)> fromtodenomi = [];
    private int mValue, from, to, denominator, counter;
    private (int, int, string)? m_shown;

    /// <summary>The stretches of the way, in their order. Setting them goes back to the first.</summary>
    public List<(int from, int to, int denominator)> Fromtodenomi
    {
        get => fromtodenomi;
        set
        {
            Load(value[0]);
            fromtodenomi = value;
            counter = 0;
            Style = value.Count > 1 ? LoopStyle.Loop : LoopStyle.Once;
        }
    }

    /// <summary>The shown number.</summary>
    public int value
    {
        get => mValue;
        set => mValue = value;
    }

    public static uTweenFillAmountLoop Begin(
        Image image, List<(int from, int to, int denominator)> table, string formatter, float duration, float delay)
    {
        var tween = Begin<uTweenFillAmountLoop>(image.SceneObject, duration, delay);
        tween.mImage = image;
        tween.formatter = formatter;
        tween.Fromtodenomi = table;
        tween.ShowDenominator();
        if (duration > 0) return tween;
        tween.Sample(1, true);
        tween.Enabled = false;
        return tween;
    }

    protected override void CreationStep()
    {
        if (mImage == null) mImage = GetComponent<Image>();
    }

    protected override void OnSample(float factor, bool finished)
    {
        if (fromtodenomi.Count == 0) return;
        mValue = (int)((to - from) * factor + from);
        float start = from / (float)denominator;
        if (mImage != null) mImage.FillAmount = start + (to / (float)denominator - start) * factor;
        if (m_shown != (mValue, denominator, formatter))
        {
            m_shown = (mValue, denominator, formatter);
            Show(txtNmerator, mValue);
            ShowDenominator();
        }
        if (mValue == denominator) onFill.Raise();
    }

    protected override void OnLoop()
    {
        int next = ++counter;
        if (next == fromtodenomi.Count - 1) Style = LoopStyle.Once;
        if (next >= fromtodenomi.Count) return;
        OnSample(Factor, false);                        // the end of this stretch, or a little more
        Load(fromtodenomi[next]);
    }

    private void Load((int from, int to, int denominator) stretch)
    {
        (from, to, denominator) = stretch;
        mValue = from;
    }

    private void ShowDenominator() => Show(txtDenominator, denominator);

    private void Show(TextLabel? label, int number)
    {
        if (label != null) label.Text = string.Format(CultureInfo.InvariantCulture, formatter, number);
    }
}
