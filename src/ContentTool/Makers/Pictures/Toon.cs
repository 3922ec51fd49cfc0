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
    private readonly SKColor[] _faces = [];
    private readonly SKSizeI _facesSize;
    private readonly Vector2 _cell;
    private readonly List<Corner> _corners = [];
    private readonly List<(int A, int B, int C, Kind Kind)> _triangles = [];
    private readonly List<Vector3> _casters = [];

    /// <param name="metres">the height that the picture shows around its middle</param>
    /// <param name="yaw">turns the figure, not the light; 0 shows its front</param>
    /// <param name="fine">samples a pixel, across and down</param>
    private Toon(
        Figure hero, Stance stance, float yaw, float pitch, int width, int height, float metres, Vector3 middle, Vector3 team, int fine)
        : this(hero.Model, stance.Matrices(), yaw, pitch, width, height, metres, middle, team, fine, far: 9, ink: 0.0038f) =>
        (_faces, _facesSize, _cell) = (hero.FacePicture.Pixels, hero.FacePicture.Info.Size, FaceSheet.Cell(stance.Mood));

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

    private enum Kind : byte { Plain, Face, Ink }

    private readonly record struct Corner(Vector4 Clip, Vector3 World, Vector3 Normal, Vector3 Colour, Vector2 Uv, float Shade);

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

    /// <summary>A whole figure on a clear ground; the soles stand at nine tenths of it.</summary>
    public static SKBitmap Whole(Figure hero, Stance stance, float yaw, int width, int height, float metres, Vector3 team, int fine = 3) =>
        new Toon(hero, stance, yaw, 7, width, height, metres, new(0, metres * 0.4f, 0), team, fine).Draw();

    /// <summary>The same with all that it holds in the middle of the picture, as large as it fits.</summary>
    public static SKBitmap Framed(Figure hero, Stance stance, float yaw, int width, int height, float leastMetres, Vector3 team)
    {
        Matrix4x4[] bones = [.. stance.Matrices().Select(bone => bone * Matrix4x4.CreateRotationY(yaw * Degree))];
        float[] across = [.. hero.Model.Vertices.Select(v => Vector3.Transform(v.Position, bones[v.Skin.A]).X)];
        float metres = MathF.Max(leastMetres, (across.Max() - across.Min()) * 1.12f * height / width);
        return new Toon(
            hero, stance, yaw, 7, width, height, metres, new((across.Max() + across.Min()) / 2, metres * 0.4f, 0), team, 3).Draw();
    }

    /// <summary>Head and shoulders on a clear ground.</summary>
    public static SKBitmap Portrait(
        Figure hero, Stance stance, float yaw, int width, int height, Vector3 team, float metres = 0.95f, float up = 0.42f)
    {
        Vector3 head = Vector3.Lerp(stance.Places[hero.Rig["Head"]], stance.Places[hero.Rig["HeadTop"]], up);
        return new Toon(
            hero, stance, yaw, 4, width, height, metres, Vector3.Transform(head, Matrix4x4.CreateRotationY(yaw * Degree)), team, 3).Draw();
    }

    /// <summary>Something large that has neither bones nor a face, on a clear ground.</summary>
    public static SKBitmap Scenery(Model model, float yaw, float pitch, int width, int height, float metres, Vector3 middle) =>
        new Toon(model, [Matrix4x4.Identity], yaw, pitch, width, height, metres, middle, default, 2, far: metres * 3, ink: 0).Draw();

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
        var samples = new Sample[_width * _height];
        Array.Fill(samples, new() { Triangle = -1, Depth = float.MaxValue });
        Vector3[] screen = [.. _corners.Select(c => new Vector3(
            (c.Clip.X / c.Clip.W * 0.5f + 0.5f) * _width, (0.5f - c.Clip.Y / c.Clip.W * 0.5f) * _height, c.Clip.Z / c.Clip.W))];
        for (int t = 0; t < _triangles.Count; t++)
        {
            Vector3 a = screen[_triangles[t].A], b = screen[_triangles[t].B], c = screen[_triangles[t].C];
            if ((b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X) >= 0) continue;   // seen from behind
            var plot = new Nearest(samples, _width, t);
            Filler.Fill(ref plot, _width, _height, a, b, c);
        }
        var shadows = new ShadowMap(_casters, _light);
        int width = _width / _fine, height = _height / _fine;
        byte[] pixels = new byte[width * height * 4];
        for (int at = 0; at < pixels.Length; at += 4)
        {
            int x = at / 4 % width * _fine, y = at / 4 / width * _fine;
            Vector4 sum = Vector4.Zero;
            for (int i = 0; i < _fine * _fine; i++)
                if (samples[(y + i / _fine) * _width + x + i % _fine] is { Triangle: >= 0 } sample)
                    sum += new Vector4(Vector3.Clamp(Shade(sample, shadows), Vector3.Zero, Vector3.One), 1);
            sum = sum * (255f / (_fine * _fine)) + new Vector4(0.5f);
            (pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]) = ((byte)sum.X, (byte)sum.Y, (byte)sum.Z, (byte)sum.W);
        }
        var picture = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        Marshal.Copy(pixels, 0, picture.GetPixels(), pixels.Length);
        return picture;
    }

    private Vector3 Shade(in Sample sample, ShadowMap shadows)
    {
        (int ia, int ib, int ic, Kind kind) = _triangles[sample.Triangle];
        Corner a = _corners[ia], b = _corners[ib], c = _corners[ic];
        float wa = (1 - sample.B - sample.C) / a.Clip.W, wb = sample.B / b.Clip.W, wc = sample.C / c.Clip.W, sum = wa + wb + wc;
        (wa, wb, wc) = (wa / sum, wb / sum, wc / sum);
        Vector3 colour = a.Colour * wa + b.Colour * wb + c.Colour * wc;
        if (kind == Kind.Ink) return colour * s_ink;
        if (kind == Kind.Face) colour = Texel(a.Uv * wa + b.Uv * wb + c.Uv * wc + _cell);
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
            SKColor c = _faces[Math.Clamp(py, 0, _facesSize.Height - 1) * _facesSize.Width + Math.Clamp(px, 0, _facesSize.Width - 1)];
            return new Vector3(c.Red, c.Green, c.Blue) / 255;
        }
        return Vector3.Lerp(
            Vector3.Lerp(At(left, top), At(left + 1, top), x - left),
            Vector3.Lerp(At(left, top + 1), At(left + 1, top + 1), x - left),
            y - top);
    }
}
