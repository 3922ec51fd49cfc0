namespace Main.World;

/// <summary>Owns the hero of the home stage.</summary>
public sealed class HeroManager : Singleton<HeroManager>
{
    public Hero currentHomeHero { get; } = new();

    public IObservable<Hero> LoadInitAsObservable(int heroId) => System.Reactive.Linq.Observable.Return(currentHomeHero);
    public IObservable<Hero> ChangeCurrentHomeHero(int heroId, int variationNo, bool isHideLoading, bool isAdjustPositionInCustomView) =>
        throw new NotSupportedException();
    public void DestroyCurrentHomeHero() { }
}
