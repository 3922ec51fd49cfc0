/*
 * Drives the fill amount of the object's image with the number the base class interpolates; the
 * image is looked up at each access, and without one reads give 0 and writes do nothing.
 */
namespace Engine.Ui;

/// <summary>Fills the image on its object.</summary>
public class FillAmountTween : ValueTweener<float>
{
    public override float Value
    {
        get => GetComponent<Image>()?.FillAmount ?? 0;
        set
        {
            if (GetComponent<Image>() is { } image) image.FillAmount = value;
        }
    }

    public static FillAmountTween Begin(SceneObject target, float from, float to, float duration, float delay = 0) =>
        Begin<FillAmountTween>(target, from, to, duration, delay);

    protected override float Between(float from, float to, float t) => from + (to - from) * t;
}
