/*
 * Builds a repeatable battle scene and moves it to a given moment. The constructor sets up camera,
 * light and fog, then the stage, the figures and the particle component. Pose places figures and
 * camera as a function of time alone and hands that time to Sparks. The particles are computed
 * later, when the render list calls AddTo, which asks Spark for each one; Spark reads the figures'
 * current positions, so Pose has to run before a frame is drawn.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine.Bench.Drawing;

/// <summary>The load of a battle: 192 boxes and lands, ten figures that run, 2,000 particles, sky and one light.</summary>
internal sealed class Battle
{
    private static readonly Color s_blue = new(0.16f, 0.42f, 1), s_red = new(1, 0.22f, 0.32f);
    private readonly Vector3[] _lands = [new(0, 0, 0), new(-11, 0, -7), new(11, 0, -7), new(-11, 0, 7), new(11, 0, 7)];
    private readonly List<(Transform Root, Transform[] Bones)> _figures = [];
    private readonly Sparks _sparks;

    public Battle(int particles, int figures = 10)
    {
        Camera = new SceneObject("Camera", typeof(Camera), typeof(ColorTable), typeof(Bloom), typeof(DepthOfField)) { Tag = "MainCamera" }.GetComponent<Camera>()!;
        (Camera.FieldOfView, Camera.Far) = (50, 300);
        Transform light = new SceneObject("Light", typeof(Light)).Transform;
        light.Forward = new Vector3(0.55f, -1, 0.5f);
        SceneLook.Fog = true;
        MakeStage();
        var material = new Material(Shader.Hero);
        // Looks repeat after five figures, but each figure gets a mesh of its own; the material is
        // shared and the team colour goes in as a tint.
        for (int i = 0; i < figures; i++)
        {
            (SceneObject root, Transform[] bones) = Figure.Create(Figure.Build(i % 5), material, i % 2 == 0 ? s_blue : s_red);
            root.Transform.LocalScale = new Vector3(1.25f);
            _figures.Add((root.Transform, bones));
        }
        _sparks = new SceneObject("Sparks", typeof(Sparks)).GetComponent<Sparks>()!;
        _sparks.Count = particles;
        // Set before any frame is drawn, because AddTo calls Place without a null check.
        _sparks.Place = Spark;
    }

    public Camera Camera { get; }
    /// <summary>
    /// Box counts here: 1 ground, 54 wall, 36 step, 80 wood and 16 pillar boxes and 5 lands make
    /// 192.
    /// </summary>
    public int BoxCount { get; private set; }

    /// <summary>Moves everything to a moment.</summary>
    public void Pose(float time)
    {
        for (int i = 0; i < _figures.Count; i++)
        {
            (Transform root, Transform[] bones) = _figures[i];
            // Figure 0 stays near the camera while the others run on ellipses. The radius grows
            // with i % 5, so figure 3 has r = 9 and reaches 10.8 in x and 5.4 in z.
            float a = time * .25f + i * 2.1f, r = 4.2f + i % 5 * 1.6f;
            root.Position = i == 0 ? new Vector3(-.5f, 0, -7.6f) : new Vector3(MathF.Sin(a) * r * 1.2f, 0, MathF.Cos(a) * r * .6f + 1.5f);
            // For the runners this is the derivative of the position by the angle, without r, so
            // they face along their path.
            root.Forward = i == 0 ? new Vector3(.8f, 0, .75f) : new Vector3(MathF.Cos(a) * 1.2f, 0, -MathF.Sin(a) * .6f);
            // Adding i shifts the phase, so the figures do not step in unison.
            Figure.Pose(bones, time * 9 + i, i == 0 ? .85f : .9f);
        }
        _sparks.Time = time;
        Camera.Transform.Position = new Vector3(-1.2f + MathF.Sin(time * .2f) * .6f, 3.3f, -12.6f);
        Camera.Transform.LookAt(new Vector3(0.2f, .9f, 0));
    }

    private static Texture2D Draw(int size, Action<SKCanvas> draw)
    {
        // The drawing travels as a PNG because the texture takes its pixels from an encoded file
        // through LoadImage. The canvas is closed before the bitmap is encoded.
        using var bitmap = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear();
            draw(canvas);
        }
        using SKData file = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        var texture = new Texture2D(1, 1) { Filter = FilterMode.Mipmapped, Wrap = TextureWrap.Repeat };
        texture.LoadImage(file.AsSpan());
        return texture;
    }

    private static Material Surface(Texture2D tile, float repeat, Color color, float outline = 0.25f)
    {
        var material = new Material(Shader.Stage) { MainTexture = tile, MainTextureScale = new Vector2(repeat), Color = color };
        material.SetFloat("_Outline", outline);
        return material;
    }

    private void MakeStage()
    {
        Texture2D tile = Draw(64, static c =>
        {
            c.Clear(new SKColor(250, 250, 250));
            // The stroke is centred on the tile's edge, so just 1.5 of its 3 pixels fall inside;
            // the neighbouring repeat supplies the other half of the line.
            using var paint = new SKPaint { Color = new SKColor(214, 218, 226), Style = SKPaintStyle.Stroke, StrokeWidth = 3 };
            c.DrawRect(0, 0, 64, 64, paint);
        });
        Material ground = Surface(tile, 24, new Color(.69f, .85f, .61f), 0), stone = Surface(tile, 1, new Color(.88f, .89f, .91f)),
            wood = Surface(tile, 1, new Color(.91f, .69f, .49f)), wall = Surface(tile, 2, new Color(.66f, .78f, .88f));
        Box(ground, new Vector3(0, -.5f, 0), new Vector3(48, 1, 36));
        // The fixed seed gives the same crates in each run, which keeps measurements comparable.
        var random = new Random(3);
        for (int i = 0; i < 16; i++) Pair(wall, -23 + i * 3, 17, new Vector3(2.9f, 1.6f + i % 3 * .5f, 1));
        for (int i = 0; i < 11; i++) Pair(wall, 23.5f, -15 + i * 3, new Vector3(1, 1.6f + i % 2 * .6f, 2.9f));
        for (int i = 0; i < 6; i++) for (int s = 0; s < 3; s++) Pair(stone, -5.5f + i * 2.2f, 10.5f + s * .8f, new Vector3(2.2f, .35f + s * .35f, .8f));
        for (int i = 0; i < 30; i++)
        {
            float x = random.NextSingle() * 40 - 20, z = random.NextSingle() * 13 + 1, size = .7f + random.NextSingle() * .9f;
            // A crate within 4 of a land's centre, or in the middle strip, goes to a reserved
            // corner instead: i = 10 lands at x = 15, z = 11.5. No random number is drawn here, so
            // later crates do not depend on the outcome.
            if (_lands.Any(land => Vector2.Distance(new Vector2(land.X, land.Z), new Vector2(x, z)) < 4) || MathF.Abs(x) < 8)
                (x, z) = (12 + i * .3f, 13.5f - i % 4);
            Pair(wood, x, z, new Vector3(size), random.NextSingle());
            // A third of the crates carry a smaller one, whose bottom is lifted by the lower
            // crate's size.
            if (i % 3 == 0) Pair(wood, x + .1f, z, new Vector3(size * .7f), random.NextSingle(), size);
        }
        // Four pillars run from x = -21 to -9 and four from 9 to 21, with z and height
        // alternating.
        for (int i = 0; i < 8; i++) Pair(stone, (i < 4 ? -21 : 9) + i % 4 * 4, i % 2 == 0 ? 2.5f : 11, new Vector3(.8f, 2.6f + i % 2, .8f));
        var disc = new ShapeBuilder();
        // Two stacked discs in one tube. The .001 rises make nearly flat ledges, and the last ring
        // narrows to .01 to close the top; the bottom stays open because it rests on the ground.
        disc.Tube([new(new(0, 0, 0), 2.9f, 2.9f), new(new(0, .12f, 0), 2.9f, 2.9f), new(new(0, .121f, 0), 2.5f, 2.5f), new(new(0, .16f, 0), 2.5f, 2.5f), new(new(0, .161f, 0), .01f, .01f)], 40, 0xFFFFFF, .8f);
        Mesh land = disc.Build("Land");
        for (int i = 0; i < 5; i++)
        {
            // Box supplies a cube that the next line swaps for the disc, so lands are counted as
            // boxes as well.
            MeshRenderer renderer = Box(stone, _lands[i], Vector3.One);
            (renderer.Mesh, renderer.Tint) = (land, i == 0 ? new Color(1, 1, .9f) : i % 2 == 0 ? s_blue : s_red);
        }
    }

    /// <summary>Two boxes that stand on the ground: the stage is the same from both ends.</summary>
    private void Pair(Material material, float x, float z, Vector3 size, float yaw = 0, float height = 0)
    {
        // Negating both x and z is a half turn about the centre. Box places a middle point, so
        // half the height is added to set the bottom at the given height. Yaw comes in radians and
        // is turned into degrees.
        foreach (int side in (int[])[1, -1])
            Box(material, new Vector3(x * side, height + size.Y / 2, z * side), size).Transform.EulerAngles =
                new Vector3(0, yaw * Maths.RadiansToDegrees, 0);
    }

    private MeshRenderer Box(Material material, Vector3 at, Vector3 size)
    {
        var box = new SceneObject("Box", typeof(MeshRenderer));
        (box.Transform.Position, box.Transform.LocalScale) = (at, size);
        MeshRenderer renderer = box.GetComponent<MeshRenderer>()!;
        (renderer.Mesh, renderer.SharedMaterial) = (Mesh.Cube, material);
        BoxCount++;
        return renderer;
    }

    private Particle Spark(int i, float time)
    {
        // Life is the fraction of a repeating rise, at .25 to .55 rounds a second; i * .618
        // spreads the starts. For i = 12 at time 1 it is (.5 + 7.416) % 1 = .916.
        float life = (time * (.25f + i % 7 * .05f) + i * .618f) % 1, radius = i % 5 == 0 ? .9f : 2.7f, a = i * 2.4f + time;
        // One spark in five circles a figure and the others circle lands 1 to 4: i = 35 belongs to
        // figure 7, i = 36 to land 1. With fewer figures than that, the centre falls back to the
        // origin.
        int who = i / 5 % 10, land = i % 5;
        Vector3 center = land == 0 ? _figures.Count > who ? _figures[who].Root.Position : default : _lands[land];
        Color color = land == 0 ? who % 2 == 0 ? s_blue : s_red : land % 2 == 0 ? s_blue : s_red;
        // The sine makes the size zero at both ends of a life, so the jump back to the start is
        // not seen. Each ninth spark is a larger, turning cross from cell 12; the others use the
        // round cells 0 to 11.
        return new Particle
        {
            Position = center + new Vector3(MathF.Sin(a) * radius, life * 2.6f, MathF.Cos(a) * radius),
            Size = new Vector2((i % 9 == 0 ? .42f : .2f) * MathF.Sin(life * MathF.PI)),
            Color = (color with { A = .8f * (1 - life) }).ToBytes(),
            Glow = 1,
            Rotation = i % 9 == 0 ? time : 0,
            Cell = i % 9 == 0 ? 12 : i % 12,
        };
    }

    /// <summary>Shows particles that are computed anew each frame.</summary>
    private sealed class Sparks : Component, IDrawn
    {
        private readonly Material _glow = new(Shader.Find("Effect_Glow")!) { MainTexture = Sheet() };

        public int Count { get; set; }
        public float Time { get; set; }
        public Func<int, float, Particle> Place { get; set; } = null!;

        public void AddTo(RenderList list)
        {
            // The list hands out the space and the loop fills it in place, so no particle array is
            // made per frame. The trailing 4, 4 match the grid that Sheet draws.
            Span<Particle> particles =
                list.AddParticles(null, _glow, Count, new Bounds(default, new Vector3(60)), SceneObject.Layer, ParticleShape.Facing, 4, 4);
            for (int i = 0; i < particles.Length; i++) particles[i] = Place(i, Time);
        }

        private static Texture2D Sheet() => Draw(128, static c =>
        {
            // Sixteen cells of 32 pixels: 0 to 11 are soft discs whose middle stop moves from .3
            // to .52, and 12 to 15 are crosses with a round core, drawn in plain white without the
            // gradient.
            for (int i = 0; i < 16; i++)
            {
                float x = i % 4 * 32 + 16, y = i / 4 * 32 + 16;
                using var shade = SKShader.CreateRadialGradient(new SKPoint(x, y), 14,
                    [SKColors.White, new SKColor(255, 255, 255, 90), new SKColor(255, 255, 255, 0)], [0.1f, 0.3f + i * .02f, 1],
                    SKShaderTileMode.Clamp);
                using var paint = new SKPaint { IsAntialias = true, Shader = i < 12 ? shade : null, Color = SKColors.White };
                if (i < 12) { c.DrawCircle(x, y, 15, paint); continue; }
                c.DrawRect(x - 1.5f, y - 13, 3, 26, paint);
                c.DrawRect(x - 13, y - 1.5f, 26, 3, paint);
                c.DrawCircle(x, y, 5, paint);
            }
        });
    }
}
