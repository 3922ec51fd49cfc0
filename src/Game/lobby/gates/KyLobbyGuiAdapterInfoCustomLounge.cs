/*
 * Shows the name and the member count of a planned lounge, and lets the host edit it or open it.
 * Show stores the gate's id, which the count and both requests to the lobby server use. Renaming
 * goes to the server first and comes back through the panel manager to Show. Opening makes the
 * real room, reports it to the gate and then moves the player there.
 */
using System.Reactive.Linq;
using lobbymessage;
using Main.Common;
using Network.WebSocket;

namespace Vandrix;

/// <summary>The lounge that its members are about to open together, as a small panel over the present one.</summary>
public sealed class KyLobbyGuiAdapterInfoCustomLounge : Component
{
    private const string Cut = "...";

    /// <summary>Edits the new lounge's settings.</summary>
    public Button m_btnOpenView = null!;

    /// <summary>Takes everybody there.</summary>
    public Button m_btnTransfer = null!;
    public TextLabel m_txtLoungeName = null!, m_txtNumMembers = null!;

    private int m_adapterId;

    /// <summary>
    /// The present lounge, in which the gate stands, not the new one; 0 when there is none.
    /// </summary>
    private static long Lounge => KyGameStatus.Instance.lobbyRoom?.roomId ?? 0;

    public void Show(int aAdapterId, string aRoomName, bool aIsHost)
    {
        m_adapterId = aAdapterId;
        m_btnOpenView.Interactable = aIsHost;
        m_btnTransfer.Interactable = aIsHost;
        m_txtLoungeName.Text = aRoomName;
        UpdateNumMembers();
        SceneObject.SetActive(true);
        // Measured a frame after the panel is switched on, when the label's layout can have its
        // width.
        Streams.NextFrame().Subscribe(_ => FitName()).BindTo(this);
    }

    public void Hide() => SceneObject.SetActive(false);

    public void UpdateNumMembers()
    {
        // Counts the players whose status names this gate, whatever they do there.
        int members = KyBattlePlayerManager.Players.Count(
            player => (player as KyLobbyPlayer)?.LobbyPlayerLink?.statusInfo?.adapterId == m_adapterId);
        m_txtNumMembers.Text = $"{members}/{KyLobbyParam.Instance.ROOM_MEMBER_CAPACITY}";
    }

    protected override void StartStep()
    {
        m_btnOpenView
            .OnClickUnique(_ => KyLobbyViewManager.Instance.ShowCreateCustomLounge(aIsStack: true, aIsEditMode: true, Rename))
            .BindTo(this);
        m_btnTransfer.OnClickUnique(_ => Open()).BindTo(this);
    }

    /// <summary>
    /// Drops characters from the end until the name fits or is empty, then marks the cut: a name
    /// that fits up to "Even" becomes "Even...". A name that fits at once stays as it is.
    /// </summary>
    private void FitName()
    {
        string name = m_txtLoungeName.Text;
        float width = ((RectTransform)m_txtLoungeName.Transform).Rect.Width;
        while (m_txtLoungeName.PreferredWidth > width && m_txtLoungeName.Text.Length > 0) m_txtLoungeName.Text = m_txtLoungeName.Text[..^1];
        if (m_txtLoungeName.Text.Length < name.Length) m_txtLoungeName.Text += Cut;
    }

    /// <summary>
    /// The panel takes the new name and the screens close only once the server has answered. On an
    /// error nothing happens, and the old name stays.
    /// </summary>
    private void Rename(message.ReqCreateChatRoom plan) => ObservableLobbySocket
        .Request(new ReqChangeAdapterInfo { roomId = Lounge, adapterId = m_adapterId, createRoomName = plan.roomName })
        .Subscribe(_ =>
        {
            KyLobbyGuiAdapterInfoManager.Instance.ShowCustomLounge(m_adapterId, plan.roomName, aIsHost: true);
            MainContentViewManager.Instance.OnClickCloseAllButton();
        }, static _ => { }).BindTo(this);

    /// <summary>Makes the lounge, tells the members where it is, and goes there.</summary>
    private void Open()
    {
        // Without stored settings there is nothing to create, so it stops before the screens are
        // blocked.
        if (KyLobbyViewManager.Instance.GetCreateCustomLoungeInfo() is not { } plan) return;
        MainContentViewManager screens = MainContentViewManager.Instance;
        screens.SetBlocking(true);
        // The order matters: the second request needs the room and server ids from the first
        // answer. Select then passes that first answer on, since MoveOn needs the same ids. An
        // error in either request ends in the dialog and the reload.
        ObservableSocket.Request(plan)
            .SelectMany(made => ObservableLobbySocket.Request(new ReqCompleteAdapter
            {
                roomId = Lounge,
                adapterId = m_adapterId,
                serverId = made.serverInfo!.serverId,
                createRoomId = made.roomId,
                password = plan.password,
            }).Select(_ => made))
            .AtEnd(() => screens.SetBlocking(false))
            .Subscribe(
                made => KyLobbyMain.Instance.LobbyPlayerStatusManagerLink.MoveOn(made.roomId, made.serverInfo!.serverId, plan.password),
                static _ => KyLobbyUtility.ShowErrorDialogAndReloadMainScene())
            .BindTo(this);
    }
}
