/*
 * Holds the position, size, turn and scale from an object's line and applies them to a
 * SceneObject. TreeParser fills the fields; Apply sets only what the line gave, and passes
 * rectangle values to a RectTransform, which it adds when the object has none.
 */
using Engine.Ui;

namespace Engine;

/// <summary>What an object's line says about its place; null where it says nothing.</summary>
internal struct TreePlace
{
    public AnchorPreset? Preset;
    public Vector2? Size, At2;
    public Vector3? At3, Turn, Scale;

    /// <summary>Left, top, right, bottom.</summary>
    public Vector4? Inset;

    public readonly bool IsRectangle => Preset is not null || Size is not null || At2 is not null || Inset is not null;
    public readonly bool IsInSpace => At3 is not null;

    public readonly void Apply(SceneObject o)
    {
        if (IsRectangle) Apply(o.Transform as RectTransform ?? o.AddComponent<RectTransform>());
        if (At3 is { } at) o.Transform.LocalPosition = at;
        if (Turn is { } turn) o.Transform.LocalEulerAngles = turn;
        if (Scale is { } scale) o.Transform.LocalScale = scale;
    }

    /// <summary>
    /// The order matters: a preset resets position and stretched sizes, then Size and At2 overwrite
    /// that, and Inset comes last because it needs the final anchors.
    /// </summary>
    private readonly void Apply(RectTransform rect)
    {
        if (Preset is not null)
        {
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.AnchoredPosition) = (Preset.Min, Preset.Max, Preset.Pivot, default);
            // A stretched side is as long as the parent's, unless the line says more.
            rect.SizeDelta =
                new Vector2(Preset.Min.X < Preset.Max.X ? 0 : rect.SizeDelta.X, Preset.Min.Y < Preset.Max.Y ? 0 : rect.SizeDelta.Y);
        }
        if (Size is { } size) rect.SizeDelta = size;
        if (At2 is { } at) rect.AnchoredPosition = at;
        if (Inset is not { } inset) return;
        bool isWide = rect.AnchorMin.X < rect.AnchorMax.X, isHigh = rect.AnchorMin.Y < rect.AnchorMax.Y;
        // Both offsets are read before either is written, so an axis that is not stretched gets
        // its old values back. On a fully stretched rectangle, an inset of 10,20,30,40 gives lower
        // (10, 40) and upper (-30, -20).
        Vector2 lower = rect.LowerLeftOffset, upper = rect.UpperRightOffset;
        rect.LowerLeftOffset = new Vector2(isWide ? inset.X : lower.X, isHigh ? inset.W : lower.Y);
        rect.UpperRightOffset = new Vector2(isWide ? -inset.Z : upper.X, isHigh ? -inset.Y : upper.Y);
    }
}
