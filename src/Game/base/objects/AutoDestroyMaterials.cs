namespace Vandrix;

/// <summary>Ends the materials that were copied for its object's renderer together with the object.</summary>
public sealed class AutoDestroyMaterials : Component
{
    /// <summary>It sees to it that everything drawn below has such a component as well.</summary>
    public bool IsRoot = true;

    protected override void StartStep()
    {
        if (!IsRoot) return;
        foreach (Renderer renderer in GetComponentsInChildren<Renderer>()) Cover(renderer);
        foreach (ParticleSystem particle in GetComponentsInChildren<ParticleSystem>()) Cover(particle);
    }

    protected override void DestructionStep()
    {
        var renderer = GetComponent<Renderer>();
        if (renderer != null) renderer.DestroyOwnMaterials();
    }

    private static void Cover(Component drawn) => drawn.SceneObject.GetOrAddComponent<AutoDestroyMaterials>().IsRoot = false;
}
