namespace Vandrix;

// The card that is held ready gives the hero its attribute.

/// <summary>Equips any card that is ready.</summary>
public sealed class BtActEquipRandom : BtActHasAiParam
{
    protected override TaskResult Act()
    {
        int slot = _battlePlayer.GetUsableCardSlotNoRandom(0, float.MaxValue, false, null);
        if (KyGameDefine.IsRangeSlotNo(slot)) _equipCard(slot);
        return TaskResult.Success;
    }
}

/// <summary>Takes on the attribute that beats that of the targeted enemy.</summary>
public abstract class EquipAgainstAction(bool acceptsDraw) : BtActHasAiParam
{
    protected override TaskResult Act()
    {
        if (!_targetObj.IsHero(_groupId.Opposing()) || _targetObj.Player() is not { } enemy) return TaskResult.Failure;
        EAttributeType theirs = enemy.GetCurrentEquipAttribute();
        return Result(TakeOn(KyGameUtility.GetDisadvantageAttributeType(theirs)) || (acceptsDraw && TakeOn(theirs)));
    }

    private bool TakeOn(EAttributeType attribute)
    {
        if (_battlePlayer.GetCurrentEquipAttribute() == attribute) return true;
        int slot = _battlePlayer.GetAttributeSlotNo(attribute);
        if (!KyGameDefine.IsRangeSlotNo(slot)) return false;
        _equipCard(slot);
        return true;
    }
}

public sealed class BtActEquipWin() : EquipAgainstAction(acceptsDraw: false);
public sealed class BtActEquipWinDraw() : EquipAgainstAction(acceptsDraw: true);
