using Main.Common;

namespace Main.Competition;

/// <summary>Leads to the screens of the competitions, and hands each what it is about.</summary>
public sealed class CompeMenuManager : Singleton<CompeMenuManager>
{
    public CompeListView m_viewList = null!;
    public CompeTopView m_viewTop = null!;
    public CompeDetailView m_viewDetail = null!;
    public CompeCreateView m_viewCreate = null!;
    public CompePrizeWinnersView m_viewPrizeWinners = null!;

    public CompeListView ListView => m_viewList;
    public CompeTopView TopView => m_viewTop;

    /// <summary>Seconds in which the picture is covered on the way to a competition's room.</summary>
    public float TopTransitionDuration => m_viewTop.TransitionDuration;

    /// <param name="aIsStack">the present screen can be come back to</param>
    public void ShowList(bool aIsStack) => Show(m_viewList, aIsStack);

    /// <param name="aUserStatus">as the list knows it</param>
    /// <param name="aIsMoveDirectly">no list lies below the room</param>
    public void ShowTop(
        bool aIsStack, int aTargetCompeId, common.CompeUserStatus aUserStatus, bool aIsMoveDirectly, bool aIsReturnFromBattle)
    {
        m_viewTop.Ready(aTargetCompeId, aUserStatus, aIsMoveDirectly, aIsReturnFromBattle);
        Show(m_viewTop, aIsStack);
    }

    public void ShowDetail(bool aIsStack, CompeTopState aState)
    {
        m_viewDetail.Ready(aState);
        Show(m_viewDetail, aIsStack);
    }

    /// <param name="aCompeInfoList">the competitions among which the new one has to find a time</param>
    /// <param name="aMaintenanceData">none: nothing is planned</param>
    public void ShowCreate(bool aIsStack, List<CompeInfoItem> aCompeInfoList, structure.MaintenanceData? aMaintenanceData)
    {
        m_viewCreate.Ready(aCompeInfoList, aMaintenanceData);
        Show(m_viewCreate, aIsStack);
    }

    public void ShowPrizeWinners(bool aIsStack, message.ResGetCompetitionResult? aResCompeResult, CompeTopState aState)
    {
        m_viewPrizeWinners.Ready(aResCompeResult, aState);
        Show(m_viewPrizeWinners, aIsStack);
    }

    // For developers.

    public void DebugSetActiveTop(bool aEnable) => m_viewTop.DebugSetActiveTop(aEnable);
    public void DebugPlayStartEffect() => m_viewTop.DebugPlayStartEffect();
    public void DebugPlayResultEffect() => m_viewTop.DebugPlayResultEffect();
    public void DebugJoinCompe(int aTeam) => m_viewTop.DebugJoinCompe(aTeam);
    public void DebugEntryAudienceAnyone() => m_viewTop.DebugEntryAudienceAnyone();
    public void DebugEntryAudienceRandom() => m_viewTop.DebugEntryAudienceRandom();
    public void DebugLeaveAudience() => m_viewTop.DebugLeaveAudience();

    private static void Show(MainContentView screen, bool isStacked)
    {
        if (isStacked) screen.Show();
        else screen.ShowNoStack();
    }
}
