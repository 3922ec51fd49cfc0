namespace Engine;

/// <summary>What waits for its destruction.</summary>
internal static class Graveyard
{
    private static readonly List<(EngineObject Object, double At)> s_waiting = [];

    public static void Add(EngineObject o, float scaledSeconds) =>
        s_waiting.Add((o, scaledSeconds <= 0 ? double.NegativeInfinity : Time.NowExact + scaledSeconds));

    /// <summary>Destroys all that is due, and what those destructions ask for in turn.</summary>
    public static void Empty()
    {
        for (int i = 0; i < s_waiting.Count;)
        {
            (EngineObject o, double at) = s_waiting[i];
            if (at > Time.NowExact && !o.IsDestroyed) { i++; continue; }
            s_waiting.RemoveAt(i);
            if (o is SceneObject whole) whole.DestroyAndLetGo();
            else EngineObject.DestroyNow(o);
            i = 0;                                      // a destruction step may have added to the list
        }
    }

    public static void Clear() => s_waiting.Clear();
}
