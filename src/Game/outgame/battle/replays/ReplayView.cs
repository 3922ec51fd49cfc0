/*
 * Lists featured and latest battles that can be played again. BeforeDisplay loads the master data
 * and the follow, follower and block ids, and only then requests the replays, because the rows
 * look up icons, cards, heroes and stages directly while ShowReplays fills them. The numbers of
 * battles asked for come from the two count fields.
 */
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;
using static Main.CacheData.ObservableMasterData;

namespace Main.Battle.Replay;

/// <summary>The battles that can be watched again: the featured ones, and the latest.</summary>
public sealed class ReplayView : MainContentView
{
    public int FeaturedCount, LatestCount;
    public ReplayList featuredList = null!, latestList = null!;
    public TextLabel txtOwnName = null!;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams
        .WhenAll(
            Load<KyMasterDataExItemIcon>(),
            Load<KyMasterDataCard>(),
            Load<KyMasterDataHero>(),
            Load<KyMasterDataArenaStageInfo>(),
            ObservableUserData.GetFollowId(true),
            ObservableUserData.GetFollowerId(true),
            ObservableUserData.GetBlockId(true))
        .SelectMany(_ => ObservableSocket.Request(new ReqGetReplay { featuredCount = FeaturedCount, latestCount = LatestCount }))
        .ThenShow(ShowReplays);

    protected override void CreationStep()
    {
        base.CreationStep();
        OnViewComplate.Add(static () => HomeTransitionEffect.Instance.HideEffect(-1));
    }

    private void ShowReplays(ResGetReplay answer)
    {
        txtOwnName.Text = ObservableUserData.User.Name();
        featuredList.SetData([.. answer.featuredRankReplays, .. answer.featuredCustomReplays]);
        latestList.SetData(answer.latestReplays);
        // Cleared first, so that the latest battles replace those of an earlier visit. The
        // featured ones are not stored.
        KyGameStatus.Instance.ClearReplayBattleInfo();
        KyGameStatus.Instance.AddReplayBattleInfo(answer.latestReplays);
    }
}
