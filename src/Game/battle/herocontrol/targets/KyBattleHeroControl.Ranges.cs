/*
 * Answers which objects stand within a radius or a skill's area, and works out how far the hero's
 * normal attacks reach. Skill queries go from GetSkillAttackRangeObject to
 * GetSkillRangeTargetObject, which either collects players or lands directly or builds a capsule
 * with CapsuleOf and sweeps it upward. GetNearTargetObject uses the same buffers through
 * GetArroundRangeTargetObject, so it too overwrites an earlier answer. HeroSearch applies the same
 * area rules to buffers of its own, so a rule has to be changed in both places to keep them alike.
 */
using battle;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// Who stands within a range. All answers come in one list, which the next question overwrites.
public partial class KyBattleHeroControl
{
    /// <summary>
    /// Limits the sweep to these two layers; lands come in through AddWholeStageTargets instead.
    /// </summary>
    private const int BodyLayers = LayerFlag.BattleObj | LayerFlag.MovableObj;
    /// <summary>
    /// Slack at both ends of a custom height, so an object standing exactly on the edge is not lost
    /// to rounding.
    /// </summary>
    private const float HeightTolerance = 0.05f;

    /// <summary>What the rough form of a skill's area covers: a fan counts as its whole circle here.</summary>
    /// <param name="forward">turned to the hero's target, if there is one and the search is not all around</param>
    /// <param name="customHeight">below 0: the hero's own height</param>
    public List<KyBattleObject> GetSkillRangeTargetObject(
        KySkillParamGrowth parameters, ref Vector3 forward, int target, bool isArround = false, bool includeMuteki = false,
        bool isCheckHeight = true, float customHeight = -1, Pivot pivot = Pivot.Bottom, float offset = 0, float rangeScale = 1,
        bool ignoreInvisible = false, float customForwardOffset = 0)
    {
        List<KyBattleObject> found = m_arroundRangeTargetListBuffer;
        // Cleared before the early returns, so these give an empty list and not the previous
        // answer.
        found.Clear();
        KyMasterDataCardSkillRecord record = parameters.SkillParamLink!;
        if (target == (int)MASTER_CARD_ID.TARGET_ME || record.effect_type != (int)MASTER_CARD_ID.FROM_HERO) return found;
        // A shape handled here skips the sweep and with it the muteki and height checks.
        if (AddWholeStageTargets((MASTER_HERO_ID)record.area_shape, ignoreInvisible)) return found;

        float height = (customHeight >= 0 ? customHeight : m_hero.Height) * Transform.LocalScale.Y;
        // Sinks the area so that its top, centre or bottom meets the hero's position plus offset:
        // at height 4 by 4, 2 or 0.
        float sink = pivot switch { Pivot.Top => height, Pivot.Center => height / 2, _ => 0 };
        Vector3 bottom = Position + Vector3.UnitY * (offset - sink);
        // Measured flat, so a target above the hero does not tilt the area. The new direction also
        // goes back through the ref parameter.
        if (!isArround && Flat(PositionOf(m_targetObj) - Position) is var toTarget && toTarget != Vector3.Zero)
            forward = toTarget.Normalized();
        // For a search all around, neither forward nor the recorded shape matters for the capsule.
        var (end0, end1, radius) = isArround
            ? (bottom, bottom + Vector3.UnitY * height, parameters.AreaRange * rangeScale)
            : CapsuleOf(parameters, bottom, height, forward, rangeScale, customForwardOffset);

        foreach (RayHit hit in SweepUp(end0, end1, radius, height))
        {
            KyBattleObject? obj = hit.Collider.GetComponent<KyBattleObject>();
            if (obj == null || (ignoreInvisible && obj.IsInvisible())) continue;
            // Foes that are muteki are skipped unless asked for; the hero's own side is not
            // tested.
            if (!includeMuteki && obj.GroupId != m_hero.GroupId && obj.IsMuteki(true)) continue;
            float y = obj.Transform.Position.Y;
            bool isBetweenEnds = customHeight > 0 && y >= end0.Y - HeightTolerance && y <= end1.Y + HeightTolerance;
            // Any one of three is enough: no height check wanted, an origin within the custom
            // height, or a rise that the skill and the object accept.
            if (!isCheckHeight || isBetweenEnds || IsWithinSkillHeight(obj, parameters)) found.Add(obj);
        }
        return found;
    }

    /// <summary>What a skill's area covers exactly.</summary>
    /// <inheritdoc cref="GetSkillRangeTargetObject"/>
    public List<KyBattleObject> GetSkillAttackRangeObject(
        KySkillParamGrowth parameters, Vector3 forward, int target, bool isArround = false, bool includeMuteki = false,
        bool isCheckHeight = true, float customHeight = -1, Pivot pivot = Pivot.Bottom, float offset = 0, float rangeScale = 1,
        bool ignoreInvisible = false, float customForwardOffset = 0)
    {
        List<KyBattleObject> found = GetSkillRangeTargetObject(
            parameters, ref forward, target, isArround, includeMuteki, isCheckHeight, customHeight, pivot, offset, rangeScale,
            ignoreInvisible, customForwardOffset);
        KyMasterDataCardSkillRecord record = parameters.SkillParamLink!;
        // Half the recorded opening lies on either side of forward: 120 degrees gives cos 60°, so
        // a dot product of at least 0.5 passes.
        float cosHalfAngle = MathF.Cos(record.area_param2 / 2 * Maths.DegreesToRadians);
        // From the end to the start, since removing an entry moves those behind it.
        for (int i = found.Count - 1; i >= 0; i--)
        {
            // AREA_ENEMY_ONE_SET_CIRCLE was gathered from the whole stage and gets just this angle
            // test, no limit of distance. Sized squares and circles are filtered by kind, as the
            // sweep has already bounded them.
            bool isInside = (MASTER_HERO_ID)record.area_shape switch
            {
                AREA_FAN or AREA_ENEMY_ONE_SET_CIRCLE =>
                    Vector3.Dot(Flat(found[i].Transform.Position - Position).Normalized(), forward) >= cosHalfAngle,
                AREA_SQUARE or AREA_CIRCLE or AREA_SQUARE_OFFSET or AREA_CIRCLE_OFFSET =>
                    found[i].m_Type is TARGET_TYPE.PLAYER or TARGET_TYPE.MOVABLEOBJECT,
                _ => true,
            };
            if (!isInside) found.RemoveAt(i);
        }
        return found;
    }

    /// <summary>
    /// Returns friends and foes, dead or alive; GetNearTargetObject shows the filtering left to the
    /// caller.
    /// </summary>
    public List<KyBattleObject> GetArroundRangeTargetObject(float radius)
    {
        List<KyBattleObject> found = m_arroundRangeTargetListBuffer;
        found.Clear();
        float height = m_colliderDamage.Height;
        foreach (RayHit hit in SweepUp(Position, Position + Vector3.UnitY * height, radius, height))
            if (hit.Collider.GetComponent<KyBattleObject>() is var obj && obj != null && obj != m_hero) found.Add(obj);
        return found;
    }

    /// <summary>The nearest living enemy ahead.</summary>
    public virtual KyBattleObject? GetNearTargetObject()
    {
        KyBattleObject? nearest = null;
        foreach (KyBattleObject obj in GetArroundRangeTargetObject(KyMasterDataAll.GetRequired(vdx_Param_All_ID.HR_SEARCH_AREA).param1))
        {
            // The sign alone matters, so the whole half space in front counts, not a narrow cone.
            bool isAhead = Vector3.Dot(Transform.Forward, obj.Transform.Position - Position) > 0;
            if (!isAhead || !IsLivingHero(obj) || obj.GroupId == m_hero.GroupId) continue;
            // At equal distance the one found first stays.
            if (nearest == null || DistanceTo(obj) < DistanceTo(nearest)) nearest = obj;
        }
        return nearest;
    }

    /// <summary>
    /// Starts from the hero's own ratio and lets buffs change it. Without a hero there are no buffs
    /// to read, so the plain ratio is returned.
    /// </summary>
    public float GetAttackRangeAfterBuff()
    {
        float range = HeroReal.TotalAttackRangeRatio;
        if (m_hero == null) return range;
        List<KyBattleObjectBuffDebuff> buffs = m_hero.GetBuffDebuffList();
        float? changed = null;
        // A buff of this kind replaces the range instead of adjusting it. The largest counts: 3
        // and 5 give 5, and other range buffs are then ignored.
        foreach (KyBattleObjectBuffDebuff buff in buffs)
            if (buff.Effect == MASTER_CARD_ID.SKILL_CHANGE_ATTACK_RANGE) changed = MathF.Max(changed ?? 0, buff.Param2);
        return changed ?? KyBattleUtility.CalcBuffDebuffParam(range, buffs, EBuffDebuffPotencyType.AttackRange);
    }

    /// <summary>The circle in which normal attacks find their targets, and how far ahead of the hero its centre lies.</summary>
    public (float Radius, float Offset) GetAttackRangeInfo()
    {
        float range = GetAttackRangeAfterBuff(), share = HeroRecord.at_area_search;
        // Reach is the searched share of the range; cut is what the radius loses because the
        // circle moves ahead.
        float reach = range * share, cut = range * m_attackAreaOffsetRate;
        // A share below 1 already shortens the reach, so the cut shrinks too. Range 10, share 0.8
        // and rate 0.25 give reach 8 and a cut of 2.5 - 1.6 = 0.9, hence radius 7.1 and offset 2.
        // With share 1 they are 7.5 and 2.5, so the front edge lies at 10.
        if (MathF.Abs(share) < 1) cut = MathF.Max(0, cut - reach * (1 - MathF.Abs(share)));
        return (MathF.Max(0, reach - cut), reach * m_attackAreaOffsetRate);
    }

    /// <summary>How much further down than usual a skill reaches.</summary>
    public static float getDownwardHitExtValue(KySkillParamGrowth parameters)
    {
        // Slots are tried in order and the first match gives the value, so a second extension on
        // the same skill adds nothing.
        const int extension = (int)MASTER_CARD_ID.SKILL_DOWNWARD_HIT_EXTENSION;
        return parameters.SkillParamLink switch
        {
            { skill_type1: extension } record => record.skill_type1_param1_max,
            { skill_type2: extension } record => record.skill_type2_param1_max,
            { skill_type3: extension } record => record.skill_type3_param1_max,
            _ => 0,
        };
    }

    /// <returns>false for a shape that has a size</returns>
    private bool AddWholeStageTargets(MASTER_HERO_ID shape, bool ignoreInvisible)
    {
        switch (shape)
        {
            // Handled but empty: true keeps the caller from sweeping with a shape that has no
            // capsule here.
            case AREA_FRIEND or AREA_ENEMY or AREA_SET_FAN or AREA_SET_SQUARE or AREA_SET_CIRCLE or AREA_SET_SQUARE_OFFSET:
                return true;
            case AREA_FRIEND_TEAM or AREA_ENEMY_TEAM or AREA_ENEMY_ONE_SET_CIRCLE or AREA_ALL:
                foreach (KyBattleHeroControl other in KyBattleController.GetAllPlayer())
                {
                    // True for equal groups with the friend shape and for unequal ones with the
                    // enemy shapes; AREA_ALL skips the comparison.
                    bool isOfSide = shape == AREA_ALL || (shape == AREA_FRIEND_TEAM) == (other.Hero.GroupId == m_hero.GroupId);
                    if (isOfSide && !(ignoreInvisible && other.Hero.IsInvisible())) m_arroundRangeTargetListBuffer.Add(other.Hero);
                }
                return true;
            case AREA_FRIEND_LAND or AREA_ENEMY_LAND or AREA_ALL_LAND:
                int side = shape == AREA_FRIEND_LAND ? m_hero.GroupId : KyBattleUtility.GetGroupIdInverse(m_hero.GroupId);
                // A missing list of lands is treated as an empty one.
                foreach (KyStageLand land in KyBattleController.GetAllLandPoint() ?? [])
                    if (shape == AREA_ALL_LAND || land.GroupId == side) m_arroundRangeTargetListBuffer.Add(land);
                return true;
            default:
                return false;
        }
    }

    /// <summary>Round shapes stand upright, square ones lie on the ground.</summary>
    private (Vector3 End0, Vector3 End1, float Radius) CapsuleOf(
        KySkillParamGrowth skill, Vector3 bottom, float height, Vector3 forward, float scale, float forwardOffset)
    {
        KyMasterDataCardSkillRecord record = skill.SkillParamLink!;
        // The columns change meaning with the shape: area_param2 is halved as a width here but is
        // an angle for a fan, which therefore takes nothing but range from this line.
        float range = skill.AreaRange, halfWidth = record.area_param2 / 2, gap = record.area_param3;
        Vector3 moved = bottom + Flat(forward) * MathF.Max(0, forwardOffset);
        switch ((MASTER_HERO_ID)record.area_shape)
        {
            case AREA_FAN: return Upright(bottom, range * scale);
            case AREA_CIRCLE: return Upright(moved, range * scale);
            case AREA_CIRCLE_OFFSET: return Upright(bottom + Flat(forward) * gap, range * scale);
            // Caps of radius halfWidth round off both ends, so the ends move inwards: range 8 and
            // width 4 at scale 1 give 2 and 6, covering 0 to 8.
            case AREA_SQUARE: return Lying(moved + forward * halfWidth, moved + forward * (range * scale - halfWidth), halfWidth);
            case AREA_SQUARE_OFFSET when KyBattleUtility.IsAreaSideLongSquare(skill):
                // For an area wider than it is deep, the depth becomes the diameter and the
                // capsule runs sideways. Scale widens it but leaves depth and gap alone.
                Vector3 centre = bottom + forward * (range / 2 + gap), side = Transform.Right * (halfWidth * scale - range / 2);
                return Lying(centre + side, centre - side, range / 2);
            case AREA_SQUARE_OFFSET:
                // The near edge stays at the gap while scale pushes the far end out: gap 1, range
                // 4, width 2 and scale 2 give ends at 2 and 8, covering 1 to 9.
                return Lying(bottom + forward * (halfWidth + gap), bottom + forward * ((gap + range - halfWidth) * scale), halfWidth);
            // Other shapes become an upright circle of the plain range, without scale.
            default: return Upright(bottom, range);
        }

        (Vector3, Vector3, float) Upright(Vector3 foot, float radius) => (foot, foot + Vector3.UnitY * height, radius);
        static (Vector3, Vector3, float) Lying(Vector3 end0, Vector3 end1, float radius) => (end0, end1 with { Y = end0.Y }, radius);
    }

    private ReadOnlySpan<RayHit> SweepUp(Vector3 end0, Vector3 end1, float radius, float height)
    {
        // Cast along the up axis by the area's height, so a lying capsule also finds what stands
        // above the ground. The count marks how many entries belong to this cast.
        int count = Physics.CapsuleCastAll(end0, end1, radius, Vector3.UnitY, m_arroundRangeTargetHitsBuffer, height, BodyLayers);
        return m_arroundRangeTargetHitsBuffer.AsSpan(0, count);
    }

    private bool IsWithinSkillHeight(KyBattleObject obj, KySkillParamGrowth skill)
    {
        float rise = obj.Transform.Position.Y - Position.Y;
        // Lifts the target slightly for this one skill, so one lying less than 0.001 below counts
        // as level and needs no extension.
        if (skill.SkillParamLink!.id == (int)MASTER_CARD_ID.SP_SKILL37) rise += 0.001f;
        // Applies to lower targets alone and stops at 0: -2 with extension 1.5 becomes -0.5, with
        // extension 3 it becomes 0. The object then judges the adjusted rise.
        if (rise < 0) rise = MathF.Min(0, rise + getDownwardHitExtValue(skill));
        return obj.CheckHeight(rise);
    }
}
