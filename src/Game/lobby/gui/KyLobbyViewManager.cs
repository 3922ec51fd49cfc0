using common;
using Main.Battle.Custom;
using Main.Battle.Rank;
using Main.Common;
using message;

namespace Vandrix;

/// <summary>Shows the lounge's panels. Those that are shown stacked lead back to the one below.</summary>
public sealed class KyLobbyViewManager : Singleton<KyLobbyViewManager>
{
    public KyLobbyGuiAdapterMenu m_viewAdapterMenu = null!;
    public KyLobbyGuiCreateLounge m_viewCreateLounge = null!;
    public WaitingRankMatch m_viewWaitingRankMatch = null!;
    public StageListView m_viewStageList = null!;
    public KyLobbyGuiArenaRoomView m_viewArenaRoom = null!;
    public KyLobbyGuiCustomRoomView m_viewCustomRoom = null!;

    /// <summary>What was chosen last in the menu of a gate.</summary>
    public LobbyAdapterType LastSelectedAdapterType => m_viewAdapterMenu.LastSelectedAdapterType;

    public void ShowAdapterMenu(bool aIsStack, int aAdapterId, Action? aOnCancelCallback)
    {
        m_viewAdapterMenu.Ready(aAdapterId, aOnCancelCallback);
        Show(m_viewAdapterMenu, aIsStack);
    }

    public void CreateCustomRoom() => m_viewAdapterMenu.CreateCustomRoom();
    public void LeaveAdapter() => m_viewAdapterMenu.LeaveAdapter();

    /// <param name="aIsEditMode">the lounge has been planned already, and its plan is changed</param>
    /// <param name="aOnFinishedCallback">gets the request that makes the lounge</param>
    public void ShowCreateCustomLounge(bool aIsStack, bool aIsEditMode, Action<ReqCreateChatRoom>? aOnFinishedCallback)
    {
        m_viewCreateLounge.Ready(aIsEditMode, aOnFinishedCallback);
        Show(m_viewCreateLounge, aIsStack);
    }

    public void HideCreateCustomLounge() => m_viewCreateLounge.ForceClose();

    /// <summary>None before the player has planned a lounge.</summary>
    public ReqCreateChatRoom? GetCreateCustomLoungeInfo() => m_viewCreateLounge.GetCreateCustomLoungeInfo();

    public void ShowWaitingRankMatch(bool aIsStack, Action? aOnBackCallback)
    {
        MainViewArgs.Instance.ArenaRoomMatch = true;
        m_viewWaitingRankMatch.Ready(aOnBackCallback);
        Show(m_viewWaitingRankMatch, aIsStack);
    }

    /// <param name="aOnFinishedCallback">not called: the screens after the list end with <see cref="CreateCustomRoom"/></param>
    public void ShowStageList(bool aIsStack, Action? aOnFinishedCallback)
    {
        MainViewArgs.Instance.IsLobbyCustomRoom = true;
        Show(m_viewStageList, aIsStack);
    }

    public void ShowArenaRoom(bool aIsStack, PshArenaRoom aArenaRoomInfo, Action? aOnMatchingStart)
    {
        m_viewArenaRoom.Ready(aArenaRoomInfo, aOnMatchingStart);
        Show(m_viewArenaRoom, aIsStack);
    }

    public void UpdateArenaRoomInfo(PshArenaRoom aArenaRoomInfo) => m_viewArenaRoom.UpdateRoomInfo(aArenaRoomInfo);
    public void HideArenaRoom() => m_viewArenaRoom.ForceClose();

    public void ShowCustomRoom(bool aIsStack, PshCustomRoom aCustomRoomInfo, Action? aOnBattleStart)
    {
        m_viewCustomRoom.Ready(aCustomRoomInfo, aOnBattleStart);
        Show(m_viewCustomRoom, aIsStack);
    }

    public void UpdateCustomRoomInfo(PshCustomRoom aCustomRoomInfo) => m_viewCustomRoom.UpdateRoomInfo(aCustomRoomInfo);
    public void HideCustomRoom() => m_viewCustomRoom.ForceClose();

    private static void Show(MainContentView view, bool isStack)
    {
        if (isStack) view.Show();
        else view.ShowNoStack();
    }
}
