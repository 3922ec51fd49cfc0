namespace Vandrix;

/// <summary>A corner of a <see cref="KyBattleGuiDeformationImage"/>.</summary>
public sealed class KyBattleGuiDeformationVertex : Component
{
    /// <summary>Its place in the picture goes from 0 to 1.</summary>
    [NotInTemplate] public UiVertex vertex;

    /// <summary>None: the one above it.</summary>
    public KyBattleGuiDeformationImage? deformationImage;

    public void Init(KyBattleGuiDeformationImage aImage) => deformationImage = aImage;

    protected override void CreationStep()
    {
        if (deformationImage == null) deformationImage = GetComponentInParent<KyBattleGuiDeformationImage>();
    }

    protected override void FrameStep()
    {
        if (deformationImage == null) return;
        var rect = (RectTransform)Transform;
        Vector2 size = deformationImage.rectTransform.Rect.Size;
        vertex.Position = rect.LocalPosition;
        vertex.Color = deformationImage.GraphicColor.ToBytes();
        vertex.Uv = (rect.AnchoredPosition + size * rect.AnchorMin) / size;
    }
}
