namespace Vandrix;

/// <summary>
/// Gives particles that are coloured by an attribute its shape and its way of moving: fire rises, water falls, leaves curl.
/// </summary>
[Requires(typeof(ParticleSystem)), Requires(typeof(ParticleRenderer))]
public sealed class AttributeShape : Component
{
    public Look Fire = new(), Water = new(), Tree = new();

    public void Adapt(EAttributeType attribute)
    {
        Look look = attribute switch { EAttributeType.Water => Water, EAttributeType.Tree => Tree, _ => Fire };
        GetComponent<ParticleRenderer>()!.SharedMaterial = look.Material;
        ParticleSystem particles = GetComponent<ParticleSystem>()!;
        particles.Gravity = look.Gravity;
        particles.Noise = look.Noise;
        particles.RotationOverLifetime = look.Spin;
    }

    [TemplateRecord]
    public sealed class Look
    {
        public Material? Material;
        public float Gravity, Noise;

        /// <summary>In degrees a second.</summary>
        public MinMaxCurve? Spin;
    }
}
