using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>Tells which attacks a hero's counter turns aside: those of a hero whom it can see in a circle about it.</summary>
public sealed class KyHeroActionReactCounterWork(KyHeroActionReactCounter heroAction) : KyHeroActionWork, IHeroActionReactDamageWork
{
    /// <summary>Up to this height above the hero the circle has its full size.</summary>
    private const float heightOffset = 1;

    private const float EyeAboveHead = 0.5f;

    private AttackParam attackParamCache;

    public float InvincibleTime => heroAction.InvincibleTime;
    public bool RequiresTarget => true;

    /// <summary>The last attacker had stopped time.</summary>
    public bool DamagedTimeFreeze { get; private set; }

    public Vector3 LastAttackOrigin => attackParamCache.from_pos;

    private float Radius => (heroAction.ReactableRangeFront + heroAction.ReactableRangeBack) / 2;

    /// <summary>The rushes and hooks whose hero may be far off when they strike.</summary>
    public static bool IsExtentionRange(AttackParam attackParam) =>
        (MASTER_CARD_ID)attackParam.GetSkillRecordId() is HR_ACTION54_1 or HR_ACTION05 or HR_ACTION11 or HR_ACTION24;

    /// <summary>Looks from above the head, and no farther than the reach.</summary>
    public static bool IsInSight(KyBattleObject self, KyBattleObject target, float reach)
    {
        Vector3 origin = self.Transform.Position + Vector3.UnitY * (self.Height + EyeAboveHead);
        Vector3 way = target.Transform.Position + Vector3.UnitY * (target.Height * target.Transform.LocalScale.Y / 2) - origin;
        return !Physics.RayCast(origin, way.Normalized(), out _, MathF.Min(way.Length(), reach), LayerFlag.BG);
    }

    public bool CanReact(KyBattleObject damager, AttackParam attackParam, bool weak, bool invincible)
    {
        if (!heroAction.IsChargeComplete) return false;
        KyBattleHeroControl? attacker = KyBattleUtility.ControlOf(attackParam.sender);
        if (attacker == null) return false;
        attackParamCache.Clone(ref attackParam, CloneRule.ALL_COPY);
        DamagedTimeFreeze = attacker.Rule.StopsTime && attacker.Hero.HasBuffDebuffBySkillId(SP_SKILL08);
        if (DamagedTimeFreeze && !heroAction.IsChargeCompleteVsTimeFreeze) return false;

        var row = (MASTER_CARD_ID)attackParam.GetSkillRecordId();
        if (attacker.IsDead || attacker.Hero.IsInvisible() || row is HR_ACTION04 or HR_PASSIVE04 or HR_PASSIVE37) return false;
        bool isThrownFromAfar = row is HR_ACTION55_1 or HR_ACTION55_2 or HR_ACTION55_3;
        if (isThrownFromAfar && !isValidAttackFromPosition(damager, attackParam.from_pos)) return false;
        return IsInReactableRange(damager, attacker.Hero);
    }

    public bool IsInvincible(KyBattleObject damager, AttackParam attackParam) => CanReact(damager, attackParam, false, false);
    public void ExecDamageReaction(KyBattleHeroControl target) => heroAction.ExecAction(target);
    public void FinishReact() { }

    public bool IsInReactableRange(KyBattleObject self, KyBattleObject target)
    {
        Vector3 fromCentre = target.Transform.Position - CentreOf(self), fromSelf = target.Transform.Position - self.Transform.Position;
        float above = fromSelf.Y;
        fromCentre.Y = above - Math.Clamp(above, 0, heightOffset);
        if (fromCentre.Length() <= Radius && (above > heightOffset || CheckRaycast(self, target))) return true;
        return IsExtentionRange(attackParamCache) && (fromSelf with { Y = 0 }).Length() <= heroAction.ReactableRadiusBlitz
            && above <= self.Height + heightOffset && CheckRaycast(self, target);
    }

    public bool isValidAttackFromPosition(KyBattleObject self, Vector3 from) => Vector3.Distance(from, CentreOf(self)) <= Radius;

    public bool CheckRaycast(KyBattleObject self, KyBattleObject target) => IsInSight(self, target, heroAction.ReactableRangeFront);

    private Vector3 CentreOf(KyBattleObject self) =>
        self.Transform.Position + self.Transform.Forward * (Radius - heroAction.ReactableRangeBack);
}
