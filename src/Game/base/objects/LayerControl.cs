namespace Vandrix;

/// <summary>Keeps its object on another layer as long as somebody needs it there. What lies below keeps its own.</summary>
public sealed class LayerControl : Component
{
    /// <summary>The object's layer before the first call.</summary>
    [NotInTemplate] public int? DefaultLayer;
    public int TargetLayer;
    private readonly List<object> m_Owners = [];

    /// <param name="exclusion">an owner counts once, however often it comes</param>
    public void Register(object owner, bool exclusion)
    {
        DefaultLayer ??= SceneObject.Layer;
        if (!exclusion || !m_Owners.Contains(owner)) m_Owners.Add(owner);
        Apply();
    }

    public void Unregister(object owner)
    {
        DefaultLayer ??= SceneObject.Layer;
        m_Owners.Remove(owner);
        Apply();
    }

    /// <summary>However often the owner has come.</summary>
    public void UnregisterAll(object owner)
    {
        DefaultLayer ??= SceneObject.Layer;
        m_Owners.RemoveAll(owner.Equals);
        Apply();
    }

    private void Apply() => SceneObject.Layer = m_Owners.Count > 0 ? TargetLayer : DefaultLayer!.Value;
}
