namespace Vandrix;

// The lands, and who wins by them.
public partial class KyStage
{
    /// <summary>Metres a second, for all its lands.</summary>
    public float m_minAreaUpSpeed = 0.1f, m_maxAreaUpSpeed = 1, m_minAreaDownSpeed = 1, m_maxAreaDownSpeed = 1;

    /// <summary>For how many a hero counts who captures fast.</summary>
    public float m_fastCaptureRate = 1.5f;

    private readonly List<KyStageLand> m_LandList = [], m_landsInReach = [];
    private readonly Dictionary<int, KyStageLand> m_LandDic = [];

    /// <summary>Where computer players go.</summary>
    public List<KyStageLand> LandsInReach => m_landsInReach;

    public List<KyStageLand> GetLandPointList() => m_LandList;
    public KyStageLand? GetLandPoint(int aLandId) => m_LandDic.GetValueOrDefault(aLandId);

    /// <summary>The lands below the root become the stage's. It is shown as the old one was, and hidden lands are not found.</summary>
    public void SetupLandPoints(SceneObject? aRoot, bool aIsInitFx)
    {
        if (aRoot == null) return;
        bool isShown = m_LandPoints == null || m_LandPoints.ActiveSelf;
        if (m_LandPoints != aRoot) DisableAllLand();
        m_LandPoints = aRoot;
        aRoot.SetActive(isShown);

        KyStageLand[] lands = aRoot.GetComponentsInChildren<KyStageLand>();
        m_LandDic.Clear();
        m_LandList.Clear();
        foreach (KyStageLand land in lands)
        {
            m_LandDic.Add(land.LandId, land);
            (land.MinAreaUpSpeed, land.MaxAreaUpSpeed) = (m_minAreaUpSpeed, m_maxAreaUpSpeed);
            (land.MinAreaDownSpeed, land.MaxAreaDownSpeed) = (m_minAreaDownSpeed, m_maxAreaDownSpeed);
            land.FastCaptureRate = m_fastCaptureRate;
            m_LandList.Add(land);
        }
        m_landsInReach.Clear();
        m_landsInReach.AddRange(m_LandList);
        if (aIsInitFx && isShown) Dress(lands);
    }

    /// <summary>On a stage that a player has built, a land can lie where no way leads from the teams' starts.</summary>
    public void FindLandsInReach()
    {
        var path = new NavPath();
        m_landsInReach.RemoveAll(land => !IsReachedFrom(EGroupId.Blue, land) && !IsReachedFrom(EGroupId.Red, land));

        bool IsReachedFrom(EGroupId team, KyStageLand land)
        {
            Transform? start = GetRespawnPoint((int)team, 1);
            return start != null
                && KyAIUtility.WayWithin(start.Position, land.Transform.Position, float.MaxValue, path, areaMask: -1) is not null;
        }
    }

    public void EnableAllLand()
    {
        if (m_LandPoints == null) return;
        m_LandPoints.SetActive(true);
        Dress(m_LandPoints.GetComponentsInChildren<KyStageLand>());
    }

    public void DisableAllLand() => YbUtility.SetIsSceneObjectActive(m_LandPoints, false);

    public int GetCapturedLandNum(int aGroupId)
    {
        int count = 0;
        foreach (KyStageLand land in m_LandList)
            if (land.GroupId == aGroupId) count++;
        return count;
    }

    /// <summary>The group holds every land; so it does on a stage that has none.</summary>
    public bool IsAllLandDestroyed(int aGroupId) => GetCapturedLandNum(aGroupId) == m_LandList.Count;

    /// <summary>The team with more lands; none when they have as many.</summary>
    public int CalcWinnerGroup()
    {
        int lead = GetCapturedLandNum((int)EGroupId.Blue) - GetCapturedLandNum((int)EGroupId.Red);
        return (int)(lead == 0 ? EGroupId.None : lead > 0 ? EGroupId.Blue : EGroupId.Red);
    }

    /// <param name="aGroupId">whose; 0 for anybody's</param>
    public KyStageLand? GetNearestLand(Vector3 aPos, int aGroupId) => Nearest(aPos, aGroupId, orContested: false);

    /// <summary>The same, or any land that is being taken.</summary>
    public KyStageLand? GetNearestDangerLand(Vector3 aPos, int aGroupId) => Nearest(aPos, aGroupId, orContested: true);

    public void GetEnteredBattleObjectArea(KyBattleObject? aObj, List<KyStageLand> aBuffer)
    {
        aBuffer.Clear();
        foreach (KyStageLand land in m_LandList)
            if (land.IsIn(aObj)) aBuffer.Add(land);
    }

    public bool IsEnteredBattleObjectArea(KyBattleObject? aObj)
    {
        foreach (KyStageLand land in m_LandList)
            if (land.IsIn(aObj)) return true;
        return false;
    }

    private static void Dress(KyStageLand[] lands)
    {
        if (KyStageLandFxManager.IsValid) KyStageLandFxManager.Instance.InitLandFx(lands);
    }

    private KyStageLand? Nearest(Vector3 place, int group, bool orContested)
    {
        KyStageLand? nearest = null;
        float least = float.MaxValue;
        foreach (KyStageLand land in m_LandList)
        {
            bool counts = group == 0 || land.GroupId == group || (orContested && land.IsCapturingArea);
            float distance = Vector3.DistanceSquared(land.Transform.Position, place);
            if (counts && distance < least) (nearest, least) = (land, distance);
        }
        return nearest;
    }
}
