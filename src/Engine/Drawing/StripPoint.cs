using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A point of a trail or line: the renderer makes a band through them that faces the camera.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public struct StripPoint
{
    /// <summary>In the world.</summary>
    public Vector3 Position;

    /// <summary>In the world's units.</summary>
    public float Width;

    /// <summary>Bytes red, green, blue, alpha.</summary>
    public uint Color;

    /// <summary>The place in the texture along the band.</summary>
    public float U;
}
