using TargetType = Vandrix.TargetPointer.TargetType;

namespace Vandrix;

// Feeds the marks under the hero. The ring that the player sees is the very area in which targets are found.
public partial class KyBattleHeroControl
{
    private const float SearchAreaEasing = 8;

    public bool IsHideTargetUIFlag() => m_hideTargetUIFlag != HideTargetUIFlag.None;
    public void SetHideTargetUIFlag(HideTargetUIFlag aFlag) => m_hideTargetUIFlag |= aFlag;
    public void ResetHideTargetUIFlag(HideTargetUIFlag aFlag) => m_hideTargetUIFlag &= ~aFlag;

    protected virtual void UpdateTargetUI()
    {
        if (m_targetUi == null) return;
        m_targetUi.SetIsEnemyInSearchArea(m_forecastTargetObj != null || (m_targetObj != null && m_attackTargetList.Count > 0));
        var (target, type) = MarkedTarget();
        m_targetUi.SetTarget(target, target != null ? target.Radius : 0, type);
        if (m_targetUi.IsEnableSearchAreaUI == IsHideTargetUIFlag()) m_targetUi.EnableSearchAreaUI(!IsHideTargetUIFlag());

        var (radius, offset) = m_hero.IsDashing()
            ? (CheckDashAttackThreshhold() ? HeroRecord.dash_at_length : 0, 0)
            : GetAttackRangeInfo();
        float dt = KyGameTimer.System.unscaledDeltaTime;
        radius = KyGameUtility.CalcInterpolation(m_targetUi.SearchRangeAreaUIRadius, radius, SearchAreaEasing, dt);
        offset = KyGameUtility.CalcInterpolation(m_targetUi.SearchRangeAreaUIOffset, offset, SearchAreaEasing, dt);
        SetSearchArea(radius, offset, GiantAttackRangeRatio);
    }

    private void SetSearchArea(float radius, float offset, float sizeRatio)
    {
        m_colliderAttack.Radius = radius;
        m_attackAreaTrans.LocalPosition = new Vector3(0, 0, offset * m_attackAreaTrans.LocalScale.Z);
        if (m_targetUi != null) m_targetUi.SetSearchRangeUISize(radius, offset, sizeRatio);
    }

    private (KyBattleObject? Target, TargetType Type) MarkedTarget()
    {
        if (m_hero.Hp < 1 || !(IsManual || AimsAtManualPlayer())) return default;
        if (m_specialSkillTarget != null) return (m_specialSkillTarget, TargetType.Skill);
        if (m_skillTarget != null) return (m_skillTarget, TargetType.Skill);
        if (m_targetObj != null) return IsEnableAI && !IsClosingIn(m_targetObj) ? default : (m_targetObj, TargetType.Normal);
        if (EnteredCapturingLand != null) return (EnteredCapturingLand, TargetType.Normal);
        return (m_forecastTargetObj != null ? m_forecastTargetObj : m_OtherTargetObj, TargetType.Normal);
    }

    private bool AimsAtManualPlayer() =>
        KyBattleController.IsManualPlayer(m_targetObj) || KyBattleController.IsManualPlayer(m_skillTarget)
        || KyBattleController.IsManualPlayer(m_forecastTargetObj);

    private bool IsClosingIn(KyBattleObject target) =>
        Flat(target.Transform.Position - Position).Length()
        < GetAttackRangeAfterBuff() * HeroRecord.at_area_active * BattleParam.AI_TARGET_UI_RANGE_RATIO;
}
