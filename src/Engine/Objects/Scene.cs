namespace Engine;

/// <summary>A set of root objects that come and go together.</summary>
public sealed class Scene
{
    private readonly List<SceneObject> _roots = [];

    internal Scene(string name, int buildIndex)
    {
        Name = name;
        BuildIndex = buildIndex;
    }

    public string Name { get; }

    /// <summary>The place among the scenes that ship with the program; -1 for one that came with downloaded content.</summary>
    public int BuildIndex { get; }
    public bool IsLoaded { get; internal set; } = true;
    public IReadOnlyList<SceneObject> Roots => _roots;

    internal void Add(SceneObject root) => _roots.Add(root);
    internal void Remove(SceneObject root) => _roots.Remove(root);
    internal int IndexOf(SceneObject root) => _roots.IndexOf(root);

    internal void Move(SceneObject root, int index)
    {
        _roots.Remove(root);
        _roots.Insert(Math.Clamp(index, 0, _roots.Count), root);
    }

    internal void Destroy()
    {
        while (_roots.Count > 0) _roots[^1].DestroyAndLetGo();
        IsLoaded = false;
    }
}
