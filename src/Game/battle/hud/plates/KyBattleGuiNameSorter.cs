/*
 * Holds the registered plates and gives them their drawing order. AfterFrameStep adds up game time
 * while a battle runs and the quality level allows it; when the interval is full it drops null
 * plates and calls Sort. Sort writes the order both into each plate's index and into the sibling
 * order. The static methods do nothing while there is no valid instance.
 */
namespace Vandrix;

/// <summary>
/// Every two seconds puts the plates over heroes and lands in order, so that nearer ones cover farther ones, and nothing those that count most.
/// </summary>
public sealed class KyBattleGuiNameSorter : Singleton<KyBattleGuiNameSorter>
{
    private const float INTERVAL_UPDATE_SORT = 2;

    private readonly List<KyBattleGuiNameBase> m_sortObjectList = [], m_farthestFirst = [];
    private float m_elapsedTime;

    public static void RegistSortObject(KyBattleGuiNameBase? aSortObject)
    {
        if (IsValid && aSortObject != null) Instance.m_sortObjectList.Add(aSortObject);
    }

    public static void UnregisterSortObject(KyBattleGuiNameBase? aSortObject)
    {
        if (IsValid) Instance.m_sortObjectList.Remove(aSortObject!);
    }

    public static void ForceSort()
    {
        // Only fills the timer; the sorting itself waits for the next AfterFrameStep that passes
        // its checks.
        if (IsValid) Instance.m_elapsedTime = INTERVAL_UPDATE_SORT;
    }

    /// <summary>Closes the gaps between the plates' indices.</summary>
    public static void ResetSortIndex()
    {
        if (!IsValid) return;
        int index = 0;
        foreach (KyBattleGuiNameBase plate in Instance.m_sortObjectList.OrderBy(static plate => plate.GetSortIndex()))
            plate.SetSortIndex(index++);
    }

    protected override void AfterFrameStep()
    {
        if (!KyConfigParam.IsEnableQualityLevel(KyConfigQualityLevelDefine.ENABLE_GUI_PLAYER_NAME_SORT)
            || !KyBattleUtility.IsBattleRunning()) return;
        m_elapsedTime += KyTimer.GetTimer(TIMER.GAME).deltaTime;
        if (m_elapsedTime < INTERVAL_UPDATE_SORT) return;
        m_elapsedTime = 0;
        m_sortObjectList.RemoveAll(static plate => plate == null);
        if (m_sortObjectList.Count >= 2) Sort();
    }

    /// <summary>
    /// Rank decides first, and depth only between equals: the smaller depth is nearer.
    /// </summary>
    private static bool LiesOver(KyBattleGuiNameBase one, KyBattleGuiNameBase other) =>
        one.Rank == other.Rank ? one.GetSortPosZ() < other.GetSortPosZ() : one.Rank > other.Rank;

    /// <summary>At equal depth the one registered later lies on top.</summary>
    private void Sort()
    {
        m_farthestFirst.Clear();
        foreach (KyBattleGuiNameBase plate in m_sortObjectList)
        {
            // Searches from the near end for the plate's place. At equal rank, depths 5, 9, 7 grow
            // as [5], [9, 5], [9, 7, 5].
            int at = m_farthestFirst.Count;
            while (at > 0 && LiesOver(m_farthestFirst[at - 1], plate)) at--;
            m_farthestFirst.Insert(at, plate);
        }
        for (int i = 0; i < m_farthestFirst.Count; i++)
        {
            m_farthestFirst[i].SetSortIndex(i);
            // Going from farthest to nearest, each plate moves behind the earlier ones in the
            // sibling list, so the nearest ends last and is drawn on top.
            m_farthestFirst[i].Transform.SetAsLastSibling();
        }
    }
}
