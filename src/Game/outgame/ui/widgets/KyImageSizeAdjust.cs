namespace Vandrix;

/// <summary>Gives its rectangle a fixed size.</summary>
public sealed class KyImageSizeAdjust : Component
{
    protected override void StartStep() => ((RectTransform)Transform).SizeDelta = new Vector2(180, 40);
}
