using System.Buffers;
using System.Runtime.InteropServices;

namespace Vandrix.ContentTool;

/// <summary>
/// Draws a figure in two tones with an ink line, as the game does, but on the processor: every machine paints the same picture.
/// </summary>
public sealed class Toon
{
    // The game's shaders have the same values.
    private const float Threshold = 0.46f, Softness = 0.025f;
    private static readonly Vector3 s_lit = new(1.02f, 1.00f, 0.97f);
    private static readonly Vector3 s_shadow = new(0.84f, 0.76f, 0.93f);
    private static readonly Vector3 s_rim = new(0.20f, 0.19f, 0.15f);
    private static readonly Vector3 s_ink = new(0.30f, 0.21f, 0.36f);

    private readonly int _width, _height, _fine;
    private readonly Matrix4x4 _view, _all;
    private readonly Vector3 _light;
    private readonly byte[]? _faces;
    private readonly SKSizeI _facesSize;

    /// <summary>The faces' picture is one that runs on in all directions and tones their colours.</summary>
    private readonly bool _isPattern;
    private readonly Vector2 _cell;
    private readonly List<Corner> _corners = [];
    private readonly List<(int A, int B, int C, Kind Kind)> _triangles = [];
    private readonly List<Vector3> _casters = [];

    /// <param name="metres">the height that the picture shows around its middle</param>
    /// <param name="yaw">turns the figure, not the light; 0 shows its front</param>
    /// <param name="fine">samples a pixel, across and down</param>
    private Toon(
        Figure hero, Stance stance, float yaw, float pitch, int width, int height, float metres, Vector3 middle, Vector3 team, int fine)
        : this(hero.Model, hero.Matrices(stance), yaw, pitch, width, height, metres, middle, team, fine, far: 9, ink: 0.0038f) =>
        (_faces, _facesSize, _cell) = (hero.FacePixels, new SKSizeI(FaceSheet.Width, FaceSheet.Height), FaceSheet.Cell(stance.Mood));

    /// <param name="far">metres from the eye to the middle</param>
    /// <param name="ink">the width of the line in metres</param>
    private Toon(
        Model model,
        Matrix4x4[] bones,
        float yaw,
        float pitch,
        int width,
        int height,
        float metres,
        Vector3 middle,
        Vector3 team,
        int fine,
        float far,
        float ink)
    {
        (_width, _height, _fine) = (width * fine, height * fine, fine);
        _view = Matrix4x4.CreateRotationY(yaw * Degree) * Matrix4x4.CreateLookAt(middle + Toward(0, pitch) * far, middle, Vector3.UnitY);
        var projection = Matrix4x4.CreatePerspectiveFieldOfView(
            2 * MathF.Atan(metres / 2 / far), (float)width / height, far / 9, far / 9 * 30);
        _all = _view * projection;
        _light = Vector3.Transform(Unit(new(0.42f, 0.80f, 0.62f)), Quaternion.CreateFromAxisAngle(Vector3.UnitY, -yaw * Degree));
        Add(model, bones, team, width, height, ink * height / metres, projection.M22);
    }

    private Toon(Model model, SKBitmap pattern, float yaw, float pitch, int size, float metres, Vector3 middle)
        : this(model, [Matrix4x4.Identity], yaw, pitch, size, size, metres, middle, default, 2, far: metres * 3, ink: 0)
    {
        using SKBitmap plain = pattern.Copy(SKColorType.Rgba8888);
        (_faces, _facesSize, _isPattern) = (plain.Bytes, new SKSizeI(plain.Width, plain.Height), true);
    }

    private enum Kind : byte { Plain, Face, Ink }

    private readonly record struct Corner(Vector4 Clip, Vector3 World, Vector3 Normal, Vector3 Colour, Vector2 Uv, float Shade);

    private struct Sample
    {
        public int Triangle;
        public float Depth;
    }

    private readonly struct Nearest(Sample[] samples, int width, int triangle) : IPlot
    {
        public void At(int x, int y, float z, float b, float c)
        {
            ref Sample known = ref samples[y * width + x];
            if (z < known.Depth && z > -1) known = new() { Triangle = triangle, Depth = z };
        }
    }

    /// <summary>A whole figure on a clear ground; the soles stand at nine tenths of it.</summary>
    public static SKBitmap Whole(Figure hero, Stance stance, float yaw, int width, int height, float metres, Vector3 team, int fine = 3) =>
        new Toon(hero, stance, yaw, 7, width, height, metres, new(0, metres * 0.4f, 0), team, fine).Draw();

    /// <summary>The same with all that it holds in the middle of the picture, as large as it fits.</summary>
    public static SKBitmap Framed(Figure hero, Stance stance, float yaw, int width, int height, float leastMetres, Vector3 team)
    {
        Matrix4x4[] bones = [.. hero.Matrices(stance).Select(bone => bone * Matrix4x4.CreateRotationY(yaw * Degree))];
        Vector3[] points = [.. hero.Model.Vertices.Select(v => Vector3.Transform(v.Position, bones[v.Skin.A]))];
        Vector3 low = points.Aggregate(Vector3.Min), high = points.Aggregate(Vector3.Max);
        float metres = MathF.Max(MathF.Max(leastMetres, high.Y * 1.16f), (high.X - low.X) * 1.12f * height / width);
        return new Toon(hero, stance, yaw, 7, width, height, metres, new((high.X + low.X) / 2, metres * 0.4f, 0), team, 2).Draw();
    }

    /// <summary>Head and shoulders on a clear ground.</summary>
    public static SKBitmap Portrait(
        Figure hero, Stance stance, float yaw, int width, int height, Vector3 team, float metres = 0.95f, float up = 0.42f)
    {
        Vector3 head = Vector3.Lerp(stance.Places[hero.Rig["Head"]], stance.Places[hero.Rig["HeadTop"]], up);
        Vector3 middle = Vector3.Transform(head, Matrix4x4.CreateRotationY(yaw * Degree));
        Figure emptyHanded = hero.Switched(hero.Rig["weapon1"]);
        return new Toon(emptyHanded, stance, yaw, 4, width, height, metres, middle, team, height > 256 ? 2 : 3).Draw();
    }

    /// <summary>A thing with bones, of which the picture shows so many metres round a middle.</summary>
    public static SKBitmap Thing(Model model, Matrix4x4[] bones, float yaw, int size, float metres, Vector3 middle, Vector3 team) =>
        new Toon(model, bones, yaw, 10, size, size, metres, middle, team, 2, far: 9, ink: 0.0038f).Draw();

    /// <summary>Something large that has neither bones nor a face, on a clear ground.</summary>
    public static SKBitmap Scenery(Model model, float yaw, float pitch, int width, int height, float metres, Vector3 middle) =>
        new Toon(model, [Matrix4x4.Identity], yaw, pitch, width, height, metres, middle, default, 2, far: metres * 3, ink: 0).Draw();

    /// <summary>The same, and its faces bear a pattern.</summary>
    public static SKBitmap Scenery(Model model, SKBitmap pattern, float yaw, float pitch, int size, float metres, Vector3 middle) =>
        new Toon(model, pattern, yaw, pitch, size, metres, middle).Draw();

    private void Add(Model model, Matrix4x4[] bones, Vector3 team, int width, int height, float inkWidth, float zoom)
    {
        int count = model.Vertices.Count;
        List<Corner> ink = [];
        foreach (Vertex v in model.Vertices)
        {
            Matrix4x4 m = bones[v.Skin.A] * v.Skin.ShareA;
            if (v.Skin.ShareB > 0) m += bones[v.Skin.B] * v.Skin.ShareB;
            if (v.Skin.ShareC > 0) m += bones[v.Skin.C] * v.Skin.ShareC;
            Vector3 p = Vector3.Transform(v.Position, m);
            Vector3 n = Unit(Vector3.TransformNormal(v.Normal, m));
            Vector3 h = Vector3.TransformNormal(v.Hull, m);
            var clip = Vector4.Transform(new Vector4(p, 1), _all);
            var corner = new Corner(clip, p, n, v.Paint.On(team), v.Uv, v.Shade);
            _corners.Add(corner);
            // The hull grows by the same number of pixels wherever it stands.
            var outward = Vector4.Transform(new Vector4(h, 0), _all);
            var flat = new Vector2(outward.X * width, outward.Y * height);
            float length = h.Length();
            if (flat.LengthSquared() > 1e-12f)
                flat = flat.Normalized() * MathF.Min(1, flat.Length() / (zoom * height * 0.35f * MathF.Max(length, 0.01f))) * length;
            ink.Add(
                corner with { Clip = clip + new Vector4(flat * 2 * inkWidth * clip.W / new Vector2(width, height), 0.0004f * clip.W, 0) });
        }
        _corners.AddRange(ink);
        foreach ((List<int> list, Kind kind) in new[] { (model.Triangles, Kind.Plain), (model.FaceTriangles, Kind.Face) })
            for (int t = 0; t < list.Count; t += 3)
            {
                _triangles.Add((list[t], list[t + 1], list[t + 2], kind));
                _triangles.Add((count + list[t], count + list[t + 2], count + list[t + 1], Kind.Ink));
                for (int i = 0; i < 3; i++) _casters.Add(_corners[list[t + i]].World);
            }
    }

    private SKBitmap Draw()
    {
        Sample[] samples = ArrayPool<Sample>.Shared.Rent(_width * _height);
        samples.AsSpan(0, _width * _height).Fill(new() { Triangle = -1, Depth = float.MaxValue });
        Vector3[] screen = [.. _corners.Select(c => new Vector3(
            (c.Clip.X / c.Clip.W * 0.5f + 0.5f) * _width, (0.5f - c.Clip.Y / c.Clip.W * 0.5f) * _height, c.Clip.Z / c.Clip.W))];
        for (int t = 0; t < _triangles.Count; t++)
        {
            Vector3 a = screen[_triangles[t].A], b = screen[_triangles[t].B], c = screen[_triangles[t].C];
            if ((b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X) >= 0) continue;   // seen from behind
            var plot = new Nearest(samples, _width, t);
            Filler.Fill(ref plot, _width, _height, a, b, c);
        }
        var shadows = new ShadowMap(_casters, _light, _faces == null ? 1536 : Math.Clamp(_height, 256, 1024));
        int width = _width / _fine, height = _height / _fine;
        byte[] pixels = new byte[width * height * 4];
        for (int y = 0, at = 0; y < _height; y += _fine)
            for (int x = 0; x < _width; x += _fine, at += 4)
            {
                Vector4 sum = Pixel(samples, x, y, screen, shadows) * 255 + new Vector4(0.5f);
                (pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]) = ((byte)sum.X, (byte)sum.Y, (byte)sum.Z, (byte)sum.W);
            }
        ArrayPool<Sample>.Shared.Return(samples);
        var picture = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        Marshal.Copy(pixels, 0, picture.GetPixels(), pixels.Length);
        return picture;
    }

    /// <summary>PERF: each triangle is shaded once a pixel, in the middle of the samples that it covers.</summary>
    private Vector4 Pixel(Sample[] samples, int left, int top, Vector3[] screen, ShadowMap shadows)
    {
        Span<(int Triangle, Vector3 Sum)> covers = stackalloc (int, Vector3)[_fine * _fine];
        int count = 0;
        for (int y = top; y < top + _fine; y++)
            for (int x = left; x < left + _fine; x++)
            {
                int triangle = samples[y * _width + x].Triangle, known = 0;
                if (triangle < 0) continue;
                while (known < count && covers[known].Triangle != triangle) known++;
                if (known == count) covers[count++] = (triangle, default);
                covers[known].Sum += new Vector3(x + 0.5f, y + 0.5f, 1);
            }
        Vector4 colour = Vector4.Zero;
        foreach ((int triangle, Vector3 sum) in covers[..count])
            colour += new Vector4(Vector3.Clamp(Shade(triangle, sum / sum.Z, screen, shadows), Vector3.Zero, Vector3.One), 1) * sum.Z;
        return colour / (_fine * _fine);
    }

    private Vector3 Shade(int triangle, Vector3 at, Vector3[] screen, ShadowMap shadows)
    {
        (int ia, int ib, int ic, Kind kind) = _triangles[triangle];
        Span<Corner> corners = CollectionsMarshal.AsSpan(_corners);
        ref readonly Corner a = ref corners[ia], b = ref corners[ib], c = ref corners[ic];
        Vector3 toA = screen[ia] - at, toB = screen[ib] - at, toC = screen[ic] - at;
        float wa = (toB.X * toC.Y - toB.Y * toC.X) / a.Clip.W;
        float wb = (toC.X * toA.Y - toC.Y * toA.X) / b.Clip.W;
        float wc = (toA.X * toB.Y - toA.Y * toB.X) / c.Clip.W;
        float sum = wa + wb + wc;
        (wa, wb, wc) = (wa / sum, wb / sum, wc / sum);
        Vector3 colour = a.Colour * wa + b.Colour * wb + c.Colour * wc;
        if (kind == Kind.Ink) return colour * s_ink;
        if (kind == Kind.Face)
        {
            Vector2 uv = a.Uv * wa + b.Uv * wb + c.Uv * wc + _cell;
            colour = _isPattern ? colour * Texel(uv - new Vector2(MathF.Floor(uv.X), MathF.Floor(uv.Y))) * 1.25f : Texel(uv);
        }
        Vector3 normal = Unit(a.Normal * wa + b.Normal * wb + c.Normal * wc), world = a.World * wa + b.World * wb + c.World * wc;
        float open = a.Shade * wa + b.Shade * wb + c.Shade * wc;
        // A hidden place falls into shadow earlier: that draws the dark under chin, hair and hems.
        float light = Vector3.Dot(normal, _light) * 0.5f + 0.5f - (1 - open) * 0.24f;
        float lit = Smooth(Threshold - Softness, Threshold + Softness, light);
        if (lit > 0) lit *= shadows.Lit(world + normal * MathF.Max(0.012f, 1.6f / shadows.Scale));
        // The shade deepens a colour: skin turns rosy, white stays light.
        Vector3 dark = colour * Vector3.Lerp(Vector3.One, colour, 0.5f) * s_shadow;
        colour = Vector3.Lerp(dark, colour * s_lit, lit) * float.Lerp(0.86f, 1, open);
        float facing = MathF.Abs(Vector3.TransformNormal(normal, _view).Z);
        return colour + s_rim * (Smooth(0.42f, 0.30f, facing) * lit * (kind == Kind.Face ? 0.4f : 1));
    }

    private Vector3 Texel(Vector2 uv)
    {
        float x = uv.X * _facesSize.Width - 0.5f, y = uv.Y * _facesSize.Height - 0.5f;
        int left = (int)MathF.Floor(x), top = (int)MathF.Floor(y);
        Vector3 At(int px, int py)
        {
            int at = Math.Clamp(py, 0, _facesSize.Height - 1) * _facesSize.Width + Math.Clamp(px, 0, _facesSize.Width - 1);
            return new Vector3(_faces![at * 4], _faces[at * 4 + 1], _faces[at * 4 + 2]) / 255;
        }
        return Vector3.Lerp(
            Vector3.Lerp(At(left, top), At(left + 1, top), x - left),
            Vector3.Lerp(At(left, top + 1), At(left + 1, top + 1), x - left),
            y - top);
    }
}
