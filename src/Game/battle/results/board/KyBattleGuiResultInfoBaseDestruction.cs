namespace Vandrix;

/// <summary>The lands on the score board: how many each team holds, and which, the player's own on the left.</summary>
public sealed class KyBattleGuiResultInfoBaseDestruction : Singleton<KyBattleGuiResultInfoBaseDestruction>
{
    /// <summary>A marker for each land, from A on. A child named after a group is shown while that group holds the land.</summary>
    public SceneObject[] m_goBaseList = [];

    /// <summary>Blue's, then red's.</summary>
    public Image[] m_imgScoreList = [];
    public SceneObject[] m_goScoreRootList = [];
    public OverwriteField? m_overwriteField;

    public static void OpenResult()
    {
        if (IsValid) Instance.Open();
    }

    /// <summary>The player's lands, the free ones, the opponents'.</summary>
    private static List<KyStageLand> InShownOrder(List<KyStageLand> lands)
    {
        bool isBlue = KyBattlePlayerManager.GetBattlePlayerOwnerGroupId() == (int)EGroupId.Blue;
        IEnumerable<KyStageLand> free = lands.Where(static land => (EGroupId)land.GroupId is not (EGroupId.Blue or EGroupId.Red));
        return [.. Of(isBlue ? EGroupId.Blue : EGroupId.Red), .. free, .. Of(isBlue ? EGroupId.Red : EGroupId.Blue)];

        IEnumerable<KyStageLand> Of(EGroupId group) => lands.Where(land => land.GroupId == (int)group).OrderBy(static land => land.m_Id);
    }

    private static void ShowMarker(SceneObject marker, int place, EGroupId owner)
    {
        marker.Transform.SiblingIndex = place;
        Image? image = marker.GetComponent<Image>();
        if (image != null) image.Color = KyColorDefine.GetTeamSideColorIcon(owner);
        foreach (Transform sign in marker.Transform.Children)
            if (Enum.TryParse(sign.Name, out EGroupId group)) sign.SceneObject.SetActive(group == owner);
        marker.SetActive(true);
    }

    private void Open()
    {
        if (m_overwriteField is { } five && five.m_windowRoot.ActiveSelf)
        {
            m_goBaseList = five.m_goBaseList;
            m_imgScoreList = five.m_imgScoreList;
            m_goScoreRootList = five.m_goScoreRootList;
        }
        TeamSides.ShowLandCounts(m_imgScoreList[0], m_imgScoreList[1]);
        if (TeamSides.IsLocalRed) TeamSides.Swap(m_goScoreRootList[0], m_goScoreRootList[1]);
        if (KyBattleGuiStageBaseObserver.GetStageLandListResultSorted() is not { Count: > 0 } lands) return;

        m_goBaseList.SetActive(false);
        foreach ((int place, KyStageLand land) in InShownOrder(lands).Index())
        {
            int index = KyBattleUtility.GetLandIndexId(land) - 1;
            if (index >= 0 && index < m_goBaseList.Length) ShowMarker(m_goBaseList[index], place, (EGroupId)land.GroupId);
        }

        // The markers of lands that the stage does not have go to both ends in turn.
        foreach ((int number, SceneObject unused) in Array.FindAll(m_goBaseList, static marker => !marker.ActiveSelf).Index())
        {
            if (number % 2 == 0) unused.Transform.SetAsLastSibling();
            else unused.Transform.SetAsFirstSibling();
        }
    }

    /// <summary>The same parts in the window for teams of five, used while that is shown.</summary>
    [TemplateRecord]
    public sealed class OverwriteField
    {
        public SceneObject m_windowRoot = null!;
        public SceneObject[] m_goBaseList = [];
        public Image[] m_imgScoreList = [];
        public SceneObject[] m_goScoreRootList = [];
    }
}
