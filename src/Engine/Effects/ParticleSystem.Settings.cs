namespace Engine;

public enum ParticleSpace
{
    /// <summary>Particles move with the object.</summary>
    Local,

    /// <summary>Particles stay behind when the object moves.</summary>
    World,
}

public sealed partial class ParticleSystem
{
    /// <summary>In seconds: how long one pass emits.</summary>
    [TemplateField] public float Duration { get; set; } = 1;

    /// <summary>Begins anew after each pass.</summary>
    [TemplateField] public bool Loop { get; set; } = true;

    /// <summary>Each time the object is shown.</summary>
    [TemplateField] public bool PlayAutomatically { get; set; } = true;

    /// <summary>In seconds, before the first pass.</summary>
    [TemplateField] public float StartDelay { get; set; }
    [TemplateField] public float SimulationSpeed { get; set; } = 1;
    [TemplateField] public int MaxParticles { get; set; } = 1000;
    [TemplateField] public ParticleSpace Space { get; set; }

    /// <summary>The scale of the parents counts too, not only the object's own.</summary>
    [TemplateField] public bool HierarchyScaling { get; set; }

    /// <summary>Other than 0: the same particles every time.</summary>
    [TemplateField] public int Seed { get; set; }

    // What a particle starts with. Ranges over time go along the pass.

    /// <summary>In seconds.</summary>
    [TemplateField] public MinMaxCurve StartLifetime { get; set; } = 1;
    [TemplateField] public MinMaxCurve StartSize { get; set; } = 1;
    [TemplateField] public MinMaxCurve StartSpeed { get; set; } = 0;
    [TemplateField] public Color StartColor { get; set; } = Color.White;

    /// <summary>With it each particle starts with a colour between the two.</summary>
    [TemplateField] public Color? StartColorTo { get; set; }

    /// <summary>In degrees.</summary>
    [TemplateField] public MinMaxCurve StartRotation { get; set; } = 0;

    /// <summary>For meshes: Euler angles in degrees in place of <see cref="StartRotation"/>.</summary>
    [TemplateField] public Vector3? StartRotation3D { get; set; }

    // How many there are.

    /// <summary>Off: the system plays on and emits nothing.</summary>
    [TemplateField] public bool Emission { get; set; } = true;

    /// <summary>Particles a second.</summary>
    [TemplateField] public MinMaxCurve Rate { get; set; } = 10;

    /// <summary>Particles for each unit that the object moves.</summary>
    [TemplateField] public MinMaxCurve RateOverDistance { get; set; } = 0;

    /// <summary>The only burst, or the first of <see cref="Bursts"/>.</summary>
    [TemplateField]
    public ParticleBurst Burst
    {
        get => Bursts.Length > 0 ? Bursts[0] : default;
        set => Bursts = [value];
    }

    [TemplateField] public ParticleBurst[] Bursts { get; set; } = [];

    // Where they start.

    [TemplateField] public EmitterShape Shape { get; set; }
    [TemplateField] public float Radius { get; set; } = 1;

    /// <summary>Of the filled part of the radius: 1 all, 0 the rim alone.</summary>
    [TemplateField] public float RadiusThickness { get; set; } = 1;

    /// <summary>Between a cone's axis and its side, in degrees.</summary>
    [TemplateField] public float Angle { get; set; } = 25;

    /// <summary>The part of a circle or cone in degrees, from the right on; a fan ahead needs a turned object.</summary>
    [TemplateField] public float Arc { get; set; } = 360;

    /// <summary>Of a box; x is the length of a line.</summary>
    [TemplateField] public Vector3 ShapeSize { get; set; } = Vector3.One;

    /// <summary>0 to 1: how far directions leave the shape's.</summary>
    [TemplateField] public float Spread { get; set; }

    // What changes over a particle's life.

    /// <summary>In parts of the world's gravity; below 0 particles rise.</summary>
    [TemplateField] public float Gravity { get; set; }

    /// <summary>The part of the speed that a second takes away, roughly.</summary>
    [TemplateField] public float Drag { get; set; }
    [TemplateField] public MinMaxCurve? SpeedOverLifetime { get; set; }

    /// <summary>Moves all particles on top of their own speed, in the directions of the object.</summary>
    [TemplateField] public Vector3? VelocityOverLifetime { get; set; }
    [TemplateField] public MinMaxCurve? SizeOverLifetime { get; set; }
    [TemplateField] public Gradient? ColorOverLifetime { get; set; }

    /// <summary>In degrees a second.</summary>
    [TemplateField] public MinMaxCurve? RotationOverLifetime { get; set; }

    /// <summary>Units a second by which currents carry particles about.</summary>
    [TemplateField] public float Noise { get; set; }

    /// <summary>Currents for each unit of space.</summary>
    [TemplateField] public float NoiseFrequency { get; set; } = 0.5f;

    /// <summary>Colours that code gives to the particles: each is multiplied by it.</summary>
    [TemplateField] public ColorRange? CustomColor1 { get; set; }

    /// <summary>The same for the trails.</summary>
    [TemplateField] public ColorRange? CustomColor2 { get; set; }

    // The pictures of a sheet.

    [TemplateField] public int SheetColumns { get; set; } = 1;
    [TemplateField] public int SheetRows { get; set; } = 1;

    /// <summary>How often a life runs through the sheet; at 0 each particle keeps one picture, by chance.</summary>
    [TemplateField] public float SheetCycles { get; set; } = 1;

    // Trails behind the particles; the renderer's trail material draws them.

    [TemplateField] public bool Trails { get; set; }

    /// <summary>In parts of a particle's life.</summary>
    [TemplateField] public float TrailLifetime { get; set; } = 0.5f;

    /// <summary>In parts of the particle's size, from its head at 0 to its end at 1.</summary>
    [TemplateField] public MinMaxCurve TrailWidth { get; set; } = 1;
    [TemplateField] public Gradient? TrailColor { get; set; }

    // What particles hit.

    /// <summary>Layers that stop particles; 0 for none.</summary>
    [TemplateField] public int CollidesWith { get; set; }

    /// <summary>The part of the speed that is left after a hit, straight back from the surface.</summary>
    [TemplateField] public float Bounce { get; set; }

    /// <summary>The part of a life that a hit takes; 1 ends it.</summary>
    [TemplateField] public float LifetimeLoss { get; set; }

    /// <summary>Components on the object hear of hits in their particle collision step.</summary>
    [TemplateField] public bool SendsCollisions { get; set; }

    /// <summary>Whether <see cref="SubEmitterList"/> counts.</summary>
    [TemplateField] public bool SubEmitters { get; set; } = true;
    [TemplateField] public SubEmitter[] SubEmitterList { get; set; } = [];
}
