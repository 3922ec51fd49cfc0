namespace Main.Events;

/// <summary>Messages of the config menu to the lounge's screens.</summary>
public static class MainContentViewEvents
{
    /// <summary>The list of the lounge's members is to be shown.</summary>
    public sealed class ShowMemberList : RxMessage<ShowMemberList, Lobby.MemberListView.Argument>
    {
        public Lobby.MemberListView.Argument Argument => param1;
    }

    /// <summary>The choice of the lounge's music is to be shown.</summary>
    public sealed class ShowLobbyBGMSelect : RxMessage<ShowLobbyBGMSelect>;
}
