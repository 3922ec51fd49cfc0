namespace Engine.Ui;

/// <summary>Finds who handles a kind of event, and calls them.</summary>
internal static class Handlers
{
    /// <summary>The object or the nearest one above it with an enabled component for the kind.</summary>
    public static SceneObject? Find<T>(SceneObject? from) where T : class
    {
        for (Transform? t = from?.Transform; t is not null; t = t.Parent)
            if (Has<T>(t.SceneObject)) return t.SceneObject;
        return null;
    }

    /// <summary>Hands an event of a drag on to what would be dragged without the component's object.</summary>
    public static void SendAround<T>(Component from, PointerEvent e, Action<T, PointerEvent> call) where T : class =>
        Send(Find<IDrag>(from.Transform.Parent?.SceneObject), e, call);

    public static bool Has<T>(SceneObject o) where T : class
    {
        if (!o.ActiveInHierarchy) return false;
        for (int i = 0; i < o.ComponentCount; i++)
            if (o.GetComponentAt(i) is { Enabled: true } and T) return true;
        return false;
    }

    /// <summary>Calls all of the object's enabled components for the kind. One that fails is reported.</summary>
    public static void Send<T>(SceneObject? target, PointerEvent e, Action<T, PointerEvent> call) where T : class
    {
        if (target is null) return;
        for (int i = 0; i < target.ComponentCount && target.ActiveInHierarchy; i++)
        {
            if (target.GetComponentAt(i) is not { Enabled: true } c || c is not T handler) continue;
            try { call(handler, e); }
            catch (Exception error) { Log.Uncaught(error, c); }
        }
    }
}
