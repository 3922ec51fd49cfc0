using System.Reactive.Linq;
using System.Reactive.Subjects;

namespace Vandrix;

/// <summary>Loads each built-in template once, however many ask while it is on its way. One that fails is tried again next time.</summary>
internal sealed class TemplateCache
{
    private readonly Dictionary<string, AsyncSubject<SceneObject>> m_loads = [];

    public IObservable<SceneObject> Get(string path)
    {
        if (m_loads.TryGetValue(path, out AsyncSubject<SceneObject>? known)) return known;
        AsyncSubject<SceneObject> load = m_loads[path] = new();
        ObservableResources.LoadAsset<SceneObject>(path)
            .Select(template => template != null ? template : throw new FileNotFoundException($"There is no template {path}."))
            .Do(static _ => { }, _ => m_loads.Remove(path))
            .Subscribe(load);
        return load;
    }
}
