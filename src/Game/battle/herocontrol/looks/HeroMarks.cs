/*
 * Keeps the ring under the hero, the target pointer and the attack collider in step.
 * UpdateTargetUI picks what to mark, shows or hides the ring and eases its radius and offset
 * towards the present range. SetSearchArea then writes the same radius and offset to collider and
 * ring, so what is seen and what is hit stay alike.
 */
using static Vandrix.KyBattleHeroControl;
using TargetType = Vandrix.TargetPointer.TargetType;

namespace Vandrix;

/// <summary>The marks under the hero. The ring that the player sees is the very area in which targets are found.</summary>
public sealed class HeroMarks(KyBattleHeroControl control) : HeroTopic(control)
{
    private const float SearchAreaEasing = 8;

    /// <summary>
    /// Holds several reasons to hide at once. If two flags are set and one is reset, the ring stays
    /// hidden until the other is reset too.
    /// </summary>
    private HideTargetUIFlag m_hideTargetUIFlag;

    public bool IsHideTargetUIFlag() => m_hideTargetUIFlag != HideTargetUIFlag.None;
    public void SetHideTargetUIFlag(HideTargetUIFlag aFlag) => m_hideTargetUIFlag |= aFlag;
    public void ResetHideTargetUIFlag(HideTargetUIFlag aFlag) => m_hideTargetUIFlag &= ~aFlag;

    public void UpdateTargetUI()
    {
        KyBattleHeroTargetUI? marker = Control.TargetUI;
        // Without a marker the collider is not resized here either, since the easing starts from
        // the marker's present size.
        if (marker == null) return;
        marker.SetIsEnemyInSearchArea(
            Control.Targets.Forecast != null || (Control.TargetObj != null && Control.Targets.HasAttackTargets));
        var (target, type) = MarkedTarget();
        marker.SetTarget(target, target != null ? target.Radius : 0, type);
        // Equal values mean a mismatch: enabled and to be hidden, or disabled and to be shown.
        // Only then is the ring switched, not on each update.
        if (marker.IsEnableSearchAreaUI == IsHideTargetUIFlag()) marker.EnableSearchAreaUI(!IsHideTargetUIFlag());

        // In a dash the area shrinks towards radius 0 until the threshold for a dash attack is
        // reached.
        var (radius, offset) = Hero.IsDashing()
            ? (Control.CheckDashAttackThreshhold() ? Control.HeroRecord.dash_at_length : 0, 0)
            : Control.GetAttackRangeInfo();
        // Unscaled time lets the ring go on easing while game time is slowed or stopped.
        float dt = KyGameTimer.System.unscaledDeltaTime;
        radius = KyGameUtility.CalcInterpolation(marker.SearchRangeAreaUIRadius, radius, SearchAreaEasing, dt);
        offset = KyGameUtility.CalcInterpolation(marker.SearchRangeAreaUIOffset, offset, SearchAreaEasing, dt);
        SetSearchArea(radius, offset, Control.GiantAttackRangeRatio);
    }

    public void SetSearchArea(float radius, float offset, float sizeRatio)
    {
        Control.m_colliderAttack.Radius = radius;
        Transform area = Control.m_colliderAttack.Transform;
        // The offset is stretched by the area's own scale: offset 2 at a Z scale of 1.5 puts it 3
        // ahead.
        area.LocalPosition = new Vector3(0, 0, offset * area.LocalScale.Z);
        if (Control.TargetUI != null) Control.TargetUI.SetSearchRangeUISize(radius, offset, sizeRatio);
    }

    /// <summary>
    /// The order is the priority: special, skill, normal target, land being captured, then forecast
    /// or other target. A dead hero marks nothing, nor does one that neither is played by hand nor
    /// aims at someone who is.
    /// </summary>
    private (KyBattleObject? Target, TargetType Type) MarkedTarget()
    {
        if (Hero.Hp < 1 || !(KyBattleController.IsManualPlayer(Control) || AimsAtManualPlayer())) return default;
        if (Control.SpecialSkillTargetObj != null) return (Control.SpecialSkillTargetObj, TargetType.Skill);
        if (Control.SkillTargetObj != null) return (Control.SkillTargetObj, TargetType.Skill);
        if (Control.TargetObj != null)
            return Control.IsEnableAI && !IsClosingIn(Control.TargetObj) ? default : (Control.TargetObj, TargetType.Normal);
        if (Control.EnteredCapturingLand != null) return (Control.EnteredCapturingLand, TargetType.Normal);
        return (Control.Targets.Forecast != null ? Control.Targets.Forecast : Control.OtherTarget, TargetType.Normal);
    }

    private bool AimsAtManualPlayer() =>
        KyBattleController.IsManualPlayer(Control.TargetObj) || KyBattleController.IsManualPlayer(Control.SkillTargetObj)
        || KyBattleController.IsManualPlayer(Control.Targets.Forecast);

    /// <summary>
    /// The limit is a product: range 5, at_area_active 1.2 and ratio 1.5 make 9, and a target at
    /// exactly 9 is not yet marked.
    /// </summary>
    private bool IsClosingIn(KyBattleObject target) =>
        Flat(target.Transform.Position - Position).Length()
        < Control.GetAttackRangeAfterBuff() * Control.HeroRecord.at_area_active * KyBattleParam.Instance.AI_TARGET_UI_RANGE_RATIO;
}
