using System.Reactive;
using System.Reactive.Linq;
using static Main.CacheData.ObservableMasterData;

namespace Main.Sns;

// While the home rests it reads the tables and texts of the screens beside it, one after another: even the first time those open at once.
public sealed partial class SNSHomeView
{
    private const int FramesBetweenTables = 3;

    private static readonly Func<IObservable<Unit>>[] s_tablesAhead =
    [
        Load<KyMasterDataHero>, Load<KyMasterDataHeroLevel>, Load<KyMasterDataHeroVariation>, Load<KyMasterDataHeroChallenge>,
        Load<KyMasterDataCard>, Load<KyMasterDataCardExp>, Load<KyMasterDataCardSkill>, Load<KyMasterDataArenaStageInfo>,
        Load<KyMasterDataArenaRankMatch>, Load<KyMasterDataArenaEnjoyMatch>, Load<KyMasterDataArenaCustomRule>,
        Load<KyMasterDataCustomRule>, Load<KyMasterDataReward>, Load<KyMasterDataChip>, Load<KyMasterDataTicket>,
        Load<KyMasterDataHeroGacha>, Load<KyMasterDataHeroGachaPrice>, Load<KyMasterDataHeroGachaTable>,
        .. new[]
        {
            TEXT_GROUP_INDEX.HERO, TEXT_GROUP_INDEX.CARD, TEXT_GROUP_INDEX.CHALLENGE, TEXT_GROUP_INDEX.ARENA, TEXT_GROUP_INDEX.ARENATEXT,
            TEXT_GROUP_INDEX.REWARD, TEXT_GROUP_INDEX.GACHATEXT, TEXT_GROUP_INDEX.GACHA,
        }.Select(static group => (Func<IObservable<Unit>>)(() => LoadText(group))),
    ];

    private bool m_hasReadAhead;

    /// <summary>What fails here is asked for again by the screen that needs it.</summary>
    private void ReadAhead()
    {
        if (m_hasReadAhead || IsDestroyed) return;
        m_hasReadAhead = true;
        InTurn(s_tablesAhead.Select(static load => (Func<IObservable<Unit>>)(() =>
                Streams.Frames(FramesBetweenTables).SelectMany(_ => load()))))
            .Subscribe(static _ => { }, static _ => { })
            .BindTo(this);
    }
}
