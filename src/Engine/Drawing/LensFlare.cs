namespace Engine;

/// <summary>A soft glare about its place, as a bright light makes in a lens.</summary>
public sealed class LensFlare : Component, IDrawn
{
    private static Material Glare => field ??= new Material(Shader.Find("Effect_Glow")!) { Name = "Glare", MainTexture = MakeGlare() };

    [TemplateField] public Color Color { get; set; } = new(1, 0.95f, 0.85f);
    [TemplateField] public float Brightness { get; set; } = 1;

    /// <summary>Its width in the world's units.</summary>
    [TemplateField] public float Size { get; set; } = 2;

    public void AddTo(RenderList list)
    {
        Vector3 place = Transform.Position;
        list.AddParticles(null, Glare, 1, new Bounds(place, new Vector3(Size)), SceneObject.Layer)[0] =
            new Particle { Position = place, Size = new Vector2(Size), Color = Color.ToBytes(), Glow = Brightness };
    }

    /// <summary>A bright core, a halo and six rays.</summary>
    private static Texture2D MakeGlare()
    {
        const int Side = 128;
        var pixels = new uint[Side * Side];
        for (int i = 0; i < pixels.Length; i++)
        {
            var at = new Vector2(i % Side + 0.5f, i / Side + 0.5f) / (Side / 2f) - Vector2.One;
            float distance = at.Length(), fade = MathF.Max(0, 1 - distance),
                rays = MathF.Pow(MathF.Abs(MathF.Cos(MathF.Atan2(at.Y, at.X) * 3)), 40);
            pixels[i] = new Color(1, 1, 1, fade * fade * (0.35f + 0.4f * rays) + MathF.Exp(-distance * distance * 60)).ToBytes();
        }
        return new Texture2D(Side, Side, pixels) { Name = "Glare" };
    }
}
