namespace Vandrix;

// Questions about the state of the hero itself.

/// <summary>It is the player's own hero, on auto-play.</summary>
public sealed class BtCndSelfIsAI : BtCndHasAiParamLink
{
    protected override bool Holds() => _battlePlayer.m_userType == EUserType.Owner && _heroControl.IsEnableAI;
}

/// <summary>The ratio is a percentage.</summary>
public sealed class BtCndSelfLifeGEqual : BtCndHasAiParamLink
{
    public SharedFloat LifeRatio = null!;

    protected override bool Holds() => _hero.MaxHp > 0 && _hero.LifePercent() >= LifeRatio.Value;
}

/// <summary>The ratio is a percentage.</summary>
public sealed class BtCndSelfLifeLEqual : BtCndHasAiParamLink
{
    public SharedFloat LifeRatio = null!;

    protected override bool Holds() => _hero.MaxHp > 0 && _hero.LifePercent() <= LifeRatio.Value;
}

/// <summary>It has an ailment that a card can cure for good: not one that the ground gives again.</summary>
public sealed class BtCndSelfAiling : BtCndHasAiParamLink
{
    protected override bool Holds()
    {
        foreach (KyBattleObjectBuffDebuff entry in _hero.GetBuffDebuffList())
        {
            bool isLent = entry.IsEnable && !entry.HasLinkArea && entry.sourceType != ESkillSourceType.Passive;
            if (isLent && entry.BuffOrDebuff == EBuffOrDebuff.Debuff && entry.UserId != _battlePlayer.m_id) return true;
        }
        return false;
    }
}

public sealed class BtCndSelfSpGaugeMax : BtCndHasAiParamLink
{
    protected override bool Holds() => _battlePlayer.IsSkillGagueMax();
}

public sealed class BtCndSelfSpGaugeNotMax : BtCndHasAiParamLink
{
    protected override bool Holds() => !_battlePlayer.IsSkillGagueMax();
}

public sealed class BtCndSelfHasCard : BtCndHasAiParamLink
{
    public SharedInt CardId = null!;

    protected override bool Holds()
    {
        for (int slot = 0; KyGameDefine.IsRangeSlotNo(slot); slot++)
            if (_battlePlayer.GetCardReal(slot)?.Id == CardId.Value) return true;
        return false;
    }
}

/// <summary>At least so many enemies attack it.</summary>
public sealed class BtCndSelfAttackedGEqual : BtCndHasAiParamLink
{
    public SharedInt Count = null!;

    protected override bool Holds() => KyBattleUtility.GetAttackedCount(_battlePlayer) >= Count.Value;
}

/// <summary>It celebrates a capture; while it is still at work the answer is no.</summary>
public sealed class BtCndSelfCapturing : BtCndHasAiParamLink
{
    protected override bool Holds() => _hero.IsLandCaptureSuccess();
}

public sealed class BtCndSelfNotControllable : BtCndHasAiParamLink
{
    protected override bool Holds() =>
        _hero.IsSkillAttacking() || _hero.IsLandCapturing() || _hero.IsSpecialAttaking() || _hero.IsTaunting()
        || _heroControl.IsPenetrateWall;
}

public sealed class BtCndInRespwanPoint : BtCndHasAiParamLink
{
    protected override bool Holds() => _hero.IsHide();
}

public sealed class BtCndAttackingAny : BtCndHasAiParamLink
{
    protected override bool Holds() => _hero.IsAnyAttacking();
}

/// <summary>Whether an enemy within walking range goes for the hero.</summary>
public abstract class TargetedCondition(bool expected) : GroupRangeCondition
{
    protected override bool Holds()
    {
        foreach (KyBattlePlayer enemy in Around.Living(Enemies))
            if (enemy.Target() == _hero && Around.WayTo(enemy.m_heroLink, Range.Value) is not null) return expected;
        return !expected;
    }
}

public sealed class BtCndSelfTargettedInRange() : TargetedCondition(true);
public sealed class BtCndSelfNotTargettedInRange() : TargetedCondition(false);
