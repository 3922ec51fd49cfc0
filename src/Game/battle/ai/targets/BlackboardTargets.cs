namespace Vandrix;

// Tasks that keep a target on the blackboard, beside the one that the hero's control has.

/// <summary>Gives blackboard and hero a new target, also in the middle of a card skill, and ends the dash.</summary>
public abstract class TargetSetter : LinkedAction
{
    protected BtVarBattleAiParam Board => BattleAiParamLink!.Value!;
    protected EGroupId Group => BattleAiParamLink!.GroupId();

    public override TaskResult OnUpdate()
    {
        KyBattleObject? choice = BattleAiParamLink?.Value is null ? null : Choose();
        if (choice == null) return TaskResult.Failure;
        Board.TargetBattleObjectLink = choice;
        Board.SetTarget(choice.Transform.Position, choice, false);
        return TaskResult.Success;
    }

    protected abstract KyBattleObject? Choose();
}

/// <summary>Any land of a side. Without one the blackboard's target is gone.</summary>
public abstract class RandomLandSetter(Side owner) : TargetSetter
{
    protected override KyBattleObject? Choose()
    {
        Board.TargetBattleObjectLink = Board.GetLandPointRandom(Group.On(owner));
        return Board.TargetBattleObjectLink;
    }
}

public sealed class BtSetTargetBaseEnemyRandom() : RandomLandSetter(Side.Enemy);
public sealed class BtSetTargetBaseFreeRandom() : RandomLandSetter(Side.Free);

/// <summary>The first enemy who is seen around an own land.</summary>
public sealed class BtSetTargetEnemyAroundBase : TargetSetter
{
    protected override KyBattleObject? Choose()
    {
        foreach (KyStageLand land in KyAIUtility.Lands)
        {
            if (!land.IsOf(Group)) continue;
            foreach (KyBattleObject near in KyBattleAIController.GetAroundAreaObjects(land.Transform.Position))
                if (near.IsHero() && !near.IsOf(Group) && !near.IsInvisible()) return near;
        }
        return null;
    }
}

/// <summary>The nearest enemy, but only in place of a target on the blackboard that can be seen.</summary>
public sealed class BtSetTargetEnemyNearest : TargetSetter
{
    protected override KyBattleObject? Choose()
    {
        KyBattleObject? present = Board.TargetBattleObjectLink;
        return present == null || present.IsInvisible() ? null : BtActWaitTargettingEnd.NearestEnemy(BattleAiParamLink!);
    }
}

/// <summary>Succeeds for as long as the blackboard's target is worth keeping.</summary>
public sealed class BtActWaitTargettingEnd : LinkedAction
{
    /// <summary>In seconds: on a land that was taken, and behind one hero.</summary>
    private const float LongestStay = 5;

    private float m_elapsedTime;

    private bool IsTimeOver => (m_elapsedTime += KyGameTimer.Game.deltaTime) > LongestStay;

    internal static KyBattleObject? NearestEnemy(SharedBtVarBattleAiParam link) =>
        KyBattleUtility.GetHeroNearest(link.BattleHero(), link.GroupId(), true)?.m_heroLink;

    public override TaskResult OnUpdate()
    {
        KyBattleObject? target = BattleAiParamLink?.Value?.TargetBattleObjectLink;
        if (target == null) return GiveUp();
        if (target.IsLand()) return target is KyStageLand land ? WatchLand(land) : GiveUp();
        if (target.IsHero()) return target is KyBattleHero hero ? WatchHero(hero) : GiveUp();
        return TaskResult.Success;
    }

    private TaskResult WatchLand(KyStageLand land)
    {
        if ((EGroupId)land.m_completeGroupId == BattleAiParamLink!.GroupId()) return IsTimeOver ? GiveUp() : TaskResult.Success;
        return land.IsGuardingArea ? TurnToNearestEnemy() : TaskResult.Success;
    }

    private TaskResult WatchHero(KyBattleHero hero)
    {
        if (hero.Hp < 1) return TaskResult.Failure;
        if (!IsTimeOver) return TaskResult.Success;
        _clear();
        return TurnToNearestEnemy();
    }

    private TaskResult TurnToNearestEnemy()
    {
        KyBattleObject? enemy = NearestEnemy(BattleAiParamLink!);
        if (enemy == null) return GiveUp();
        BattleAiParamLink!.Value!.TargetBattleObjectLink = enemy;
        return TaskResult.Success;
    }

    private TaskResult GiveUp()
    {
        _clear();
        return TaskResult.Failure;
    }

    private void _clear() => m_elapsedTime = 0;
}

/// <summary>Succeeds when the tree has a blackboard.</summary>
public sealed class BtActTarget : LinkedAction
{
    public override TaskResult OnUpdate() => Result(BattleAiParamLink is { IsNone: false });
}
