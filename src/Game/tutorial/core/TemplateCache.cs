using System.Reactive.Linq;

namespace Vandrix;

/// <summary>Loads each built-in template once, however many ask while it is on its way. One that fails is tried again next time.</summary>
internal sealed class TemplateCache
{
    private readonly Dictionary<string, OneShot<SceneObject?>> m_loads = [];

    public IObservable<SceneObject> Get(string path)
    {
        if (!m_loads.TryGetValue(path, out OneShot<SceneObject?>? load))
        {
            load = m_loads[path] = new();
            ObservableResources.LoadAsset<SceneObject>(path).Subscribe(Arrive, _ => Arrive(null));
        }
        return load.Select(template => template != null ? template : throw new FileNotFoundException($"There is no template {path}."));

        void Arrive(SceneObject? template)
        {
            if (template == null) m_loads.Remove(path);
            load.Fire(template);
        }
    }
}
