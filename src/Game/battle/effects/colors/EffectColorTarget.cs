namespace Vandrix;

/// <summary>A branch of an effect, with the materials and particle systems in it that are to be coloured.</summary>
[TemplateRecord]
public abstract class EffectColorTarget
{
    public SceneObject? Target;

    /// <summary>Only materials whose names contain this; empty for all.</summary>
    public string TargetMaterialNameInclude = "";
    public readonly List<Material> TargetMaterialList = [];
    public readonly List<ParticleSystem> TargetParticleList = [];

    /// <summary>Whether it writes to materials at all.</summary>
    protected abstract bool HasMaterialValues { get; }

    internal void Collect(bool withProjectors)
    {
        if (Target == null) return;
        TargetMaterialList.Clear();
        TargetParticleList.Clear();
        Target.GetComponentsInChildren(TargetParticleList, includeInactive: true);

        // PERF: a material of its own costs a draw, so a branch that is coloured by its particles alone keeps the shared ones.
        if (!HasMaterialValues) return;
        foreach (Renderer renderer in Target.GetComponentsInChildren<Renderer>(includeInactive: true))
            foreach (Material? material in renderer.GetMaterialsSafe()) Take(material);
        if (!withProjectors) return;
        foreach (Projector projector in Target.GetComponentsInChildren<Projector>(includeInactive: true)) Take(projector.Material);
    }

    private void Take(Material? material)
    {
        if (material != null && material.Name.Contains(TargetMaterialNameInclude, StringComparison.Ordinal))
            TargetMaterialList.Add(material);
    }
}
