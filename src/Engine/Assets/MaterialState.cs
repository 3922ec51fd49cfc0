namespace Engine;

/// <summary>What a material asks of the painter besides values, worked out once for each version of the material.</summary>
internal readonly record struct MaterialState
{
    private static readonly int s_source = Shader.PropertyId("_SrcBlend"), s_destination = Shader.PropertyId("_DstBlend"),
        s_cull = Shader.PropertyId("_Cull"),
        s_depthWrite = Shader.PropertyId("_ZWrite"), s_outline = Shader.PropertyId("_Outline"),
        s_outlineAlpha = Shader.PropertyId("_OutlineAlphaScale"),
        s_inkTest = Shader.PropertyId("_ZTest_Outline"), s_grey = Shader.PropertyId("_GREYSCALE_ON"), s_round = Shader.PropertyId("_Round"),
        s_gradation = Shader.PropertyId("_Use_World_Gradation"), s_gradationMap = Shader.PropertyId("_WorldGradMap"),
        s_glowMap = Shader.PropertyId("_EmissionTex"),
        s_alphaTest = Shader.PropertyId("_ALPHATEST_ON"), s_mainTexture = Shader.PropertyId("_MainTex"),
            s_mipBias = Shader.PropertyId("_MipBias");
    private static readonly int s_noShadow = Shader.PropertyId("_NoShadow"), s_circles = Shader.PropertyId("_Circles"),
        s_nearFade = Shader.PropertyId("_NearFade");

    public MaterialState(Material m)
    {
        Source = (BlendFactor)m.GetInt(s_source);
        Destination = (BlendFactor)m.GetInt(s_destination);
        Cull = (CullMode)m.GetInt(s_cull);
        WritesDepth = m.GetInt(s_depthWrite) != 0;
        HasInk = m.GetFloat(s_outline) > 0 && m.GetFloat(s_outlineAlpha) > 0;
        InkFades = m.GetFloat(s_outlineAlpha) < 1;
        InkTest = (DepthTest)m.GetInt(s_inkTest);
        IsFigure = m.HasProperty(s_grey);
        IsRound = m.GetFloat(s_round) != 0;
        HasGradation = m.GetInt(s_gradation) != 0 && m.GetTexture(s_gradationMap) is not null;
        HasGlowMap = m.GetTexture(s_glowMap) is not null;
        HasPicture = m.GetTexture(s_mainTexture) is not null;
        HasMipBias = m.GetFloat(s_mipBias) != 0;
        CastsShadow = WritesDepth && m.GetFloat(s_noShadow) == 0;
        TakesCircles = m.GetFloat(s_circles) != 0;
        FadesNear = m.GetFloat(s_nearFade) > 0;
        IsCutOut = m.GetFloat(s_alphaTest) != 0 || m.RenderQueue is >= 2450 and < 2500;
    }

    public BlendFactor Source { get; }
    public BlendFactor Destination { get; }
    public CullMode Cull { get; }
    public bool WritesDepth { get; }
    public bool HasInk { get; }
    public bool InkFades { get; }
    public DepthTest InkTest { get; }
    public bool IsFigure { get; }
    public bool IsRound { get; }
    public bool HasGradation { get; }
    public bool HasGlowMap { get; }
    public bool HasPicture { get; }
    public bool CastsShadow { get; }

    /// <summary>It shows the scene's <see cref="GroundCircle"/>s.</summary>
    public bool TakesCircles { get; }

    /// <summary>It dissolves where it comes nearer to the camera than "_NearFade".</summary>
    public bool FadesNear { get; }

    /// <summary>Its textures are drawn sharper or softer than their size asks for.</summary>
    public bool HasMipBias { get; }

    /// <summary>Texels below "_Cutoff" are left out.</summary>
    public bool IsCutOut { get; }
}
