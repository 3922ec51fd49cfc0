namespace Vandrix;

/// <summary>Targets the nearest of the other living heroes of a side that fit.</summary>
public abstract class NearestHeroAction(Side side) : TargetAction
{
    protected virtual float Reach => float.MaxValue;

    protected virtual bool Fits(KyBattlePlayer player) => IsValidTarget(player.m_heroLink);

    protected virtual float? DistanceTo(KyBattleHero other, float limit) => Around.WayTo(other, limit);

    protected override KyBattleObject? Choose()
    {
        var nearest = new Nearest();
        foreach (KyBattlePlayer player in Around.Living(_groupId.On(side)))
        {
            if (player.Plays(_hero) || !Fits(player)) continue;
            nearest.Offer(player.m_heroLink, DistanceTo(player.m_heroLink, MathF.Min(Reach, nearest.Distance)));
        }
        return nearest.Found;
    }
}

public sealed class BtActTargetEnemyNearest() : NearestHeroAction(Side.Enemy);

public sealed class BtActTargetFriendNearest() : NearestHeroAction(Side.Friend)
{
    protected override bool Fits(KyBattlePlayer player) => true;
}

/// <summary>The nearest enemy who attacks the hero.</summary>
public sealed class BtActTargetAttackerNearest() : NearestHeroAction(Side.Enemy)
{
    protected override bool Fits(KyBattlePlayer player) => player.IsAnyAttacking() && player.Target() == _hero && base.Fits(player);
}

/// <summary>The nearest enemy who attacks anybody.</summary>
public sealed class BtActTargetEnemyAttackingNearest() : NearestHeroAction(Side.Enemy)
{
    protected override bool Fits(KyBattlePlayer player) => player.IsAnyAttacking() && base.Fits(player);
}

/// <summary>The nearest enemy in a land in which the hero stands as well.</summary>
public sealed class BtActTargetEnemySameArea() : NearestHeroAction(Side.Enemy)
{
    protected override float? DistanceTo(KyBattleHero other, float limit) => _hero.GroundDistanceTo(other);

    protected override bool Fits(KyBattlePlayer player)
    {
        foreach (KyStageLand land in KyBattleController.GetEnteredBattleObjectArea(_hero))
            if (land.IsIn(player.m_heroLink)) return base.Fits(player);
        return false;
    }
}

/// <summary>The nearest enemy who goes for the hero.</summary>
public sealed class BtActTargetEnemyTargetMe() : NearestHeroAction(Side.Enemy)
{
    protected override float? DistanceTo(KyBattleHero other, float limit) => _hero.GroundDistanceTo(other);

    protected override bool Fits(KyBattlePlayer player) => player.Target() == _hero && base.Fits(player);
}

/// <summary>The enemy who is nearest to the present target.</summary>
public sealed class BtActTargetTargetNearestEnemy() : NearestHeroAction(Side.Enemy)
{
    protected override float? DistanceTo(KyBattleHero other, float limit) => Around.WayBetween(_targetObj!, other, limit);

    protected override bool Fits(KyBattlePlayer player) => _targetObj != null && !player.Plays(_targetObj);
}

/// <summary>Looks no farther than a walking range.</summary>
public abstract class NearestHeroInRangeAction(Side side) : NearestHeroAction(side)
{
    public SharedFloat Range = null!;

    protected override float Reach => Range.Value;
}

public sealed class BtActTargetEnemyInRangeAttackingNearest() : NearestHeroInRangeAction(Side.Enemy)
{
    protected override bool Fits(KyBattlePlayer player) => player.IsAnyAttacking() && base.Fits(player);
}

public sealed class BtActTargetEnemyInRangeAttackedNearest() : NearestHeroInRangeAction(Side.Enemy)
{
    protected override bool Fits(KyBattlePlayer player) => KyAIUtility.IsPlayerAttacked(player) && base.Fits(player);
}

public sealed class BtActTargetFriendInRangeAttackingNearest() : NearestHeroInRangeAction(Side.Friend)
{
    protected override bool Fits(KyBattlePlayer player) => player.IsAnyAttacking();
}

public sealed class BtActTargetFriendInRangeAttackedNearest() : NearestHeroInRangeAction(Side.Friend)
{
    protected override bool Fits(KyBattlePlayer player) => KyAIUtility.IsPlayerAttacked(player) && base.Fits(player);
}

/// <summary>The enemy with the least life within a walking range; of equal ones the nearest.</summary>
public sealed class BtActTargetEnemyInRangeLowestHP : TargetAction
{
    public SharedFloat Range = null!;

    protected override KyBattleObject? Choose()
    {
        KyBattleObject? weakest = null;
        float itsWay = 0;
        foreach (KyBattlePlayer enemy in Around.Living(_groupId.Opposing()))
        {
            KyBattleHero hero = enemy.m_heroLink;
            if (!IsValidTarget(hero) || Around.WayTo(hero, Range.Value) is not { } way) continue;
            if (weakest == null || hero.Hp < weakest.Hp || (hero.Hp == weakest.Hp && way < itsWay)) (weakest, itsWay) = (hero, way);
        }
        return weakest;
    }
}
