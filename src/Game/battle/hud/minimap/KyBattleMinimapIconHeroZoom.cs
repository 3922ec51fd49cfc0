/*
 * Adds life and skill gauges to the hero's mark: SetInfoHero tints them once in the team's
 * colours, and each UpdatePosition lets the base place or hide the mark, then refills them.
 */
namespace Vandrix;

/// <summary>A hero on the watcher's large map, with its life and its special's gauge.</summary>
public sealed class KyBattleMinimapIconHeroZoom : KyBattleMinimapIconHero
{
    public Image? m_imgSkillGaugeBase, m_imgSkillGauge, m_imgHpGauge;

    public override void SetInfoHero(structure.Player aPlayer, KyBattleObject aTarget, float aInitialRotY)
    {
        base.SetInfoHero(aPlayer, aTarget, aInitialRotY);
        Transform.SetAngle(-aInitialRotY);
        if (m_imgHpGauge != null) m_imgHpGauge.Color = KyBattleUtility.GetTeamColor(aPlayer.groupId);
        if (m_imgSkillGauge != null) m_imgSkillGauge.Color = KyBattleUtility.GetTeamColor(aPlayer.groupId);
        if (m_imgSkillGaugeBase != null) m_imgSkillGaugeBase.Color = KyBattleUtility.GetTeamUINameColor(aPlayer.groupId);
    }

    public override void UpdatePosition(in KyBattleMinimap.pivot aPivot, float dt, float aMapRot)
    {
        base.UpdatePosition(aPivot, dt, aMapRot);
        // The base has already hidden a mark without a target. One that is only dead or invisible
        // passes here, and its gauges are still refilled while it is hidden.
        if (m_targetObj == null) return;
        if (m_imgHpGauge != null) m_imgHpGauge.FillAmount = m_targetObj.GetRatioHp();
        if (m_imgSkillGauge != null && KyBattlePlayerManager.GetBattlePlayerByUserId(m_targetObj.Id) is { } player)
            m_imgSkillGauge.FillAmount = player.m_battlePlayerSkillGauge.GetFillRatio();
    }
}
