namespace Vandrix.ContentTool;

/// <summary>The light of a picture and the values that the game's renderer uses for the same look.</summary>
public sealed record ToonLook
{
    public Vector3 Light { get; init; } = Unit(new(0.42f, 0.80f, 0.62f));
    public Vector3 Lit { get; init; } = new(1.02f, 1.00f, 0.97f);
    public Vector3 Shadow { get; init; } = new(0.84f, 0.76f, 0.93f);
    /// <summary>How much a colour deepens itself in shadow: skin turns rosy, green turns to moss, white stays light.</summary>
    public float Deepen { get; init; } = 0.50f;
    public float Threshold { get; init; } = 0.46f;
    public float Softness { get; init; } = 0.025f;
    public Vector3 Rim { get; init; } = new(0.20f, 0.19f, 0.15f);
    public Vector3 Ink { get; init; } = new(0.30f, 0.21f, 0.36f);
    public float InkWidth { get; init; } = 1.6f;      // pixels of the finished picture
    public bool CastsShadows { get; init; } = true;
    public Vector3 Mist { get; init; } = new(0.80f, 0.86f, 0.92f);
    public float MistFrom { get; init; } = float.MaxValue;
    public float MistTo { get; init; } = float.MaxValue;
    /// <summary>Where cast shadows are drawn: a centre and how far around it. 0: everywhere.</summary>
    public Vector4 ShadowPlace { get; init; }
}
