namespace Vandrix;

/// <summary>Lets all canvases below it go by the screen's width or by its height, whichever keeps their whole layout inside.</summary>
public sealed class YbUnifyCanvasScale : ScreenShapeFollower
{
    /// <summary>
    /// The scalers' <see cref="CanvasScaler.MatchWidthOrHeight"/> on screens that are taller than their reference, and on the others.
    /// </summary>
    public float m_matchWidth, m_matchHeight = 1;

    protected override void Fit(float width, float height)
    {
        foreach (CanvasScaler scaler in GetComponentsInChildren<CanvasScaler>(includeInactive: true))
            scaler.MatchWidthOrHeight = height / width > scaler.ReferenceResolution.Y / scaler.ReferenceResolution.X
                ? m_matchWidth
                : m_matchHeight;
    }
}
