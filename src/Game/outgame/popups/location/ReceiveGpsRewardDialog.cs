/*
 * Runs a window whose two buttons both close it and find the position through LocationUtility; one
 * then shows the place on the map, the other sends it with the claim for the reward. The window is
 * gone during the search, so the paths that let the player try again end in Reopen, which shows it
 * with the same item. A claim's answer goes to ShowReward, an error to ShowErrorInformation.
 */
using System.Reactive.Linq;
using Main.Sns.RewardBox;
using message;
using Network.WebSocket;
using static Main.LocationUtility;
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;
using Result = packet.Result;

namespace Main.Windows;

/// <summary>Claims a present that is only given at the place of an event.</summary>
public sealed class ReceiveGpsRewardDialog : BaseWindow<ReceiveGpsRewardDialog.Data>
{
    public Button btnCheckLocation = null!, btnReceiveReward = null!;

    private static OutgameDialogManager Dialogs => OutgameDialogManager.Instance;

    public void ShowErrorInformation(Exception exception)
    {
        // When BeginAnew returns true, no message follows here.
        if (UnknownOutcome.BeginAnew(exception)) return;
        // An exception that isn't a ResultException gives null here and falls to the default.
        // Results that another try can't change pass null and leave the window closed; a wrong
        // position or an unknown error passes Reopen.
        switch ((exception as ResultException)?.Result())
        {
            case Result.ERROR_OUT_OF_TERM: TellRefusal(TX_MAIN_GPS_REWARD_OUT_OF_TERM, null); break;
            case Result.ERROR_ALREADY_RECIEVED or Result.ERROR_OTHER_RECIEVED:
                TellRefusal(TX_MAIN_GPS_REWARD_ALREADY_RECEIVED, null);
                break;
            case Result.ERROR_GPS_LOCATION: TellRefusal(TX_MAIN_GPS_REWARD_INVALID_LOCATION, Reopen); break;
            case Result.ERROR_GPS_RANGE: TellRefusal(TX_MAIN_GPS_REWARD_WRONG_LOCATION, Reopen); break;
            default:
                Dialogs.ShowInfomationDialog(
                    GetText(TEXT_ID_COMMON.TX_COMMON_ERRORREPORT_TITLE),
                    GetText(TEXT_ID_COMMON.TX_COMMON_UNKNOWN_ERROR_OCCURED),
                    Reopen,
                    GetText(TEXT_ID_COMMON.TX_COMMON_DIALOG_CLOSE));
                break;
        }
    }

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        btnCheckLocation.Click.Add(() => CloseAndLocate().Subscribe(place =>
        {
            Reopen();
            ShowOnMap(place);
        }, _ => Reopen()).BindTo(this));
        // ShowErrorInformation also gets errors raised while the position is being found, not only
        // those of the claim.
        btnReceiveReward.Click.Add(() => CloseAndLocate().SelectMany(Claim).Subscribe(ShowReward, ShowErrorInformation).BindTo(this));
        SceneObject.SetActive(false);
    }

    private static void TellRefusal(TEXT_ID_MAIN message, Action? then) =>
        Dialogs.ShowInfomationDialog(GetText(TX_HOME_COMMON_CONFIRM), GetText(message), then, GetText(TX_HOME_COMMON_CLOSE));

    private IObservable<LocationInfo> CloseAndLocate()
    {
        Close();
        return GetLocationAsObservable(LocationUseReason.GpsReward);
    }

    private void Reopen() => Manager.Show<ReceiveGpsRewardDialog, Data>(item);

    private IObservable<ResOpenRewardBox> Claim(LocationInfo place)
    {
        // Without a position nothing is sent: the window comes back, and the empty stream ends
        // without calling ShowReward. LocationUtility has already told the player of a failure; a
        // cancel gives no message.
        if (place.Result == ELocationState.Success)
            return item.viewRewardBox.ObservableOpenGpsReward(item.rewardBoxItem.id, place).HoldTaps();
        Reopen();
        return Observable.Empty<ResOpenRewardBox>();
    }

    private void ShowReward(ResOpenRewardBox answer)
    {
        // An empty list means that the reward wasn't accepted, so the home screen and the reward
        // list aren't updated.
        if (answer.rewardBoxIdList.Count == 0)
        {
            string close = GetText(TEXT_ID_COMMON.TX_COMMON_DIALOG_CLOSE);
            Dialogs.ShowInfomationDialog(GetText(TX_HOME_COMMON_INFO), GetText(TX_MAIN_REWARD_NOT_ACCEPTABLE), null, close);
            return;
        }
        int rewardId = KyMasterDataRewardGps.GetRecordById(item.rewardBoxItem.gpsId)!.reward_id;
        Manager.Show<SimpleRewardGet, SimpleRewardGet.Item>(SimpleRewardGet.Item.Create([rewardId], groupBy: true));
        item.viewRewardBox.UpdateHomeInformation(rewardId);
        item.viewRewardBox.UpdateGpsRewardList(answer.rewardBoxIdList[0]);
    }

    /// <summary>The present, and the screen that lists it.</summary>
    public record struct Data(RewardBoxView viewRewardBox, structure.RewardBox rewardBoxItem);
}
