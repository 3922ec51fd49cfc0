namespace Vandrix.ContentTool;

/// <summary>The kinds of things on a stage, each drawn by a material of its own.</summary>
public enum Surface
{
    /// <summary>With ink and a shadow.</summary>
    Things,

    /// <summary>The same without a shadow: cords, and what stands beyond the brink.</summary>
    Village,
    Masonry,
    Paving,
    Tiles,
    Bricks,
    Lawn,
    Snow,
    Stubble,

    /// <summary>What lies or grows on a floor: without ink, and it casts no shadow.</summary>
    Plain,

    /// <summary>The same, out of every land's reach.</summary>
    Far,

    /// <summary>Water that runs along its picture, and a lake's.</summary>
    Stream,
    Water,

    /// <summary>Without light and fog.</summary>
    Clouds,

    /// <summary>The same for what shines: lamps, and windows in the evening.</summary>
    Lamps,

    /// <summary>White cloth, to which a team's material gives its colour.</summary>
    Cloth,

    /// <summary>Paper lamps by day. In a battle they begin to glow toward the evening.</summary>
    Lampions,
}

internal static class Surfaces
{
    public static string Material(this Surface surface) =>
        surface == Surface.Things ? "stage" : $"stage_{surface.ToString().ToLowerInvariant()}";

    /// <summary>Gives its corners their places in the surface's picture, which lies along the world's axes or runs round a wall.</summary>
    public static Model Mapped(this Surface surface, Model model)
    {
        for (int i = 0; i < model.Vertices.Count && surface is (>= Surface.Masonry and <= Surface.Stubble) or Surface.Water; i++)
        {
            Vertex v = model.Vertices[i];
            Vector2 place = MathF.Abs(v.Normal.Y) > 0.7f
                ? new Vector2(v.Position.X, -v.Position.Z)
                : new Vector2(Vector3.Dot(v.Position, Unit(Vector3.Cross(v.Normal, Vector3.UnitY))), -v.Position.Y);
            model.Vertices[i] = v with { Uv = place / GroundPictures.Metres };
        }
        return model;
    }
}
