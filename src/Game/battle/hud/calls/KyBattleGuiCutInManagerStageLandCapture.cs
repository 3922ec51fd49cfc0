/*
 * Compares, in each frame once the stage is ready, every land's m_completeGroupId with the group
 * noted in its CStagelandInfo, and announces a difference through _play with the hero who captured
 * last. The list is filled as soon as the lands can be had.
 */
namespace Vandrix;

/// <summary>Watches the lands and announces each that has changed hands.</summary>
public sealed class KyBattleGuiCutInManagerStageLandCapture : KyBattleGuiCutInManagerBase<KyBattleGuiCutInManagerStageLandCapture>
{
    public Color m_colShadowBlue, m_colNameWindowBlue, m_colShadowRed, m_colNameWindowRed;
    private readonly List<CStagelandInfo> m_stageLandInfoList = [];

    public static Color GetColorShadow(KyBattlePlayer aPlayer) =>
        IsValid ? ColorOf(aPlayer, Instance.m_colShadowBlue, Instance.m_colShadowRed) : Color.White;

    public static Color GetColorNameWindow(KyBattlePlayer aPlayer) =>
        IsValid ? ColorOf(aPlayer, Instance.m_colNameWindowBlue, Instance.m_colNameWindowRed) : Color.White;

    protected override void FrameStep()
    {
        if (!KyBattleController.IsReadyStage()) return;
        if (m_stageLandInfoList.Count == 0 && KyBattleController.GetAllLandPoint() is { } lands)
            foreach (KyStageLand land in lands) m_stageLandInfoList.Add(new CStagelandInfo(land));
        foreach (CStagelandInfo info in m_stageLandInfoList)
        {
            KyStageLand land = info.StageLandLink;
            // Without a capturing hero the old group stays noted, so a change that still stands is
            // announced once the hero is known.
            if ((int)land.m_completeGroupId == info.LastGroupId || land.m_lastCapturedHeroLink == null) continue;
            _play(land.m_lastCapturedHeroLink.BattlePlayer, HeroCutInType.Normal, land);
            info.LastGroupId = (int)land.m_completeGroupId;
        }
    }

    private sealed class CStagelandInfo(KyStageLand land)
    {
        public readonly KyStageLand StageLandLink = land;
        /// <summary>
        /// Starts with the present owner, so lands already held when the watch begins are not
        /// announced.
        /// </summary>
        public int LastGroupId = (int)land.m_completeGroupId;
    }
}
