namespace Engine.Ui;

public enum CanvasSpace
{
    /// <summary>Over the whole picture; world units are its pixels, from the lower left corner.</summary>
    Overlay,

    /// <summary>Fills the view of a camera and is drawn by it.</summary>
    Camera,

    /// <summary>Lies in the scene like any other object.</summary>
    World,
}
