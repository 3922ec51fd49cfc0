namespace Vandrix;

public static class TransformExtension
{
    /// <summary>The names from the root down, joined by "/".</summary>
    public static string GetHierarchyPath(this Transform t) => t.Parent == null ? t.Name : t.Parent.GetHierarchyPath() + "/" + t.Name;

    /// <summary>The first descendant of that name: the direct children, then below each of them in turn. "A/B" walks down.</summary>
    public static Transform? FindDeepChild(this Transform aParent, string aName)
    {
        Transform? found = aParent.Find(aName);
        for (int i = 0; found == null && i < aParent.ChildCount; i++) found = aParent.GetChild(i).FindDeepChild(aName);
        return found;
    }

    /// <summary>The active roots of all scenes.</summary>
    public static SceneObject[] FindRootObject() =>
        [.. Scenes.All.SelectMany(static scene => scene.Roots).Where(static root => root.ActiveInHierarchy)];

    /// <summary>A place near a hero that no obstacle lies before, lowered to the ground.</summary>
    /// <param name="targetLocalPosition">the wanted place, seen from the hero</param>
    /// <param name="halfHeight">at which it looks for obstacles</param>
    /// <param name="margin">kept to a wall, unless that is nearer than the margin</param>
    public static Vector3 GetObjectSpawnPositionForHero(
        this Transform transform, Vector3 targetLocalPosition, float halfHeight, float margin, int layerMask)
    {
        float reach = targetLocalPosition.Length();
        Vector3 direction = transform.TransformDirection(new Vector3(targetLocalPosition.X, 0, targetLocalPosition.Z).Normalized());
        Vector3 origin = transform.TransformPoint(new Vector3(0, halfHeight, 0));
        if (Physics.RayCast(origin, direction, out RayHit wall, reach, layerMask))
            reach = wall.Distance > margin ? wall.Distance - margin : wall.Distance;
        Vector3 place = origin + direction * reach, down = transform.TransformDirection(-Vector3.UnitY);
        float drop = halfHeight - targetLocalPosition.Y;
        if (Physics.RayCast(place, down, out RayHit ground, drop, layerMask)) drop = ground.Distance;
        return place + down * drop;
    }
}
