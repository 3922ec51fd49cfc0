namespace Main.Common;

/// <summary>Hands events to what lies around an object.</summary>
public static class FindInterface
{
    /// <summary>Calls the action for all components of a kind on the object's parent, then on that one's, up to the root.</summary>
    public static void DoParentEventSystemHandler<T>(this Transform self, Action<T> action) where T : class
    {
        for (Transform? above = self.Parent; above != null; above = above.Parent)
            foreach (T handler in above.GetComponents<T>()) action(handler);
    }
}
