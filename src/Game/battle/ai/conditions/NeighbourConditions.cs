/*
 * Answers whether other living heroes are in front of the hero, near it or a base, or fighting
 * close by. Holds, called only with a valid hero, either goes through Around.Living and stops at
 * the first match, or compares the number from Around.CountOthersNear with 0. Sides are seen from
 * the hero's own group, except in the two GroupRangeCondition classes, which go by the tree's
 * GroupId variable.
 */
namespace Vandrix;

// Questions about the other living heroes. A range is the length of the way there, except for what lies in front.

/// <summary>Somebody of a side is in the cone before the hero, within a straight range.</summary>
public abstract class InFrontCondition(Side side) : RangeCondition
{
    public SharedFloat AngleDegree = null!;

    protected override bool Holds()
    {
        foreach (KyBattlePlayer player in Around.Living(_groupId.On(side)))
        {
            // For Side.Friend the list holds the hero too, which must not find itself.
            if (player.Plays(_hero)) continue;
            if (KyAIUtility.IsInFrontRange(_hero.Transform, player.m_heroLink.Transform, Range.Value, AngleDegree.Value)) return true;
        }
        return false;
    }
}

public sealed class BtCndInFrontRangeEnemy() : InFrontCondition(Side.Enemy);
public sealed class BtCndInFrontRangeFriend() : InFrontCondition(Side.Friend);

/// <summary>An enemy is near the base with a number.</summary>
public abstract class EnemyNearBaseCondition(int baseNo) : RangeCondition
{
    protected override bool Holds()
    {
        KyStageLand? land = KyAIUtility.LandOfBase(_groupId, baseNo);
        // A number for which no land is found gives no, the same answer as a base with no enemy
        // near.
        return land != null && Around.CountOthersNear(land, Range.Value, _groupId.Opposing()) > 0;
    }
}

public sealed class BtCndInRangeArea1stEnemy() : EnemyNearBaseCondition(1);
public sealed class BtCndInRangeArea2ndEnemy() : EnemyNearBaseCondition(2);
public sealed class BtCndInRangeArea3rdEnemy() : EnemyNearBaseCondition(3);
public sealed class BtCndInRangeArea4thEnemy() : EnemyNearBaseCondition(4);
public sealed class BtCndInRangeArea5thEnemy() : EnemyNearBaseCondition(5);

public sealed class BtCndInRangeEnemy : GroupRangeCondition
{
    protected override bool Holds() => Around.CountOthersNear(_hero, Range.Value, Enemies) > 0;
}

/// <summary>
/// Without a valid hero this answers no, just as BtCndInRangeEnemy does, so a no here does not
/// prove that an enemy is near.
/// </summary>
public sealed class BtCndNotInRangeEnemy : GroupRangeCondition
{
    protected override bool Holds() => Around.CountOthersNear(_hero, Range.Value, Enemies) == 0;
}

public sealed class BtCndInRangeFriend : RangeCondition
{
    protected override bool Holds() => Around.CountOthersNear(_hero, Range.Value, _groupId) > 0;
}

public sealed class BtCndNotInRangeFriend : RangeCondition
{
    protected override bool Holds() => Around.CountOthersNear(_hero, Range.Value, _groupId) == 0;
}

/// <summary>Somebody of a side who is near attacks, or is attacked.</summary>
public abstract class FightInRangeCondition(Side side, bool isAttacked) : RangeCondition
{
    protected override bool Holds()
    {
        foreach (KyBattlePlayer player in Around.Living(_groupId.On(side)))
        {
            // Whom the player fights is not asked: an enemy who attacks somebody other than the
            // hero counts too.
            bool fights = isAttacked ? KyAIUtility.IsPlayerAttacked(player) : player.IsAnyAttacking();
            // The way is measured last, only for others who fight. The test is for null, so a way
            // of length 0 counts as near.
            if (fights && !player.Plays(_hero) && Around.WayTo(player.m_heroLink, Range.Value) is not null) return true;
        }
        return false;
    }
}

public sealed class BtCndInRangeAttackingEnemy() : FightInRangeCondition(Side.Enemy, isAttacked: false);
public sealed class BtCndInRangeAttackingFriend() : FightInRangeCondition(Side.Friend, isAttacked: false);
public sealed class BtCndInRangeAttackedEnemy() : FightInRangeCondition(Side.Enemy, isAttacked: true);
public sealed class BtCndInRangeAttackedFriend() : FightInRangeCondition(Side.Friend, isAttacked: true);
