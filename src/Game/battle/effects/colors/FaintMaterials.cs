namespace Vandrix;

/// <summary>A fainter twin of each material of effects, shared by all who need it while the battle lasts.</summary>
public sealed class FaintMaterials : Singleton<FaintMaterials>
{
    public float Strength = 0.6f;

    /// <summary>Both twins lead to their pair.</summary>
    private readonly Dictionary<Material, (Material Full, Material Faint)> m_pairs = [];

    /// <param name="material">either twin</param>
    public Material? Choose(Material? material, bool isFaint)
    {
        if (material == null) return null;
        if (m_pairs.TryGetValue(material, out (Material Full, Material Faint) pair)) return isFaint ? pair.Faint : pair.Full;
        if (!isFaint) return material;
        var faint = new Material(material) { Color = material.Color with { A = material.Color.A * Strength } };
        m_pairs[material] = m_pairs[faint] = (material, faint);
        return faint;
    }

    protected override void DestructionStep()
    {
        foreach ((_, Material faint) in m_pairs.Values) DestroyNow(faint);
        base.DestructionStep();
    }
}
