/*
 * Switches a gradation on in the materials of the meshes below it, and off again on destruction.
 * SetMaterials gathers the materials that have all three properties, and ApplyGradation and
 * ResetGradation work only on those, so it has to run first, as StartStep does. The materials are
 * the shared ones, so a change shows on everything that uses them.
 */
namespace Vandrix;

/// <summary>Lays a run of colours through the world over the meshes below it.</summary>
public sealed class WorldGradation : Component
{
    private const string GradationDirXKeyword = "_USE_WORLD_GRADATION_X", GradationDirZKeyword = "_USE_WORLD_GRADATION_Z";
    private const string GradationDirCKeyword = "_USE_WORLD_GRADATION_CIRCLE";
    private const string UseProperty = "_Use_World_Gradation", MapProperty = "_WorldGradMap", RangeProperty = "_WorldGradRange";

    public Texture2D? gradationTexture;
    public GradationDir gradationDir;

    /// <summary>Where in the world the picture begins and ends.</summary>
    public float minRange = -500, maxRange = 500;
    public float intensity = 0.5f;
    public GradationBlendMode gradationBlendMode;

    private Material[] targetMaterials = [];

    public enum GradationDir { Off, X, Z, Circle }
    public enum GradationBlendMode { NormalBlend, MultiplyBlend }

    public void SetMaterials()
    {
        Material[] all = [.. GetComponentsInChildren<MeshRenderer>(includeInactive: true).SelectMany(static mesh => mesh.SharedMaterials)
            .OfType<Material>()];
        targetMaterials = [.. all.Where(CanTakeIt).Distinct()];
        // Materials that lack one of the properties also have their keywords switched off, so none
        // stays on from before.
        foreach (Material other in all.Except(targetMaterials)) Direct(other, GradationDir.Off);
    }

    public void ApplyGradation()
    {
        // Without a picture nothing is written, and what an earlier call set stays.
        if (gradationTexture == null) return;
        // Asked again here, since a material may have been given another shader after it was
        // gathered.
        foreach (Material material in targetMaterials.Where(CanTakeIt))
        {
            Direct(material, gradationDir);
            material.SetTexture(MapProperty, gradationTexture);
            // One vector carries four settings: begin, end, strength and blend mode. The defaults
            // give (-500, 500, 0.5, 0).
            material.SetVector(RangeProperty, new Vector4(minRange, maxRange, intensity, (int)gradationBlendMode));
        }
    }

    public void ResetGradation()
    {
        foreach (Material material in targetMaterials) Direct(material, GradationDir.Off);
    }

    protected override void StartStep()
    {
        SetMaterials();
        ApplyGradation();
    }

    /// <summary>Stages share their materials.</summary>
    protected override void DestructionStep() => ResetGradation();

    private static bool CanTakeIt(Material material) =>
        material.HasProperty(UseProperty) && material.HasProperty(MapProperty) && material.HasProperty(RangeProperty);

    /// <summary>
    /// Switches all three keywords off before the wanted one goes on, so no two directions are on
    /// together.
    /// </summary>
    private static void Direct(Material material, GradationDir direction)
    {
        material.SetInt(UseProperty, (int)direction);
        ReadOnlySpan<string> keywords = [GradationDirXKeyword, GradationDirZKeyword, GradationDirCKeyword];
        foreach (string keyword in keywords) material.DisableKeyword(keyword);
        // Off is 0 and has no keyword, so the index is one lower: Z is 2 and takes keywords[1].
        // The order of the list must match GradationDir.
        if (direction != GradationDir.Off) material.EnableKeyword(keywords[(int)direction - 1]);
    }
}
