namespace Vandrix;

/// <summary>
/// Stirs up a whirl ahead that draws enemies to its middle and hurts them. Every client places it from the time of the hold.
/// </summary>
public sealed class KyHeroActionAreaPullAttack(KySkillParamGrowth skillParamGrowth)
    : GrowingThrow(skillParamGrowth.Skill01Param01, skillParamGrowth.Skill01Param02)
{
    /// <summary>How high the middle of the whirl's volume lies, and its scale in height.</summary>
    private const float FieldLift = 1, FieldHeightScale = 1.5f;

    public override bool IsChargeComplete => base.IsChargeComplete && ReachesTarget;

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        CancelInternal();
        if (totalElapsedTime < chargeTime) return;
        UpdateDistanceToTarget(totalElapsedTime);
        Vector3 target = Ahead(currentDistanceToTarget);
        RunAttack(Position, target);
        if (TryGetApplyPosition(target, out Vector3 ground)) createPullEffect(ground);
    }

    private void createPullEffect(Vector3 targetPosition)
    {
        Vector3 middle = targetPosition + Vector3.UnitY * FieldLift;
        float width = 2 * skillParamGrowth.Skill03Param02;
        SceneObject? whirl = SkillFx.At(targetPosition, Quaternion.Identity, "fx_yk00_HA_pull");
        SceneObject? volume =
            KyBattleFactory.CreateEffect("fx_yk00_HA_99", middle, Quaternion.Identity, new Vector3(width, FieldHeightScale, width));

        var field = volume.Part<KyBattleSkillPullField>();
        if (field != null)
        {
            field.Begin(middle, 2 * Hero.Height, Hero.GroupId, skillParamGrowth, PULL_PRIORITY.HERO_ACTION,
                isCustomCollider: true, isIgnoreCounterMuteki: true);
            field.SetCanCapture(false);
        }
        var bullet = volume.Part<KyBattleSkillBullet>();
        if (bullet != null) bullet.Setup(heroControl, skillParamGrowth, null, 0, 0);

        whirl.EndAfter(skillParamGrowth.Skill01Param03);
        volume.EndAfter(skillParamGrowth.Skill01Param03);
        whirl.DressFor(heroControl);
    }
}
