namespace Vandrix;

// Questions about the lands in which the hero stands.

/// <summary>Whether it stands in a land of a side.</summary>
public abstract class InLandCondition(Side owner, bool expected) : BtCndHasAiParamLink
{
    protected override bool Holds() => _hero.StandsInLandOf(_groupId.On(owner)) == expected;
}

public sealed class BtCndSelfInAreaFriend() : InLandCondition(Side.Friend, true);
public sealed class BtCndSelfInAreaEnemy() : InLandCondition(Side.Enemy, true);
public sealed class BtCndSelfNotInAreaFriend() : InLandCondition(Side.Friend, false);
public sealed class BtCndSelfNotInAreaEnemy() : InLandCondition(Side.Enemy, false);

/// <summary>On open ground, or in free lands only.</summary>
public sealed class BtCndSelfNotInArea : BtCndHasAiParamLink
{
    protected override bool Holds() => !_hero.StandsInLandOf(_groupId) && !_hero.StandsInLandOf(_groupId.Opposing());
}

/// <summary>The stage is about to harm whoever stands there.</summary>
public sealed class BtCndSelfInPeril : BtCndHasAiParamLink
{
    protected override bool Holds() =>
        KyBattleController.IsPerilous(_hero.Transform.Position);
}

/// <summary>It stands in the base with a number.</summary>
public abstract class InBaseCondition(int baseNo) : BtCndHasAiParamLink
{
    protected override bool Holds() => _groupId.IsTeam() && _isInStageLand(_hero, KyAIUtility.BaseNoToLandId(_groupId, baseNo));
}

public sealed class BtCndSelfInArea1st() : InBaseCondition(1);
public sealed class BtCndSelfInArea2nd() : InBaseCondition(2);
public sealed class BtCndSelfInArea3rd() : InBaseCondition(3);
public sealed class BtCndSelfInArea4th() : InBaseCondition(4);
public sealed class BtCndSelfInArea5th() : InBaseCondition(5);

/// <summary>It stands in an own land that can still grow.</summary>
public sealed class BtCndSelfEnableAreaIncrease : BtCndHasAiParamLink
{
    protected override bool Holds()
    {
        foreach (KyStageLand land in KyBattleController.GetEnteredBattleObjectArea(_hero))
            if (land.IsOf(_groupId) && !land.IsAreaSizeMax) return true;
        return false;
    }
}

/// <summary>Its target is a land, and it stands in it or does not.</summary>
public abstract class InTargetLandCondition(bool expected) : BtCndHasAiParamLink
{
    protected override bool Holds() => _targetObj is KyStageLand land && land.IsIn(_hero) == expected;
}

public sealed class BtCndSelfInTargetArea() : InTargetLandCondition(true);
public sealed class BtCndSelfNotInTargetArea() : InTargetLandCondition(false);
