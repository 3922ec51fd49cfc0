namespace Engine.Desktop;

/// <summary>What a render texture, or the window, is for the graphics card.</summary>
/// <param name="Framebuffer">0: the window</param>
/// <param name="IsUpsideDown">its first row is on top, as in all pictures; the window's lies at the bottom</param>
public sealed record GpuTarget(uint Framebuffer, uint Color, uint Depth, int Width, int Height, bool IsUpsideDown);
