namespace Vandrix;

/// <summary>One property of one material, which is put back as it was found when the binding is disposed.</summary>
public abstract class MaterialBinding : YbDisposable
{
    public Renderer? RendererLink;

    /// <summary>None while it is unbound.</summary>
    public Material? MaterialLink;

    /// <summary>The material goes with the binding.</summary>
    public bool IsCopyMaterial;

    public void SetRenderer(Renderer? aR) => RendererLink = aR;

    /// <returns>false when there is no such material or property: writes then change nothing</returns>
    public abstract bool SetMaterial(Material? aMat, bool aIsCopyMaterial, string? aTargetPropertyName);

    protected abstract void Revert();

    /// <summary>Binds the renderer's own copy of its material.</summary>
    protected bool BindInstance(Renderer renderer, bool isOwned, string? property)
    {
        Material? instance = renderer.Material;
        if (SetMaterial(instance, isOwned, property)) return true;
        if (isOwned) EngineObject.DestroyNow(instance);
        return false;
    }

    protected override void _onDisposeManaged()
    {
        if (MaterialLink != null)
        {
            Revert();
            if (IsCopyMaterial) EngineObject.DestroyNow(MaterialLink);
        }
        RendererLink = null;
        MaterialLink = null;
    }
}
