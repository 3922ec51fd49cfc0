/*
 * Gives other code one place to ask about and change the hero's targets. Most members pass
 * straight on to Targets for the attack target, Aim for the card and special aims, and Search for
 * candidates, so the state lives there and not here. What is worked out here are a few target
 * tests, the nearest enemy ahead and the attack range after buffs, from which GetAttackRangeInfo
 * derives the search circle.
 */
namespace Vandrix;

// Whom the hero has to do with: asked and told by others, decided by the topics of this folder.
public partial class KyBattleHeroControl
{
    internal const float HeightTolerance = 0.05f;

    public KyBattleObject? TargetObj => Targets.Current;
    public Vector3 TargetPos => Targets.Place;
    /// <summary>
    /// Reading gives the stored object, but assigning runs Targets.Mark.
    /// </summary>
    public KyBattleObject? OtherTarget { get => Targets.OtherTarget; set => Targets.Mark(value); }
    public KyBattleObject? SkillTargetObj => Aim.CardTarget;
    public KyBattleObject? SpecialSkillTargetObj => Aim.SpecialTarget;
    public KyBattleObject? LastSpecialSkillTargetObj => Aim.LastSpecialTarget;
    public bool IsRequiredSyncSkillTargetObj => Aim.IsRequiredSyncSkillTargetObj;
    public bool PrepareSpecialSkill => Aim.IsAimingSpecial;

    public void SetTarget(Vector3 aPos, KyBattleObject? aObj, bool aIsDush, bool aSyncDash) =>
        Targets.SetTarget(aPos, aObj, aIsDush, aSyncDash);
    public void SetEffectTarget(KyBattleObject? aObj) => Targets.SetEffectTarget(aObj);
    public void RemoveAttackTarget(KyBattleObject aTarget) => Targets.RemoveAttackTarget(aTarget);
    public void SetSkillTargetObj(KyBattleObject? aObj, bool isRequiredSync) => Aim.SetSkillTargetObj(aObj, isRequiredSync);
    public void PrepareSkill(int slot) => Aim.PrepareSkill(slot);
    public void AbortSkill(int slot) => Aim.AbortSkill(slot);
    /// <summary>
    /// Preparing and aborting the special are one call with opposite flags; cards are told apart by
    /// slot instead.
    /// </summary>
    public void PrepareSpecial() => Aim.AimSpecial(true);
    public void AbortSpecial() => Aim.AimSpecial(false);

    /// <summary>
    /// Whatever is not a KyBattleHero yields true, so lands are removed along with hidden, dying
    /// and home-running heroes.
    /// </summary>
    public static bool IsRemoveToTargetList(KyBattleObject target) =>
        target.IsHide() || target is not KyBattleHero hero || hero.IsDeading() || HeroAim.IsRunningHome(hero);

    /// <summary>
    /// Null passes as valid, so callers must not take true to mean that there is a target.
    /// </summary>
    public static bool IsValidBersekModeTarget(KyBattleObject? target) =>
        target == null || !(target.IsInvisible() || HeroAim.IsRunningHome(target));

    /// <summary>Whether nothing of the stage stands between the hero and a target within a range.</summary>
    public bool CheckRaycastTarget(KyBattleObject aTarget, float aRange, float heightRatio = 0.5f, float ignoreStepHeight = 0) =>
        KyBattleUtility.CheckRaycastTarget(m_hero, aTarget, aRange, LayerFlag.BG, heightRatio, ignoreStepHeight);

    /// <summary>Between vanishing and appearing in its own warp.</summary>
    public bool IsHeroInWarpProcess() =>
        Rule.IsIn(Rule.Vanishes & Deeds.ActionAfter)
        && m_hero.HeroAnimation.FindTransform("Character1_Hips") is var hips && hips != null && hips.LocalScale == Vector3.Zero;

    public bool CheckSkillTargetMatching(KyBattleObject target, KySkillParamGrowth parameters) =>
        Search.CheckSkillTargetMatching(target, parameters);

    /// <inheritdoc cref="HeroSearch.GetNearestSkillRangeObject"/>
    public KyBattleObject? GetNearestSkillRangeObject(KySkillParamGrowth parameters, List<KyBattleObject> list, float angleLimit) =>
        Search.GetNearestSkillRangeObject(parameters, list, angleLimit);

    /// <summary>The nearest living enemy ahead.</summary>
    public virtual KyBattleObject? GetNearTargetObject()
    {
        KyBattleObject? nearest = null;
        float radius = KyMasterDataAll.GetRequired(vdx_Param_All_ID.HR_SEARCH_AREA).param1;
        foreach (KyBattleObject obj in Search.GetArroundRangeTargetObject(radius))
        {
            // Only the sign matters, so the offset need not be normalised. An enemy exactly to the
            // side gives 0 and is left out.
            bool isAhead = Vector3.Dot(Transform.Forward, obj.Transform.Position - Position) > 0;
            if (!isAhead || !IsLivingHero(obj) || obj.GroupId == m_hero.GroupId) continue;
            // On equal distance the first one found stays. Walls are not considered, and null
            // comes back if nobody qualifies.
            if (nearest == null || DistanceTo(obj) < DistanceTo(nearest)) nearest = obj;
        }
        return nearest;
    }

    public float GetAttackRangeAfterBuff()
    {
        float range = HeroReal.TotalAttackRangeRatio;
        // Before the hero object exists there are no buffs to read, so the plain ratio is
        // returned.
        if (m_hero == null) return range;
        List<KyBattleObjectBuffDebuff> buffs = m_hero.GetBuffDebuffList();
        // Null means that no such buff was found, which is different from a buff that sets 0. The
        // largest Param2 wins: 1.5 and 2 give 2.
        float? changed = null;
        foreach (KyBattleObjectBuffDebuff buff in buffs)
            if (buff.Effect == MASTER_CARD_ID.SKILL_CHANGE_ATTACK_RANGE) changed = MathF.Max(changed ?? 0, buff.Param2);
        // A replacing buff takes the place of the base range and also shuts out the AttackRange
        // buffs, which count only without one.
        return changed ?? KyBattleUtility.CalcBuffDebuffParam(range, buffs, EBuffDebuffPotencyType.AttackRange);
    }

    /// <summary>The circle in which normal attacks find their targets, and how far ahead of the hero its centre lies.</summary>
    public (float Radius, float Offset) GetAttackRangeInfo()
    {
        float range = GetAttackRangeAfterBuff(), share = HeroRecord.at_area_search;
        // Example with range 10, share 0.8 and offset rate 0.5: reach is 8 and cut 5, lowered by 8
        // * 0.2 to 3.4. That gives a radius of 4.6 and an offset of 4. With share 1 the cut stays
        // 5, so radius and offset are both 5 and the circle's front edge lies at the full range of
        // 10.
        float reach = range * share, cut = range * m_attackAreaOffsetRate;
        if (MathF.Abs(share) < 1) cut = MathF.Max(0, cut - reach * (1 - MathF.Abs(share)));
        // The radius is kept from going below zero when the cut exceeds the reach.
        return (MathF.Max(0, reach - cut), reach * m_attackAreaOffsetRate);
    }
}
