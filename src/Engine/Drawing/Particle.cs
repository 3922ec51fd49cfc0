using System.Runtime.InteropServices;

namespace Engine;

/// <summary>How the pictures of particles stand in the world.</summary>
public enum ParticleShape : byte
{
    /// <summary>Facing the camera.</summary>
    Facing,

    /// <summary>Facing the camera as far as their long axis allows, which lies along <see cref="Particle.Along"/>.</summary>
    Stretched,

    /// <summary>Flat on the ground.</summary>
    Lying,

    /// <summary>Upright, turned to the camera about the vertical.</summary>
    Upright,
}

/// <summary>One small picture, as the graphics card takes it.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public struct Particle
{
    /// <summary>The middle, in the world.</summary>
    public Vector3 Position;

    /// <summary>In radians, counter-clockwise as seen.</summary>
    public float Rotation;

    /// <summary>In the world's units.</summary>
    public Vector2 Size;

    /// <summary>Bytes red, green, blue, alpha; see <see cref="Engine.Color.ToBytes"/>.</summary>
    public uint Color;

    /// <summary>Multiplies the colour, so that it may be brighter than white; 1 as a rule.</summary>
    public float Glow;

    /// <summary>For stretched ones: the direction of the long axis, as long as the picture shall be.</summary>
    public Vector3 Along;

    /// <summary>The cell of the picture sheet, from the top left, row by row.</summary>
    public float Cell;
}
