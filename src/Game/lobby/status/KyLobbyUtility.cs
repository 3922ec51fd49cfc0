/*
 * Changes scenes around the lounge and keeps the state that the next scene relies on. Each move
 * ends in ChangeSceneWithCloseTransitionBlack, so the network is paused and the team colours are
 * released before the scene goes. MoveLobbyScene writes the new room into KyGameStatus first, and
 * the error dialogs change the scene only once the player confirms. The remembered public lounges
 * live in the user data, where the search for a lounge reads them too.
 */
using common;
using Main.CacheData;
using Main.Common;

namespace Vandrix;

/// <summary>Leads the player into lounges, from one to the next, and out of them.</summary>
public static partial class KyLobbyUtility
{
    private const string LobbyScene = "Lobby";
    private const string OutlineWithoutNoise = "_AURA_NOISE_OFF", OutlineDepthTest = "_ZTest_Outline";
    private const float NearerOrEqual = 4;

    /// <summary>How many public lounges are remembered. Read once.</summary>
    private static float? m_maxPublicLoungeHistory;

    /// <summary>
    /// Oldest first. An id can stand in it more than once, since nothing checks before adding.
    /// </summary>
    private static Queue<long> History => ObservableUserData.JoinedPublicLoungeRoomIds;

    /// <summary>Behind a black picture. What belongs to the lounge stops first.</summary>
    public static void ChangeSceneWithCloseTransitionBlack(string aSceneName)
    {
        KyLobbyNetworkUtility.PauseNetwork();
        KyLobbyTeamColorChanger.UnregistAll();
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(aSceneName, isShowTips: false);
    }

    public static void GoHome() => ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main);

    /// <summary>Into the battle, from which the player comes back to the lounge.</summary>
    public static void MoveGameScene()
    {
        // Must be set before the scene changes, so that the battle starts with it in place.
        KyGameStatus.Instance.IsBattleFromLobby = true;
        ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Game);
    }

    /// <summary>A place there has to be reserved.</summary>
    public static void MoveLobbyScene(ChatType chatType, long roomId, string roomName, int hostUserId)
    {
        // Only public lounges are remembered, because only their search uses the history.
        if (chatType == ChatType.CHAT_TYPE_PUBLIC) Remember(roomId);
        KyGameStatus status = KyGameStatus.Instance;
        status.battleMode = KyGameStatus.EBattleMode.Lobby;
        // Replaced as a whole, so nothing of the previous lounge, such as its password, stays
        // behind.
        status.lobbyRoom = new KyGameStatus.LobbyRoom
        {
            roomId = roomId,
            roomType = chatType,
            roomName = roomName,
            hostUserId = hostUserId,
            password = "",
        };
        // The move can also start where this manager does not exist, hence the check.
        if (MainContentViewManager.IsValid) MainContentViewManager.Instance.SetBlocking(true);
        ChangeSceneWithCloseTransitionBlack(LobbyScene);
    }

    public static void ShowErrorDialogAndReloadLobbyScene(string? aTitle = null, string? aMsg = null) =>
        ShowErrorDialog(aTitle, aMsg, TEXT_ID_LOBBY.TX_LOBBY_ERROR_NETWORK_RELOAD, LobbyScene);

    public static void ShowErrorDialogAndReloadMainScene(string? aTitle = null, string? aMsg = null) =>
        ShowErrorDialog(aTitle, aMsg, TEXT_ID_LOBBY.TX_LOBBY_ERROR_NETWORK_REBOOT, KySceneNameDefine.Main);

    /// <summary>The player does not want to read the writer in this lounge.</summary>
    public static bool IsMuteMessage(long aRoomId, ChatMessage aChatMessage) =>
        aChatMessage.messageType != MessageType.MESTYPE_SYSTEM
            && ObservableUserData.LobbyMuteChat.TryGetValue(aRoomId, out List<int>? muted) && muted.Contains(aChatMessage.userId);

    public static void SetMaterialOutlineParam(IEnumerable<Material?>? materials)
    {
        // No list counts as an empty one, and empty slots in it are skipped.
        foreach (Material? material in materials ?? [])
        {
            if (material == null) continue;
            material!.EnableKeyword(OutlineWithoutNoise);
            material.SetFloat(OutlineDepthTest, NearerOrEqual);
        }
    }

    public static void SetMaterialOutlineParam(Renderer? renderer)
    {
        if (renderer != null) SetMaterialOutlineParam(renderer.Materials);
    }

    private static void Remember(long roomId)
    {
        // Without the master data row the limit is 0, so each id is dropped again as soon as it is
        // added and nothing is remembered.
        m_maxPublicLoungeHistory ??= KyMasterDataAll.GetById(vdx_Param_All_ID.LOBBY_MAX_PUBLIC_LOUNGE_HISTORY)?.param1 ?? 0;
        History.Enqueue(roomId);
        // At most one id goes per call. With a limit of 3 and three ids stored, the fourth makes
        // the count 4, and the oldest leaves.
        if (m_maxPublicLoungeHistory < History.Count) History.Dequeue();
    }

    /// <summary>
    /// Title and message fall back separately, so a caller can give a message and leave the title
    /// null. The network is paused as soon as the dialog opens, not only when the player confirms
    /// and the scene changes.
    /// </summary>
    private static void ShowErrorDialog(string? title, string? message, TEXT_ID_LOBBY usualMessage, string scene)
    {
        KyLobbyNetworkUtility.PauseNetwork();
        OutgameDialogManager.Instance.ShowInfomationDialog(
            string.IsNullOrEmpty(title) ? KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_COMMON_ERROR) : title,
            string.IsNullOrEmpty(message) ? KyMasterDataText.GetText(usualMessage) : message,
            () => ChangeSceneWithCloseTransitionBlack(scene),
            okName: null);
    }
}
