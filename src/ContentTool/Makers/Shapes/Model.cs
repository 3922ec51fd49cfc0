namespace Vandrix.ContentTool;

/// <summary>A finished mesh: one list of vertices, triangles in plain colours and triangles that show the face sheet.</summary>
public sealed class Model
{
    public List<Vertex> Vertices { get; } = [];
    public List<int> Triangles { get; } = [];
    public List<int> FaceTriangles { get; } = [];

    /// <summary>Number of triangles.</summary>
    public int Count => (Triangles.Count + FaceTriangles.Count) / 3;

    /// <summary>
    /// Measures how hidden each point is, by looking at the model from many sides. Only what was added since the last call counts and is
    /// measured.
    /// </summary>
    public void BakeShade()
    {
        const int Size = 220, Views = 40;
        int[] corners = [.. Triangles.Skip(_bakedTriangles), .. FaceTriangles.Skip(_bakedFaces)];
        if (corners.Length == 0) return;
        int first = _bakedVertices;
        _bakedTriangles = Triangles.Count;
        _bakedFaces = FaceTriangles.Count;
        _bakedVertices = Vertices.Count;
        Vector3[] points = Vertices.Skip(first).Select(v => v.Position).ToArray();
        Vector3 low = points.Aggregate(Vector3.Min), high = points.Aggregate(Vector3.Max), centre = (low + high) / 2;
        float radius = (high - low).Length() / 2;
        var seen = new Vector2[points.Length];
        var depth = new DepthMap(Size, Size);
        for (int i = 0; i < Views; i++)
        {
            float y = 1 - 1.7f * (i + 0.5f) / Views, around = i * 2.39996f, flat = MathF.Sqrt(1 - y * y);
            var toward = new Vector3(MathF.Cos(around) * flat, y, MathF.Sin(around) * flat);
            Vector3 side = Unit(Vector3.Cross(toward, MathF.Abs(toward.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX));
            var up = Vector3.Cross(side, toward);
            Vector3[] view = Array.ConvertAll(points, p => new Vector3(Vector3.Dot(p - centre, side), Vector3.Dot(p - centre, up),
                -Vector3.Dot(p - centre, toward)) * (Size * 0.49f / radius) + new Vector3(Size / 2f, Size / 2f, 0));
            depth.Clear();
            for (int t = 0; t < corners.Length; t += 3)
                depth.Fill(view[corners[t] - first], view[corners[t + 1] - first], view[corners[t + 2] - first]);
            for (int p = 0; p < points.Length; p++)
            {
                float weight = Vector3.Dot(Vertices[first + p].Normal, toward);
                if (weight > 0.05f) seen[p] += new Vector2(depth.IsFree(view[p], 2.2f) ? weight : 0, weight);
            }
        }
        for (int p = 0; p < points.Length; p++)
        {
            Vertex vertex = Vertices[first + p];
            float open = seen[p].Y > 0 ? seen[p].X / seen[p].Y : 1;
            Vertices[first + p] = vertex with { Shade = vertex.IsKept ? float.Lerp(0.45f, 1, open) : open };
        }
    }

    /// <param name="place">where the other one's space lies in this one</param>
    public void Add(Model more, Matrix4x4? place = null)
    {
        int first = Vertices.Count;
        Matrix4x4 m = place ?? Matrix4x4.Identity;
        Vertices.AddRange(more.Vertices.Select(vertex => vertex with
        {
            Position = Vector3.Transform(vertex.Position, m),
            Normal = Vector3.TransformNormal(vertex.Normal, m),
            Hull = Vector3.TransformNormal(vertex.Hull, m),
        }));
        Triangles.AddRange(more.Triangles.Select(corner => first + corner));
    }

    /// <summary>The same corners and triangles in other colours.</summary>
    public Model Dyed(Func<Paint, Paint> dye)
    {
        var dyed = new Model();
        dyed.Vertices.AddRange(Vertices.Select(vertex => vertex with { Paint = dye(vertex.Paint) }));
        dyed.Triangles.AddRange(Triangles);
        dyed.FaceTriangles.AddRange(FaceTriangles);
        return dyed;
    }

    private int _bakedTriangles, _bakedFaces, _bakedVertices;

    /// <summary>Leaves out what no side could see when the shade was baked: skin under cloth, the roots of hair.</summary>
    public void DropHidden()
    {
        List<int> kept = [];
        for (int t = 0; t < Triangles.Count; t += 3)
            if (Vertices[Triangles[t]].Shade + Vertices[Triangles[t + 1]].Shade + Vertices[Triangles[t + 2]].Shade > 0.004f)
                kept.AddRange(Triangles[t..(t + 3)]);
        Triangles.Clear();
        Triangles.AddRange(kept);
        // Unused vertices go too.
        Dictionary<int, int> places = [];
        List<Vertex> used = [];
        foreach (List<int> list in (List<int>[])[Triangles, FaceTriangles])
            for (int i = 0; i < list.Count; i++)
            {
                if (!places.TryGetValue(list[i], out int place))
                {
                    places[list[i]] = place = used.Count;
                    used.Add(Vertices[list[i]]);
                }
                list[i] = place;
            }
        Vertices.Clear();
        Vertices.AddRange(used);
    }
}
