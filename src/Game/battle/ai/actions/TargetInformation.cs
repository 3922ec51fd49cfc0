namespace Vandrix;

// Sensors for the hero's target. They write into variables of the tree; without a target they write 0 and fail.

/// <summary>Tells what the target is, and its number in its team or among the bases.</summary>
public sealed class BtActGetTargetInfo : BtActHasAiParam
{
    public SharedBool IsEnemy = null!, IsFriend = null!, IsBase = null!;
    public SharedInt No = null!;

    protected override TaskResult Act()
    {
        KyBattleObject? target = _targetObj;
        IsFriend.Value = target != null && target.IsOf(_groupId);
        IsEnemy.Value = target != null && _groupId.IsTeam() && target.IsOf(_groupId.Opposing());
        IsBase.Value = target.IsLand();
        No.Value = 0;
        if (target.IsHero()) No.Value = KyAIUtility.NumberInTeam(target!.Id, (EGroupId)target.GroupId);
        if (target.IsLand()) No.Value = KyAIUtility.LandIdToBaseNo(_groupId, (EStageLandId)target!.Id);
        return Result(target != null);
    }
}

/// <summary>Tells the length of the way to the target.</summary>
public sealed class BtActGetDistanceToTarget : BtActHasAiParam
{
    public SharedFloat DistanceToTarget = null!;

    protected override TaskResult Act()
    {
        float? way = _targetObj == null ? null : Around.WayTo(_targetObj);
        DistanceToTarget.Value = way ?? 0;
        return Result(way is not null);
    }
}

/// <summary>The same over every kind of ground, between the places as they are. Without a way the last length stays.</summary>
public sealed class BtActGetDistanceToTargetNavMesh : BtActHasAiParam
{
    private const int EveryArea = -1;

    public SharedFloat DistanceToTarget = null!;
    private readonly NavPath path = new();

    protected override TaskResult Act()
    {
        if (_targetObj == null)
        {
            DistanceToTarget.Value = 0;
            return TaskResult.Failure;
        }
        NavMesh.CalculatePath(_hero.Transform.Position, _targetObj.Transform.Position, EveryArea, path);
        if (path.Status != PathStatus.Complete) return TaskResult.Failure;
        DistanceToTarget.Value = path.Length;
        return TaskResult.Success;
    }
}

/// <summary>Counts those of a side within walking range of the target. The hero counts among its friends.</summary>
public abstract class AroundTargetCountAction(Side side) : BtActHasAiParam
{
    public SharedFloat Range = null!;
    public SharedInt Count = null!;

    protected override TaskResult Act()
    {
        Count.Value = 0;
        if (_targetObj == null) return TaskResult.Failure;
        foreach (KyBattlePlayer player in Around.PlayersNear(_targetObj, Range.Value))
            if (player.IsOf(_groupId) == (side == Side.Friend)) Count.Value++;
        return TaskResult.Success;
    }
}

public sealed class BtActGetInRangeEnemiesCountOfTarget() : AroundTargetCountAction(Side.Enemy);
public sealed class BtActGetInRangeFriendsCountOfTarget() : AroundTargetCountAction(Side.Friend);

/// <summary>Counts the living team mates who go for the same.</summary>
public sealed class BtActGetSameTargetFriendsCount : BtActHasAiParam
{
    public SharedInt Count = null!;

    protected override TaskResult Act()
    {
        Count.Value = 0;
        if (_targetObj == null) return TaskResult.Failure;
        foreach (KyBattlePlayer friend in Around.Living(_groupId))
            if (!friend.Plays(_hero) && friend.Target() == _targetObj) Count.Value++;
        return TaskResult.Success;
    }
}
