using System.Runtime.InteropServices;

namespace Engine;

public enum DrawKind : byte { Mesh, Particles, Strips, Canvas }

/// <summary>One thing that cameras may draw: a part of a mesh, the pictures of a particle system, bands, or a canvas.</summary>
[StructLayout(LayoutKind.Auto)]
public struct DrawItem
{
    public DrawKind Kind;
    public ParticleShape Shape;

    /// <summary>0 to 31.</summary>
    public byte Layer;

    /// <summary>How many bones move a corner at most: 1, 2 or 4.</summary>
    public byte BonesPerCorner;

    /// <summary>Among things of the same draw order lower ones come first, whatever their distance.</summary>
    public short SortingOrder;

    /// <summary>Columns and rows of the particles' picture sheet.</summary>
    public byte SheetColumns, SheetRows;

    /// <summary>The place in the draw order; see <see cref="Engine.Material.RenderQueue"/>.</summary>
    public int RenderQueue;

    /// <summary>Learns whether a camera sees it.</summary>
    public Renderer? Owner;

    /// <summary>Null for a canvas alone.</summary>
    public Material? Material;
    public Mesh? Mesh;

    /// <summary>Which of the mesh's parts.</summary>
    public int Part;

    /// <summary>Where its bones begin in <see cref="RenderList.Bones"/>; -1 for what has none.</summary>
    public int Bones;

    /// <summary>Its particles in <see cref="RenderList.Particles"/>, or its points in <see cref="RenderList.StripPoints"/>.</summary>
    public int First, Count;

    /// <summary>The team's colour on a figure, the colour itself on an effect: bytes red, green, blue, alpha.</summary>
    public uint Tint;
    public Matrix4x4 World;

    /// <summary>In the world: who lies outside a camera's view is not drawn, and its centre tells who is farther away.</summary>
    public Bounds Bounds;

    /// <summary>What the interface's renderer draws.</summary>
    public object? Canvas;
}
