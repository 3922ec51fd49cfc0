namespace Engine;

/// <summary>Works on the finished picture of the camera on the same object while it is enabled.</summary>
public abstract class PictureEffect : Component;
