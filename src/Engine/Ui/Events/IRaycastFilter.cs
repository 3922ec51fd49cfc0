namespace Engine.Ui;

/// <summary>Narrows what its object, and all below it, catch of the touches.</summary>
public interface IRaycastFilter
{
    /// <param name="camera">through which the canvas is seen; null for an overlay</param>
    bool IsRaycastLocationValid(Vector2 screenPoint, Camera? camera);
}
