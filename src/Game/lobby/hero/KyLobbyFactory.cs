using System.Reactive;

namespace Vandrix;

/// <summary>Makes the lounge's heroes, and gives back what nobody needs when they leave.</summary>
public sealed class KyLobbyFactory : KyBattleFactory
{
    /// <param name="aCallback">called in every case; gets none when no hero could be made</param>
    /// <param name="beforeLoadingCallback">gets the hero when it stands in the scene</param>
    public void CreateHero(common.LobbyPlayer aLobbyPlayerInfo, EUserType aUserType, Action<KyLobbyHeroControl?>? aCallback,
        Action<KyLobbyHeroControl?>? beforeLoadingCallback) => throw new NotSupportedException();

    public void ReleaseHeroResources(KyLobbyHeroControl aHeroControl) => throw new NotSupportedException();

    /// <summary>Gives one value when the effects that belong to the lounge are loaded.</summary>
    public IObservable<Unit> LoadLobbyEffect() => throw new NotSupportedException();
}
