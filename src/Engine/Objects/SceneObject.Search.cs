using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Engine;

public sealed partial class SceneObject
{
    private static readonly Dictionary<(Type, string), MethodInfo?> s_messages = [];

    public T? GetComponent<T>() where T : class
    {
        foreach (Component c in _components)
            if (c is T found && !c.IsDestroyed) return found;
        return null;
    }

    public bool TryGetComponent<T>([NotNullWhen(true)] out T? found) where T : class => (found = GetComponent<T>()) is not null;

    public bool TryGetComponentInChildren<T>([NotNullWhen(true)] out T? found) where T : class =>
        (found = GetComponentInChildren<T>()) is not null;

    public T[] GetComponents<T>() where T : class
    {
        var found = new List<T>();
        AddComponents(found);
        return [.. found];
    }

    public T GetOrAddComponent<T>() where T : Component => GetComponent<T>() is { } found ? found : AddComponent<T>();

    /// <summary>The object itself, then everything below it: parents before children, siblings in order.</summary>
    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsFound) return null;
        if (GetComponent<T>() is { } own) return own;
        for (int i = 0; i < Transform.ChildCount; i++)
            if (Transform.GetChild(i).SceneObject.GetComponentInChildren<T>(includeInactive) is { } found) return found;
        return null;
    }

    public T? GetComponentInParent<T>(bool includeInactive = false) where T : class
    {
        for (Transform? t = Transform; t is not null; t = t.Parent)
            if ((includeInactive || t.SceneObject.IsFound) && t.SceneObject.GetComponent<T>() is { } found) return found;
        return null;
    }

    public T[] GetComponentsInChildren<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        GetComponentsInChildren(found, includeInactive);
        return [.. found];
    }

    /// <summary>Adds to the list, which the caller clears.</summary>
    public void GetComponentsInChildren<T>(List<T> result, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsFound) return;
        AddComponents(result);
        for (int i = 0; i < Transform.ChildCount; i++) Transform.GetChild(i).SceneObject.GetComponentsInChildren(result, includeInactive);
    }

    /// <summary>
    /// An active object: by its name anywhere, by a path "A/B" that starts at any object called A, or by a path "/A/B" that
    /// starts at a root.
    /// </summary>
    public static SceneObject? Find(string nameOrPath)
    {
        bool fromRoot = nameOrPath.StartsWith('/');
        string[] path = nameOrPath.Split('/', StringSplitOptions.RemoveEmptyEntries);
        if (path.Length == 0) return null;
        foreach (Scene scene in Scenes.All)
            foreach (SceneObject root in scene.Roots)
                if (root.Find(path, fromRoot) is { } found) return found;
        return null;
    }

    /// <summary>The first active component of a class, base class or interface in all scenes.</summary>
    public static T? FindFirst<T>() where T : class => TypeIndex.First<T>();

    public static void FindAll<T>(List<T> result, bool includeInactive = false) where T : class => TypeIndex.All(result, includeInactive);

    /// <summary>The same in a new list: not for every frame.</summary>
    public static List<T> FindAll<T>(bool includeInactive = false) where T : class
    {
        List<T> result = [];
        FindAll(result, includeInactive);
        return result;
    }

    /// <summary>Calls a method by its name on every component that has it; false when none has.</summary>
    public bool SendMessage(string method, object? argument = null)
    {
        bool isHeard = false;
        for (int i = 0; i < _components.Count; i++)
        {
            Component c = _components[i];
            if (Message(c.GetType(), method) is not { } found) continue;
            isHeard = true;
            try { found.Invoke(c, found.GetParameters().Length == 0 ? null : [argument]); }
            catch (TargetInvocationException e) { Log.Uncaught(e.InnerException!, c); }
            catch (ArgumentException e) { Log.Uncaught(e, c); }
        }
        return isHeard;
    }

    /// <summary>Calls every enabled component of this object that keeps the contract; none while the object is inactive.</summary>
    public bool Execute<T>(Action<T> call) where T : class => Execute(call, static (T target, Action<T> call) => call(target));

    /// <summary>The same with a value for the call, which then needs no closure.</summary>
    public bool Execute<T, TValue>(TValue value, Action<T, TValue> call) where T : class
    {
        bool isAnswered = false;
        for (int i = 0; i < _components.Count && ActiveInHierarchy; i++)
        {
            if (_components[i] is not T target || !_components[i].Enabled) continue;
            isAnswered = true;
            call(target, value);
        }
        return isAnswered;
    }

    /// <summary>Whether <see cref="Execute{T}"/> would reach anybody.</summary>
    public bool CanExecute<T>() where T : class => ActiveInHierarchy && _components.Exists(static c => c is T && c.Enabled);

    /// <summary>Templates are searched as if they were shown.</summary>
    private bool IsFound => IsTemplate ? _activeSelf : ActiveInHierarchy;

    private void AddComponents<T>(List<T> result) where T : class
    {
        foreach (Component c in _components)
            if (c is T found && !c.IsDestroyed) result.Add(found);
    }

    private SceneObject? Find(string[] path, bool fromHereOnly)
    {
        if (!ActiveInHierarchy) return null;
        if (Name == path[0] && Descend(path, 1) is { } found) return found;
        if (fromHereOnly) return null;
        for (int i = 0; i < Transform.ChildCount; i++)
            if (Transform.GetChild(i).SceneObject.Find(path, false) is { } below) return below;
        return null;
    }

    private SceneObject? Descend(string[] path, int at)
    {
        if (at == path.Length) return this;
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            SceneObject child = Transform.GetChild(i).SceneObject;
            if (child.ActiveInHierarchy && child.Name == path[at] && child.Descend(path, at + 1) is { } found) return found;
        }
        return null;
    }

    private static MethodInfo? Message(Type type, string method)
    {
        if (s_messages.TryGetValue((type, method), out MethodInfo? found)) return found;
        for (Type? t = type; t is not null && found is null; t = t.BaseType)
            found = t.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .FirstOrDefault(m => m.Name == method && m.GetParameters().Length <= 1);
        return s_messages[(type, method)] = found;
    }
}
