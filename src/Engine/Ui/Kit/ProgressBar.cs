namespace Engine.Ui;

/// <summary>Fills its picture by a value.</summary>
[Requires(typeof(Image))]
public sealed class ProgressBar : Component
{
    public const float Full = 100;

    /// <summary>0 to <see cref="Full"/>.</summary>
    public float Value
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, Full);
            GetComponent<Image>()!.FillAmount = field / Full;
        }
    }
}
