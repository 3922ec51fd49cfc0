namespace Engine;

/// <summary>All components in scenes by class, so that a search by type does not walk the scenes.</summary>
internal static class TypeIndex
{
    private static readonly Dictionary<Type, List<Component>> s_byClass = [];
    private static readonly Dictionary<Type, List<List<Component>>> s_bySearch = [];

    private static readonly List<Component> s_none = [];

    public static void Add(Component c)
    {
        Type type = c.GetType();
        if (!s_byClass.TryGetValue(type, out List<Component>? list))
        {
            s_byClass[type] = list = [];
            foreach ((Type searched, List<List<Component>> lists) in s_bySearch)
                if (searched.IsAssignableFrom(type)) lists.Add(list);
        }
        c.IndexPlace = list.Count;
        list.Add(c);
    }

    public static void Remove(Component c)
    {
        if (!s_byClass.TryGetValue(c.GetType(), out List<Component>? list)
            || c.IndexPlace >= list.Count
            || !ReferenceEquals(list[c.IndexPlace], c))
            return;
        // PERF: the last one takes the place; a scene with 30,000 objects would take a second to end otherwise.
        Component last = list[^1];
        list[last.IndexPlace = c.IndexPlace] = last;
        list.RemoveAt(list.Count - 1);
    }

    /// <summary>The oldest active component of a class, base class or interface.</summary>
    public static T? First<T>() where T : class
    {
        Component? first = null;
        foreach (List<Component> list in Lists(typeof(T)))
            foreach (Component c in list)
                if (c.SceneObject.ActiveInHierarchy && (first is null || c.InstanceId < first.InstanceId)) first = c;
        return first as T;
    }

    public static void All<T>(List<T> result, bool includeInactive) where T : class
    {
        int start = result.Count;
        foreach (List<Component> list in Lists(typeof(T)))
            foreach (Component c in list)
                if (includeInactive || c.SceneObject.ActiveInHierarchy) result.Add((T)(object)c);
        if (result.Count - start > 1)
            result.Sort(start, result.Count - start,
                Comparer<T>.Create(static (a, b) => ((Component)(object)a).InstanceId.CompareTo(((Component)(object)b).InstanceId)));
    }

    /// <summary>All living ones of just this class, inactive ones included, in no order.</summary>
    public static List<Component> OfClass(Type type) => s_byClass.TryGetValue(type, out List<Component>? list) ? list : s_none;

    public static void Clear()
    {
        foreach (List<Component> list in s_byClass.Values) list.Clear();
    }

    private static List<List<Component>> Lists(Type searched)
    {
        if (!s_bySearch.TryGetValue(searched, out List<List<Component>>? lists))
            s_bySearch[searched] = lists = [.. s_byClass.Where(pair => searched.IsAssignableFrom(pair.Key)).Select(static pair => pair.Value)];
        return lists;
    }
}
