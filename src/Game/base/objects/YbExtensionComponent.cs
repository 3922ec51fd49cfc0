namespace Vandrix;

public static class YbExtensionComponent
{
    /// <summary>All objects below the component's own.</summary>
    public static List<SceneObject> GetChildren(this Component self, bool includeInactive = false) =>
        self.SceneObject.GetChildren(includeInactive);
}
