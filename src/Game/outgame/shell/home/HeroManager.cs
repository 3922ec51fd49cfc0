/*
 * Keeps one Hero for as long as it lives and swaps the models inside it. LoadInitAsObservable
 * makes sure that tables and player data are there, settles hero and costume, and hands over to
 * ChangeCurrentHomeHero, which other callers can use directly.
 */
using System.Reactive.Linq;
using Main.CacheData;

namespace Main.World;

/// <summary>Owns the hero of the home stage.</summary>
public sealed class HeroManager : Singleton<HeroManager>
{
    public const int HERO_HIDE_LAYER = LayerId.HideArea;

    public Hero currentHomeHero { get; } = new();

    /// <summary>In the costume that the player has chosen. For a hero that the table lacks another stands in, on the stage only.</summary>
    public IObservable<Hero> LoadInitAsObservable(int heroId)
    {
        if (!CheckInstance()) return Observable.Throw<Hero>(new InvalidOperationException("singleton error."));
        // The lookups below read these tables and the player's heroes, so they wait for all four.
        // A hero without player data gets costume 0.
        return Streams.WhenAll(
                ObservableMasterData.Load<KyMasterDataHero>(),
                ObservableMasterData.Load<KyMasterDataSoundVoice>(),
                ObservableMasterData.Load<KyMasterDataSoundSe>(),
                ObservableUserData.GetHero(true))
            .SelectMany(_ => KyMasterDataHero.GetById(heroId) is null
                ? ChangeCurrentHomeHero(KyMasterDataHero.FAIL_SAFE_HERO_ID, 0, false, false)
                : ChangeCurrentHomeHero(heroId, ObservableUserData.Hero.Get(heroId)?.costumeNo ?? 0, false, false));
    }

    /// <summary>
    /// Nothing happens until someone subscribes, and each subscription starts a load of its own
    /// that ends the one before.
    /// </summary>
    public IObservable<Hero> ChangeCurrentHomeHero(int heroId, int variationNo, bool isHideLoading, bool isAdjustPositionInCustomView) =>
        currentHomeHero.Create(heroId, variationNo, null, isHideLoading, isAdjustPositionInCustomView);

    public void DestroyCurrentHomeHero() => currentHomeHero.Destroy(isUnloadVoiceData: true);

    /// <summary>
    /// Clears away tap effects whose reaction is over.
    /// </summary>
    protected override void FrameStep() => currentHomeHero.BD00TouchEffectUpdate();

    protected override void DestructionStep()
    {
        DestroyCurrentHomeHero();
        base.DestructionStep();
    }
}
