namespace Vandrix;

// Heroes as targets, by their number or by what others go for.

/// <summary>The opponent with a number, from 1.</summary>
public sealed class BtActTargetEnemy : TargetAction
{
    public SharedInt No = null!;

    protected override KyBattleObject? Choose() =>
        KyAIUtility.GetPlayerByIndexInTeam(No.Value - 1, _groupId.Opposing()) is { } enemy && IsValidTarget(enemy.m_heroLink)
            ? enemy.m_heroLink
            : null;
}

/// <summary>The team mate with a number, from 1.</summary>
public sealed class BtActTargetFriend : TargetAction
{
    public SharedInt No = null!;

    protected override KyBattleObject? Choose() =>
        KyAIUtility.GetPlayerByIndexInTeam(No.Value - 1, _groupId) is { } friend && friend.IsAlive() && !friend.Plays(_hero)
            ? friend.m_heroLink
            : null;
}

/// <summary>What the team's first player goes for.</summary>
public sealed class BtActTargetTargetOfFriend1st : TargetAction
{
    private const int firstFriendIndex = 0;

    protected override KyBattleObject? Choose() =>
        KyAIUtility.GetPlayerByIndexInTeam(firstFriendIndex, _groupId) is { } first && first.IsAlive() && !first.Plays(_hero)
            ? first.Target()
            : null;
}

/// <summary>The land or other hero that the target goes for.</summary>
public sealed class BtActTargetTargetTarget : TargetAction
{
    protected override KyBattleObject? Choose()
    {
        KyBattleObject? theirs = _targetObj.Player().Target();
        return theirs.IsLand() || (theirs.IsHero() && theirs != _hero) ? theirs : null;
    }
}

/// <summary>Drops the target, unless the hero is in the middle of a card skill.</summary>
public sealed class BtActEndTarget : BtActHasAiParam
{
    protected override TaskResult Act()
    {
        _setTarget(null);
        return TaskResult.Success;
    }
}

/// <summary>Waits for an enemy to come within a range, and targets it. Succeeds as well when the time is over.</summary>
public sealed class BtActSearchingEnemyAndWait : BtActHasAiParam
{
    private const float searchInterval = 0.1f;

    public SharedFloat Range = null!, WaitTime = null!;
    public SharedBool IsTargetingEnemy = null!;

    private float totalElapsedTime, elapsedTimeAfterLastSearch;

    public override void OnStart()
    {
        totalElapsedTime = 0;
        elapsedTimeAfterLastSearch = float.MaxValue;
    }

    protected override TaskResult Act()
    {
        if (elapsedTimeAfterLastSearch >= searchInterval)
        {
            KyBattleObject? enemy = NearestEnemy();
            if (enemy != null)
            {
                if (!_setTarget(enemy)) return TaskResult.Failure;
                IsTargetingEnemy.Value = true;
                return TaskResult.Success;
            }
            elapsedTimeAfterLastSearch = 0;
        }
        IsTargetingEnemy.Value = false;
        if (totalElapsedTime >= WaitTime.Value) return TaskResult.Success;
        totalElapsedTime += Time.Delta;
        elapsedTimeAfterLastSearch += Time.Delta;
        return TaskResult.Running;
    }

    private KyBattleObject? NearestEnemy()
    {
        var nearest = new Nearest();
        foreach (KyBattlePlayer enemy in Around.Living(_groupId.Opposing()))
            nearest.Offer(enemy.m_heroLink, Vector3.Distance(_hero.Transform.Position, enemy.Position()));
        return nearest.Distance <= Range.Value ? nearest.Found : null;
    }
}
