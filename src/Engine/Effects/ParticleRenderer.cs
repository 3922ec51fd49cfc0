using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Shows the particles of the system on the same object as pictures or meshes, with their trails.</summary>
public sealed class ParticleRenderer : Renderer
{
    private static readonly Vector3[] s_way = new Vector3[ParticleTrails.Points + 1];
    private static readonly StripPoint[] s_strip = new StripPoint[ParticleTrails.Points + 1];
    private ParticleSystem? _system;
    private Material? _trailMaterial;

    /// <summary>
    /// How the pictures stand in the world. What lies turns about the vertical, meshes too, and grows with the ground plan alone.
    /// </summary>
    [TemplateField] public ParticleShape Shape { get; set; }

    /// <summary>Each particle shows the one that its mesh index names, in place of a picture.</summary>
    [TemplateField] public Mesh?[] Meshes { get; set; } = [];

    /// <summary>For the particles' trails.</summary>
    [TemplateField]
    public Material? TrailMaterial
    {
        get => _trailMaterial;
        set => _trailMaterial = value;
    }

    /// <summary>The same as a copy for this renderer, made on first use.</summary>
    public Material? OwnTrailMaterial => MakeOwn(ref _trailMaterial);

    /// <summary>For stretched pictures: how much longer than wide they are at rest, and by how much a speed of 1 lengthens them.</summary>
    [TemplateField] public float LengthScale { get; set; } = 1;
    [TemplateField] public float SpeedScale { get; set; } = 0.1f;

    /// <summary>The first of <see cref="Meshes"/>.</summary>
    public Mesh? Mesh
    {
        get => Meshes.Length > 0 ? Meshes[0] : null;
        set => Meshes = value is null ? [] : [value];
    }

    public override Bounds Bounds => System is { } system ? BoundsOf(new View(system, Shape)) : new Bounds(Transform.Position, default);

    private ParticleSystem? System => _system is { IsDestroyed: false } ? _system : _system = GetComponent<ParticleSystem>();

    public override void DestroyOwnMaterials()
    {
        base.DestroyOwnMaterials();
        DestroyOwn(_trailMaterial);
    }

    public override void AddTo(RenderList list)
    {
        if (System is not { ParticleCount: > 0 } system) return;
        var view = new View(system, Shape);
        Bounds bounds = BoundsOf(view);
        if (SharedMaterial is { } material)
        {
            if (Meshes.Length > 0) AddMeshes(list, material, view, bounds);
            else AddPictures(list.AddParticles(this, material, system.ParticleCount, bounds, SceneObject.Layer, Shape, system.SheetColumns, system.SheetRows), view);
        }
        if (TrailMaterial is { IsDestroyed: false } trail && system.LivingTrails is { } trails)
            AddTrails(list, trail, view, bounds, trails);
    }

    private void AddPictures(Span<Particle> pictures, View view)
    {
        ParticleSystem system = view.System;
        int cells = system.SheetColumns * system.SheetRows;
        ReadOnlySpan<LivingParticle> particles = system.Particles;
        for (int i = 0; i < pictures.Length; i++)
        {
            ref readonly LivingParticle p = ref particles[i];
            ref Particle picture = ref pictures[i];
            float age = p.Age, size = view.SizeOf(p, age);
            (picture.Color, picture.Glow) = Pack(view.ColorOf(p, age) * Tint);
            picture.Position = view.PlaceOf(p.Position);
            picture.Size = new Vector2(size);
            picture.Rotation = p.Rotation.Z * Maths.DegreesToRadians;
            picture.Cell = cells <= 1
                ? 0
                : system.SheetCycles > 0 ? (int)(age * system.SheetCycles * cells) % cells : (int)(SmallRandom.Of(p.Seed, 5) * cells);
            if (Shape != ParticleShape.Stretched) continue;
            Vector3 velocity = view.WayOf(p.Velocity);
            picture.Along = velocity.Normalized() * (size * LengthScale + velocity.Length() * SpeedScale);
        }
    }

    private void AddMeshes(RenderList list, Material material, View view, in Bounds bounds)
    {
        foreach (ref readonly LivingParticle p in view.System.Particles)
        {
            if (Meshes[Math.Clamp(p.MeshIndex, 0, Meshes.Length - 1)] is not { IsDestroyed: false } mesh) continue;
            float age = p.Age;
            Quaternion turn = Shape == ParticleShape.Lying ? Maths.Euler(0, p.Rotation.Z, 0) : Maths.Euler(p.Rotation);
            Matrix4x4 world = Matrix4x4.CreateScale(view.SizeOf(p, age)) * Matrix4x4.CreateFromQuaternion(view.Rotation * turn);
            world.Translation = view.PlaceOf(p.Position);
            uint color = (view.ColorOf(p, age) * Tint).ToBytes();
            for (int part = 0; part < mesh.Parts.Length; part++)
                list.AddMesh(this, mesh, part, material, world, bounds, SceneObject.Layer, color);
        }
    }

    private void AddTrails(RenderList list, Material material, View view, in Bounds bounds, ParticleTrails trails)
    {
        ParticleSystem system = view.System;
        list.AddStrips(this, material, bounds, SceneObject.Layer);
        for (int i = 0; i < system.ParticleCount; i++)
        {
            LivingParticle p = system.Particles[i];
            s_way[0] = p.Position;
            int count = trails.Read(i, s_way.AsSpan(1)) + 1;
            float age = p.Age, size = view.SizeOf(p, age);
            Color color = view.TrailColorOf(p, age) * Tint;
            for (int k = 0; k < count; k++)
            {
                float along = k / MathF.Max(1, count - 1);
                Color tint = system.TrailColor is null
                    ? color with { A = color.A * (1 - along) }
                    : color * system.TrailColor.Evaluate(along);
                s_strip[k] = new StripPoint
                {
                    Position = view.PlaceOf(s_way[k]),
                    Width = size * system.TrailWidth.Evaluate(along, SmallRandom.Of(p.Seed, 6)),
                    U = along,
                    Color = tint.ToBytes(),
                };
            }
            list.AddStrip(s_strip.AsSpan(0, count));
        }
    }

    private Bounds BoundsOf(View view)
    {
        ReadOnlySpan<LivingParticle> particles = view.System.Particles;
        if (particles.IsEmpty) return new Bounds(Transform.Position, default);
        Vector3 min = view.PlaceOf(particles[0].Position), max = min;
        float size = 0;
        foreach (ref readonly LivingParticle p in particles)
        {
            Vector3 place = view.PlaceOf(p.Position);
            (min, max) = (Vector3.Min(min, place), Vector3.Max(max, place));
            float own = view.SizeOf(p, p.Age);
            if (Shape == ParticleShape.Stretched) own += own * LengthScale + p.Velocity.Length() * SpeedScale;
            size = MathF.Max(size, own);
        }
        foreach (Mesh? mesh in Meshes)
            if (mesh is { IsDestroyed: false }) size *= MathF.Max(1, mesh.Bounds.Size.Length() + mesh.Bounds.Center.Length());
        return Bounds.FromMinMax(min - new Vector3(size), max + new Vector3(size));
    }

    /// <summary>A colour brighter than white as one that fits into bytes, and what it is multiplied by.</summary>
    private static (uint, float) Pack(Color color)
    {
        float most = MathF.Max(color.R, MathF.Max(color.G, color.B));
        return most <= 1 ? (color.ToBytes(), 1) : (new Color(color.R / most, color.G / most, color.B / most, color.A).ToBytes(), most);
    }

    /// <summary>The system's space and settings, looked up once a frame.</summary>
    [StructLayout(LayoutKind.Auto)]
    private readonly struct View
    {
        private readonly bool _isLocal;
        private readonly Vector3 _place, _scale;
        private readonly float _size;

        public View(ParticleSystem system, ParticleShape shape)
        {
            System = system;
            _isLocal = system.Space == ParticleSpace.Local;
            (_place, _scale) = (system.Transform.Position, system.Scale);
            Rotation = _isLocal ? system.Transform.Rotation : Quaternion.Identity;
            _size = MathF.Max(MathF.Abs(_scale.X), MathF.Abs(_scale.Z));
            if (shape != ParticleShape.Lying) _size = MathF.Max(_size, MathF.Abs(_scale.Y));
        }

        public ParticleSystem System { get; }
        public Quaternion Rotation { get; }

        public Vector3 PlaceOf(Vector3 position) => _isLocal ? _place + Vector3.Transform(position * _scale, Rotation) : position;
        public Vector3 WayOf(Vector3 way) => _isLocal ? Vector3.Transform(way * _scale, Rotation) : way;

        public float SizeOf(in LivingParticle p, float age) =>
            p.StartSize * _size * (System.SizeOverLifetime?.Evaluate(age, SmallRandom.Of(p.Seed, 4)) ?? 1);

        public Color ColorOf(in LivingParticle p, float age)
        {
            Color color = p.StartColor;
            if (System.ColorOverLifetime is not null) color *= System.ColorOverLifetime.Evaluate(age);
            return System.CustomColor1 is null ? color : color * System.CustomColor1.Evaluate(age, SmallRandom.Of(p.Seed, 7));
        }

        public Color TrailColorOf(in LivingParticle p, float age) =>
            System.CustomColor2 is null ? ColorOf(p, age) : p.StartColor * System.CustomColor2.Evaluate(age, SmallRandom.Of(p.Seed, 7));
    }
}
