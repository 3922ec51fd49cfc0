namespace Vandrix;

// Questions about where the hero's target is.

public sealed class BtCndTargettingEnemyInEnemyArea : GroupCondition
{
    protected override bool Holds() => _targetObj.IsHero(Enemies) && _targetObj!.StandsInLandOf(Enemies);
}

public sealed class BtCndTargettingEnemyInFriendArea : GroupCondition
{
    protected override bool Holds() => _targetObj.IsHero(Enemies) && _targetObj!.StandsInLandOf(Friends);
}

public sealed class BtCndTargettingFriendInEnemyArea : BtCndHasAiParamLink
{
    protected override bool Holds() => _targetObj.IsHero(_groupId) && _targetObj!.StandsInLandOf(_groupId.Opposing());
}

public sealed class BtCndTargettingFriendInFriendArea : BtCndHasAiParamLink
{
    protected override bool Holds() => _targetObj.IsHero(_groupId) && _targetObj!.StandsInLandOf(_groupId);
}

public sealed class BtCndTargettingInRange : RangeCondition
{
    protected override bool Holds() => _targetObj != null && Around.WayTo(_targetObj, Range.Value) is not null;
}

/// <summary>There is a way to it, and that is at least so long.</summary>
public sealed class BtCndTargettingNotInRange : RangeCondition
{
    protected override bool Holds() => _targetObj != null && Around.WayTo(_targetObj) >= Range.Value;
}

/// <summary>Somebody of a side is near the target, or is the target.</summary>
public abstract class HeroAroundTargetCondition(Side side) : RangeCondition
{
    protected override bool Holds() => _targetObj != null && Around.CountOthersNear(_targetObj, Range.Value, _groupId.On(side)) > 0;
}

public sealed class BtCndTargettingAroundEnemy() : HeroAroundTargetCondition(Side.Enemy);
public sealed class BtCndTargettingAroundFriend() : HeroAroundTargetCondition(Side.Friend);

/// <summary>A land of a side is near the target.</summary>
public abstract class LandAroundTargetCondition(Side owner) : RangeCondition
{
    protected override bool Holds() => _targetObj != null && Around.LandsNear(_targetObj, Range.Value, _groupId.On(owner)).Count > 0;
}

public sealed class BtCndTargettingAroundBaseEnemy() : LandAroundTargetCondition(Side.Enemy);
public sealed class BtCndTargettingAroundBaseFriend() : LandAroundTargetCondition(Side.Friend);

/// <summary>The hero dashes on a way that ends short of the target, and has stopped or is within the range of that end.</summary>
public sealed class BtCndTargettingCantReach : RangeCondition
{
    private const float CloseEnough = 5, StandingSpeed = 0.1f;

    protected override bool Holds()
    {
        if (_targetObj == null || !_hero.IsDashingAll() || !_heroControl.CanMove) return false;
        NavAgent agent = _heroControl.m_agent;
        Vector3 end = agent == null ? Vector3.Zero : agent.PathEndPosition;
        if (agent != null && agent.HasPath && Vector3.Distance(end, _heroControl.TargetPos) <= CloseEnough) return false;
        return _hero.Speed.Length() < StandingSpeed || Vector3.Distance(_hero.Transform.Position, end) <= Range.Value;
    }
}
