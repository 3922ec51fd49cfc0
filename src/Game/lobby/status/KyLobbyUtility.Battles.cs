/*
 * Asks the server to finish a gate's arena room or custom room so that its battle can start, and
 * handles the answer. A good answer changes no scene here. A failed arena request makes the player
 * leave the adapter, and a failed custom one ends in an error dialog that leads home.
 */
using common;
using Main.Common;
using message;
using Network.WebSocket;

namespace Vandrix;

// The starts of the battles behind the gates. The host gives them; the room's next push takes everybody along.
public static partial class KyLobbyUtility
{
    private const float SecondsWithoutTouches = 1;

    private static KyLobbyPlayerStatusManager Places => KyLobbyMain.Instance.LobbyPlayerStatusManagerLink;

    public static void StartArenaBattleMatching(PshArenaRoom aArenaRoomInfo, int aAdapterId, LobbyAdapterType aAdapterType)
    {
        // GetArenaId gives an id only for an enjoy match with an open arena; otherwise 0 goes into
        // both the view arguments and the request.
        int arena = GetArenaId(aArenaRoomInfo.arenaType, aAdapterType == LobbyAdapterType.LOBBY_ADAPTER_TYPE_BATTLE_2ON2);
        MainViewArgs.Instance.ArenaId = arena;
        ObservableSocket.Request(new ReqFinishArenaRoom
        {
            roomId = aArenaRoomInfo.roomId,
            arenaType = aArenaRoomInfo.arenaType,
            arenaId = arena,
        }).Subscribe(static _ =>
        {
            KyLobbyGuiController gui = KyLobbyGuiController.Instance;
            gui.SetBlocking(true);
            Streams.Timer(SecondsWithoutTouches).Subscribe(_ => gui.SetBlocking(false)).BindTo(gui);
        }, _ => Places.LeaveAdapterDisplayDialog(aAdapterId, aIsLeaveChatRoom: false, aTitle: null, aMsg: null)).BindTo(KyLobbyMain.Instance);
    }

    public static void StartCustomBattle(int aRoomId)
    {
        // Set before the request goes out, so the flag already stands when an answer comes.
        Places.IsWaitCustomBattleStart = true;
        ObservableSocket.Request(new ReqFinishCustomRoom
        {
            roomId = aRoomId,
            isStageMaker = KyGameStatus.Instance.stageMakerStageData.IsUseStageMakerStage,
        }).Subscribe(static _ => { }, static _ => ShowErrorDialogAndReloadMainScene()).BindTo(KyLobbyMain.Instance);
    }
}
