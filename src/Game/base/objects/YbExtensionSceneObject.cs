/*
 * Walks the tree below an object, either to list it or to change its layer. GetChildren creates
 * one list that AddChildren fills as it calls itself, and the layer name overload looks up the
 * number and hands over to the numeric one.
 */
namespace Vandrix;

public static class YbExtensionSceneObject
{
    /// <summary>All objects below, at any depth, parents before their children.</summary>
    public static List<SceneObject> GetChildren(this SceneObject self, bool includeInactive = false)
    {
        List<SceneObject> found = [];
        AddChildren(self.Transform, includeInactive, found);
        return found;
    }

    public static void SetLayerRecursively(this SceneObject self, int layer) => YbUtility.ChangeLayerRecursivly(self, layer);

    /// <summary>An unknown layer changes nothing.</summary>
    public static void SetLayerRecursively(this SceneObject self, string layerName)
    {
        // Zero is a valid layer, so only a negative result is turned away.
        if (LayerMask.NameToLayer(layerName) is >= 0 and int layer) self.SetLayerRecursively(layer);
    }

    private static void AddChildren(Transform parent, bool includeInactive, List<SceneObject> found)
    {
        foreach (Transform child in parent.Children)
        {
            // Skips the whole branch, not just this child. If self is inactive in the hierarchy,
            // the list stays empty.
            if (!includeInactive && !child.SceneObject.ActiveInHierarchy) continue;
            found.Add(child.SceneObject);
            AddChildren(child, includeInactive, found);
        }
    }
}
