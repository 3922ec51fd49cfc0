namespace Vandrix;

// Sensors for the heroes. They write into variables of the tree, and fail when there is nobody to measure.

/// <summary>Tells life and distance of a team's member, alive or not.</summary>
public abstract class MemberInfoAction(Side side) : BtActHasAiParam
{
    /// <summary>From 1.</summary>
    public SharedInt NoToGet = null!;
    public SharedFloat CurrentHP = null!, MaxHP = null!, Distance = null!;

    protected override TaskResult Act()
    {
        CurrentHP.Value = MaxHP.Value = Distance.Value = 0;
        if (KyAIUtility.GetPlayerByIndexInTeam(NoToGet.Value - 1, _groupId.On(side)) is not { } player) return TaskResult.Failure;
        CurrentHP.Value = player.m_heroLink.Hp;
        MaxHP.Value = player.m_heroLink.MaxHp;
        Distance.Value = Around.WayTo(player.m_heroLink) ?? 0;
        return TaskResult.Success;
    }
}

public sealed class BtActGetEnemyInfo() : MemberInfoAction(Side.Enemy);
public sealed class BtActGetFriendInfo() : MemberInfoAction(Side.Friend);

/// <summary>Counts the others of a side within walking range of the hero.</summary>
public abstract class InRangeCountAction(Side side) : BtActHasAiParam
{
    public SharedFloat Range = null!;
    public SharedInt Count = null!;

    protected override TaskResult Act()
    {
        Count.Value = Around.CountOthersNear(_hero, Range.Value, _groupId.On(side));
        return TaskResult.Success;
    }
}

public sealed class BtActGetInRangeEnemiesCount() : InRangeCountAction(Side.Enemy);
public sealed class BtActGetInRangeFriendsCount() : InRangeCountAction(Side.Friend);

/// <summary>Tells the hero's place in its team, from 1.</summary>
public sealed class BtActGetSelfNo : BtActHasAiParam
{
    public SharedInt No = null!;

    protected override TaskResult Act()
    {
        int number = KyAIUtility.NumberInTeam(_hero.Id, _groupId);
        if (number > 0) No.Value = number;
        return Result(number > 0);
    }
}

/// <summary>Tells whether the action's button is held, for how long, and whether the action is fully charged.</summary>
public sealed class BtActGetLongPressInfo : BtActHasAiParam
{
    public SharedBool LongPressState = null!;
    public SharedFloat LongPressTime = null!;
    public SharedBool IsChargeComplete = null!;

    protected override TaskResult Act()
    {
        LongPressState.Value = _heroControl.IsHeroActionEnabled;
        LongPressTime.Value = _heroControl.HeroActionLocalTotalElapsedTime;
        IsChargeComplete.Value = _heroControl.IsHeroActionCharged;
        return TaskResult.Success;
    }
}
