namespace Vandrix;

/// <summary>The pieces within one part of the grid. Far from the builder one mesh stands in for them.</summary>
public sealed class KyStageMakerGroup(Vector3 center, Vector3 size)
{
    public readonly Vector3 center = center, size = size;

    /// <summary>The mesh is shown, and the pieces sleep.</summary>
    public bool staticFlag;

    /// <summary>The mesh is out of date.</summary>
    public bool dirtyFlag = true;
    public readonly List<KyBlockMapItem> stageItemList = [];
    public SceneObject? combineMesh;
}
