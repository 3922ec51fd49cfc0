namespace Vandrix;

/// <summary>An effect that a land keeps for good, shows at times, and colours by a team.</summary>
internal sealed class TintedEffect : IDisposable
{
    private readonly SceneObject m_root;
    private readonly List<Material> m_materials = [];
    private readonly KyMaterialColorControlBloomNonBloom m_colors = new();

    /// <param name="tintedName">materials whose names contain it take the colours</param>
    public TintedEffect(SceneObject template, Transform parent, string tintedName, KyStageLandFxKeyColorParam bloom,
        KyStageLandFxKeyColorParam nonBloom)
    {
        m_root = EngineObject.Copy(template, parent);
        m_root.SetActive(false);
        foreach (Renderer renderer in m_root.GetComponentsInChildren<Renderer>(includeInactive: true))
            foreach (Material? material in renderer.GetMaterialsSafe())
                if (material != null && material.Name.Contains(tintedName, StringComparison.Ordinal)) m_materials.Add(material);
        m_colors.SetupParam(bloom, nonBloom, null);
        m_colors.ForceUpdate();
    }

    public Transform Transform => m_root.Transform;

    public void Show(bool isShown) => m_root.SetActive(isShown);

    public void Paint(int groupId, float alpha = 1)
    {
        foreach (Material material in m_materials) LandColors.Paint(material, m_colors.CurrentColorParam, groupId, alpha);
    }

    /// <summary>A pattern around a ring keeps its size when it is repeated as often as the ring is large.</summary>
    public void Repeat(float times)
    {
        foreach (Material material in m_materials) material.MainTextureScale = material.MainTextureOffset = new Vector2(times, 1);
    }

    public void Dispose()
    {
        foreach (Material material in m_materials) EngineObject.Destroy(material);
        EngineObject.Destroy(m_root);
        m_colors.Dispose();
    }
}
