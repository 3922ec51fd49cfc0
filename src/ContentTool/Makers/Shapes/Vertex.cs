namespace Vandrix.ContentTool;

/// <summary>A corner of a model under construction.</summary>
public readonly record struct Vertex
{
    public Vector3 Position { get; init; }
    public Vector3 Normal { get; init; }

    /// <summary>Where the ink line grows; its length is the line's width.</summary>
    public Vector3 Hull { get; init; }
    public Paint Paint { get; init; }

    /// <summary>Place in the first cell of the face sheet.</summary>
    public Vector2 Uv { get; init; }

    /// <summary>How much of the sky the point sees: 1 all, 0 nothing.</summary>
    public float Shade { get; init; }

    /// <summary>It belongs to a face that is seen although its corners may all be hidden, as those of a rod between two balls.</summary>
    public bool IsKept { get; init; }
    public Skin Skin { get; init; }
}
