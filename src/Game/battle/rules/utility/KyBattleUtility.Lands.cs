/*
 * Answers questions of place for the battle rules: which land is nearest, which living hero is
 * nearest or in range, and how many enemies are striking one hero. The nearest-land searches
 * differ only in the lands and the LandFilter they hand to FindNearestLand, which does the
 * measuring. The hero searches walk the player list and test each player with IsLivingMember
 * before using its hero. No result is kept between calls, so a repeated question walks the lands
 * or players again.
 */
namespace Vandrix;

// Which lands and heroes are near. Distances are measured on the ground plane; no group stands for all lands.
public static partial class KyBattleUtility
{
    /// <summary>
    /// The last digit of an id is the land's index within its set, so ids 3 and 23 both give 3 and
    /// share the name "C".
    /// </summary>
    private const int LandIdsPerSet = 10;
    private static readonly string[] s_landNames = ["", "A", "B", "C", "D", "E", "B2", "D2"];

    /// <summary>From 1.</summary>
    public static int GetLandIndexId(int Id) => Id % LandIdsPerSet;
    public static int GetLandIndexId(KyStageLand land) => GetLandIndexId(land.m_Id);
    /// <summary>
    /// Index 0 has an empty name. An index of 8 or 9, or a negative one, lies outside the table,
    /// where ElementAtOrDefault gives null and the fallback turns it into an empty name.
    /// </summary>
    public static string GetLandName(int id) => s_landNames.ElementAtOrDefault(GetLandIndexId(id)) ?? "";

    public static Transform? GetStageCenter()
    {
        KyStageManager? stages = KyBattleController.StageManager;
        return stages != null ? stages.GetStageCenter() : null;
    }

    /// <summary>A new list; none when the stage has no lands.</summary>
    public static List<KyStageLand>? GetStageLandList(EGroupId aGroupId, bool aIsGroupIdReverse) =>
        KyBattleController.GetAllLandPoint() is { Count: > 0 } lands
            ? lands.FindAll(land => IsOfGroup(land, aGroupId, aIsGroupIdReverse)) : null;

    /// <summary>
    /// The list is already filtered, so a group without lands gives null and no index is drawn for
    /// an empty list.
    /// </summary>
    public static KyStageLand? GetStageLandRandom(EGroupId aGroupId, bool aIsGroupIdReverse) =>
        GetStageLandList(aGroupId, aIsGroupIdReverse) is { Count: > 0 } lands ? lands[Randoms.Range(0, lands.Count)] : null;

    public static KyStageLand? GetStageLandNearest(KyBattleObject aBattleObject, EGroupId aGroupId, bool aIsGroupIdReverse) =>
        FindNearestLand(KyBattleController.GetAllLandPoint(), aBattleObject.Transform.Position,
            new LandFilter(aGroupId, aIsGroupIdReverse));

    /// <summary>
    /// The filter here carries no group, state or range, so the caller's list alone decides which
    /// lands compete. A null or empty list gives null.
    /// </summary>
    public static KyStageLand? GetStageLandNearest(List<KyStageLand>? list, Vector3 position) =>
        FindNearestLand(list, position, new LandFilter(EGroupId.None, false));

    /// <summary>
    /// The last argument is the state wanted and not a switch: false finds lands that are not
    /// guarded, while a filter with IsGuarded left null would take both kinds.
    /// </summary>
    public static KyStageLand? GetStageLandGuardingStateInRangeNearest(Vector3 position, float range, EGroupId aGroupId,
        bool aIsGroupIdReverse, bool guarding) =>
        FindNearestLand(KyBattleController.GetAllLandPoint(), position,
            new LandFilter(aGroupId, aIsGroupIdReverse, range, IsGuarded: guarding));

    public static KyStageLand? GetStageLandCapturingStateInRangeNearest(Vector3 position, float range, EGroupId aGroupId,
        bool aIsGroupIdReverse, bool capturing) =>
        FindNearestLand(KyBattleController.GetAllLandPoint(), position,
            new LandFilter(aGroupId, aIsGroupIdReverse, range, IsShrinking: capturing));

    /// <summary>Whether the object stands in a land of that group.</summary>
    public static bool IsInArea(KyBattleObject? aObj, EGroupId aGroupId, bool aIsGroupIdReverse)
    {
        foreach (KyStageLand land in KyBattleController.GetEnteredBattleObjectArea(aObj))
            if (IsOfGroup(land, aGroupId, aIsGroupIdReverse)) return true;
        return false;
    }

    /// <summary>Without lands both stay as they are.</summary>
    public static void GetCaptureScore(ref int aBlueCount, ref int aRedCount)
    {
        if (KyBattleController.GetAllLandPoint() is not { Count: > 0 }) return;
        aBlueCount = KyBattleController.GetCapturedLandNum((int)EGroupId.Blue);
        aRedCount = KyBattleController.GetCapturedLandNum((int)EGroupId.Red);
    }

    /// <summary>The living player of that group whose hero is nearest to the object, which itself does not count.</summary>
    public static KyBattlePlayer? GetHeroNearest(KyBattleObject aBattleObject, EGroupId aGroupId, bool aIsGroupIdReverse)
    {
        KyBattlePlayer? nearest = null;
        float shortest = float.PositiveInfinity;
        foreach (KyBattlePlayer player in KyBattlePlayerManager.Players)
        {
            // Without the last test a hero that belongs to the wanted group would find itself at
            // distance 0.
            if (!IsLivingMember(player, Wanted(aGroupId, aIsGroupIdReverse)) || player.m_heroLink == aBattleObject) continue;
            float distance = GroundDistance(player.HeroPosition, aBattleObject.Transform.Position);
            if (distance < shortest) (nearest, shortest) = (player, distance);
        }
        return nearest;
    }

    /// <summary>
    /// The edge of the range counts as inside, and the walk stops at the first hero that fits.
    /// </summary>
    public static bool IsInRangeHero(Vector3 aMyPos, float aRange, EGroupId aGroupId, bool aIsGroupIdReverse)
    {
        foreach (KyBattlePlayer player in KyBattlePlayerManager.Players)
            if (IsLivingMember(player, Wanted(aGroupId, aIsGroupIdReverse)) && GroundDistance(player.HeroPosition, aMyPos) <= aRange)
                return true;
        return false;
    }

    /// <summary>How many enemies are attacking this player's hero.</summary>
    public static int GetAttackedCount(KyBattlePlayer? aSelf)
    {
        if (aSelf is null || !aSelf.IsHeroControllerLinked()) return 0;
        int count = 0;
        foreach (KyBattlePlayer player in KyBattlePlayerManager.Players)
        {
            if (!IsLivingMember(player, GetGroupIdInverse((EGroupId)aSelf.m_groupId))) continue;
            // Both tests are needed: a player may hold this hero as target without attacking, or
            // be attacking somebody else.
            if (player.IsAnyAttacking() && player.GetTargetBattleObject() == aSelf.m_heroLink) count++;
        }
        return count;
    }

    public static float GroundDistance(Vector3 one, Vector3 other) => Flat(one - other).Length();

    /// <summary>
    /// Callers read the hero's position or target only after this has confirmed that a hero is
    /// linked.
    /// </summary>
    private static bool IsLivingMember(KyBattlePlayer player, EGroupId group) =>
        player.IsGroupId((int)group) && player.IsHeroControllerLinked() && !player.IsDead();

    private static KyStageLand? FindNearestLand(List<KyStageLand>? lands, Vector3 position, in LandFilter filter)
    {
        if (lands is null) return null;
        KyStageLand? nearest = null;
        float shortest = float.PositiveInfinity;
        foreach (KyStageLand land in lands)
        {
            float distance = GroundDistance(land.Transform.Position, position);
            // The strict comparison keeps the earlier land of the list when two are equally far.
            // The filter is asked last, so only a land that would become the new nearest is
            // checked for group and state.
            if (distance < shortest && distance <= filter.Range && filter.Accepts(land)) (nearest, shortest) = (land, distance);
        }
        return nearest;
    }

    /// <summary>
    /// A state left null is not tested, and the default range of infinity shuts out no land at a
    /// finite distance.
    /// </summary>
    private readonly record struct LandFilter(
        EGroupId Group, bool IsReversed, float Range = float.PositiveInfinity, bool? IsGuarded = null, bool? IsShrinking = null)
    {
        public bool Accepts(KyStageLand land) => IsOfGroup(land, Group, IsReversed)
            && (IsGuarded is null || land.IsGuardingArea == IsGuarded)
            && (IsShrinking is null || land.IsCapturingLand == IsShrinking);
    }
}
