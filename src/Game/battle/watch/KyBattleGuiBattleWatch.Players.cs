namespace Vandrix;

/// <summary>Both teams' icons, one of which is the chosen player's.</summary>
public sealed partial class KyBattleGuiBattleWatch
{
    private const int Blue = (int)EGroupId.Blue, Red = (int)EGroupId.Red;

    /// <summary>As many as the largest team has members; those beyond this battle's size are hidden.</summary>
    public KyBattleGuiBattleWatchHeroInfo[] m_blueTeamInfoList = [], m_redTeamInfoList = [];
    public KyBattleGuiReplayPlayerInfo m_heroDetailBlue = null!, m_heroDetailRed = null!;

    /// <summary>The rows of the icons, and how they stand for each size of a team.</summary>
    public LayoutGroup[] m_infoListRoots = [];
    public FixibleListLayoutInfo[] m_layoutInfoArray = [];

    public static KyBattleGuiBattleWatchHeroInfo[] BlueTeamInfoList => IsValid ? Instance.m_blueTeamInfoList : [];
    public static KyBattleGuiBattleWatchHeroInfo[] RedTeamInfoList => IsValid ? Instance.m_redTeamInfoList : [];

    public KyBattlePlayer? SelectedPlayer => SelectedIn(m_blueTeamInfoList) ?? SelectedIn(m_redTeamInfoList);

    private IEnumerable<KyBattleGuiBattleWatchHeroInfo> Icons => m_blueTeamInfoList.Concat(m_redTeamInfoList);

    /// <returns>0 while nobody is chosen</returns>
    public static int GetSelectedGroupId() => IsValid ? Instance.SelectedPlayer?.m_groupId ?? 0 : 0;

    /// <param name="aGroupId">0: the team that a spectator has watched last, else blue; an empty team gives way to the other</param>
    public static void SelectInitialPlayer(int aGroupId, int aGroupIndex)
    {
        if (aGroupId == 0) aGroupId = KyBattleController.IsSpectate() ? KySave.LoadBattleWatchGroupId() : Blue;
        if (aGroupId == Red && IsEmpty(RedTeamInfoList)) aGroupId = Blue;
        else if (aGroupId == Blue && IsEmpty(BlueTeamInfoList)) aGroupId = Red;
        SetSelectedPlayer(aGroupId, aGroupIndex);

        // Indices come from outside, and the camera must be on somebody.
        if (Instance.SelectedPlayer is null) Instance.SelectNeighbour(1);
    }

    public static void SetSelectedPlayer(int aGroupId, int aGroupIndex)
    {
        if (!IsValid) return;
        foreach (KyBattleGuiBattleWatchHeroInfo icon in Instance.Icons)
            icon.SetSelected(icon.GetPlayer() is { } player && player.m_groupId == aGroupId && player.GroupIndex == aGroupIndex);
    }

    public static void NotifySelected(KyBattlePlayer? aPlayer)
    {
        if (aPlayer is null) return;
        KyBattleGuiReplayPlayerInfo card = Instance.DetailOf(aPlayer.m_groupId);
        card.SetPlayer(aPlayer);
        Instance.m_heroDetailBlue.SceneObject.SetActive(card == Instance.m_heroDetailBlue && Instance.ShowsLower);
        Instance.m_heroDetailRed.SceneObject.SetActive(card == Instance.m_heroDetailRed && Instance.ShowsLower);
        KyBattleGuiBattleWatchPanel.SetSelectedPlayer(aPlayer.m_groupId, aPlayer.GroupIndex);
        SetCurrentCameraMode(false);
    }

    /// <summary>For a hero that has changed its form.</summary>
    public static void UpdateFaceIcon(int aGroupId, int aGroupIndex)
    {
        if (!IsShow()) return;
        foreach (KyBattleGuiBattleWatchHeroInfo icon in Instance.Icons) icon.UpdateFaceIcon();
        Instance.DetailOf(aGroupId).UpdateFaceIcon();
    }

    public static void DisableFixibleList() => SetMaxTeamMembers(KyMasterDataUtility.BATTLE_ROOM_TEAM_MEMBER_NUM);

    public static void SetMaxTeamMembers(int num)
    {
        if (!IsValid) return;
        foreach ((int i, KyBattleGuiBattleWatchHeroInfo icon) in BlueTeamInfoList.Index().Concat(RedTeamInfoList.Index()))
            icon.Transform.Parent!.SceneObject.SetActive(i < num);
        if (Array.Find(Instance.m_layoutInfoArray, info => info.numTeamMembers == num) is not { } layout) return;
        foreach (LayoutGroup row in Instance.m_infoListRoots) row.Spacing = layout.spacing;
    }

    private static bool IsEmpty(KyBattleGuiBattleWatchHeroInfo[] team) => Array.TrueForAll(team, static icon => icon.GetPlayer() is null);

    private static KyBattlePlayer? SelectedIn(KyBattleGuiBattleWatchHeroInfo[] team)
    {
        foreach (KyBattleGuiBattleWatchHeroInfo icon in team)
            if (icon.IsSelected()) return icon.GetPlayer();
        return null;
    }

    private KyBattleGuiReplayPlayerInfo DetailOf(int groupId) => groupId == Blue ? m_heroDetailBlue : m_heroDetailRed;

    /// <param name="way">1 or -1, among those who may be watched</param>
    private void SelectNeighbour(int way)
    {
        List<KyBattleGuiBattleWatchHeroInfo> open = [.. Icons.Where(static icon => icon.CanBeChosen)];
        if (open.Count == 0) return;
        int next = open.FindIndex(static icon => icon.IsSelected()) + way;
        open[(next + open.Count) % open.Count].SetSelected(true);
    }

    /// <summary>How far apart the icons of a team of one size stand.</summary>
    [TemplateRecord]
    public sealed class FixibleListLayoutInfo
    {
        public int numTeamMembers;
        public Vector2 spacing;
    }
}
