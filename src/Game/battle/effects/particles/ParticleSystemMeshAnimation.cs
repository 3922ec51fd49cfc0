/*
 * After each frame's updates the living particles are copied into a rented array, given a mesh
 * index by their age, and written back. MeshIndexAt makes the choice from Events, or from the age
 * alone when there are none.
 */
using System.Buffers;

namespace Vandrix;

/// <summary>Lets each particle walk through its renderer's meshes as it ages: evenly, or at the told ages.</summary>
public sealed class ParticleSystemMeshAnimation : Component
{
    public MeshAnimationEvent[] Events = [];

    private ParticleSystem? cachedParticleSystem;
    private ParticleRenderer? particleSystemRenderer;

    /// <param name="age">from 0 to 1</param>
    public int MeshIndexAt(float age, int meshCount)
    {
        // With 4 meshes an age of 0.5 gives 2; an age of 1 gives 4, which the last line brings
        // down to 3.
        int index = Events.Length == 0 ? (int)(age * meshCount) : 0;
        // The last entry whose time has come wins, so Events must be in rising order of time.
        // Before the first of them the index is 0.
        foreach (MeshAnimationEvent change in Events)
            if (change.NormalizedTime <= age) index = change.MeshIndex;
        // The lower bound is applied last, so that no meshes at all gives 0 and not -1.
        return Math.Max(0, Math.Min(index, meshCount - 1));
    }

    protected override void StartStep()
    {
        cachedParticleSystem = GetComponent<ParticleSystem>();
        particleSystemRenderer = GetComponent<ParticleRenderer>();
    }

    protected override void AfterFrameStep()
    {
        if (cachedParticleSystem == null || particleSystemRenderer == null || cachedParticleSystem.ParticleCount == 0) return;
        LivingParticle[] particles = ArrayPool<LivingParticle>.Shared.Rent(cachedParticleSystem.ParticleCount);
        int count = cachedParticleSystem.GetParticles(particles);
        // A rented array can be longer than asked for, so count is the limit here and not the
        // array's length.
        for (int i = 0; i < count; i++) particles[i].MeshIndex = MeshIndexAt(particles[i].Age, particleSystemRenderer.Meshes.Length);
        cachedParticleSystem.SetParticles(particles, count);
        ArrayPool<LivingParticle>.Shared.Return(particles);
    }

    [TemplateRecord]
    public sealed class MeshAnimationEvent
    {
        public float NormalizedTime;
        public int MeshIndex;
    }
}
