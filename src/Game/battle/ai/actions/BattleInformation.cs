/*
 * Measures the match, one base or the players around a base, and leaves the figures in shared
 * variables for other tasks of the tree to read. The base class calls Act only while the hero's
 * blackboard is valid. Friend and enemy are meant from the side of the hero that the tree plays,
 * and base numbers are resolved with that hero's group.
 */
namespace Vandrix;

// Sensors for the battle and its lands. They write into variables of the tree, and fail when there is nothing to measure.

/// <summary>Tells stage, time, lands and kills.</summary>
public sealed class BtActGetGameInfo : BtActHasAiParam
{
    public SharedInt StageId = null!;
    public SharedFloat MaxGameTime = null!, CurrentGameTime = null!;
    public SharedInt TotalBaseCount = null!, FriendBaseCount = null!, EnemyBaseCount = null!;
    public SharedInt FriendKillCount = null!, EnemyKillCount = null!;

    private KyBattleManagerBase battleManager = null!;

    /// <summary>
    /// Looked up once, since a search through the scene in each Act would be wasteful.
    /// </summary>
    public override void OnAwake() => battleManager = SceneObject.FindFirst<KyBattleManagerBase>()!;

    protected override TaskResult Act()
    {
        // Without a game rule, stage and maximum time read 0, and the task still succeeds.
        StageId.Value = battleManager.GameRule?.stageId ?? 0;
        MaxGameTime.Value = battleManager.GameRule?.time ?? 0;
        CurrentGameTime.Value = KyBattleController.GameTimer;
        TotalBaseCount.Value = KyAIUtility.Lands.Count;
        FriendBaseCount.Value = KyBattleController.GetCapturedLandNum((int)_groupId);
        EnemyBaseCount.Value = KyBattleController.GetCapturedLandNum((int)_groupId.Opposing());

        // The manager counts from the side of this machine's player.
        bool isOnLocalSide = KyBattleController.GetLocalPlayerGroupId() == (int)_groupId;
        // For a red hero on a blue player's machine the manager's "other team" is red, so the
        // friends' kills come from killCountOtherTeam.
        FriendKillCount.Value = isOnLocalSide ? battleManager.killCountMyTeam() : battleManager.killCountOtherTeam();
        EnemyKillCount.Value = isOnLocalSide ? battleManager.killCountOtherTeam() : battleManager.killCountMyTeam();
        return TaskResult.Success;
    }
}

/// <summary>Tells owner, state, size and distance of a base.</summary>
public sealed class BtActGetBaseInfo : BtActHasAiParam
{
    public SharedInt BaseNoToGet = null!;
    public SharedFloat Distance = null!;
    public SharedBool IsFriendBase = null!, IsEnemyBase = null!, IsFreeBase = null!, IsCapturing = null!, IsGuarding = null!;
    public SharedFloat MaxAreaSize = null!, CurrentAreaSize = null!;

    protected override TaskResult Act()
    {
        // A number that stands for no land leaves the variables as they were, whereas a known id
        // without a land object clears them below.
        if (KyAIUtility.BaseNoToLandId(_groupId, BaseNoToGet.Value) == EStageLandId.None) return TaskResult.Failure;
        KyStageLand? land = KyAIUtility.LandOfBase(_groupId, BaseNoToGet.Value);
        if (land == null)
        {
            Distance.Value = MaxAreaSize.Value = CurrentAreaSize.Value = 0;
            IsFriendBase.Value = IsEnemyBase.Value = IsFreeBase.Value = IsCapturing.Value = IsGuarding.Value = false;
            return TaskResult.Failure;
        }
        // Walking distance. A 0 can also mean that no complete way leads there.
        Distance.Value = Around.WayTo(land) ?? 0;
        IsFriendBase.Value = land.IsOf(_groupId);
        // Being another's is not enough: the owner must also be a team.
        IsEnemyBase.Value = !land.IsOf(_groupId) && ((EGroupId)land.GroupId).IsTeam();
        IsFreeBase.Value = land.IsOf(EGroupId.Free);
        IsCapturing.Value = land.m_isCapturing;
        IsGuarding.Value = land.m_isGuarding;
        MaxAreaSize.Value = land.MaxAreaSize;
        CurrentAreaSize.Value = land.AreaSize;
        return TaskResult.Success;
    }
}

/// <summary>Tells how many of each team are near a base, and how near. The hero counts among its friends.</summary>
public sealed class BtActGetBaseAroundInfo : BtActHasAiParam
{
    public SharedInt BaseNoToGet = null!;
    public SharedFloat Range = null!;
    public SharedInt EnemyCount = null!, FriendCount = null!;
    public SharedFloat DistanceToNearestEnemy = null!, DistanceToNearestFriend = null!;

    protected override TaskResult Act()
    {
        if (KyAIUtility.BaseNoToLandId(_groupId, BaseNoToGet.Value) == EStageLandId.None) return TaskResult.Failure;
        // Cleared before the land is looked up, so a missing land leaves zeros rather than old
        // figures. Note also relies on counts that start at 0.
        EnemyCount.Value = FriendCount.Value = 0;
        DistanceToNearestEnemy.Value = DistanceToNearestFriend.Value = 0;
        KyStageLand? land = KyAIUtility.LandOfBase(_groupId, BaseNoToGet.Value);
        if (land == null) return TaskResult.Failure;
        foreach (KyBattlePlayer player in Around.PlayersNear(land, Range.Value))
        {
            // Players are chosen by walking range but measured in a straight line, so the distance
            // told can be shorter than the way on foot.
            float distance = Vector3.Distance(land.Transform.Position, player.Position());
            if (player.IsOf(_groupId)) Note(distance, FriendCount, DistanceToNearestFriend);
            else if (player.IsOf(_groupId.Opposing())) Note(distance, EnemyCount, DistanceToNearestEnemy);
        }
        return TaskResult.Success;
    }

    private static void Note(float distance, SharedInt count, SharedFloat nearest)
    {
        // The first player sets the distance whatever it is, because nothing would be less than
        // the initial 0. Distances of 8, 5 and 9 give 8, 5 and 5, with a count of 3.
        if (count.Value == 0 || distance < nearest.Value) nearest.Value = distance;
        count.Value++;
    }
}
