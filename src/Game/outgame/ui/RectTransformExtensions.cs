namespace Vandrix;

/// <summary>Where a rectangle hangs on its parent's.</summary>
public enum AnchorPresets
{
    TopLeft, TopCenter, TopRight, MiddleLeft, MiddleCenter, MiddleRight, BottomLeft, BottonCenter, BottomRight,

    /// <summary>Leaves the anchors as they are.</summary>
    BottomStretch,
    VertStretchLeft, VertStretchRight, VertStretchCenter, HorStretchTop, HorStretchMiddle, HorStretchBottom, StretchAll,
}

/// <summary>The point of a rectangle by which it is placed.</summary>
public enum PivotPresets { TopLeft, TopCenter, TopRight, MiddleLeft, MiddleCenter, MiddleRight, BottomLeft, BottomCenter, BottomRight }

/// <summary>The presets of the templates, for code.</summary>
public static class RectTransformExtensions
{
    public static void SetAnchor(this RectTransform source, AnchorPresets allign, int offsetX = 0, int offsetY = 0)
    {
        source.AnchoredPosition = new Vector2(offsetX, offsetY);
        string name = allign == AnchorPresets.BottonCenter ? nameof(PivotPresets.BottomCenter) : allign.ToString();
        if (AnchorPreset.Find(name) is { } anchors) (source.AnchorMin, source.AnchorMax) = (anchors.Min, anchors.Max);
    }

    public static void SetPivot(this RectTransform source, PivotPresets preset)
    {
        if (AnchorPreset.Find(preset.ToString()) is { } point) source.Pivot = point.Pivot;
    }

    /// <summary>It hangs on both the upper and the lower edge of its parent.</summary>
    public static bool StretchesVertically(this RectTransform source) => source.AnchorMin.Y <= 0 && source.AnchorMax.Y >= 1;
}
