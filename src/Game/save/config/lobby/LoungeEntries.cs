using Main.Events;

namespace Vandrix;

/// <summary>What the menu's entries for the lounge share.</summary>
internal static class LoungeEntries
{
    /// <summary>At each opening of the menu in a lounge.</summary>
    public static void OnOpen(Component entry, Action<KyGameStatus.LobbyRoom> handle) =>
        KyConfigMenueWindow.Instance.OnOpenAsObservable().Subscribe(_ =>
        {
            if (KyGameStatus.Instance.lobbyRoom is { } room) handle(room);
        }).BindTo(entry);

    public static void OnTap(Component entry, Button button, Action action) =>
        button.OnClickUnique(_ => action()).BindTo(entry);

    /// <summary>The list lies below the menu, which closes.</summary>
    public static void ShowMembers(Lobby.MemberListView.ViewMode mode)
    {
        KyConfigMenueWindow.Close();
        MessageBroker.Default.Publish(MainContentViewEvents.ShowMemberList.Get(new Lobby.MemberListView.Argument(mode)));
    }
}
