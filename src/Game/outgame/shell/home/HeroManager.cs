namespace Main.World;

/// <summary>Owns the hero of the home stage.</summary>
public sealed class HeroManager : Singleton<HeroManager>
{
    public Hero currentHomeHero { get; } = new();

    public void DestroyCurrentHomeHero() => throw new NotSupportedException();
}
