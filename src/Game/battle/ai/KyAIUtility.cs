namespace Vandrix;

/// <summary>Answers the computer players' questions of where things are. The lists and paths that it fills are the caller's.</summary>
public static class KyAIUtility
{
    /// <summary>How far from the navigation mesh a hero or a land may stand.</summary>
    public const float SampleRadius = 3;

    private const int BaseCount = 5;

    /// <summary>What can be reached only in part counts as so many times farther than it is.</summary>
    private const float UnreachableFactor = 100;

    private static readonly List<KyStageLand> s_noLands = [];
    private static readonly List<KyBattlePlayer> s_noPlayers = [];

    internal static List<KyStageLand> Lands =>
        KyBattleController.LoadedStage is var stage && stage != null ? stage.LandsInReach : s_noLands;
    internal static List<KyBattlePlayer> Players => KyBattlePlayerManager.BattlePlayerList ?? s_noPlayers;

    /// <param name="baseNo">1 to 5, counted from the team's own side</param>
    public static EStageLandId BaseNoToLandId(EGroupId groupId, int baseNo)
    {
        if (baseNo is < 1 or > BaseCount) return EStageLandId.None;
        return groupId == EGroupId.Blue ? EStageLandId.A + (baseNo - 1) : EStageLandId.E - (baseNo - 1);
    }

    public static int LandIdToBaseNo(EGroupId groupId, EStageLandId landId)
    {
        if (landId is < EStageLandId.A or > EStageLandId.E) return 0;
        return 1 + (groupId == EGroupId.Blue ? landId - EStageLandId.A : EStageLandId.E - landId);
    }

    /// <param name="angleDegree">the cone's whole opening</param>
    public static bool IsInFrontRange(Transform source, Transform target, float range, float angleDegree)
    {
        Vector3 offset = target.Position - source.Position;
        return offset.LengthSquared() <= range * range
            && Vector3.Dot(source.Forward, offset.Normalized()) > MathF.Cos(float.DegreesToRadians(angleDegree) / 2);
    }

    /// <param name="distance">longer where the ground flows against the way, or is about to give way</param>
    /// <param name="farthest">no longer way is looked for</param>
    public static bool TryGetDistanceByNavMesh(
        Vector3 source, Vector3 target, NavPath path, ref float distance, int areaMask, bool isAllowCompletePathOnly, float sampleRadius,
        float farthest = float.MaxValue)
    {
        distance = 0;
        NavMesh.SamplePosition(source, out Vector3 start, sampleRadius, areaMask);
        NavMesh.SamplePosition(target, out Vector3 end, sampleRadius, areaMask);
        if (!NavMesh.CalculatePath(start, end, areaMask, path, farthest)) return false;
        bool isComplete = path.Status == PathStatus.Complete;
        if (!isComplete && isAllowCompletePathOnly) return false;
        distance = isComplete ? path.Effort : UnreachableFactor * Vector3.Distance(source, target);
        return true;
    }

    public static void GetAlivePlayersInRangeNavMesh(
        Vector3 center, float range, NavPath path, List<KyBattlePlayer> resultPlayers, int areaMask)
    {
        resultPlayers.Clear();
        foreach (KyBattlePlayer player in Players)
            if (player.IsAlive() && WayWithin(center, player.Position(), range, path, areaMask) is not null) resultPlayers.Add(player);
    }

    public static void GetLandsInRange(Vector3 center, float range, List<KyStageLand> resultLands)
    {
        resultLands.Clear();
        foreach (KyStageLand land in Lands)
            if (Vector3.Distance(center, land.Transform.Position) <= range) resultLands.Add(land);
    }

    public static void GetLandsInRangeNavMesh(
        Vector3 center, float range, NavPath path, List<KyStageLand> resultLands, int areaMask, bool isAllowCompletePathOnly)
    {
        resultLands.Clear();
        foreach (KyStageLand land in Lands)
            if (WayWithin(center, land.Transform.Position, range, path, areaMask, isAllowCompletePathOnly) is not null)
                resultLands.Add(land);
    }

    public static void GetPlayersByGroupId(EGroupId groupId, List<KyBattlePlayer> resultPlayers)
    {
        resultPlayers.Clear();
        foreach (KyBattlePlayer player in Players)
            if (player.IsOf(groupId)) resultPlayers.Add(player);
    }

    public static void GetAlivePlayersByGroupId(EGroupId groupId, List<KyBattlePlayer> resultPlayers)
    {
        GetPlayersByGroupId(groupId, resultPlayers);
        resultPlayers.RemoveAll(static player => !player.IsAlive());
    }

    /// <summary>A living opponent attacks, and has the player's hero as its target.</summary>
    public static bool IsPlayerAttacked(KyBattlePlayer player)
    {
        EGroupId opposing = ((EGroupId)player.m_groupId).Opposing();
        foreach (KyBattlePlayer other in Players)
            if (other.IsOf(opposing) && other.IsAlive() && other.IsAnyAttacking() && other.Target() == player.m_heroLink) return true;
        return false;
    }

    /// <param name="index">from 0</param>
    public static KyBattlePlayer? GetPlayerByIndexInTeam(int index, EGroupId groupId)
    {
        foreach (KyBattlePlayer player in Players)
            if (player.IsOf(groupId) && index-- == 0) return player;
        return null;
    }

    public static void GetLandsByGroupId(EGroupId groupId, List<KyStageLand> resultLands)
    {
        resultLands.Clear();
        foreach (KyStageLand land in Lands)
            if (land.IsOf(groupId)) resultLands.Add(land);
    }

    public static void CopyCameraParameter(KyMasterDataHeroCameraRecord source, KyMasterDataHeroCameraRecord target)
    {
        target.id = source.id;
        target.type = source.type;
        (target.pos_x, target.pos_y, target.pos_z, target.pos_comp) = (source.pos_x, source.pos_y, source.pos_z, source.pos_comp);
        (target.look_x, target.look_y, target.look_z, target.look_comp) = (source.look_x, source.look_y, source.look_z, source.look_comp);
        (target.fov, target.fov_comp) = (source.fov, source.fov_comp);
        (target.shake_pos_freq, target.shake_rot_freq) = (source.shake_pos_freq, source.shake_rot_freq);
        (target.shake_pos_amount, target.shake_rot_amount) = (source.shake_pos_amount, source.shake_rot_amount);
        target.reset = source.reset;
    }

    /// <summary>The land of a base number; none where the stage has no such land.</summary>
    internal static KyStageLand? LandOfBase(EGroupId group, int baseNo)
    {
        EStageLandId id = BaseNoToLandId(group, baseNo);
        foreach (KyStageLand land in Lands)
            if (land.LandId == (int)id) return land;
        return null;
    }

    /// <summary>The place, from 1, of the player with that id in a team's list; 0 when it is not there.</summary>
    internal static int NumberInTeam(int userId, EGroupId group)
    {
        for (int index = 0; GetPlayerByIndexInTeam(index, group) is { } player; index++)
            if (player.m_id == userId) return index + 1;
        return 0;
    }

    /// <summary>The length of the way, unless there is none or it is longer than the range.</summary>
    internal static float? WayWithin(Vector3 from, Vector3 to, float range, NavPath path, int areaMask, bool isCompleteOnly = true)
    {
        // PERF: no search for what is too far even in a straight line.
        if (Vector3.Distance(from, to) - 2 * SampleRadius > range) return null;
        float length = 0;
        return TryGetDistanceByNavMesh(from, to, path, ref length, areaMask, isCompleteOnly, SampleRadius, range) && length <= range
            ? length
            : null;
    }
}
