namespace Engine;

public sealed partial class Shader
{
    private static readonly Dictionary<string, Shader> s_all = MakeAll();

    /// <summary>The figures' own: two tones, ink line, rim of light, team's colour.</summary>
    public static Shader Hero => s_all["Hero"];

    /// <summary>The stages' own: two tones and an ink line.</summary>
    public static Shader Stage => s_all["Standard_BG"];

    public static IEnumerable<string> Names => s_all.Keys;

    /// <summary>Null when there is none of the name.</summary>
    public static Shader? Find(string name) => s_all.GetValueOrDefault(name);

    private static Dictionary<string, Shader> MakeAll()
    {
        Shader[] all =
        [
            Ink(Lit(new Shader("Hero", "lit", 2000)))
                .With("_RimColor", 0.20f, 0.19f, 0.15f, 1).With("_RimMin", 0.58f).With("_RimMax", 0.70f)
                .With("_AuraNoiseMag", 0).With("_Eye_Mouth_Offset", 0)
                .With("_GREYSCALE_ON", 0).With("_GreyscaleIntensity", 0).With("_GreyscaleContrast", 1),
            Gradation(Ink(Lit(new Shader("Standard_BG", "lit", 2000)))),
            Lit(new Shader("Plain_BG", "lit", 2000)),
            Lit(new Shader("Plain_BG_Cutout", "lit", 2450)),
            Blending(Lit(new Shader("Plain_BG_Transparent", "lit", 3000)), BlendFactor.SourceAlpha, BlendFactor.OneMinusSourceAlpha),
            // Effects come after the figures, which battles draw at 3001 and 3002; what lies on the floor comes before them.
            Effect(new Shader("Effect", "effect", 3100), BlendFactor.OneMinusSourceAlpha),
            Effect(new Shader("Effect_Glow", "effect", 3100), BlendFactor.One),
            Effect(new Shader("Effect_Floor", "effect", 3000), BlendFactor.OneMinusSourceAlpha),
            Effect(new Shader("Effect_Floor_Glow", "effect", 3000), BlendFactor.One),
            Effect(new Shader("Land_Area", "effect", 3000), BlendFactor.OneMinusSourceAlpha).With("_Cutoff", 1).With("_Round", 1),
            Effect(new Shader("Sprites/Default", "effect", 3000), BlendFactor.OneMinusSourceAlpha),
            new Shader("Sky", "sky", 2500)
                .With("_Top", 0.36f, 0.67f, 0.84f, 1)
                .With("_Middle", 0.73f, 0.88f, 0.91f, 1)
                .With("_Horizon", 1, 0.93f, 0.80f, 1)
                .With("_Ground", 0.42f, 0.68f, 0.74f, 1).With("_SkyBlend", 0).With("_Mood1", 1, 0.96f, 0.90f, 1)
                .With("_Mood2", 1, 0.78f, 0.68f, 1).With("_Mood3", 0.46f, 0.44f, 0.68f, 1)
                .With("_Rotation", 0).With("_MainTex_ST", 1, 1).WithTexture("_MainTex")
                .With("_Color", 1, 1, 1, 1),
            // For single graphics of a canvas; the second one wipes them in and out along a pattern.
            new Shader("UI/Default", "ui", 3000).With("_Color", 1, 1, 1, 1),
            new Shader("UI/Transition", "transition", 3000).With("_Color", 1, 1, 1, 1).WithTexture("_Gradation")
                .With("_Cutoff", 0).With("_Invert", 0).With("_Softness", 0.1f),
            new Shader("Depth_Grey", "depthgrey", 2000),
            Mask("Hidden/ColorMaskShader"), Mask("Hidden/ColorMaskShaderAlpha"), Mask("Hidden/ColorMaskShader2"),
        ];
        return all.ToDictionary(static s => s.Name);
    }

    private static Shader Lit(Shader shader) => Blending(shader, BlendFactor.One, BlendFactor.Zero)
        .WithTexture("_MainTex").With("_MainTex_ST", 1, 1).With("_Color", 1, 1, 1, 1)
        .With("_HColor", 1.02f, 1, 0.97f, 1).With("_SColor", 0.84f, 0.76f, 0.93f, 1)
        .With("_AddColor", 0).With("_RampThreshold", 0.46f).With("_RampSmooth", 0.025f).With("_Cutoff", 0.5f)
        .With("_EmissionColor", 0).With("_EmissionIntensity", 1).WithTexture("_EmissionTex").With("_EMISSION_ON", 1)
        .With("_MipBias", 0).With("_Mode", 0)
        .With("_NoShadow", 0).With("_Circles", 0).With("_NearFade", 0).With("_WorldMap", 0, 0);

    private static Shader Ink(Shader shader) => shader
        .With("_Outline", 0.25f).With("_OutlineColor", 0.30f, 0.21f, 0.36f, 1).With("_OutlineColorScale", 1).With("_OutlineAlphaScale", 1)
        .With("_ZTest_Outline", (float)DepthTest.LessEqual).With("TCP2_OUTLINE_CONST_SIZE", 1);

    private static Shader Gradation(Shader shader) => shader
        .With("_Use_World_Gradation", 0).WithTexture("_WorldGradMap").With("_WorldGradRange", -500, 500, 0.5f);

    private static Shader Effect(Shader shader, BlendFactor destination) =>
        Blending(shader, BlendFactor.SourceAlpha, destination).With("_ZWrite", 0).With("_Cull", (float)CullMode.Off)
        .WithTexture("_MainTex").With("_MainTex_ST", 1, 1).With("_Color", 1, 1, 1, 1).With("_Tint", 1, 1, 1, 1)
        .With("_ColorScale", 1).With("_AddColor", 0).With("_AddColorScale", 1)
        .With("_UseHDRIntensity", 0).With("_HDRIntensity", 0).With("_Cutoff", 0).With("_Round", 0).With("_Tones", 0).With("_Erosion", 0);

    private static Shader Blending(Shader shader, BlendFactor source, BlendFactor destination) => shader
        .With("_SrcBlend", (float)source).With("_DstBlend", (float)destination).With("_BlendOp", 0)
        .With("_ZWrite", destination == BlendFactor.Zero ? 1 : 0).With("_Cull", (float)CullMode.Back);

    private static Shader Mask(string name) =>
        new Shader(name, "mask", 2000).WithTexture("_MainTex").With("_MainTex_ST", 1, 1).With("_Color", 1, 1, 1, 1).With("_Cutoff", 0.5f);
}
