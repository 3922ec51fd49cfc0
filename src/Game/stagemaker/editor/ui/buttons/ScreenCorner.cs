namespace Vandrix;

/// <summary>Where a button of the editor hangs.</summary>
public enum ScreenCorner { BottomRight, BottomLeft }

internal static class ScreenCorners
{
    private const float Margin = 20;

    /// <summary>Moves a button to the other side, at the given height. For developers.</summary>
    /// <returns>where it is now</returns>
    public static ScreenCorner Switch(this ScreenCorner now, RectTransform button, float height)
    {
        bool isLeft = now == ScreenCorner.BottomRight;
        button.AnchorMin = button.AnchorMax = button.Pivot = new Vector2(isLeft ? 0 : 1, 0);
        button.AnchoredPosition = new Vector2(isLeft ? Margin : -Margin, height);
        return isLeft ? ScreenCorner.BottomLeft : ScreenCorner.BottomRight;
    }

    /// <param name="x">from the corner</param>
    public static void HangAtLowerRight(this RectTransform button, float x)
    {
        button.AnchorMin = button.AnchorMax = button.Pivot = Vector2.UnitX;
        button.AnchoredPosition = new Vector2(x, 0);
    }
}
