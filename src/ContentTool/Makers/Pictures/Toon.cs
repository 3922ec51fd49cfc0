using System.Runtime.InteropServices;

namespace Vandrix.ContentTool;

/// <summary>Draws models in two tones with an ink line, on the processor.</summary>
public sealed class Toon(int width, int height, int fine = 3)
{
    private enum Kind : byte { Plain, Face, Ink, Ground }

    private record struct Corner(Vector4 Clip, Vector3 World, Vector3 Normal, Vector3 Colour, Vector2 Uv, float Shade)
    {
        public static Corner Mix(in Corner a, in Corner b, float t) => new(Vector4.Lerp(a.Clip, b.Clip, t), Vector3.Lerp(a.World, b.World, t),
            Vector3.Lerp(a.Normal, b.Normal, t), Vector3.Lerp(a.Colour, b.Colour, t), Vector2.Lerp(a.Uv, b.Uv, t), float.Lerp(a.Shade, b.Shade, t));
    }

    private readonly int _width = width * fine, _height = height * fine;
    private readonly List<Corner> _corners = [];
    private readonly List<(int A, int B, int C, Kind Kind, int Sheet, Vector2 Cell)> _triangles = [];
    private readonly List<Vector3> _casters = [];
    private readonly List<(SKColor[] Pixels, int Width, int Height)> _sheets = [];

    public Matrix4x4 View { get; init; } = Matrix4x4.Identity;
    public Matrix4x4 Projection { get; init; } = Matrix4x4.Identity;
    public ToonLook Look { get; init; } = new();

    /// <param name="bones">what moves each bone from the bind pose; null for a stage, which has no skeleton and no rim of light</param>
    public void Add(Model model, Matrix4x4[]? bones, Matrix4x4 place, Vector3 team = default, SKBitmap? faces = null, int face = 1)
    {
        int first = _corners.Count, inkFirst = first + model.Vertices.Count;
        if (faces != null) _sheets.Add((faces.Pixels, faces.Width, faces.Height));
        Matrix4x4 all = View * Projection;
        List<Corner> ink = [];
        foreach (Vertex v in CollectionsMarshal.AsSpan(model.Vertices))
        {
            (Vector3 p, Vector3 n, Vector3 h) = (v.Position, v.Normal, v.Hull);
            if (bones != null)
            {
                Matrix4x4 m = bones[v.Skin.A] * v.Skin.ShareA;
                if (v.Skin.ShareB > 0) m += bones[v.Skin.B] * v.Skin.ShareB;
                if (v.Skin.ShareC > 0) m += bones[v.Skin.C] * v.Skin.ShareC;
                (p, n, h) = (Vector3.Transform(p, m), Vector3.TransformNormal(n, m), Vector3.TransformNormal(h, m));
            }
            p = Vector3.Transform(p, place);
            n = Unit(Vector3.TransformNormal(n, place));
            var clip = Vector4.Transform(new Vector4(p, 1), all);
            _corners.Add(new(clip, p, n, v.Paint.On(team), v.Uv, v.Shade));
            // The hull grows by the same number of pixels wherever it stands.
            var outward = Vector4.Transform(new Vector4(Vector3.TransformNormal(h, place), 0), all);
            var flat = new Vector2(outward.X * width, outward.Y * height);
            float length = h.Length();
            if (flat.LengthSquared() > 1e-12f) flat = flat.Normalized() * MathF.Min(1, flat.Length() / (Projection.M22 * height * 0.35f * MathF.Max(length, 0.01f))) * length;
            Vector2 grow = flat * 2 * Look.InkWidth * clip.W / new Vector2(width, height);
            ink.Add(new(clip + new Vector4(grow, 0.0004f * clip.W, 0), p, n, v.Paint.On(team), v.Uv, v.Shade));
        }
        _corners.AddRange(ink);
        foreach ((List<int>? list, Kind kind) in new[] { (model.Triangles, bones == null ? Kind.Ground : Kind.Plain), (model.FaceTriangles, Kind.Face) })
            for (int t = 0; t < list.Count; t += 3)
            {
                _triangles.Add((first + list[t], first + list[t + 1], first + list[t + 2], kind, _sheets.Count - 1, FaceSheet.Cell(face)));
                if (Look.InkWidth > 0) _triangles.Add((inkFirst + list[t], inkFirst + list[t + 2], inkFirst + list[t + 1], Kind.Ink, 0, default));
                for (int i = 0; i < 3; i++) _casters.Add(_corners[first + list[t + i]].World);
            }
    }

    private struct Sample
    {
        public int Triangle;
        public float Depth, B, C;
    }

    private readonly struct Nearest(Sample[] samples, int width, int triangle) : IPlot
    {
        public void At(int x, int y, float z, float b, float c)
        {
            ref Sample known = ref samples[y * width + x];
            if (z < known.Depth && z > -1) known = new() { Triangle = triangle, Depth = z, B = b, C = c };
        }
    }

    /// <summary>The picture with a clear background.</summary>
    public SKBitmap Draw()
    {
        var samples = new Sample[_width * _height];
        Array.Fill(samples, new() { Triangle = -1, Depth = float.MaxValue });
        ClipBehindCamera();
        Span<Corner> corners = CollectionsMarshal.AsSpan(_corners);
        for (int t = 0; t < _triangles.Count; t++)
        {
            Vector3 a = Screen(corners[_triangles[t].A].Clip), b = Screen(corners[_triangles[t].B].Clip), c = Screen(corners[_triangles[t].C].Clip);
            if ((b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X) >= 0) continue; // seen from behind
            var plot = new Nearest(samples, _width, t);
            Filler.Fill(ref plot, _width, _height, a, b, c);
        }
        ShadowMap? shadows = Look.CastsShadows ? new ShadowMap(_casters, Look.Light, Look.ShadowPlace) : null;
        var picture = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        byte[] pixels = new byte[width * height * 4];
        Parallel.For(0, height, new ParallelOptions { MaxDegreeOfParallelism = 3 }, y =>
        {
            for (int x = 0; x < width; x++)
            {
                Vector4 sum = Vector4.Zero;
                for (int j = 0; j < fine; j++)
                    for (int i = 0; i < fine; i++)
                        if (samples[(y * fine + j) * _width + x * fine + i] is { Triangle: >= 0 } sample)
                            sum += new Vector4(Vector3.Clamp(Shade(sample, shadows), Vector3.Zero, Vector3.One), 1);
                sum *= 255f / (fine * fine);
                int at = (y * width + x) * 4;
                (pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]) = ((byte)(sum.X + 0.5f), (byte)(sum.Y + 0.5f), (byte)(sum.Z + 0.5f), (byte)(sum.W + 0.5f));
            }
        });
        Marshal.Copy(pixels, 0, picture.GetPixels(), pixels.Length);
        return picture;
    }

    private Vector3 Screen(Vector4 clip) => new((clip.X / clip.W * 0.5f + 0.5f) * _width, (0.5f - clip.Y / clip.W * 0.5f) * _height, clip.Z / clip.W);

    private void ClipBehindCamera()
    {
        const float Near = 0.05f;
        for (int t = _triangles.Count - 1; t >= 0; t--)
        {
            (int A, int B, int C, Kind Kind, int Sheet, Vector2 Cell) triangle = _triangles[t];
            int[] ids = [triangle.A, triangle.B, triangle.C];
            if (ids.All(i => _corners[i].Clip.W >= Near)) continue;
            List<int> kept = [];
            for (int i = 0; i < 3; i++)
            {
                Corner a = _corners[ids[i]], b = _corners[ids[(i + 1) % 3]];
                if (a.Clip.W >= Near) kept.Add(ids[i]);
                if (a.Clip.W >= Near == b.Clip.W >= Near) continue;
                kept.Add(_corners.Count);
                _corners.Add(Corner.Mix(a, b, (Near - a.Clip.W) / (b.Clip.W - a.Clip.W)));
            }
            _triangles[t] = triangle with { B = triangle.A, C = triangle.A };
            for (int i = 2; i < kept.Count; i++) _triangles.Add(triangle with { A = kept[0], B = kept[i - 1], C = kept[i] });
        }
    }

    private Vector3 Shade(in Sample sample, ShadowMap? shadows)
    {
        (int ia, int ib, int ic, Kind kind, int sheet, Vector2 cell) = _triangles[sample.Triangle];
        Span<Corner> corners = CollectionsMarshal.AsSpan(_corners);
        ref readonly Corner a = ref corners[ia];
        ref readonly Corner b = ref corners[ib];
        ref readonly Corner c = ref corners[ic];
        float wa = (1 - sample.B - sample.C) / a.Clip.W, wb = sample.B / b.Clip.W, wc = sample.C / c.Clip.W, sum = wa + wb + wc;
        (wa, wb, wc) = (wa / sum, wb / sum, wc / sum);
        Vector3 world = a.World * wa + b.World * wb + c.World * wc;
        Vector3 colour = a.Colour * wa + b.Colour * wb + c.Colour * wc;
        float distance = 1 / sum;
        if (kind == Kind.Ink) colour *= Look.Ink;
        else
        {
            if (kind == Kind.Face) colour = Texel(sheet, a.Uv * wa + b.Uv * wb + c.Uv * wc + cell);
            Vector3 normal = Unit(a.Normal * wa + b.Normal * wb + c.Normal * wc);
            float open = a.Shade * wa + b.Shade * wb + c.Shade * wc;
            // A hidden place falls into shadow earlier: that draws the dark under chin, hair and hems.
            float light = Vector3.Dot(normal, Look.Light) * 0.5f + 0.5f - (1 - open) * 0.24f;
            float lit = Smooth(Look.Threshold - Look.Softness, Look.Threshold + Look.Softness, light);
            if (lit > 0 && shadows != null) lit *= shadows.Lit(world + normal * MathF.Max(0.012f, 1.6f / shadows.Scale));
            Vector3 dark = colour * Vector3.Lerp(Vector3.One, colour, Look.Deepen) * Look.Shadow;
            colour = Vector3.Lerp(dark, colour * Look.Lit, lit) * float.Lerp(0.86f, 1, open);
            float facing = MathF.Abs(Vector3.TransformNormal(normal, View).Z);
            if (kind != Kind.Ground) colour += Look.Rim * (Smooth(0.42f, 0.30f, facing) * lit * (kind == Kind.Face ? 0.4f : 1));
        }
        return Vector3.Lerp(colour, Look.Mist, Smooth(Look.MistFrom, Look.MistTo, distance));
    }

    private Vector3 Texel(int sheet, Vector2 uv)
    {
        (SKColor[]? pixels, int wide, int high) = _sheets[sheet];
        float x = uv.X * wide - 0.5f, y = uv.Y * high - 0.5f;
        int left = (int)MathF.Floor(x), top = (int)MathF.Floor(y);
        Vector3 At(int px, int py) => pixels[Math.Clamp(py, 0, high - 1) * wide + Math.Clamp(px, 0, wide - 1)] is var c ? new Vector3(c.Red, c.Green, c.Blue) / 255 : default;
        return Vector3.Lerp(Vector3.Lerp(At(left, top), At(left + 1, top), x - left), Vector3.Lerp(At(left, top + 1), At(left + 1, top + 1), x - left), y - top);
    }
}
