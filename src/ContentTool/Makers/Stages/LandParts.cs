namespace Vandrix.ContentTool;

/// <summary>Makes what all lands have: the key, the column of light above it, and the sparks on their ground.</summary>
internal static class LandParts
{
    private static readonly Paint s_white = new(Vector3.One);

    public static IEnumerable<MadeFile> Make() =>
        [Of("beam", Beam()), Of("board", Board()), BeamPicture(), Of("land_key", Handover.ToMesh("land_key", Key())), Of("land_dots", Dots()),
            Of("land_lamps", Handover.ToMesh("land_lamps", Lamps())), Of("crows", Handover.ToMesh("crows", Crows()))];

    private static MadeFile Of(string name, Mesh mesh) => new($"meshes/{name}.mesh", MeshFormat.Encode(mesh));

    /// <summary>A wide and a narrow one, which open upward: from anywhere one sees by it whose land it is.</summary>
    private static Mesh Beam()
    {
        const int Sides = 8;
        const float Height = 34;
        var corners = new List<MeshVertex>();
        var indices = new List<int>();
        foreach ((float foot, float head) in (ReadOnlySpan<(float, float)>)[(0.34f, 1.5f), (0.12f, 0.6f)])
            for (int i = 0; i <= Sides; i++)
            {
                Vector3 way = Toward(i * 360f / Sides, 0);
                int at = corners.Count;
                corners.Add(new MeshVertex { Position = way * foot, Uv = new Vector2(0.5f, 1), Color = 0xFFFFFF });
                corners.Add(new MeshVertex { Position = way * head + Vector3.UnitY * Height, Uv = new Vector2(0.5f, 0), Color = 0xFFFFFF });
                if (i < Sides) indices.AddRange([at, at + 1, at + 2, at + 1, at + 3, at + 2]);
            }
        return ToMesh(corners, indices);
    }

    /// <summary>A picture 3.2 metres wide and 1.8 high, which faces +Z.</summary>
    private static Mesh Board()
    {
        MeshVertex[] corners = [.. Enumerable.Range(0, 4).Select(static i => new MeshVertex
        {
            Position = new Vector3(i % 2 == 0 ? 1.6f : -1.6f, i < 2 ? 0.9f : -0.9f, 0), Normal = Vector3.UnitZ, Uv = new Vector2(i % 2, i / 2), Color = 0xFFFFFF,
        })];
        return ToMesh([.. corners], [0, 1, 2, 1, 3, 2]);
    }

    /// <summary>It comes out of nothing above the key, and ends in nothing.</summary>
    private static MadeFile BeamPicture()
    {
        const int Steps = 128;
        using var picture = new SKBitmap(4, Steps, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        for (int y = 0; y < Steps; y++)
        {
            float down = (y + 0.5f) / Steps, strength = Smooth(0, 0.8f, down) * Smooth(1, 0.96f, down);
            for (int x = 0; x < 4; x++) picture.SetPixel(x, y, SKColors.White.WithAlpha((byte)(120 * strength)));
        }
        return MadeFile.Png("textures/beam.png", picture);
    }

    /// <summary>Upright, told from its middle.</summary>
    private static Model Key()
    {
        const int Steps = 12;
        var key = new Part(static _ => default) { Crease = 65 };
        Ring Bow(Vector3 way) => new(new Vector3(0, 0.45f, 0) + way * 0.31f, way * 0.11f, Vector3.UnitZ * 0.11f, s_white);
        Ring Round(float y, float radius) => new(new(0, y, 0), new(radius, 0, 0), new(0, 0, radius), s_white);
        key.Loft(6, 1, -1, -1, [.. Enumerable.Range(0, Steps + 1).Select(static i => MathF.SinCos(i * MathF.Tau / Steps))
            .Select(t => Bow(new(t.Sin, -t.Cos, 0)))]);
        key.Loft(8, 1, 0.5f, 0, Round(-0.75f, 0.09f), Round(-0.08f, 0.09f), Round(-0.05f, 0.18f), Round(0.04f, 0.18f), Round(0.1f, 0.09f));
        foreach ((float y, float length) in (ReadOnlySpan<(float, float)>)[(-0.64f, 0.42f), (-0.38f, 0.33f)])
        {
            Ring Tooth(float x) => new(new(x, y, 0), new(0, 0.08f, 0.07f), new(0, -0.08f, 0.07f), s_white);
            key.Loft(4, 1, 0, 0, Tooth(0), Tooth(length));
        }
        var model = new Model();
        key.AddTo(model);
        return model;
    }

    /// <summary>A ring of low lanterns around a land that has just been taken.</summary>
    private static Model Lamps()
    {
        const int Count = 8;
        const float Radius = 4.9f;
        var lamps = new Part(static _ => default) { Crease = 50 };
        for (int i = 0; i < Count; i++)
        {
            Vector3 foot = Toward((i + 0.5f) * 360 / Count, 0) * Radius;
            Ring Round(float y, float radius) => new(foot with { Y = y }, new(radius, 0, 0), new(0, 0, radius), s_white);
            lamps.Loft(6, 1, 0, 0, Round(0, 0.15f), Round(0.06f, 0.15f), Round(0.08f, 0.05f), Round(0.6f, 0.05f), Round(0.62f, 0.12f), Round(0.92f, 0.17f),
                Round(0.93f, 0.25f), Round(1.14f, 0.02f));
        }
        var model = new Model();
        lamps.AddTo(model);
        return model;
    }

    /// <summary>A flock that glides round its middle, to the left.</summary>
    private static Model Crows()
    {
        const int Count = 7;
        const float Span = 0.8f, Long = 0.36f;
        var crows = new Part(static _ => default);
        Paint black = Paint.Parse("#3a3248");
        for (int i = 0; i < Count; i++)
        {
            Vector3 outward = Toward(i * 360f / Count + i % 3 * 14, 0), ahead = Vector3.Cross(Vector3.UnitY, outward);
            Vector3 middle = outward * (3.2f + i % 3 * 1.3f) + Vector3.UnitY * (i * 5 % 4 * 0.7f);
            foreach (float side in (ReadOnlySpan<float>)[1, -1])
            {
                Vector3 wingtip = outward * (side * Span) + new Vector3(0, 0.4f + side * 0.15f, 0) - ahead * 0.25f;
                crows.Leaf(middle + ahead * Long, middle - ahead * Long, middle + wingtip, black);
            }
        }
        var model = new Model();
        crows.AddTo(model);
        return model;
    }

    /// <summary>Small stars on a plate of 1 by 1. A mesh, since a picture as large as a land is dear to draw.</summary>
    private static Mesh Dots()
    {
        const int Across = 13;
        const float Reach = 0.006f;
        var corners = new List<MeshVertex>();
        var indices = new List<int>();
        for (int i = 0; i < Across * Across; i++)
        {
            var middle = new Vector3((i % Across + 0.5f) / Across - 0.5f, 0, (i / Across + 0.5f) / Across - 0.5f);
            var uv = new Vector2(middle.X + 0.5f, middle.Z + 0.5f);
            int first = corners.Count;
            corners.Add(new MeshVertex { Position = middle, Uv = uv, Color = 0xFFFFFF });
            for (int j = 0; j < 8; j++)
            {
                corners.Add(new MeshVertex
                {
                    Position = middle + Toward(j * 45, 0) * (j % 2 == 0 ? Reach : Reach / 3),
                    Uv = uv,
                    Color = 0xFFFFFF
                });
                indices.AddRange([first, first + 1 + j, first + 1 + (j + 1) % 8]);
            }
        }
        return ToMesh(corners, indices);
    }

    private static Mesh ToMesh(List<MeshVertex> corners, List<int> indices)
    {
        var mesh = new Mesh();
        mesh.Set([.. corners], [.. indices]);
        return mesh;
    }
}
