using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.Windows;
using message;
using Network.WebSocket;
using packet;
using structure;

namespace Main.Battle;

/// <summary>What every request that puts the player into a queue or a room begins and ends with.</summary>
internal static class Entrance
{
    /// <summary>Of the arena that the player has chosen.</summary>
    public static ArenaType ArenaType =>
        MainViewArgs.Instance.RankMatchMode == RankMatchMode.ENJOY ? ArenaType.ARENA_TYPE_ENJOY : ArenaType.ARENA_TYPE_RANK;

    /// <summary>The ping to the relay. It fails when nothing comes back.</summary>
    public static IObservable<PingScoreInfo> MeasurePing(bool useCache, bool showLoading) =>
        KyNetworkController.BeginPingAsObservable(useCache, showLoading).Do(static ping =>
        {
            if (!ping.isEnable || ping.receiveCount >= 1) return;
            KyNetworkController.CloseUdpClientForPing();
            throw new ResultException(Result.ERROR_BAD_PING_SCORE);
        });

    /// <summary>Measures connection and device, and then makes and sends the request.</summary>
    public static IObservable<TAnswer> EnterRoom<TAnswer>(Func<IEntryRequest<TAnswer>> request) where TAnswer : Protocol.Record =>
        MeasurePing(useCache: true, showLoading: true).SelectMany(ping =>
            ObservableDeviceInfo.GetDeviceScore().SelectMany(device => Send(request(), ping, device)));

    public static IObservable<TAnswer> Send<TAnswer>(IEntryRequest<TAnswer> request, PingScoreInfo ping, float device)
        where TAnswer : Protocol.Record
    {
        request.connectionScore = ping.average;
        request.pingScore = ping;
        request.deviceScore = device;
        return ObservableSocket.Request(request);
    }

    /// <returns>true, after the window of its rules, when a casual arena has turned the player's hero or deck away</returns>
    public static bool IsTurnedAway(int arenaId, List<common.BattleRegulation.RegulationType> broken)
    {
        if (ArenaType != ArenaType.ARENA_TYPE_ENJOY || broken.Count == 0) return false;
        BattleRegulationConfirm.Show(MainUtility.RegulationsOfArena(arenaId), broken, isCompe: false);
        return true;
    }

    /// <summary>The error's dialog, and "no" as a screen's answer.</summary>
    public static IObservable<bool> OrExplain(this IObservable<bool> step) => step.Catch(static (Exception error) =>
    {
        BattleMenuUtility.Explain(error);
        return Observable.Return(false);
    });

    /// <summary>One value: whether the player is out of the room. Why he is not, he is told.</summary>
    public static IObservable<bool> HasLeft<TAnswer>(this IObservable<TAnswer> leaving) =>
        leaving.OrIsGone().Select(static _ => true).OrExplain();

    /// <summary>A room that is no longer there cannot hold anybody.</summary>
    public static IObservable<Unit> OrIsGone<TAnswer>(this IObservable<TAnswer> leaving) => leaving
        .AsUnit()
        .Catch(static (ResultException refusal) => refusal.Result() == Result.ERROR_MATCHING_ROOM_NOT_FOUND
            ? Observable.Return(Unit.Default)
            : Observable.Throw<Unit>(refusal));

    /// <summary>
    /// Tells why the player is out of his room or queue. The server is asked first, for those who block him: one of them may have been
    /// the host. Who has logged in on another device meanwhile learns that from its answer, and nothing else.
    /// </summary>
    public static void TellOfEnd(TEXT_ID_MAIN reason)
    {
        if (ObservableSocket.OnConnect.Value) ObservableUserData.GetBlockedId(useCache: false).Subscribe(_ => Tell(), static _ => { });
        else Tell();

        void Tell() => MainUtility.Tell(TEXT_ID_MAIN.TX_HOME_COMMON_INFO, reason);
    }

    public static void ReloadHome() =>
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, isShowTips: false);
}
