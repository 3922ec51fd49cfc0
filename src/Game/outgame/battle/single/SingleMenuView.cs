/*
 * Fetches the master tables and the player's single board together, then fills the hero panel;
 * LoadBoards stands apart so that a screen with further needs can wait for them in the same
 * stream.
 */
using System.Reactive;
using Main.CacheData;
using Main.Common;
using static Main.CacheData.ObservableMasterData;

namespace Main.Battle.Single;

/// <summary>All heroes, each with how far its board of challenges has come.</summary>
public sealed class SingleMenuView : MainContentView
{
    public HeroListPanel panel = null!;

    /// <summary>
    /// SetData takes no arguments and so must find its data in place, which is why it hangs on the
    /// end of the load.
    /// </summary>
    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => LoadBoards().ThenShow(_ => panel.SetData());

    /// <param name="others">what a screen needs besides</param>
    internal static IObservable<Unit> LoadBoards(params IObservable<Unit>[] others) => Streams.WhenAll<Unit>(
    [
        Load<KyMasterDataAccount>(), Load<KyMasterDataHero>(), Load<KyMasterDataHeroLevel>(), Load<KyMasterDataHeroChallenge>(),
        Load<KyMasterDataCard>(), Load<KyMasterDataCardExp>(), Load<KyMasterDataCardSkill>(), Load<KyMasterDataSingleChallenge>(),
        Load<KyMasterDataSingleBoardReward>(), Load<KyMasterDataSingleBot>(),
        ObservableUserData.GetSingleBoard(useCache: true),
        .. others,
    ]).AsUnit();
}
