using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A particle of a system, as code may read and change it.</summary>
[StructLayout(LayoutKind.Auto)]
public struct LivingParticle
{
    /// <summary>In the world or in the system's own space, as <see cref="ParticleSystem.Space"/> says.</summary>
    public Vector3 Position, Velocity;

    /// <summary>In seconds; at 0 it goes.</summary>
    public float RemainingLifetime, StartLifetime;

    /// <summary>Before what the system changes over its life.</summary>
    public float StartSize;
    public Color StartColor;

    /// <summary>In degrees; a picture turns by z alone.</summary>
    public Vector3 Rotation;

    /// <summary>Which of the renderer's meshes shows it.</summary>
    public int MeshIndex;

    /// <summary>Decides where it lies between the bounds of every range.</summary>
    public uint Seed;

    /// <summary>0 at birth, 1 at the end.</summary>
    public readonly float Age => StartLifetime > 0 ? Math.Clamp(1 - RemainingLifetime / StartLifetime, 0, 1) : 1;
}
