namespace Engine;

/// <summary>Turns prepared cameras into pictures. Without one the game runs as plain logic and draws nothing.</summary>
public interface IPainter
{
    /// <summary>Before the first camera of a frame.</summary>
    void BeginFrame();

    /// <summary>The camera's part of its target, from the queue's list.</summary>
    void Draw(Camera camera, in CameraView view, RenderQueue queue);

    /// <summary>What lies over all cameras: the interface.</summary>
    void DrawOverlays();

    /// <summary>The pixels of a target, or of the window when it is null: as in <see cref="Texture2D.Pixels"/>.</summary>
    uint[] ReadPixels(RenderTexture? source, out int width, out int height);
}
