using System.Collections;

namespace Engine;

/// <summary>All running routines.</summary>
internal static class Routines
{
    private static readonly List<Routine> s_all = [];

    /// <summary>By the expressions that have started them.</summary>
    private static readonly Dictionary<string, string> s_names = [];

    public static Routine Start(Component owner, IEnumerator steps, string name)
    {
        var routine = new Routine(owner, steps, NameIn(name));
        if (owner.IsDestroyed || !owner.SceneObject.ActiveInHierarchy)
        {
            routine.Stop();
            Log.Error($"The routine \"{routine.Name}\" cannot start: {owner} is not active.");
            return routine;
        }
        s_all.Add(routine);
        routine.MoveOn();
        return routine;
    }

    /// <summary>One without a component, which somebody else stops.</summary>
    public static Routine Start(IEnumerator steps, Action done, Action<Exception> failed)
    {
        var routine = new Routine(null, steps, "") { Done = done, Failed = failed };
        s_all.Add(routine);
        routine.MoveOn();
        return routine;
    }

    /// <summary>Those of one name, or all when it is null.</summary>
    public static void Stop(Component owner, string? name)
    {
        foreach (Routine routine in s_all)
            if (ReferenceEquals(routine.Owner, owner) && (name is null || routine.Name == name)) routine.Stop();
    }

    public static void Drop(Component owner) => Stop(owner, null);

    public static void FramePass()
    {
        int count = s_all.Count;
        for (int i = 0; i < count; i++) s_all[i].Advance();
        s_all.RemoveAll(static r => !r.IsRunning);
    }

    public static void FixedPass()
    {
        int count = s_all.Count;
        for (int i = 0; i < count; i++) if (s_all[i].IsRunning && s_all[i].WaitsForFixedStep) s_all[i].MoveOn();
    }

    public static void EndOfFramePass()
    {
        int count = s_all.Count;
        for (int i = 0; i < count; i++) if (s_all[i].IsRunning && s_all[i].WaitsForEndOfFrame) s_all[i].MoveOn();
    }

    public static void Clear() => s_all.Clear();

    private static string NameIn(string expression)
    {
        if (s_names.TryGetValue(expression, out string? name)) return name;
        int bracket = expression.IndexOf('(');
        string call = bracket >= 0 ? expression[..bracket] : expression;
        return s_names[expression] = call[(call.LastIndexOf('.') + 1)..].Trim();
    }
}
