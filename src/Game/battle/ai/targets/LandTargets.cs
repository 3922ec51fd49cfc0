namespace Vandrix;

// Lands as targets, by their owner, their state and how far they are.

/// <summary>The land of a side with the shortest way.</summary>
public abstract class NearestLandAction(Side owner) : TargetAction
{
    protected override KyBattleObject? Choose()
    {
        var nearest = new Nearest();
        foreach (KyStageLand land in Around.LandsOf(_groupId.On(owner)))
            nearest.Offer(land, Around.WayTo(land, nearest.Distance, isCompleteOnly: false));
        return nearest.Found;
    }
}

public sealed class BtActTargetBaseNearest() : NearestLandAction(Side.Any);
public sealed class BtActTargetBaseEnemyNearest() : NearestLandAction(Side.Enemy);
public sealed class BtActTargetBaseFriendNearest() : NearestLandAction(Side.Friend);
public sealed class BtActTargetBaseFreeNearest() : NearestLandAction(Side.Free);

/// <summary>Any land of a side.</summary>
public abstract class RandomLandAction(Side owner) : TargetAction
{
    protected override KyBattleObject? Choose()
    {
        List<KyStageLand> lands = Around.LandsOf(_groupId.On(owner));
        return lands.Count == 0 ? null : lands[Randoms.Range(0, lands.Count)];
    }
}

public sealed class BtActTargetBaseRandom() : RandomLandAction(Side.Any);
public sealed class BtActTargetBaseEnemyRandom() : RandomLandAction(Side.Enemy);
public sealed class BtActTargetBaseFreeRandom() : RandomLandAction(Side.Free);

/// <summary>The nearest land of a side, within a straight range, that is guarded or that is not.</summary>
public abstract class GuardedLandAction(Side owner, bool isGuarded) : TargetAction
{
    public SharedFloat Range = null!;

    protected override KyBattleObject? Choose() =>
        KyBattleUtility.GetStageLandGuardingStateInRangeNearest(
            _hero.Transform.Position, Range.Value, _groupId.On(owner), false, isGuarded);
}

public sealed class BtActTargetBaseEnemyGuarding() : GuardedLandAction(Side.Enemy, isGuarded: true);
public sealed class BtActTargetBaseEnemyNotGuarding() : GuardedLandAction(Side.Enemy, isGuarded: false);
public sealed class BtActTargetBaseFriendGuarding() : GuardedLandAction(Side.Friend, isGuarded: true);
public sealed class BtActTargetBaseFriendNotGuarding() : GuardedLandAction(Side.Friend, isGuarded: false);

/// <summary>The nearest own land, within a straight range, that is being taken.</summary>
public sealed class BtActTargetBaseFriendCapturing : TargetAction
{
    public SharedFloat Range = null!;

    protected override KyBattleObject? Choose() =>
        KyBattleUtility.GetStageLandCapturingStateInRangeNearest(_hero.Transform.Position, Range.Value, _groupId, false, true);
}

/// <summary>The land in which the hero stands.</summary>
public sealed class BtActTargetBaseInArea : TargetAction
{
    protected override KyBattleObject? Choose() =>
        KyBattleUtility.GetStageLandNearest(KyBattleController.GetEnteredBattleObjectArea(_hero), _hero.Transform.Position);
}

/// <summary>The first land of a side, within a walking range, that nobody of the team goes for yet.</summary>
public abstract class UntargetedLandAction(Side owner) : BtActHasAiParam
{
    public SharedFloat Range = null!;

    protected override TaskResult Act()
    {
        foreach (KyStageLand land in Around.LandsNear(_hero, Range.Value, _groupId.On(owner)))
            if (!IsTargeted(land) && _setTarget(land)) return TaskResult.Success;
        return TaskResult.Failure;
    }

    private bool IsTargeted(KyStageLand land)
    {
        foreach (KyBattlePlayer friend in Around.Living(_groupId))
            if (friend.Target() == land) return true;
        return false;
    }
}

public sealed class BtActTargetBaseInRangeNotTargettedEnemy() : UntargetedLandAction(Side.Enemy);
public sealed class BtActTargetBaseInRangeNotTargettedFree() : UntargetedLandAction(Side.Free);
public sealed class BtActTargetBaseInRangeNotTargettedFriend() : UntargetedLandAction(Side.Friend);
