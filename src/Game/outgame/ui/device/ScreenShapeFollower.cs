namespace Vandrix;

/// <summary>Fits something to the screen's shape: at its start, and again when the window has another size.</summary>
public abstract class ScreenShapeFollower : Component
{
    private (int Width, int Height) m_fitted;

    protected abstract void Fit(float width, float height);

    protected override void StartStep() => FrameStep();

    protected override void FrameStep()
    {
        if (m_fitted == Application.Screen) return;
        m_fitted = Application.Screen;
        Fit(m_fitted.Width, m_fitted.Height);
    }
}
