/*
 * Makes a piece see-through by giving its renderers altered copies of their materials, and puts
 * the originals back afterwards. The obstruct calls switch at once, while TweenAlpha changes the
 * alpha over a run of frames. Both go through MakeTransparent, which records each original
 * material and colour the first time it meets a renderer and works from those from then on. The
 * records are keyed by the renderer's index, so the piece's set and order of renderers must not
 * change in between.
 */
using System.Collections;

namespace Vandrix;

// Seeing through the piece, and back.
public abstract partial class KyStageMakerStageItemBase
{
    private const string propEmissionAnimDirX = "_EMISSION_ALPHA_ANIM_DIR_X", EffectPrefix = "fx_";
    private const int FadeFrames = 30;

    private static readonly int s_color = Shader.PropertyId("_Color"), s_cull = Shader.PropertyId("_Cull"),
        s_depthWrite = Shader.PropertyId("_ZWrite"), s_mode = Shader.PropertyId("_Mode");

    // By the renderers' places in the piece: how they were before.
    private Dictionary<int, Color>? selecterOriginalColorMap;
    private Dictionary<int, Material>? selecterOriginalMaterialMap;

    /// <summary>The values of a material's "_Mode".</summary>
    public enum RenderingMode { Opaque, Cutout, Fade, Transparent }

    /// <summary>The piece stands before the builder, as the camera sees it.</summary>
    public void OnObstructInvisibility() => ChangeTransparentMaterial(KyStageMakerBuildManager.Instance.ObstructStageItemMaterial, 1);

    /// <summary>
    /// Can be called when nothing was changed: a renderer without a record is skipped. The records
    /// stay for the next time.
    /// </summary>
    public void OnNotObstructInvisibility()
    {
        Renderer[] renderers = GetComponentsInChildren<Renderer>();
        for (int i = 0; i < renderers.Length; i++)
        {
            if (selecterOriginalMaterialMap?.TryGetValue(i, out Material? original) != true) continue;
            // Only a made copy may be destroyed, as the original is shared and is about to be put
            // back.
            if (renderers[i].SharedMaterial != original) renderers[i].DestroyOwnMaterials();
            renderers[i].SharedMaterial = original;
        }
    }

    /// <summary>A step a frame.</summary>
    public IEnumerator TweenAlpha(float startAlpha, float endAlpha, Action finishCb)
    {
        for (int frame = 0; frame < FadeFrames; frame++)
        {
            // The cast keeps the division from being whole-numbered. From 1 to 0, frame 15 gives 1
            // + 0.5 * -1 = 0.5, and the exact end value is set after the loop.
            Fade(startAlpha + (float)frame / FadeFrames * (endAlpha - startAlpha));
            yield return null;
        }
        Fade(endAlpha);
        finishCb();
    }

    private void ChangeTransparentMaterial(Material baseMaterial, float a)
    {
        Renderer[] renderers = GetComponentsInChildren<Renderer>();
        for (int i = 0; i < renderers.Length; i++)
        {
            // Effects keep their look. They still use up an index, so the numbers agree with those
            // in Fade and OnNotObstructInvisibility.
            if (renderers[i].SceneObject.Name.StartsWith(EffectPrefix, StringComparison.Ordinal)) continue;
            Material? made = MakeTransparent(renderers[i], i, baseMaterial, a * baseMaterial.GetColor(s_color).A);
            // A made material implies that the original was recorded, so the lookup by index can't
            // miss.
            if (made != null && !selecterOriginalMaterialMap![i].IsKeywordEnabled(propEmissionAnimDirX))
                made.DisableKeyword(propEmissionAnimDirX);
        }
    }

    private void Fade(float alpha)
    {
        Renderer[] renderers = GetComponentsInChildren<Renderer>();
        for (int i = 0; i < renderers.Length; i++)
            MakeTransparent(renderers[i], i, KyStageMakerBuildManager.Instance.ObstructStageItemMaterial, alpha);
    }

    /// <summary>
    /// Returns null when the renderer has no material, and then records and changes nothing.
    /// </summary>
    private Material? MakeTransparent(Renderer renderer, int index, Material baseMaterial, float alpha)
    {
        selecterOriginalMaterialMap ??= [];
        selecterOriginalColorMap ??= [];
        if (!selecterOriginalMaterialMap.TryGetValue(index, out Material? original))
        {
            // Has to be read before the renderer gets its first copy, or a copy would be recorded
            // as the original.
            original = renderer.SharedMaterial;
            if (original == null) return null;
            selecterOriginalMaterialMap.Add(index, original);
            selecterOriginalColorMap.Add(index, original.GetColor(s_color));
        }
        // Starts from the original each time and not from the last copy, so alphas don't multiply
        // up over a fade. An original alpha of 0.8 at 0.5 gives 0.4, however many steps came
        // before.
        Material made = new(original) { Shader = baseMaterial.Shader };
        Color color = selecterOriginalColorMap[index];
        made.SetColor(s_color, color with { A = color.A * alpha });
        made.SetFloat(s_cull, baseMaterial.GetFloat(s_cull));
        made.SetInt(s_depthWrite, baseMaterial.GetInt(s_depthWrite));
        made.SetFloat(s_mode, baseMaterial.GetFloat(s_mode));
        // Reads back the mode that was just copied from the base material, so it has to follow
        // that line.
        SetUp(made, (RenderingMode)made.GetInt(s_mode));
        // Frees the copy of the previous step, since a fade makes a new one for each renderer in
        // every frame.
        if (renderer.SharedMaterial != original) renderer.DestroyOwnMaterials();
        renderer.Material = made;
        return made;
    }

    private static void SetUp(Material material, RenderingMode mode)
    {
        (string kind, int source, int destination, string keyword, int queue) = mode switch
        {
            RenderingMode.Opaque => ("Opaque", 1, 0, "", 2000),
            RenderingMode.Cutout => ("TransparentCutout", 1, 0, "_ALPHATEST_ON", 2450),
            RenderingMode.Fade => ("Transparent", 5, 10, "_ALPHABLEND_ON", 3000),
            RenderingMode.Transparent => ("Transparent", 1, 10, "_ALPHAPREMULTIPLY_ON", 3000),
            _ => default,
        };
        // A mode outside the four named ones leaves the material as it is.
        if (kind is null) return;
        material.RenderType = kind;
        material.SetInt("_BlendOp", 0);
        material.SetInt("_SrcBlend", source);
        material.SetInt("_DstBlend", destination);
        // The copy brings the original's keywords along, so each is set or cleared explicitly. For
        // Fade, _ALPHABLEND_ON ends up on and the other two off.
        foreach (string name in (ReadOnlySpan<string>)["_ALPHATEST_ON", "_ALPHABLEND_ON", "_ALPHAPREMULTIPLY_ON"])
            material.SetKeyword(name, name == keyword);
        material.DisableKeyword("_ALPHAMODULATE_ON");
        material.DisableKeyword("_ALPHAOVERLAY_ON");
        material.RenderQueue = queue;
    }
}
