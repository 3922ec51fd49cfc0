/*
 * Opens the lounge list and the creation form, and takes the player from there into a public or a
 * player's lounge. Both ways in begin with HeldRoom, so that the room where his place is kept can
 * be passed on. For a player's lounge the leaving, the password if one is needed, the reservation
 * and the move follow one another, each started by the success of the last; the public way is a
 * single call. The screens are blocked while these requests run.
 */
using common;
using lobbymessage;
using lobbypacket;
using Main.CacheData;
using Main.Common;
using Main.Util;
using Main.Windows;
using Network.WebSocket;

namespace Main.Sns.Lounge;

/// <summary>The lounge's screens in the home scene, and the ways from there into a lounge.</summary>
public sealed class LoungeMenuManager : Singleton<LoungeMenuManager>
{
    private const int PasswordDigits = 4;

    public LoungeView m_menuLoungeView = null!;
    public LoungeCreateView m_LoungeCreateView = null!;

    public void ShowMenuLounge(bool aIsStack) => ShowMenuLounge(aIsStack, isTestMode: false);

    public void ShowMenuLounge(bool aIsStack, bool isTestMode)
    {
        // Written at each opening, so that a test opening does not carry over to the next ordinary
        // one.
        m_menuLoungeView.isTestMode = isTestMode;
        Show(m_menuLoungeView, aIsStack);
    }

    public void ShowCreateLounge(bool aIsStack) => Show(m_LoungeCreateView, aIsStack);

    /// <param name="passwordFlg">the player has to type the password</param>
    public void JoinCustomLounge(int serverId, long roomId, bool passwordFlg, string roomName, int hostUserId)
    {
        (int joinedServerId, long joinedRoomId) = HeldRoom();
        SetBlocking(true);
        KyLobbyUtility.LeaveChatRoomIfNeeded(joinedServerId, joinedRoomId, serverId, roomId)
            .AtEnd(static () => SetBlocking(false))
            .Subscribe(
            _ =>
            {
                // The password is asked for only when the leaving step has succeeded. Reserve is
                // then called by the window with what was typed, so nothing is reserved unless it
                // is submitted.
                if (passwordFlg) AskForPassword(Reserve);
                else Reserve("");
            },
            static _ => { }).BindTo(this);

        // Nobody waits in a battle's room for who has gone into a lounge.
        void Reserve(string password) => requestReserveChatRoom(serverId, roomId, password, () =>
        {
            SetBlocking(true);
            // The move is handed over as a callback: the scene changes when LeaveAll calls it, not
            // beside the leaving.
            MainContentViewManager.Instance.LeaveAll(
                () => KyLobbyUtility.MoveLobbyScene(ChatType.CHAT_TYPE_PRIVATE, roomId, roomName, hostUserId));
        });
    }

    /// <summary>The server chooses which one.</summary>
    public void JoinPublicLounge()
    {
        (int joinedServerId, long joinedRoomId) = HeldRoom();
        SetBlocking(true);
        KyLobbyUtility.MovePublicLounge(joinedServerId, joinedRoomId)
            .AtEnd(static () => SetBlocking(false))
            .Subscribe(static _ => { }, Explain)
            .BindTo(this);
    }

    /// <summary>
    /// Reserves a place and calls successHandler only when that succeeds, so whatever needs the
    /// place, such as the change of scene, belongs in the handler.
    /// </summary>
    public void requestReserveChatRoom(int serverId, long roomId, string password, Action successHandler)
    {
        SetBlocking(true);
        KyLobbyUtility.Reserve(serverId, roomId, password).AtEnd(static () => SetBlocking(false)).Subscribe(
            _ => successHandler(),
            error =>
            {
                Explain(error);
                // This refusal shows that the lounge has a password, even if the list was loaded
                // when it had none, so the view is told to mark it.
                if (error is LobbyResultException refusal && refusal.Result() == Result.ERROR_CHATROOM_INCORRECT_PASSWORD)
                    m_menuLoungeView.UpdatePasswordFlag(roomId, true);
            }).BindTo(this);
    }

    /// <summary>
    /// Subscribed once for the whole manager, so the notice does not depend on which lounge screen
    /// is open.
    /// </summary>
    protected override void StartStep() => ObservableLobbySocket.NotifySync().Subscribe(OnNotifySync).BindTo(this);

    /// <summary>The lounge in which a place is kept for the player. Those he is only invited to stand in the same list.</summary>
    private static (int ServerId, long RoomId) HeldRoom()
    {
        ChatRoomInfo? held = ObservableUserData.JoinedChatRoom?.joinedChatRoomList.Find(static room => room.joinedFlg);
        // (0, 0) stands for no held room, and also comes out when JoinedChatRoom is still null. A
        // held room without serverInfo keeps its id and gets server 0.
        return (held?.serverInfo?.serverId ?? 0, held?.roomId ?? 0);
    }

    private static void Show(MainContentView view, bool isStack)
    {
        HomeUtilBase.PlaySeStatic(SoundSeMain.SE_UI_WINDOW_OPEN00);
        if (isStack) view.Show();
        else view.ShowNoStack();
    }

    private static void AskForPassword(Action<string> submit)
    {
        string notice = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_LOUNGE_CONFIRM_PASSWORD_NOTICE);
        WindowsManager.Instance.Show<InputPassword, InputPassword.Info, string>(new InputPassword.Info("", notice, "", PasswordDigits), submit);
    }

    private static void Explain(Exception error) => OutgameDialogManager.Instance.ShowInfomationDialog(error, null);

    private static void SetBlocking(bool isBlocking)
    {
        // The callbacks given to AtEnd can come when the screen manager no longer exists, for
        // instance after a change of scene, so it is checked before Instance is used.
        if (MainContentViewManager.IsValid) MainContentViewManager.Instance.SetBlocking(isBlocking);
    }

    /// <summary>The lounge that the channel knew is gone; with it have gone the requests that were waiting.</summary>
    private static void OnNotifySync(LobbyPacket packet)
    {
        // Only this result is shown; packets with another one are ignored. The session must be
        // present in each packet that arrives here.
        if (packet.session!.result != Result.ERROR_CHATROOM_NOT_FOUND) return;
        OutgameDialogManager.Instance.ShowInfomationDialog(
            KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_COMMON_ERROR),
            KyMasterDataText.GetText(TEXT_ID_NETWORK.ERROR_CHATROOM_NOT_FOUND),
            null,
            null);
    }
}
