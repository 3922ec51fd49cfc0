namespace Vandrix;

// Questions about what the targeted hero does, and how it fares.

public sealed class BtCndTargetIsAttacking : BtCndHasAiParamLink
{
    protected override bool Holds() => _targetObj.IsHero() && _targetObj.Player()?.IsAnyAttacking() == true;
}

/// <summary>Whether the targeted hero goes for this one.</summary>
public abstract class TargetAimsAtMeCondition(bool expected) : BtCndHasAiParamLink
{
    protected override bool Holds() => _targetObj.IsHero() && _targetObj.Player() is { } player && (player.Target() == _hero) == expected;
}

public sealed class BtCndTargettingTargetMe() : TargetAimsAtMeCondition(true);
public sealed class BtCndTargettingTargetNotMe() : TargetAimsAtMeCondition(false);

/// <summary>The targeted hero goes for a hero of a side.</summary>
public abstract class TargetAimsAtHeroCondition(Side side) : BtCndHasAiParamLink
{
    protected override bool Holds() => _targetObj.Player().Target().Player()?.IsOf(_groupId.On(side)) == true;
}

public sealed class BtCndTargettingTargetEnemy() : TargetAimsAtHeroCondition(Side.Enemy);
public sealed class BtCndTargettingTargetFriend() : TargetAimsAtHeroCondition(Side.Friend);

/// <summary>The targeted hero goes for a land of a side.</summary>
public abstract class TargetAimsAtLandCondition(Side owner) : BtCndHasAiParamLink
{
    protected override bool Holds() => _targetObj.IsHero() && _targetObj.Player().Target().IsLand(_groupId.On(owner));
}

public sealed class BtCndTargettingTargetBaseEnemy() : TargetAimsAtLandCondition(Side.Enemy);
public sealed class BtCndTargettingTargetBaseFree() : TargetAimsAtLandCondition(Side.Free);
public sealed class BtCndTargettingTargetBaseFriend() : TargetAimsAtLandCondition(Side.Friend);

/// <summary>The hero's attribute beats that of the targeted enemy, or does not. For equal ones the answer is no.</summary>
public abstract class AttributeCondition(bool wins, bool whileAttacking) : GroupCondition
{
    protected override bool Holds()
    {
        if (whileAttacking && !_hero.IsAnyAttacking()) return false;
        if (!_targetObj.IsHero(Enemies) || _targetObj.Player() is not { } enemy) return false;
        EAttributeType own = _battlePlayer.GetCurrentEquipAttribute();
        EAttributeType theirs = enemy.GetCurrentEquipAttribute();
        return own != theirs && KyGameUtility.IsWinAttributeType(own, theirs, _heroControl) == wins;
    }
}

public sealed class BtCndTargetAttributeWin() : AttributeCondition(wins: true, whileAttacking: false);
public sealed class BtCndTargetAttributeLose() : AttributeCondition(wins: false, whileAttacking: false);
public sealed class BtCndAttackingAttributeWin() : AttributeCondition(wins: true, whileAttacking: true);
public sealed class BtCndAttackingAttributeLose() : AttributeCondition(wins: false, whileAttacking: true);

/// <summary>The targeted enemy has at least, or at most, a percentage of its life.</summary>
public abstract class TargetLifeCondition(bool atLeast, bool whileAttacking) : GroupCondition
{
    public SharedFloat LifeRatio = null!;

    protected override bool Holds()
    {
        if ((whileAttacking && !_hero.IsAnyAttacking()) || !_targetObj.IsHero(Enemies)) return false;
        float percent = _targetObj!.LifePercent();
        return atLeast ? percent >= LifeRatio.Value : percent <= LifeRatio.Value;
    }
}

public sealed class BtCndTargetLifeGEqual() : TargetLifeCondition(atLeast: true, whileAttacking: false);
public sealed class BtCndTargetLifeLEqual() : TargetLifeCondition(atLeast: false, whileAttacking: false);
public sealed class BtCndAttackingTargetLifeGEqual() : TargetLifeCondition(atLeast: true, whileAttacking: true);
public sealed class BtCndAttackingTargetLifeLEqual() : TargetLifeCondition(atLeast: false, whileAttacking: true);
