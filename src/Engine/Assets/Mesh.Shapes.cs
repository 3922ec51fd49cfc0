namespace Engine;

public sealed partial class Mesh
{
    /// <summary>Ready shapes, shared by all who use them. The cube's sides are 1 long.</summary>
    public static Mesh Cube => field ??= MakeCube();

    /// <summary>1 across.</summary>
    public static Mesh Sphere => field ??= MakeRound("Sphere", 0);

    /// <summary>1 across and 2 high, both ends included.</summary>
    public static Mesh Capsule => field ??= MakeRound("Capsule", 0.5f);

    /// <summary>A square of 1 × 1 that lies on the ground, seen from above.</summary>
    public static Mesh Plane => field ??= MakePlane();

    private static Mesh MakeCube()
    {
        var corners = new List<MeshVertex>();
        var indices = new List<int>();
        foreach (Vector3 n in (Vector3[])[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ])
        {
            Vector3 up = n.Y != 0 ? Vector3.UnitZ : Vector3.UnitY, right = Vector3.Cross(up, -n);
            AddSquare(corners, indices, n / 2, right, up, n);
        }
        return Finish("Cube", corners, indices);
    }

    private static Mesh MakePlane()
    {
        var corners = new List<MeshVertex>();
        var indices = new List<int>();
        AddSquare(corners, indices, default, Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY);
        return Finish("Plane", corners, indices);
    }

    private static void AddSquare(List<MeshVertex> corners, List<int> indices, Vector3 middle, Vector3 right, Vector3 up, Vector3 normal)
    {
        int first = corners.Count;
        for (int i = 0; i < 4; i++)
        {
            float x = (i & 1) - 0.5f, y = 0.5f - (i >> 1);
            corners.Add(new MeshVertex { Position = middle + right * x + up * y, Normal = normal, Uv = new Vector2(i & 1, i >> 1), Color = 0xFFFFFF });
        }
        indices.AddRange([first, first + 1, first + 2, first + 2, first + 1, first + 3]);
    }

    /// <summary>A ball whose halves are that far apart from the middle.</summary>
    private static Mesh MakeRound(string name, float half)
    {
        const int Sides = 24, Rows = 16;
        var corners = new List<MeshVertex>();
        var indices = new List<int>();
        for (int row = 0; row <= Rows + 1; row++)
        {
            int step = row <= Rows / 2 ? row : row - 1;     // the middle ring stands twice
            float pitch = MathF.PI * step / Rows, shift = row <= Rows / 2 ? half : -half;
            for (int side = 0; side <= Sides; side++)
            {
                float yaw = MathF.Tau * side / Sides;
                var n = new Vector3(MathF.Sin(pitch) * MathF.Sin(yaw), MathF.Cos(pitch), MathF.Sin(pitch) * MathF.Cos(yaw));
                corners.Add(new MeshVertex { Position = n / 2 + new Vector3(0, shift, 0), Normal = n, Uv = new Vector2(1 - side / (float)Sides, row / (Rows + 1f)), Color = 0xFFFFFF });
            }
        }
        for (int row = 0; row <= Rows; row++)
            for (int side = 0; side < Sides; side++)
            {
                int a = row * (Sides + 1) + side, below = a + Sides + 1;
                indices.AddRange([a + 1, a, below, a + 1, below, below + 1]);
            }
        return Finish(name, corners, indices);
    }

    private static Mesh Finish(string name, List<MeshVertex> corners, List<int> indices)
    {
        var mesh = new Mesh { Name = name };
        mesh.Set([.. corners], [.. indices]);
        mesh.RecalculateInk();
        return mesh;
    }
}
