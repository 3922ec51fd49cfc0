/*
 * Keeps two blends that run side by side: a timed fade of base colour, outline and glow, started
 * by the SetColor overloads, and a freeze amount between 0 and 1 that moves towards the state set
 * by SetFreezeEnabled. StartStep collects the materials of the first skinned mesh renderer with
 * their own colours, and FrameStep advances both blends. ApplyColor is the one place that writes
 * to the materials, mixing the faded values with the ice look by the freeze amount.
 */
namespace Vandrix;

/// <summary>Fades a hero's colour, outline and glow, and on top of that blends it to the look of ice while it is frozen.</summary>
public sealed class KyHeroColorChange : Component
{
    private static readonly int s_color = Shader.PropertyId("_Color"), s_highlight = Shader.PropertyId("_HColor"),
        s_added = Shader.PropertyId("_AddColor"), s_shadow = Shader.PropertyId("_SColor"),
        s_outlineAlpha = Shader.PropertyId("_OutlineAlphaScale"), s_emission = Shader.PropertyId("_EmissionIntensity");

    /// <summary>Of the blend, a second.</summary>
    public float FreezeColorTransitionSpeed = 2;

    public CharacterColorSet freezeColorSet = new()
    {
        BaseColor = new Color(0.313f, 0.313f, 0.313f),
        HighlightColor = new Color(0.627f, 1, 1),
        AddColor = new Color(0.451f, 1, 1, 0),
        ShadowColor = new Color(0.02f, 0, 0.157f),
    };

    /// <summary>
    /// Runs parallel to defaultColorSets: index i in both lists is the same material, so entries
    /// must be added to both together.
    /// </summary>
    private readonly List<Material> materials = [];
    private readonly List<CharacterColorSet> defaultColorSets = [];
    /// <summary>
    /// The current values are kept without the ice mixed in, so a fade can go on under the ice and
    /// a thaw ends at the right colour.
    /// </summary>
    private Color currentBaseColor = Color.White, fromColor, toColor;
    private float currentOutlineAlphaScale = 1, fromOutlineAlphaScale, toOutlineAlphaScale;
    private float currentEmissionIntensity = 1, fromEmissionIntensity = 1, toEmissionIntensity = 1;
    private float animationTime, currentTime, freezeColorAmount;
    private bool isBaseColorAnimationEnabled, isIgnoreTimeScale, isFreezeColorEnabled, isIgnoreTimeScaleFreezing;

    /// <param name="time">in seconds; 0 is at once</param>
    public void SetColor(Color toColor, float toOutlineAlphaScale, float time, float emissionIntensity, bool ignoreTimeScale)
    {
        // At once means that no frame step will blend the glow, so it must be set before the call
        // below ends in ApplyColor, which writes it.
        if (time <= 0) currentEmissionIntensity = emissionIntensity;
        fromEmissionIntensity = currentEmissionIntensity;
        toEmissionIntensity = emissionIntensity;
        SetColor(toColor, toOutlineAlphaScale, time, ignoreTimeScale);
    }

    /// <summary>
    /// Starts from the values reached so far, so a fade that interrupts another one goes on without
    /// a jump.
    /// </summary>
    public void SetColor(Color toColor, float toOutlineAlphaScale, float time, bool ignoreTimeScale) =>
        SetColor(currentBaseColor, toColor, currentOutlineAlphaScale, toOutlineAlphaScale, time, ignoreTimeScale);

    public void SetColor(
        Color fromColor, Color toColor, float fromOutlineAlphaScale, float toOutlineAlphaScale, float time, bool ignoreTimeScale)
    {
        isIgnoreTimeScale = ignoreTimeScale;
        // The flag is set only for a time above 0, which is what lets AdvanceFade divide by
        // animationTime.
        isBaseColorAnimationEnabled = time > 0;
        this.fromColor = fromColor;
        this.toColor = toColor;
        this.fromOutlineAlphaScale = fromOutlineAlphaScale;
        this.toOutlineAlphaScale = toOutlineAlphaScale;
        animationTime = time;
        currentTime = 0;
        if (isBaseColorAnimationEnabled) ApplyColor(fromColor, fromOutlineAlphaScale);
        else ApplyColor(toColor, toOutlineAlphaScale);
    }

    public void SetFreezeEnabled(bool value, bool isIgnoreTimeScaleFreezing)
    {
        isFreezeColorEnabled = value;
        this.isIgnoreTimeScaleFreezing = isIgnoreTimeScaleFreezing;
        ApplyColor(currentBaseColor, 1);
    }

    /// <summary>
    /// Stores the values as the current ones, then writes them to each material. Only the base
    /// colour is shared by all; highlight, added and shadow colour start from the material's own.
    /// With a white base and a freeze amount of 0.5, the red written is (1 + 0.313) / 2 = 0.6565.
    /// The glow takes no part in the freeze and is written only where the material uses it.
    /// </summary>
    public void ApplyColor(Color baseColor, float outlineAlphaScale)
    {
        currentBaseColor = baseColor;
        currentOutlineAlphaScale = outlineAlphaScale;
        float frozen = freezeColorAmount;
        for (int i = 0; i < materials.Count; i++)
        {
            Material material = materials[i];
            CharacterColorSet own = defaultColorSets[i];
            material.SetColor(s_color, Color.Lerp(baseColor, freezeColorSet.BaseColor, frozen));
            material.SetColor(s_highlight, Color.Lerp(own.HighlightColor, freezeColorSet.HighlightColor, frozen));
            material.SetColor(s_added, Color.Lerp(own.AddColor, freezeColorSet.AddColor, frozen));
            material.SetColor(s_shadow, Color.Lerp(own.ShadowColor, freezeColorSet.ShadowColor, frozen));
            material.SetFloat(s_outlineAlpha, float.Lerp(outlineAlphaScale, freezeColorSet.OutlineAlphaScale, frozen));
            if (own.IsUseEmission) material.SetFloat(s_emission, currentEmissionIntensity);
        }
    }

    protected override void StartStep()
    {
        SkinnedMeshRenderer? renderer = GetComponentInChildren<SkinnedMeshRenderer>();
        if (renderer == null) return;
        foreach (Material material in renderer.Materials.OfType<Material>())
        {
            var own = new CharacterColorSet
            {
                BaseColor = material.GetColor(s_color),
                HighlightColor = material.GetColor(s_highlight),
                AddColor = material.GetColor(s_added),
                ShadowColor = material.GetColor(s_shadow),
                IsUseEmission = material.HasProperty(s_emission) && material.GetColor("_EmissionColor") != Color.Clear,
                EmissionIntensity = material.GetFloat(s_emission),
            };
            materials.Add(material);
            defaultColorSets.Add(own);
            // With several materials the last one decides the starting base colour, and the last
            // glowing one the starting glow.
            currentBaseColor = own.BaseColor;
            if (own.IsUseEmission) currentEmissionIntensity = fromEmissionIntensity = toEmissionIntensity = own.EmissionIntensity;
        }
    }

    protected override void FrameStep()
    {
        float frozenTarget = isFreezeColorEnabled ? 1 : 0;
        // Nothing is written while both blends rest. While the hero thaws or freezes the amount
        // differs from its target, so the materials are still updated without a fade.
        if (!isBaseColorAnimationEnabled && freezeColorAmount == frozenTarget) return;
        if (isBaseColorAnimationEnabled) AdvanceFade();
        // At the default speed of 2 a whole freeze or thaw takes half a second; turning back
        // midway starts from the amount reached.
        freezeColorAmount =
            Maths.MoveTowards(freezeColorAmount, frozenTarget, FrameTime(isIgnoreTimeScaleFreezing) * FreezeColorTransitionSpeed);
        ApplyColor(currentBaseColor, currentOutlineAlphaScale);
    }

    /// <summary>
    /// The fade and the freeze each pass their own flag, so one can run on unscaled time while the
    /// other follows the game timer.
    /// </summary>
    private static float FrameTime(bool isUnscaled) => isUnscaled ? Time.UnscaledDelta : KyGameTimer.Obj.deltaTime;

    private void AdvanceFade()
    {
        currentTime += FrameTime(isIgnoreTimeScale);
        // A fade of 0.5 seconds is at 0.2 after 0.1 seconds. The cap at 1 makes the last step land
        // on the target values, and reaching it ends the fade.
        float done = MathF.Min(1, currentTime / animationTime);
        currentBaseColor = Color.Lerp(fromColor, toColor, done);
        currentOutlineAlphaScale = float.Lerp(fromOutlineAlphaScale, toOutlineAlphaScale, done);
        currentEmissionIntensity = float.Lerp(fromEmissionIntensity, toEmissionIntensity, done);
        isBaseColorAnimationEnabled = done < 1;
    }

    /// <summary>The colours of a hero's material.</summary>
    [TemplateRecord]
    public sealed class CharacterColorSet
    {
        public Color BaseColor, HighlightColor, AddColor, ShadowColor;
        public float OutlineAlphaScale = 1;
        public bool IsUseEmission;
        public float EmissionIntensity;
    }
}
