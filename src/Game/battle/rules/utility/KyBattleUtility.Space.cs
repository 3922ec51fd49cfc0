using battle;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// Sight, reach and places.
public static partial class KyBattleUtility
{
    private const int WallRays = 8, WallPasses = 2;
    private static readonly RayHit[] s_hits = new RayHit[32];

    /// <summary>A distance that grows with the angle, so that a target ahead wins over a nearer one at the side.</summary>
    public static float CalcTargetDist(float dist, float dot) =>
        dist + (1 - dot) * KyBattleParam.Instance.AUTO_ATTACK_TARGET_ANGLE_PENALTY;

    public static float CalcTargetDist(Vector3 forward, Vector3 position, Vector3 targetPosition)
    {
        Vector3 way = Flat(targetPosition - position);
        return CalcTargetDist(way.Length(), Vector3.Dot(forward, way.Normalized()));
    }

    /// <summary>Whether the target is within range and nothing stands between the two.</summary>
    /// <param name="ignoreStepHeight">what ends no higher than this above the first one's feet is no obstacle</param>
    public static bool CheckRaycastTarget(KyBattleObject from, KyBattleObject to, float range, int layerMask,
        float heightRatio = 0.5f, float ignoreStepHeight = 0)
    {
        Vector3 feet = from.Transform.Position, target = to.Transform.Position;

        // Callers pass the very distance as the range, so rounding must not decide.
        if (Vector3.Distance(feet, target) > range + 0.001f) return false;
        Vector3 start = feet + Vector3.UnitY * (from.Height * heightRatio);
        Vector3 way = target + Vector3.UnitY * (to.Height * heightRatio) - start;
        if (way == Vector3.Zero) return true;
        if (ignoreStepHeight <= 0) return !Physics.RayCast(start, way.Normalized(), out _, way.Length(), layerMask, TriggerHits.Ignore);

        int count = Physics.RayCastAll(start, way.Normalized(), s_hits, way.Length(), layerMask, TriggerHits.Ignore);
        for (int i = 0; i < count; i++)
            if (s_hits[i].Collider.Bounds.Max.Y > feet.Y + ignoreStepHeight) return false;
        return true;
    }

    /// <summary>The objects of all groups in a skill's area when that is laid out from an effect. The list is the caller's.</summary>
    public static List<KyBattleObject> GetSkillAttackRangeObject(Transform aTfEmitter, Transform? aTfTarget,
        KySkillParamGrowth aSkillParam, float aHeight)
    {
        var found = new List<KyBattleObject>();
        if (aSkillParam.SkillParamLink is not { } record) return found;
        Vector3 origin = aTfEmitter.Position;
        Vector3 forward = aTfTarget != null ? Flat(aTfTarget.Position - origin).Normalized() : Vector3.Zero;
        if (forward == Vector3.Zero) forward = Flat(aTfEmitter.Forward).Normalized();

        (Vector3 end0, Vector3 end1, float radius) = GetAreaCapsule(aSkillParam, origin, forward, aHeight);
        int count = Physics.CapsuleCastAll(end0, end1, radius, Vector3.UnitY, s_hits, aHeight, LayerFlag.BattleObj | LayerFlag.MovableObj);
        bool isFan = (MASTER_HERO_ID)record.area_shape is AREA_FAN or AREA_ENEMY_ONE_SET_CIRCLE;
        for (int i = 0; i < count; i++)
        {
            var hit = s_hits[i].Collider.GetComponent<KyBattleObject>();
            if (hit == null || found.Contains(hit)) continue;
            Vector3 way = hit.Transform.Position - origin;
            if (!hit.CheckHeight(way.Y) && (way.Y < 0 || way.Y > aHeight)) continue;
            if (isFan && Maths.Angle(forward, Flat(way)) > record.area_param2 / 2) continue;
            if (isFan || hit.m_Type is TARGET_TYPE.PLAYER or TARGET_TYPE.MOVABLEOBJECT) found.Add(hit);
        }
        return found;
    }

    /// <summary>Moves a point on the hero's side of any wall, and so far from walls that a thing of that radius fits.</summary>
    public static Vector3 GetPositionAwayFromWall(Vector3 srcPosition, KyBattleHeroControl useHeroControl, float forwardOffset,
        float effectRadius, bool isTriggerIgnore)
    {
        const int Walls = LayerFlag.DefaultAndStageCollider;
        TriggerHits triggers = isTriggerIgnore ? TriggerHits.Ignore : TriggerHits.Include;
        Vector3 lift = Vector3.UnitY * (useHeroControl.Hero.Height / 2);
        Vector3 start = useHeroControl.Hero.Transform.Position + lift;
        Vector3 point = srcPosition with { Y = start.Y };
        Vector3 way = point - start;
        if (way != Vector3.Zero && Physics.RayCast(start, way.Normalized(), out RayHit wall, way.Length(), Walls, triggers))
            point = start + way.Normalized() * MathF.Max(0, wall.Distance - effectRadius);

        for (int ray = 0; ray < WallRays * WallPasses; ray++)
        {
            Vector3 direction = Vector3.Transform(Vector3.UnitZ, Maths.Euler(0, 360f / WallRays * ray, 0));
            if (Physics.RayCast(point, direction, out wall, effectRadius, Walls, triggers))
                point -= direction * (effectRadius - wall.Distance);
        }
        return point with { Y = srcPosition.Y };
    }

    /// <summary>How far a body of that size gets on its way, set on the ground there if there is any.</summary>
    public static Vector3 GetRaycastedPositionByTwoStepCheck(Vector3 from, Vector3 to, float height, float radius, int layerMask)
    {
        Vector3 lift = Vector3.UnitY * (height / 2), way = to - from, end = to;
        if (way != Vector3.Zero
            && Physics.SphereCast(from + lift, radius, way.Normalized(), out RayHit wall, way.Length(), layerMask, TriggerHits.Ignore))
            end = from + way.Normalized() * MathF.Max(0, wall.Distance - radius);
        return Physics.RayCast(end + lift, -Vector3.UnitY, out RayHit ground, height + 1, layerMask, TriggerHits.Ignore)
            ? ground.Point : end;
    }

    /// <summary>The throw that reaches a point at an angle above the level; a zero direction when none does.</summary>
    public static void CalcVelocityToPoint(Vector3 from, Vector3 to, float angle, ref Vector3 dir, ref float speed)
    {
        (float sin, float cos) = MathF.SinCos(angle * Maths.DegreesToRadians);
        float distance = GroundDistance(from, to);
        float drop = 2 * cos * (distance * sin - (to.Y - from.Y) * cos);
        bool isPossible = drop > 0 && distance > 0;
        dir = isPossible ? Flat(to - from).Normalized() * cos + Vector3.UnitY * sin : Vector3.Zero;
        speed = isPossible ? distance * MathF.Sqrt(Physics.Gravity.Length() / drop) : 0;
    }

    /// <summary>A point of the stage in a rectangle's own coordinates. One behind the camera must not be shown.</summary>
    public static Vector2 ConvertWorldToGuiPosition(Vector3 aWorldPos, ref bool oIsFront, ref float oScreenPosZ,
        RectTransform aParentRectTransform, Camera? aGuiCamera, Camera? aMainCamera)
    {
        Vector3 onScreen = aMainCamera != null ? aMainCamera.WorldToScreenPoint(aWorldPos) : Vector3.Zero;
        oScreenPosZ = onScreen.Z;
        oIsFront = onScreen.Z > 0;
        return ScreenPoint.ToLocal(aParentRectTransform, new Vector2(onScreen.X, onScreen.Y), aGuiCamera);
    }

    /// <summary>Stages that players have made bring a walking mesh of their own kind.</summary>
    public static void ChangeNavMeshAgentTypeIfNeeded(NavAgent? agent)
    {
        if (agent != null && KyGameStatus.IsValid && KyGameStatus.Instance.stageMakerStageData.IsUseStageMakerStage)
            agent.AgentTypeId = KyStageMakerNavMeshBaker.Instance.GetAgentTypeId();
    }

    private static (Vector3, Vector3, float) GetAreaCapsule(KySkillParamGrowth skill, Vector3 origin, Vector3 forward, float height)
    {
        KyMasterDataCardSkillRecord record = skill.SkillParamLink!;
        float length = skill.AreaRange, width = record.area_param2, ahead = record.area_param3;
        switch ((MASTER_HERO_ID)record.area_shape)
        {
            case AREA_SQUARE:
                return (origin + forward * (width / 2), origin + forward * (length - width / 2), width / 2);
            case AREA_SQUARE_OFFSET when IsAreaSideLongSquare(skill):
                Vector3 middle = origin + forward * (length / 2 + ahead);
                Vector3 aside = Vector3.Cross(Vector3.UnitY, forward) * ((width - length) / 2);
                return (middle + aside, middle - aside, length / 2);
            case AREA_SQUARE_OFFSET:
                return (origin + forward * (width / 2 + ahead), origin + forward * (ahead + length - width / 2), width / 2);
            case AREA_CIRCLE_OFFSET:
                return (origin + forward * ahead, origin + forward * ahead + Vector3.UnitY * height, length);
            default:
                return (origin, origin + Vector3.UnitY * height, length);
        }
    }
}
