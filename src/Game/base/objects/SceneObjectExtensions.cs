/*
 * Short-cuts for finding components: one forwards to YbUtility, the other filters the engine's
 * search, dropping each component that sits on self.
 */
namespace Vandrix;

public static class SceneObjectExtensions
{
    public static T GetOrAddComponent<T>(this SceneObject go) where T : Component => YbUtility.GetOrAddComponent<T>(go);

    /// <summary>Those of the active objects below.</summary>
    public static T[] GetComponentsInChildrenWithoutSelf<T>(this SceneObject self) where T : Component =>
        Array.FindAll(self.GetComponentsInChildren<T>(), component => component.SceneObject != self);
}
