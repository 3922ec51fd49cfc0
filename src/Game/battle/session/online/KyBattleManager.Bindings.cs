using static Vandrix.KyNetworkController;

namespace Vandrix;

// The relay's messages that an online battle listens to: those that show it, and those by which it is run.
public sealed partial class KyBattleManager
{
    private void Bind()
    {
        ListenToBattle();
        PshGameReadyCallback += OnPshGameReadyCallback;
        ResAltPlayerCallback += OnResAltPlayerCallback;
        PshPlayerTimeOutCallback += OnPshPlayerTimeOut;
        PshTimeOutCallback += OnPshTimeOut;
        ReqPlayerReturnCallback += OnReqPlayerReturn;
        ResPlayerReturnCallback += OnResPlayerReturn;
        ResChangeHostCompleteCallback += OnResChangeHostCompleteCallback;
        PshChangeHostCallback += OnPshChangeHostCallback;
        PshGameLostCallback += OnPshGameLostCallback;
        PshRequestSyncHeroCallback += OnPshRequestSyncHeroCallback;
        PshRequestSyncGameCallback += OnPshRequestSyncGameCallback;
        ResReceivedGameEndCallback += OnResReceivedGameEndCallback;
        PshAllReceivedGameEndCallback += OnPshAllReceivedGameEndCallback;
        MltCheckArrivalTimeCallback += OnMltCheckArrivalTimeCallback;
        NtfReceiveArrivalTimeCallback += OnNtfReceiveArrivalTimeCallback;
        ReloginCallback += OnRelogin;
    }

    private void Unbind()
    {
        StopListeningToBattle();
        PshGameReadyCallback -= OnPshGameReadyCallback;
        ResAltPlayerCallback -= OnResAltPlayerCallback;
        PshPlayerTimeOutCallback -= OnPshPlayerTimeOut;
        PshTimeOutCallback -= OnPshTimeOut;
        ReqPlayerReturnCallback -= OnReqPlayerReturn;
        ResPlayerReturnCallback -= OnResPlayerReturn;
        ResChangeHostCompleteCallback -= OnResChangeHostCompleteCallback;
        PshChangeHostCallback -= OnPshChangeHostCallback;
        PshGameLostCallback -= OnPshGameLostCallback;
        PshRequestSyncHeroCallback -= OnPshRequestSyncHeroCallback;
        PshRequestSyncGameCallback -= OnPshRequestSyncGameCallback;
        ResReceivedGameEndCallback -= OnResReceivedGameEndCallback;
        PshAllReceivedGameEndCallback -= OnPshAllReceivedGameEndCallback;
        MltCheckArrivalTimeCallback -= OnMltCheckArrivalTimeCallback;
        NtfReceiveArrivalTimeCallback -= OnNtfReceiveArrivalTimeCallback;
        ReloginCallback -= OnRelogin;
    }
}
