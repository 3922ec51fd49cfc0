namespace Vandrix;

/// <summary>Finds and sets up what a hero has of its own at home.</summary>
public sealed class KyHomeHeroComponentsHolder : Component
{
    private readonly List<KyHomeHeroComponentBase> homeHeroComponents = [];

    public void Initialize()
    {
        homeHeroComponents.Clear();
        homeHeroComponents.AddRange(GetComponents<KyHomeHeroComponentBase>());
        foreach (KyHomeHeroComponentBase component in homeHeroComponents) component.Initialize();
    }

    public IReadOnlyList<KyHomeHeroComponentBase> GetHomeHeroComponents() => homeHeroComponents;
    public T? GetHomeHeroComponent<T>() where T : KyHomeHeroComponentBase => homeHeroComponents.OfType<T>().FirstOrDefault();
}
