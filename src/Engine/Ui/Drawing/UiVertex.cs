using System.Runtime.InteropServices;

namespace Engine.Ui;

/// <summary>A corner of a graphic's triangles.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct UiVertex(Vector2 position, Vector2 uv, uint color, float page = 0)
{
    /// <summary>In the graphic's local units, from the pivot.</summary>
    public Vector3 Position = new(position, 0);

    /// <summary>0 to 1 over the graphic's picture, from its lower left corner.</summary>
    public Vector2 Uv = uv;

    /// <summary>As <see cref="Engine.Color.ToBytes"/> gives it.</summary>
    public uint Color = color;

    /// <summary>0 means the graphic's own picture; 1 and more a page of glyphs.</summary>
    public float Page = page;
}
