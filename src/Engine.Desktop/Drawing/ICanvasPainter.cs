namespace Engine.Desktop;

/// <summary>Draws the interface; the painter calls it where canvases belong.</summary>
public interface ICanvasPainter
{
    /// <summary>Everything that lies over the cameras' pictures. The window is the target.</summary>
    void DrawOverlays(GlPainter painter);

    /// <summary>
    /// One canvas among the things of a camera. Depth is tested but not written; the block "Frame" of the programs holds the
    /// camera's matrix.
    /// </summary>
    void DrawInWorld(GlPainter painter, Camera camera, in DrawItem canvas);
}
