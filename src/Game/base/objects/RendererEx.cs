namespace Vandrix;

public static class RendererEx
{
    /// <summary>The renderer's own copies of its materials; of particles the main one and that of their trails, if they have one.</summary>
    public static Material?[] GetMaterialsSafe(this Renderer renderer)
    {
        if (renderer is not ParticleRenderer particles) return renderer.Materials;
        return particles.TrailMaterial == null ? [particles.Material] : [particles.Material, particles.OwnTrailMaterial];
    }
}
