using System.Diagnostics.CodeAnalysis;

namespace Vandrix;

public static partial class YbUtility
{
    [return: NotNullIfNotNull(nameof(sceneObject))]
    public static T? GetOrAddComponent<T>(SceneObject? sceneObject) where T : Component =>
        sceneObject == null ? null : sceneObject.GetOrAddComponent<T>();

    /// <summary>The first such component on an object of that name, here or below, inactive ones included.</summary>
    public static T? GetChildrenOfName<T>(SceneObject? sceneObject, string? name) where T : Component
    {
        if (sceneObject == null || string.IsNullOrEmpty(name)) return null;
        return Array.Find(sceneObject.GetComponentsInChildren<T>(includeInactive: true), component => component.SceneObject.Name == name);
    }

    /// <summary>See <see cref="TransformExtension.FindDeepChild"/>.</summary>
    public static Transform? GetSceneObjectTransform(Transform? root, string? name) =>
        root == null || string.IsNullOrEmpty(name) ? null : root.FindDeepChild(name);

    public static SceneObject? GetSceneObjectByName(SceneObject? sceneObject, string? name)
    {
        Transform? found = sceneObject == null ? null : GetSceneObjectTransform(sceneObject.Transform, name);
        return found == null ? null : found.SceneObject;
    }

    public static Transform? GetRootTransform(Transform? transform) => transform == null ? null : transform.Root;

    public static void SetTransformParent(Transform? target, Transform? parent) =>
        SetTransformParent(target, parent, Vector3.Zero, Vector3.One, Quaternion.Identity);

    public static void SetTransformParent(
        Transform? target, Transform? parent, Vector3 localPosition, Vector3 localScale, Quaternion localRotation)
    {
        if (target == null) return;
        target.SetParent(parent);
        (target.LocalPosition, target.LocalScale, target.LocalRotation) = (localPosition, localScale, localRotation);
    }

    public static void SetTransformParentAfterGlobalPositioned(Transform? target, Transform? parent, Vector3 worldPosition)
    {
        if (target == null) return;
        target.Position = worldPosition;
        target.SetParent(parent);
    }

    public static void ChangeLayerRecursivly(SceneObject? sceneObject, int layer)
    {
        if (sceneObject == null) return;
        sceneObject.Layer = layer;
        for (int i = 0; i < sceneObject.Transform.ChildCount; i++)
            ChangeLayerRecursivly(sceneObject.Transform.GetChild(i).SceneObject, layer);
    }

    public static bool IsExistsAnimation(ClipPlayer? animation, string? name) =>
        animation != null && !string.IsNullOrEmpty(name) && animation[name] is not null;

    /// <summary>False for none: it never was there.</summary>
    public static bool IsSceneObjectDestroyed(SceneObject? sceneObject) => !ReferenceEquals(sceneObject, null) && sceneObject.IsDestroyed;

    public static void DestroySceneObject(SceneObject? sceneObject, float delay) => EngineObject.Destroy(sceneObject, delay);

    public static void DestroySceneObjectList(IList<SceneObject>? list)
    {
        if (IsNullOrEmptyList(list)) return;
        foreach (SceneObject sceneObject in list) DestroySceneObject(sceneObject, 0);
        list.Clear();
    }

    public static void SetIsSceneObjectActive(SceneObject? sceneObject, bool active)
    {
        if (sceneObject != null) sceneObject.SetActive(active);
    }

    public static void SetIsSceneObjectActiveArray(SceneObject?[]? objects, bool active)
    {
        if (objects is null) return;
        foreach (SceneObject? sceneObject in objects) SetIsSceneObjectActive(sceneObject, active);
    }

    public static void SetIsSceneObjectActiveParams(bool active, params SceneObject?[]? objects) =>
        SetIsSceneObjectActiveArray(objects, active);

    public static void SetComponentEnable(Component? component, bool enabled)
    {
        if (component != null) component.Enabled = enabled;
    }
}
