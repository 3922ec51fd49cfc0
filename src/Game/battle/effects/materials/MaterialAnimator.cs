namespace Vandrix;

/// <summary>Changes a value of a material all the time, and puts it back at its end.</summary>
public abstract class MaterialAnimator : Component
{
    /// <summary>Without a renderer: the material that is looked for below the object.</summary>
    public Material? m_mat;
    public Renderer? m_TargetRenderer;
    public matKind m_UseMaterialKind;

    /// <summary>The renderer's own copy of the material, or the one that all share.</summary>
    public enum matKind { Instance = 0, Shared = 1 }

    /// <summary>None while a renderer's own copy would be changed unseen.</summary>
    protected Material? Shown
    {
        get
        {
            TakeRenderersMaterial();
            return m_UseMaterialKind == matKind.Shared || (m_TargetRenderer != null && m_TargetRenderer.IsVisible) ? m_mat : null;
        }
    }

    protected abstract void Restore(Material material);

    protected override void CreationStep()
    {
        if (m_TargetRenderer != null) TakeRenderersMaterial();
        else if (m_mat != null) FindMaterial(m_mat.Name);
    }

    protected override void QuitStep() => DestructionStep();

    protected override void DestructionStep()
    {
        if (m_mat != null) Restore(m_mat);
    }

    private void TakeRenderersMaterial()
    {
        if (m_TargetRenderer != null)
            m_mat = m_UseMaterialKind == matKind.Shared ? m_TargetRenderer.SharedMaterial : m_TargetRenderer.Material;
    }

    private void FindMaterial(string name)
    {
        foreach (Renderer renderer in GetComponentsInChildren<Renderer>())
        {
            Material?[] materials = m_UseMaterialKind == matKind.Shared ? renderer.SharedMaterials : renderer.GetMaterialsSafe();
            Material? found = Array.Find(materials, material => material != null && material.Name.Replace(" (Instance)", "") == name);
            if (found == null) continue;
            m_mat = found;
            WhenFound(renderer);
            return;
        }
    }

    protected virtual void WhenFound(Renderer renderer) { }
}
