namespace Engine;

/// <summary>A picture that is cast onto what stands before it.</summary>
public readonly record struct Projection(Material Material, CameraView View, int Layer, int IgnoreLayers);
