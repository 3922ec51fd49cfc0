namespace Vandrix;

// Questions about what the hero's target is.

public sealed class BtCndTargetting : BtCndHasAiParamLink
{
    protected override bool Holds() => _targetObj != null;
}

public sealed class BtCndNotTargetting : BtCndHasAiParamLink
{
    protected override bool Holds() => _targetObj == null;
}

public sealed class BtCndTargettingEnemy : GroupCondition
{
    protected override bool Holds() => _targetObj.IsHero(Enemies);
}

public sealed class BtCndTargettingFriend : BtCndHasAiParamLink
{
    protected override bool Holds() => _targetObj.IsHero(_groupId);
}

public sealed class BtCndTargettingBase : BtCndHasAiParamLink
{
    protected override bool Holds() => _targetObj.IsLand();
}

public sealed class BtCndTargettingBaseEnemy : GroupCondition
{
    protected override bool Holds() => _targetObj.IsLand(Enemies);
}

public sealed class BtCndTargettingBaseFree : BtCndHasAiParamLink
{
    protected override bool Holds() => _targetObj.IsLand(EGroupId.Free);
}

public sealed class BtCndTargettingBaseFriend : GroupCondition
{
    protected override bool Holds() => _targetObj.IsLand(Friends);
}

public sealed class BtCndTargettingBaseCapturing : BtCndHasAiParamLink
{
    protected override bool Holds() => _targetObj is KyStageLand { m_isCapturingLand: true };
}

public sealed class BtCndTargettingBaseNotCapturing : BtCndHasAiParamLink
{
    protected override bool Holds() => _targetObj is KyStageLand { m_isCapturingLand: false };
}

public sealed class BtCndTargettingBaseGuarding : BtCndHasAiParamLink
{
    protected override bool Holds() => _targetObj is KyStageLand land && land.IsGuardingArea;
}

public sealed class BtCndTargettingBaseNotGuarding : BtCndHasAiParamLink
{
    protected override bool Holds() => _targetObj is KyStageLand land && !land.IsGuardingArea;
}

/// <summary>The target is the base with a number.</summary>
public abstract class TargetBaseCondition(int baseNo) : BtCndHasAiParamLink
{
    protected override bool Holds() =>
        _groupId.IsTeam() && _targetObj.IsLand() && _targetObj!.Id == (int)KyAIUtility.BaseNoToLandId(_groupId, baseNo);
}

public sealed class BtCndTargettingBase1st() : TargetBaseCondition(1);
public sealed class BtCndTargettingBase2nd() : TargetBaseCondition(2);
public sealed class BtCndTargettingBase3rd() : TargetBaseCondition(3);
public sealed class BtCndTargettingBase4th() : TargetBaseCondition(4);
public sealed class BtCndTargettingBase5th() : TargetBaseCondition(5);

/// <summary>The target is the member of a side with a number, from 1. The fallen keep their numbers.</summary>
public abstract class TargetMemberCondition(Side side) : BtCndHasAiParamLink
{
    public SharedInt No = null!;

    protected override bool Holds() =>
        _targetObj != null && KyAIUtility.GetPlayerByIndexInTeam(No.Value - 1, _groupId.On(side))?.Plays(_targetObj) == true;
}

public sealed class BtCndTargettingEnemyNo() : TargetMemberCondition(Side.Enemy);
public sealed class BtCndTargettingFriendNo() : TargetMemberCondition(Side.Friend);
