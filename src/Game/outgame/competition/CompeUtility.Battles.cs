using System.Reactive;
using System.Reactive.Linq;
using common;
using Main.Battle;
using Main.CacheData;
using Main.Windows;
using message;
using Network.WebSocket;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Competition;

// The ways into a competition's battles, as a player or to watch, and out of their queues.
public static partial class CompeUtility
{
    private const float SecondsBetweenAttempts = 1;

    /// <summary>
    /// Queues the player for a battle with the main hero and deck. One answer: whether he is; if not, a window has shown which rules he
    /// breaks. No answer: the room is gone, and its organiser is being told.
    /// </summary>
    public static IObservable<bool> EntryCompeBattle(CompetitionRoom room) => Observable.Defer(() => Entrance
        .EnterRoom(() => RequestOf(room.roomId))
        .Select(static answer =>
        {
            if (answer.ngList.Count == 0) return true;
            BattleRegulationConfirm.Show(answer.regulationList.ToStructure(), [.. answer.ngList], isCompe: true);
            return false;
        })
        .OrRefund(room));

    public static IObservable<Unit> LeaveCompeBattle(int roomId) =>
        ObservableSocket.Request(new ReqLeaveCompeBattle { compeRoomId = roomId }).AsUnit();

    /// <param name="targetUserId">whom the player wants to watch; 0: anybody</param>
    public static IObservable<bool> EntryCompeWatch(CompetitionRoom room, int targetUserId) => ObservableSocket
        .Request(new ReqEntryCompeBattleAsAudience { compeRoomId = room.roomId, targetUserId = targetUserId })
        .Select(static _ => true)
        .OrRefund(room);

    public static IObservable<Unit> LeaveCompeWatch(int roomId) =>
        ObservableSocket.Request(new ReqLeaveEntryCompeBattleAsAudience { compeRoomId = roomId }).AsUnit();

    /// <summary>Tells the organiser of a dissolved room what has been paid back, and leads him out of it.</summary>
    /// <returns>whether the error was this one</returns>
    public static bool Refund(CompetitionRoom? room, ResultException? e)
    {
        if (e?.Result() != packet.Result.ERROR_COMPE_ALREADY_DISSOLVE || !room.IsOwner()) return false;
        CompeMenuManager.Instance.TopView.Dispose();
        AskForRefund(room!.roomId);
        return true;
    }

    /// <summary>
    /// Whether the end of a competition without a result brings its player gems: those that he has paid for its prizes, and only in the
    /// shop where he has paid them.
    /// </summary>
    internal static bool IsPaidBack(CompetitionRoom? room) => room.IsOwner()
        && !room!.isOfficial
        && room.sponsorOsType == KyGameStatus.GetOsType()
        && KyMasterDataCompeReward.CostOf(room.rewardList) > 0;

    private static ReqEntryCompeBattle RequestOf(int roomId)
    {
        structure.User user = ObservableUserData.User!;
        return new()
        {
            compeRoomId = roomId,
            deckNo = user.mainDeckNo,
            heroId = user.mainHeroId,
            costumeId = ObservableUserData.Hero.Get(user.mainHeroId)?.costumeNo ?? 0,
            matchingCount = ObservableUserData.CompeMatchingCount.GetValueOrDefault(roomId),
        };
    }

    private static IObservable<bool> OrRefund(this IObservable<bool> entry, CompetitionRoom room) => entry.Catch((ResultException error) =>
        Refund(room, error) ? Observable.Empty<bool>() : Observable.Throw<bool>(error));

    /// <summary>The balance is not known before the answer, so a lost one is asked for again.</summary>
    private static void AskForRefund(int roomId) => ObservableSocket.Request(new ReqGetCompetitionInfo { roomId = roomId }).Subscribe(
        TellRefund,
        error =>
        {
            CompeTopView view = CompeMenuManager.Instance.TopView;
            if (error is ResultException) view.ShowInformationAndRemoveAndBack(error, null);
            else Streams.Timer(SecondsBetweenAttempts).Subscribe(_ => AskForRefund(roomId)).BindTo(view);
        }).BindTo(CompeMenuManager.Instance.TopView);

    private static void TellRefund(ResGetCompetitionInfo answer)
    {
        if (answer.room.IsOwner()) TakeBalance(answer.moneyCharge, answer.moneyFree);
        CompeMenuManager.Instance.TopView.ShowInformationAndRemoveAndBack(
            KyMasterDataText.GetText(TX_COMPE_TITLE),
            KyMasterDataText.GetText(IsPaidBack(answer.room) ? TX_COMPE_TOP_DISSOLVE : TX_COMPE_TOP_DISSOLVE_NO_REFUND),
            null);
    }

    /// <summary>What the player owns after the server has taken or returned the price of a competition.</summary>
    internal static void TakeBalance(int moneyCharge, int moneyFree)
    {
        structure.User user = ObservableUserData.User!;
        (user.moneyCharge, user.moneyFree) = (moneyCharge, moneyFree);
        MainControl.Instance.PlayerInfo().UpdateView();
    }
}
