/*
 * Finds battle objects around the hero by sweeping a capsule upward through the physics scene and
 * filtering what it hits. GetSkillRangeTargetObject sizes the capsule from the skill's record, or
 * takes players or lands from KyBattleController when the shape has no size, and
 * GetSkillAttackRangeObject then trims that result to the exact shape. These queries and
 * GetArroundRangeTargetObject clear and refill one shared list, so a caller must finish with an
 * answer before asking again. GetNearestSkillRangeObject and RemoveTooHighForTeleport work on a
 * list handed to them, which may be that same one.
 */
using battle;
using static Vandrix.KyBattleHeroControl;
using static Vandrix.MASTER_CARD_ID;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

/// <summary>Who stands within a range. All answers come in one list, which the next question overwrites.</summary>
public sealed class HeroSearch(KyBattleHeroControl control) : HeroTopic(control)
{
    /// <summary>
    /// Mask for the sweep: a collider on another layer is not reported, however close it is.
    /// </summary>
    private const int BodyLayers = LayerFlag.BattleObj | LayerFlag.MovableObj;

    /// <summary>A card that teleports to its target does not reach who stands further above.</summary>
    private const float TeleportRiseLimit = 2.5f;

    /// <summary>
    /// Handed out itself and not as a copy, so a caller that keeps it sees it emptied and refilled
    /// by the next query.
    /// </summary>
    private readonly List<KyBattleObject> m_arroundRangeTargetListBuffer = [];
    /// <summary>
    /// Room for 32 hits in one sweep. Entries beyond the latest count are left over from earlier
    /// sweeps, so read it through the span from SweepUp.
    /// </summary>
    private readonly RayHit[] m_arroundRangeTargetHitsBuffer = new RayHit[32];

    /// <summary>What the rough form of a skill's area covers: a fan counts as its whole circle here.</summary>
    /// <param name="forward">turned to the hero's target, if there is one and the search is not all around</param>
    /// <param name="customHeight">below 0: the hero's own height</param>
    public List<KyBattleObject> GetSkillRangeTargetObject(
        KySkillParamGrowth parameters, ref Vector3 forward, int target, bool isArround = false, bool includeMuteki = false,
        bool isCheckHeight = true, float customHeight = -1, Pivot pivot = Pivot.Bottom, float offset = 0, float rangeScale = 1,
        bool ignoreInvisible = false, float customForwardOffset = 0)
    {
        List<KyBattleObject> found = m_arroundRangeTargetListBuffer;
        found.Clear();
        KyMasterDataCardSkillRecord record = parameters.SkillParamLink!;
        // Skills aimed at oneself, or whose effect does not start from the hero, have no area to
        // sweep; the caller gets an empty list, not null.
        if (target == (int)TARGET_ME || record.effect_type != (int)FROM_HERO) return found;
        // Shapes without a size end here, so the muteki and height filters below do not apply to
        // them.
        if (AddWholeStageTargets((MASTER_HERO_ID)record.area_shape, ignoreInvisible)) return found;

        // A custom height of 0 is used as it is; a negative one falls back to the hero's. Both
        // grow with the hero: height 2 at a Y scale of 1.5 gives 3.
        float height = (customHeight >= 0 ? customHeight : Hero.Height) * Transform.LocalScale.Y;
        // The pivot tells which point of the area lies at the hero's position plus offset. With
        // height 3 the bottom sinks by 3 for Top, by 1.5 for Center and by 0 otherwise.
        float sink = pivot switch { Pivot.Top => height, Pivot.Center => height / 2, _ => 0 };
        Vector3 bottom = Position + Vector3.UnitY * (offset - sink);
        // A target straight above or below leaves no flat direction, so the forward passed in
        // stays. Since it is a ref parameter, the turned direction also reaches the caller, which
        // needs it for the fan test.
        if (!isArround && Flat(Control.PositionOf(Control.TargetObj) - Position) is var toTarget && toTarget != Vector3.Zero)
            forward = toTarget.Normalized();
        // An all-around search ignores the record's shape and takes an upright capsule with the
        // scaled range as radius.
        var (end0, end1, radius) = isArround
            ? (bottom, bottom + Vector3.UnitY * height, parameters.AreaRange * rangeScale)
            : CapsuleOf(parameters, bottom, height, forward, rangeScale, customForwardOffset);

        foreach (RayHit hit in SweepUp(end0, end1, radius, height))
        {
            KyBattleObject? obj = hit.Collider.GetComponent<KyBattleObject>();
            if (obj == null || (ignoreInvisible && obj.IsInvisible())) continue;
            // Muteki shields foes from being found, but objects of the hero's own side stay in the
            // result.
            if (!includeMuteki && obj.GroupId != Hero.GroupId && obj.IsMuteki(true)) continue;
            float y = obj.Transform.Position.Y;
            // A positive custom height opens a second way to pass: the object's origin lies
            // between the capsule's ends, give or take the tolerance. Otherwise the skill's own
            // height rule decides alone.
            bool isBetweenEnds = customHeight > 0 && y >= end0.Y - HeightTolerance && y <= end1.Y + HeightTolerance;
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
        // Passing forward by ref turns this method's copy towards the target, so the angle below
        // is measured from the same direction as the sweep.
        List<KyBattleObject> found = GetSkillRangeTargetObject(
            parameters, ref forward, target, isArround, includeMuteki, isCheckHeight, customHeight, pivot, offset, rangeScale,
            ignoreInvisible, customForwardOffset);
        KyMasterDataCardSkillRecord record = parameters.SkillParamLink!;
        // For a fan area_param2 is the full opening in degrees, so half of it is allowed to either
        // side: 90 gives cos 45°, about 0.707. Square shapes use the same column as a width and do
        // not read this value.
        float cosHalfAngle = MathF.Cos(record.area_param2 / 2 * Maths.DegreesToRadians);
        // Runs backwards so that RemoveAt does not shift entries still to be checked.
        for (int i = found.Count - 1; i >= 0; i--)
        {
            // Angle shapes keep what lies within the opening, seen from above. Sized squares and
            // circles were already bounded by the sweep and just lose what is neither player nor
            // movable object. Other shapes pass unchanged.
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
    /// Leaves out the hero itself but does not look at side, visibility, muteki or life; the caller
    /// has to filter for those.
    /// </summary>
    public List<KyBattleObject> GetArroundRangeTargetObject(float radius)
    {
        List<KyBattleObject> found = m_arroundRangeTargetListBuffer;
        found.Clear();
        float height = Control.m_colliderDamage.Height;
        foreach (RayHit hit in SweepUp(Position, Position + Vector3.UnitY * height, radius, height))
            if (hit.Collider.GetComponent<KyBattleObject>() is var obj && obj != null && obj != Hero) found.Add(obj);
        return found;
    }

    /// <summary>How much further down than usual a skill reaches.</summary>
    public static float getDownwardHitExtValue(KySkillParamGrowth parameters)
    {
        // A constant, because the property patterns below accept nothing else. The first slot
        // holding this type wins and slots are not added up; without a record the result is 0.
        const int extension = (int)SKILL_DOWNWARD_HIT_EXTENSION;
        return parameters.SkillParamLink switch
        {
            { skill_type1: extension } record => record.skill_type1_param1_max,
            { skill_type2: extension } record => record.skill_type2_param1_max,
            { skill_type3: extension } record => record.skill_type3_param1_max,
            _ => 0,
        };
    }

    /// <summary>Whether an object is of the kind and side that a skill is meant for.</summary>
    public bool CheckSkillTargetMatching(KyBattleObject target, KySkillParamGrowth parameters)
    {
        bool isFriend = target.GroupId == Hero.GroupId;
        bool isBody = target.m_Type is TARGET_TYPE.PLAYER or TARGET_TYPE.MOVABLEOBJECT;
        bool isLand = target.m_Type == TARGET_TYPE.LAND;
        // Target kinds not listed match everything, which is why CanBeAimedAt rules some of them
        // out before it asks here.
        return (MASTER_CARD_ID)parameters.SkillParamLink!.target switch
        {
            TARGET_ENEMY or TARGET_ENEMYONE => isBody && !isFriend,
            TARGET_FRIEND or TARGET_FRIENDONE => isBody && isFriend,
            TARGET_ENEMYLAND => isLand && !isFriend,
            TARGET_FRIENDLAND => isLand && isFriend,
            TARGET_LAND or TARGET_ALL_LAND => isLand,
            _ => true,
        };
    }

    /// <summary>The candidate that is nearest and most ahead, of those that suit the skill.</summary>
    /// <param name="angleLimit">degrees to either side</param>
    public KyBattleObject? GetNearestSkillRangeObject(
        KySkillParamGrowth parameters, List<KyBattleObject> list, float angleLimit, bool ignoreInvisible = false,
        float ignoreStepHeight = 0)
    {
        // Null means either that the skill needs no target or that no candidate passed.
        if (!KyBattleUtility.IsNeedTargetSkill(parameters)) return null;
        bool needsSight = KyBattleUtility.IsNeedRaycheckSkillTarget(parameters);
        // Angles are compared as cosines, where larger means more ahead: a limit of 60 degrees
        // demands at least 0.5.
        float cosLimit = MathF.Cos(angleLimit * Maths.DegreesToRadians), bestScore = float.MaxValue;
        KyBattleObject? best = null;
        foreach (KyBattleObject candidate in list)
        {
            if (candidate == Hero || (ignoreInvisible && candidate.IsInvisible()) || !CanBeAimedAt(candidate, parameters)) continue;
            Vector3 way = Flat(candidate.Transform.Position - Position);
            float distance = way.Length();
            // A candidate straight above or below has no flat direction; it counts as dead ahead,
            // which also avoids dividing by zero.
            float ahead = distance > float.Epsilon ? Vector3.Dot(Transform.Forward, way / distance) : 1;
            float score = KyBattleUtility.CalcTargetDist(distance, ahead);
            // The lowest score wins and an equal one does not replace the earlier candidate.
            if (ahead < cosLimit || score >= bestScore) continue;
            // The ray comes last, so it is cast just for a candidate that would otherwise become
            // the best.
            if (needsSight && !Control.CheckRaycastTarget(candidate, parameters.AreaRange, 0.5f, ignoreStepHeight)) continue;
            best = candidate;
            bestScore = score;
        }
        return best;
    }

    /// <summary>How much further a card of this hero reaches than its row says.</summary>
    public float SkillRangeScale(KyCardReal card) =>
        card.Id != (int)CARD_SE_2022_040 && Control.GiantScaling != null ? Control.GiantScaling.SkillRangeScale : 1;

    /// <summary>
    /// Changes the given list in place. With the hero at height 1 a target at 3.5 stays and one at
    /// 3.6 goes; targets below the hero stay.
    /// </summary>
    public void RemoveTooHighForTeleport(List<KyBattleObject> targets)
    {
        for (int i = targets.Count - 1; i >= 0; i--)
            if (targets[i].Transform.Position.Y > Position.Y + TeleportRiseLimit) targets.RemoveAt(i);
    }

    /// <returns>false for a shape that has a size</returns>
    private bool AddWholeStageTargets(MASTER_HERO_ID shape, bool ignoreInvisible)
    {
        switch (shape)
        {
            // Answers true without adding anything, so the caller returns an empty list instead of
            // sweeping.
            case AREA_FRIEND or AREA_ENEMY or AREA_SET_FAN or AREA_SET_SQUARE or AREA_SET_CIRCLE or AREA_SET_SQUARE_OFFSET:
                return true;
            case AREA_FRIEND_TEAM or AREA_ENEMY_TEAM or AREA_ENEMY_ONE_SET_CIRCLE or AREA_ALL:
                foreach (KyBattleHeroControl other in KyBattleController.GetAllPlayer())
                {
                    // Comparing the two booleans covers both sides: the friend shape keeps equal
                    // groups, the two enemy shapes keep different ones.
                    bool isOfSide = shape == AREA_ALL || (shape == AREA_FRIEND_TEAM) == (other.Hero.GroupId == Hero.GroupId);
                    if (isOfSide && !(ignoreInvisible && other.Hero.IsInvisible())) m_arroundRangeTargetListBuffer.Add(other.Hero);
                }
                return true;
            case AREA_FRIEND_LAND or AREA_ENEMY_LAND or AREA_ALL_LAND:
                // The side has no effect for AREA_ALL_LAND. Lands are added without regard to
                // ignoreInvisible.
                int side = shape == AREA_FRIEND_LAND ? Hero.GroupId : KyBattleUtility.GetGroupIdInverse(Hero.GroupId);
                foreach (KyStageLand land in KyBattleController.GetAllLandPoint() ?? [])
                    if (shape == AREA_ALL_LAND || land.GroupId == side) m_arroundRangeTargetListBuffer.Add(land);
                return true;
            // Tells the caller to go on and sweep a capsule.
            default:
                return false;
        }
    }

    /// <summary>Round shapes stand upright, square ones lie on the ground.</summary>
    private (Vector3 End0, Vector3 End1, float Radius) CapsuleOf(
        KySkillParamGrowth skill, Vector3 bottom, float height, Vector3 forward, float scale, float forwardOffset)
    {
        KyMasterDataCardSkillRecord record = skill.SkillParamLink!;
        float range = skill.AreaRange, halfWidth = record.area_param2 / 2, gap = record.area_param3;
        // A negative offset counts as 0. AREA_CIRCLE and AREA_SQUARE use this moved foot; the
        // other shapes start from the bottom itself.
        Vector3 moved = bottom + Flat(forward) * MathF.Max(0, forwardOffset);
        switch ((MASTER_HERO_ID)record.area_shape)
        {
            case AREA_FAN: return Upright(bottom, range * scale);
            case AREA_CIRCLE: return Upright(moved, range * scale);
            case AREA_CIRCLE_OFFSET: return Upright(bottom + Flat(forward) * gap, range * scale);
            // The ends are drawn in by half the width because the round caps add it again: range 6
            // and width 2 at scale 1 give ends at 1 and 5 with radius 1, covering 0 to 6. Scale
            // changes the length, not the width.
            case AREA_SQUARE: return Lying(moved + forward * halfWidth, moved + forward * (range * scale - halfWidth), halfWidth);
            case AREA_SQUARE_OFFSET when KyBattleUtility.IsAreaSideLongSquare(skill):
                // Here the capsule lies across the hero's view. Range 2, gap 1 and width 6 at
                // scale 1 put the centre 2 ahead and the ends 2 to each side with radius 1,
                // covering 6 across and 1 to 3 ahead.
                Vector3 centre = bottom + forward * (range / 2 + gap), side = Transform.Right * (halfWidth * scale - range / 2);
                return Lying(centre + side, centre - side, range / 2);
            case AREA_SQUARE_OFFSET:
                // Range 4, gap 1 and width 2 at scale 1 give ends at 2 and 4 with radius 1,
                // covering 1 to 5 ahead. Scale moves the far end alone.
                return Lying(bottom + forward * (halfWidth + gap), bottom + forward * ((gap + range - halfWidth) * scale), halfWidth);
            default: return Upright(bottom, range);
        }

        (Vector3, Vector3, float) Upright(Vector3 foot, float radius) => (foot, foot + Vector3.UnitY * height, radius);
        // The second end takes the first one's height, so the capsule stays level even if the
        // direction is tilted.
        static (Vector3, Vector3, float) Lying(Vector3 end0, Vector3 end1, float radius) => (end0, end1 with { Y = end0.Y }, radius);
    }

    /// <summary>
    /// Moves the capsule up by the given height, which gives lying shapes their height and carries
    /// upright ones above their own top. The span views the shared buffer, so another sweep while
    /// it is being read would overwrite it.
    /// </summary>
    private ReadOnlySpan<RayHit> SweepUp(Vector3 end0, Vector3 end1, float radius, float height)
    {
        int count = Physics.CapsuleCastAll(end0, end1, radius, Vector3.UnitY, m_arroundRangeTargetHitsBuffer, height, BodyLayers);
        return m_arroundRangeTargetHitsBuffer.AsSpan(0, count);
    }

    private bool IsWithinSkillHeight(KyBattleObject obj, KySkillParamGrowth skill)
    {
        float rise = obj.Transform.Position.Y - Position.Y;
        if (skill.SkillParamLink!.id == (int)SP_SKILL37) rise += 0.001f;
        // The extension lifts a lower target towards level but not past it: a rise of -3 with
        // extension 2 becomes -1, with extension 5 it becomes 0.
        if (rise < 0) rise = MathF.Min(0, rise + getDownwardHitExtValue(skill));
        return obj.CheckHeight(rise);
    }

    /// <summary>
    /// Stricter than being hit: a movable object can be found by an area but is not picked as an
    /// aim, and the excluded target kinds would otherwise pass CheckSkillTargetMatching.
    /// </summary>
    private bool CanBeAimedAt(KyBattleObject target, KySkillParamGrowth skill) =>
        (MASTER_CARD_ID)skill.SkillParamLink!.target is not (TARGET_NONE or TARGET_ME or TARGET_EXCEPT_SELF or TARGET_ALL_LAND)
        && target.m_Type != TARGET_TYPE.MOVABLEOBJECT
        && CheckSkillTargetMatching(target, skill);
}
