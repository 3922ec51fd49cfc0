/*
 * Each call of UpdateTargetUI picks the target to mark, shows or hides the ring, and eases radius
 * and offset towards the hero's current attack range. SetSearchArea then writes both numbers to
 * the attack collider and to the marker, which keeps the picture and the search in step. The
 * marker's own radius and offset are the memory of the easing, so without a marker UpdateTargetUI
 * changes neither.
 */
using TargetType = Vandrix.TargetPointer.TargetType;

namespace Vandrix;

// Feeds the marks under the hero. The ring that the player sees is the very area in which targets are found.
public partial class KyBattleHeroControl
{
    private const float SearchAreaEasing = 8;

    /// <summary>
    /// The flags add up: with two of them set, clearing one leaves the ring hidden until the other
    /// is cleared too.
    /// </summary>
    public bool IsHideTargetUIFlag() => m_hideTargetUIFlag != HideTargetUIFlag.None;
    public void SetHideTargetUIFlag(HideTargetUIFlag aFlag) => m_hideTargetUIFlag |= aFlag;
    public void ResetHideTargetUIFlag(HideTargetUIFlag aFlag) => m_hideTargetUIFlag &= ~aFlag;

    protected virtual void UpdateTargetUI()
    {
        if (m_targetUi == null) return;
        m_targetUi.SetIsEnemyInSearchArea(Targets.Forecast != null || (TargetObj != null && Targets.HasAttackTargets));
        var (target, type) = MarkedTarget();
        m_targetUi.SetTarget(target, target != null ? target.Radius : 0, type);
        // The two are equal just when the ring is in the wrong state, so the call is made on a
        // change only.
        if (m_targetUi.IsEnableSearchAreaUI == IsHideTargetUIFlag()) m_targetUi.EnableSearchAreaUI(!IsHideTargetUIFlag());

        // A dash has no reach until CheckDashAttackThreshhold holds; before that the ring shrinks
        // towards 0.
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
        if (SpecialSkillTargetObj != null) return (SpecialSkillTargetObj, TargetType.Skill);
        if (SkillTargetObj != null) return (SkillTargetObj, TargetType.Skill);
        // Under AI, a target still too far off ends the choice with no mark; lands and forecasts
        // are not tried in its place.
        if (TargetObj != null) return IsEnableAI && !IsClosingIn(TargetObj) ? default : (TargetObj, TargetType.Normal);
        if (EnteredCapturingLand != null) return (EnteredCapturingLand, TargetType.Normal);
        return (Targets.Forecast != null ? Targets.Forecast : OtherTarget, TargetType.Normal);
    }

    private bool AimsAtManualPlayer() =>
        KyBattleController.IsManualPlayer(TargetObj) || KyBattleController.IsManualPlayer(SkillTargetObj)
        || KyBattleController.IsManualPlayer(Targets.Forecast);

    private bool IsClosingIn(KyBattleObject target) =>
        Flat(target.Transform.Position - Position).Length()
        < GetAttackRangeAfterBuff() * HeroRecord.at_area_active * BattleParam.AI_TARGET_UI_RANGE_RATIO;
}
