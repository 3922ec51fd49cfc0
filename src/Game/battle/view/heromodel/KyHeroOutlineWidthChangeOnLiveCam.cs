/*
 * Remembers the outline width of each hero material found under the scene's root, then rewrites
 * those materials every frame. Enabling the component starts Collect, which fills the list and
 * sets liveCam last, so FrameStep stays idle until the first collection is complete. After that
 * the live camera's Enabled flag picks between a width computed from distance and the remembered
 * one, so the heroes get their own look back when that camera goes off.
 */
using System.Collections;

namespace Vandrix;

/// <summary>
/// On the live camera: while that films, the heroes' outlines are as wide as their distance asks, not of one size on the screen.
/// </summary>
public sealed class KyHeroOutlineWidthChangeOnLiveCam : Component
{
    private const string ConstantSize = "TCP2_OUTLINE_CONST_SIZE";
    private const float WidestOutline = 6;
    private static readonly int outline_propID = Shader.PropertyId("_Outline");

    private readonly List<HeroTransformAndMaterials> heroTransformAndMaterialsArray = [];
    private KyLiveCamera? liveCam;

    protected override void EnablingStep() => StartRoutine(Collect());

    protected override void FrameStep()
    {
        if (liveCam == null) return;
        // A hero whose transform is gone has to leave the list before the loop reads its position.
        heroTransformAndMaterialsArray.RemoveAll(static hero => hero.transform == null);
        foreach (HeroTransformAndMaterials hero in heroTransformAndMaterialsArray)
        {
            float squared = Vector3.DistanceSquared(Transform.Position, hero.transform.Position);
            // The divisor doubles beyond a squared distance of 600: a distance of 10 gives 100 /
            // 100 = 1, one of 30 gives 900 / 200 = 4.5, and from a squared distance of 1200 on the
            // cap of 6 holds.
            float width = MathF.Min(squared / (squared > 600 ? 200 : 100), WidestOutline);
            foreach ((Material material, float ownWidth) in hero.outlineMaterialDic)
            {
                if (material == null) continue;
                material.SetKeyword(ConstantSize, !liveCam.Enabled);
                material.SetFloat(outline_propID, liveCam.Enabled ? width : ownWidth);
            }
        }
    }

    /// <summary>
    /// Runs at each enabling, so it adds heroes that have joined since. If the root is not found it
    /// ends early and leaves liveCam as it was.
    /// </summary>
    private IEnumerator Collect()
    {
        if (KyBattleController.GetCameraMode() == EBattleCameraMode.None) yield return new WaitSeconds(0.2f);
        SceneObject? root = SceneObject.Find("/3dRoot");
        if (root == null) yield break;
        foreach (Transform holder in root.Transform.Children)
        {
            if (holder.Name.Contains("ShadowRoot", StringComparison.Ordinal) || holder.Name.Contains("Agent", StringComparison.Ordinal))
                continue;
            // A hero that is known already may show the live camera's width now.
            if (heroTransformAndMaterialsArray.Exists(hero => hero.transform == holder)) continue;
            Dictionary<Material, float> widths = OutlineWidthsOf(holder);
            if (widths.Count > 0) heroTransformAndMaterialsArray.Add(new HeroTransformAndMaterials(holder, widths));
        }
        liveCam = GetComponent<KyLiveCamera>();
    }

    private static Dictionary<Material, float> OutlineWidthsOf(Transform holder) => holder
        .GetComponentsInChildren<SkinnedMeshRenderer>()
        .SelectMany(static renderer => renderer.Materials.OfType<Material>())
        .Where(static material => material.HasProperty(outline_propID))
        .ToDictionary(static material => material, static material => material.GetFloat(outline_propID));

    /// <summary>A hero, and the width that each of its outlines has by itself.</summary>
    private sealed record HeroTransformAndMaterials(Transform transform, Dictionary<Material, float> outlineMaterialDic);
}
