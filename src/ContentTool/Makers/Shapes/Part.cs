namespace Vandrix.ContentTool;

/// <summary>One piece of a figure under construction: welded points, coloured faces, and a rule for the bones that move them.</summary>
public sealed class Part(Func<Vector3, Skin> skin)
{
    private readonly record struct Face(int A, int B, int C, Paint Paint, bool Picture);

    private readonly List<Vector3> _points = [];
    private readonly List<Face> _faces = [];

    /// <summary>Edges sharper than this many degrees stay hard.</summary>
    public float Crease { get; init; } = 52;

    /// <summary>Width of the ink line, as a factor.</summary>
    public float Line { get; init; } = 1;

    /// <summary>How fine round shapes are.</summary>
    public float Detail { get; init; } = 1;

    /// <summary>For lofts that end open and wide: the first stretch tells which side is out, as their volume cannot.</summary>
    public bool Bell { get; init; }

    /// <summary>No face of it is left out for being hidden.</summary>
    public bool IsKept { get; init; }

    /// <summary>Lightens (above 0) or darkens points by their place: soft colour runs.</summary>
    public Func<Vector3, float>? Tint { get; set; }

    /// <summary>Moves every point that is added.</summary>
    public Matrix4x4 Place { get; set; } = Matrix4x4.Identity;

    /// <summary>
    /// A surface of rows and columns. Picture: which faces show the face sheet instead of their colour. Upward: a floor, which has no
    /// inside.
    /// </summary>
    public Part Grid(
        int columns,
        int rows,
        bool closed,
        Func<int, int, Vector3> at,
        Func<int, int, Paint> paint,
        Func<int, int, bool>? picture = null,
        bool upward = false)
    {
        int first = _points.Count, firstFace = _faces.Count, across = closed ? columns : columns + 1;
        for (int r = 0; r <= rows; r++)
            for (int c = 0; c < across; c++)
                _points.Add(Vector3.Transform(at(c, r), Place));
        for (int r = 0; r < rows; r++)
            for (int c = 0; c < columns; c++)
            {
                int a = first + r * across + c, b = first + r * across + (c + 1) % across;
                Quad(a, b, b + across, a + across, paint(c, r), picture?.Invoke(c, r) ?? false);
            }
        if (!upward) FaceOutward(firstFace);
        else if (Vector3.Cross(
            _points[_faces[firstFace].B] - _points[_faces[firstFace].A], _points[_faces[firstFace].C] - _points[_faces[firstFace].A]).Y < 0)
            Reverse(firstFace);
        return this;
    }

    /// <summary>
    /// A thick cloth: at gives its middle for places from 0 to 1 across and down, outward its upper side. Its side edges run out thin.
    /// </summary>
    public Part Slab(
        int columns,
        int rows,
        float thick,
        Func<float, float, Vector3> at,
        Func<float, float, Vector3> outward,
        Func<float, float, Paint> upper,
        Paint lower)
        => Grid(columns, 2 * rows + 2, false, (c, r) =>
        {
            (float u, bool under) = ((float)c / columns, r > rows && r < 2 * rows + 2);
            float v = (under ? 2 * rows + 1 - r : r % (2 * rows + 2)) / (float)rows;
            return at(u, v) + outward(u, v) * (c == 0 || c == columns ? 0 : under ? -thick / 2 : thick / 2);
        }, (c, r) => r < rows
            ? upper((c + 0.5f) / columns, (r + 0.5f) / rows)
            : r == rows ? upper((c + 0.5f) / columns, 1).Tone(-0.1f) : lower);

    /// <summary>
    /// A skin through rings. Steps: how finely the way between two rings is curved. Caps: how far an end bulges; negative leaves it open.
    /// </summary>
    public Part Loft(int sides, int steps, float capStart, float capEnd, params ReadOnlySpan<Ring> rings)
    {
        if (sides >= 6) sides = Math.Max(6, (int)MathF.Round(sides * Detail / 2) * 2);
        if (steps > 1) steps = Math.Max(1, (int)MathF.Round(steps * Detail));
        List<Ring> all = [];
        for (int i = 0; i + 1 < rings.Length; i++)
            for (int s = 0; s < steps; s++)
                all.Add(
                    s == 0
                        ? rings[i]
                        : Ring.Between(
                            rings[Math.Max(0, i - 1)], rings[i], rings[i + 1], rings[Math.Min(rings.Length - 1, i + 2)], (float)s / steps));
        all.Add(rings[^1]);
        int first = _points.Count, firstFace = _faces.Count;
        foreach (Ring ring in all)
            for (int i = 0; i < sides; i++) _points.Add(Vector3.Transform(ring.At(i * MathF.Tau / sides), Place));
        for (int r = 0; r + 1 < all.Count; r++)
            for (int i = 0; i < sides; i++)
            {
                int a = first + r * sides + i, b = first + r * sides + (i + 1) % sides;
                Quad(a, b, b + sides, a + sides, all[r].Paint, false);
            }
        void Cap(int ring, int next, float bulge)
        {
            if (bulge < 0) return;
            Ring end = all[ring];
            Vector3 along = Unit(end.Centre - all[next].Centre, Unit(Vector3.Cross(end.X, end.Y), Vector3.UnitY));
            float size = MathF.Min(end.X.Length(), end.Y.Length()) * bulge;
            int edge = first + ring * sides;
            Paint paint = all[Math.Min(ring, all.Count - 2)].Paint;
            if (bulge > 0.2f)
            {
                int inner = _points.Count;
                Ring middle = end with { Centre = end.Centre + along * size * 0.72f, X = end.X * 0.68f, Y = end.Y * 0.68f };
                for (int i = 0; i < sides; i++) _points.Add(Vector3.Transform(middle.At(i * MathF.Tau / sides), Place));
                for (int i = 0; i < sides; i++)
                    Quad(edge + i, edge + (i + 1) % sides, inner + (i + 1) % sides, inner + i, paint, false, ring == 0);
                edge = inner;
            }
            _points.Add(Vector3.Transform(end.Centre + along * size, Place));
            for (int i = 0; i < sides; i++) Triangle(edge + i, edge + (i + 1) % sides, _points.Count - 1, paint, ring == 0);
        }
        Cap(0, 1, capStart);
        Cap(all.Count - 1, all.Count - 2, capEnd);
        if (!Bell) FaceOutward(firstFace);
        else if (Vector3.Dot(Vector3.Cross(all[0].X, all[0].Y), all[1].Centre - all[0].Centre) < 0 != Place.GetDeterminant() < 0)
            Reverse(firstFace);
        return this;
    }

    /// <summary>An outline in the plane of X and Y, made thick to both sides. False when it encloses no plain area.</summary>
    public bool Prism(IReadOnlyList<Vector3> outline, float thick, Paint paint, Paint edge)
    {
        if (Triangulator.Cut(outline) is not { } triangles) return false;
        int front = _points.Count, back = front + outline.Count, firstFace = _faces.Count;
        foreach (float z in (ReadOnlySpan<float>)[thick, -thick])
            _points.AddRange(outline.Select(point => Vector3.Transform(point with { Z = z }, Place)));
        foreach ((int a, int b, int c) in triangles)
        {
            Triangle(front + a, front + b, front + c, paint, flip: false);
            Triangle(back + a, back + b, back + c, paint, flip: true);
        }
        for (int i = 0, before = outline.Count - 1; i < outline.Count; before = i++)
            Quad(front + i, front + before, back + before, back + i, edge, false);
        FaceOutward(firstFace);
        return true;
    }

    /// <summary>A triangle that is seen from both sides.</summary>
    public Part Leaf(Vector3 a, Vector3 b, Vector3 tip, Paint paint)
    {
        int first = _points.Count;
        foreach (Vector3 corner in (ReadOnlySpan<Vector3>)[a, b, tip]) _points.Add(Vector3.Transform(corner, Place));
        Triangle(first, first + 1, first + 2, paint, flip: false);
        Triangle(first, first + 1, first + 2, paint, flip: true);
        return this;
    }

    private void Quad(int a, int b, int c, int d, Paint paint, bool picture, bool flip = false)
    {
        if (flip) (b, d) = (d, b);
        if (_points[a] != _points[b]) _faces.Add(new(a, b, c, paint, picture));
        if (_points[c] != _points[d]) _faces.Add(new(a, c, d, paint, picture));
    }

    private void Triangle(int a, int b, int c, Paint paint, bool flip) =>
        _faces.Add(flip ? new(a, c, b, paint, false) : new(a, b, c, paint, false));

    /// <summary>Mirrored and reversed shapes come out right: a body whose volume is negative is turned.</summary>
    private void FaceOutward(int firstFace)
    {
        Vector3 centre = Vector3.Zero;
        for (int i = firstFace; i < _faces.Count; i++) centre += _points[_faces[i].A] / (_faces.Count - firstFace);
        float volume = 0f;
        for (int i = firstFace; i < _faces.Count; i++)
            volume += Vector3.Dot(
                _points[_faces[i].A] - centre, Vector3.Cross(_points[_faces[i].B] - centre, _points[_faces[i].C] - centre));
        if (volume < 0) Reverse(firstFace);
    }

    private void Reverse(int firstFace)
    {
        for (int i = firstFace; i < _faces.Count; i++) _faces[i] = _faces[i] with { B = _faces[i].C, C = _faces[i].B };
    }

    /// <summary>Splits the points where edges are hard or colours meet, and hands all to the model.</summary>
    public void AddTo(Model model)
    {
        var around = new List<int>?[_points.Count];
        var flat = new Vector3[_faces.Count];
        var hull = new Vector3[_points.Count];
        for (int f = 0; f < _faces.Count; f++)
        {
            (int a, int b, int c) = (_faces[f].A, _faces[f].B, _faces[f].C);
            flat[f] = Vector3.Cross(_points[b] - _points[a], _points[c] - _points[a]);
            foreach (int p in (ReadOnlySpan<int>)[a, b, c]) { (around[p] ??= []).Add(f); hull[p] += flat[f]; }
        }
        float limit = MathF.Cos(Crease * Degree);
        Dictionary<(int, Paint, bool, Vector3), int> made = [];
        for (int f = 0; f < _faces.Count; f++)
        {
            Face face = _faces[f];
            if (flat[f].LengthSquared() < 1e-14f) continue;
            foreach (int p in (ReadOnlySpan<int>)[face.A, face.B, face.C])
            {
                Vector3 normal = Vector3.Zero;
                foreach (int g in around[p]!)
                    if (Vector3.Dot(flat[f], flat[g]) >= limit * flat[f].Length() * flat[g].Length()) normal += flat[g];
                normal = Unit(normal);
                (int p, Paint Paint, bool Picture, Vector3) key = (p, face.Paint, face.Picture, new Vector3(
                    MathF.Round(normal.X * 50), MathF.Round(normal.Y * 50), MathF.Round(normal.Z * 50)));
                if (!made.TryGetValue(key, out int vertex))
                {
                    made[key] = vertex = model.Vertices.Count;
                    model.Vertices.Add(new()
                    {
                        Position = _points[p],
                        Normal = normal,
                        Hull = Unit(hull[p], normal) * Line,
                        Paint = Tint == null ? face.Paint : face.Paint.Tone(Tint(_points[p])),
                        Shade = 1,
                        IsKept = IsKept,
                        Skin = skin(_points[p])
                    });
                }
                (face.Picture ? model.FaceTriangles : model.Triangles).Add(vertex);
            }
        }
    }
}
