/*
 * Sends the one report that fits the kind of battle and stores the answer for the result screens.
 * SendFinishRequest picks the request, Report runs it, and a handler for that kind of answer
 * updates the cached user data, the saved values and m_battleResult. Whatever happens,
 * m_resultRequestState ends as Complete, for which UpdateFinishSequence waits. Refusals of a
 * multiplayer report lead to a dialog and back to the main scene.
 */
using System.Reactive.Linq;
using Main.CacheData;
using message;
using Network.WebSocket;
using Protocol;
using static Vandrix.FoxUtility.FoxFlg;

namespace Vandrix;

/// <summary>Reports the end of a battle to the game server and takes over what it answers.</summary>
public sealed partial class KyBattleGuiController
{
    private const string NetworkErrorDialog = "BATTLE_NETWORK_ERROR";
    /// <summary>
    /// A tutorial battle is reported as long as one of these ids is missing from
    /// KyGameStatus.tutorials; the answer adds the missing ones.
    /// </summary>
    private static readonly int[] s_battleTutorials = [100, 1000];

    /// <summary>From rank E on.</summary>
    private static readonly FoxUtility.FoxFlg[] s_rankEvents =
        [RANK_E, RANK_D, RANK_C, RANK_B, RANK_A, RANK_S1, RANK_S2, RANK_S3, RANK_S4, RANK_S5, RANK_S6, RANK_S7, RANK_S8, RANK_S9];

    /// <summary>
    /// UpdateFinishSequence does not go on until this is Complete, so a path that never sets it
    /// would leave the player without results.
    /// </summary>
    private EResultRequestState m_resultRequestState;

    private enum EResultRequestState { None, Requesting, Complete }

    /// <summary>
    /// The first matching case wins. With tutorial 100 done and 1000 missing, the tutorial is
    /// reported; with both done, the later cases are tried. If none fits there is nothing to wait
    /// for, so the state becomes Complete at once.
    /// </summary>
    private void SendFinishRequest()
    {
        bool isRelayed = KyBattleController.IsServer();
        if (KyBattleController.IsMulti() && isRelayed)
            Report(FinishRequests.OfPlayer, OnFinished, OnFinishRefused);
        else if (KyBattleController.IsTutorial() && !s_battleTutorials.All(KyGameStatus.Instance.tutorials.Contains))
            Report(static () => FinishRequests.OfTutorials(s_battleTutorials), OnTutorialFinished);
        else if (KyBattleController.IsSingle() && KyBattleController.NeedReportResult())
            Report(FinishRequests.OfSingleBattle, OnSingleFinished);
        else if (KyBattleController.IsSpectate() && isRelayed)
            Report(FinishRequests.OfAudience, KeepResult);
        else
            m_resultRequestState = EResultRequestState.Complete;
    }

    /// <summary>However the request ends, the results go on: without an answer if need be.</summary>
    private void Report<T>(Func<IRequest<packet.Rpc, T>> build, Action<T> onAnswer,
        Action<packet.Result>? onRefusal = null) where T : Record
    {
        // Set before subscribing, since a request that ends at once would otherwise have its
        // Complete overwritten.
        m_resultRequestState = EResultRequestState.Requesting;
        // Defer builds the request inside the stream, so an exception from build reaches OnError
        // and Finally still runs. Do comes before Finally, so the answer is stored before the
        // state says Complete.
        Observable.Defer(() => ObservableSocket.Request(build()))
            .Do(onAnswer)
            .Finally(() => m_resultRequestState = EResultRequestState.Complete)
            .Subscribe(static _ => { }, OnError)
            .BindTo(this);

        // A ResultException means that the server answered with a refusal. Anything else, an
        // exception in an answer handler included, marks the battle result as lacking and is
        // logged.
        void OnError(Exception error)
        {
            if (error is ResultException refusal)
            {
                onRefusal?.Invoke(refusal.Result());
                return;
            }
            ObservableUserData.LacksBattleResult = true;
            Log.Warning($"The end of the battle was not reported: {error}");
        }
    }

    /// <summary>
    /// Spectators need only this; OnFinished starts with it for players.
    /// </summary>
    private void KeepResult(ResFinishBattle result)
    {
        m_battleResult = result;
        KyNetworkController.SetHeaderPlayerState(structure.HeaderPlayerState.FINISH_BATTLE);
    }

    private void OnFinished(ResFinishBattle result)
    {
        KeepResult(result);
        ObservableUserData.PrepareUser(result.user);
        bool isUp = result.rankResult == ResFinishBattle.RankResult.Up;
        bool isDown = result.rankResult == ResFinishBattle.RankResult.Down;
        KyGameStatus.Instance.rankBattleResult =
            new KyGameStatus.RankBattleResult(result.isMostRankUp, result.isMostSeasonRankUp, isUp, isDown);
        // Without a user the rank is 0 and nothing is recorded. Rank 1 gives entry 0, RANK_E, and
        // rank 14 gives the last, RANK_S9.
        int rank = (int)(result.user?.battleRank ?? 0);
        if (result.isMostRankUp && rank >= 1 && rank <= s_rankEvents.Length) FoxUtility.foxRecord(s_rankEvents[rank - 1]);
        KeepTimeRewards(result.newTimeReward);
        // The answer's list starts at 0 but player indexes at 1, so entry 0 belongs to player 1.
        // Players without an info link are skipped.
        for (int i = 0; i < result.isAiPlayers.Count; i++)
            if (KyBattlePlayerManager.GetBattlePlayerByIndex(i + 1)?.m_playerInfoLink is { } player) player.isBot = result.isAiPlayers[i];
    }

    /// <summary>
    /// This answer is no ResFinishBattle, so one is made to carry the rewards; CallRewards reads
    /// them from there.
    /// </summary>
    private void OnTutorialFinished(ResFinishTutorialBattle result)
    {
        List<int> completed = KyGameStatus.Instance.tutorials;
        completed.AddRange([.. s_battleTutorials.Except(completed)]);
        if (result.newTimeReward.Count == 0) return;
        m_battleResult = new ResFinishBattle();
        m_battleResult.newTimeReward.AddRange(result.newTimeReward);
        KeepTimeRewards(result.newTimeReward);
    }

    private static void OnSingleFinished(ResFinishSingleBattle result)
    {
        KyGameStatus.SingleGame game = KyGameStatus.Instance.singleGame!;
        // A missing board or a number beyond the list gives null, which does not match, so the
        // challenge is not marked as cleared.
        if (result.newSingleBoard?.challengeList.ElementAtOrDefault(game.challengNo) is { state: structure.SingleChallenge.State.CLEAR })
            ObservableUserData.SetClearedSingleBattle(game.heroId, game.challengNo);
        if (result.user is not null) ObservableUserData.User = result.user;
        ObservableUserData.TimeReward.Clear();          // a win may have filled a slot, of which this answer does not tell
    }

    /// <summary>
    /// The saved count grows by the new rewards: 2 saved and 1 new make 3.
    /// </summary>
    private static void KeepTimeRewards(List<structure.TimeReward> rewards)
    {
        foreach (structure.TimeReward reward in rewards) ObservableUserData.TimeReward.Put(reward);
        KySave.SaveHomeValue(ESaveId.HomeNewTimeRewardNum, KySave.LoadHomeValue(ESaveId.HomeNewTimeRewardNum, 0) + rewards.Count);
    }

    /// <summary>
    /// Codes not listed here open no dialog, and the results simply go on.
    /// </summary>
    private void OnFinishRefused(packet.Result result)
    {
        if (result == packet.Result.ERROR_GAME_ROOM_LOST)
        {
            KySave.SaveSuspendBattleAndLost(false);         // the servers have lost it, not the player
            LeaveWithDialog(TEXT_ID_NETWORK.TX_ERROR_GAME_ROOM_LOST_TITLE, TEXT_ID_NETWORK.TX_ERROR_GAME_ROOM_LOST_BODY,
                TEXT_ID_NETWORK.TX_ERROR_GAME_ROOM_LOST_BUTTON, isBackButton: true);
        }
        else if (result == packet.Result.ERROR_OUT_OF_TERM)
        {
            LeaveWithDialog(TEXT_ID_NETWORK.TX_ERROR_GAME_ROOM_LOST_TITLE, TEXT_ID_NETWORK.TX_ERROR_GAME_ABSENT_BODY,
                TEXT_ID_NETWORK.TX_ERROR_GAME_ROOM_LOST_BUTTON, isBackButton: true);
        }
        else if (result == packet.Result.ERROR_INVALID_TICKET_ON_BATTLE)
        {
            // Cached data and retries go before the dialog opens, so neither is left when the
            // player returns to the main scene.
            ObservableUserData.Clear();
            ObservableSocket.CancelRetry();
            LeaveWithDialog(TEXT_ID_NETWORK.TX_NETWORK_DIALOG_TITLE, TEXT_ID_NETWORK.ERROR_INVALID_TICKET_ON_BATTLE,
                TEXT_ID_NETWORK.TX_NETWORK_DIALOG_CLOSE, isBackButton: false);
        }
    }

    /// <summary>
    /// The scene changes only when the dialog returns, not when it opens.
    /// </summary>
    private void LeaveWithDialog(TEXT_ID_NETWORK title, TEXT_ID_NETWORK body, TEXT_ID_NETWORK button, bool isBackButton)
    {
        CommonDialogManager.Instance.ShowDialogAsObservable(NetworkErrorDialog, Fill, -1, null)
            .SelectMany(static dialog => dialog.OnReturnAsObservable())
            .Subscribe(static _ => KyBattleUtility.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, false))
            .BindTo(this);

        void Fill(CommonDialog dialog)
        {
            dialog.TitleText = KyMasterDataText.GetText(title);
            dialog.BodyText = KyMasterDataText.GetText(body);
            dialog.AddButton(KyMasterDataText.GetText(button), 0, isBackButton);
        }
    }
}
