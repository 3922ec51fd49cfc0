namespace Vandrix;

/// <summary>A bar in a dialog that follows its value softly.</summary>
public sealed class CommonDialogProgressBar : Component
{
    public Image progressBarImage = null!;
    public TextLabel currentValueText = null!;

    /// <summary>The maximum, or the unit.</summary>
    public TextLabel maxValueText = null!;
    public TextLabel separatorText = null!;

    /// <summary>How much of the way is left behind in a second.</summary>
    public float interpolaionAmount = 8;
    private float currentValue, targetValue;

    public void SetMaxValue(string maxValueString) => maxValueText.Text = maxValueString;
    public void SetSeperatorText(string value) => separatorText.Text = value;

    /// <param name="value">0 to 1</param>
    public void SetTargetValue(float value, string valueString)
    {
        targetValue = Math.Clamp(value, 0, 1);
        currentValueText.Text = valueString;
    }

    /// <summary>At once.</summary>
    public void SetCurrentValue(float value) => progressBarImage.FillAmount = currentValue = value;

    protected override void FrameStep()
    {
        if (currentValue == targetValue) return;
        SetCurrentValue(
            KyGameUtility.CalcInterpolation(currentValue, targetValue, interpolaionAmount, Math.Clamp(Time.UnscaledDelta, 0, 1)));
    }
}
