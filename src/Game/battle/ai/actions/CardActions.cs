using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// Cards and the special. Success means that the hero was asked: whether it can is up to its control.

/// <summary>Uses one of the cards that are ready and fit.</summary>
public abstract class CardAction : BtActHasAiParam
{
    protected const int NoSlot = -1;
    protected static readonly List<int> s_damageTypes = [(int)SKILL_DAMAGE, (int)SKILL_LARGE_DAMAGE];

    protected abstract int ChooseSlot();

    protected int AnyReady(List<int>? skillTypes) => _battlePlayer.GetUsableCardSlotNoRandom(0, float.MaxValue, false, skillTypes);

    protected KyCardReal? ReadyCard(int slot) => _battlePlayer.GetCooldownTime(slot) > 0 ? null : _battlePlayer.GetCardReal(slot);

    protected override TaskResult Act()
    {
        int slot = ChooseSlot();
        if (slot == NoSlot) return TaskResult.Failure;
        _heroControl.SkillAttack(slot);
        return TaskResult.Success;
    }
}

public sealed class BtActSkill : CardAction
{
    protected override int ChooseSlot() => AnyReady(null);
}

public sealed class BtActSkillDamage : CardAction
{
    protected override int ChooseSlot() => AnyReady(s_damageTypes);
}

public sealed class BtActSkillBuff : CardAction
{
    private static readonly List<int> s_buffTypes =
        [(int)SKILL_UP_ATTACK, (int)SKILL_UP_DEFENCE, (int)SKILL_UP_DEFENCE_WEIGHT, (int)SKILL_UP_SPEED];

    protected override int ChooseSlot() => AnyReady(s_buffTypes);
}

/// <summary>A damage card that reaches no farther than the range.</summary>
public sealed class BtActSkillDamageLEqual : CardAction
{
    public SharedFloat Range = 10;

    protected override int ChooseSlot() => _battlePlayer.GetUsableCardSlotNoRandom(0, Range.Value, false, s_damageTypes);
}

/// <summary>A damage card that reaches at least as far as the range.</summary>
public sealed class BtActSkillDamageQEqual : CardAction
{
    public SharedFloat Range = 10;

    protected override int ChooseSlot() => _battlePlayer.GetUsableCardSlotNoRandom(0, Range.Value, true, s_damageTypes);
}

/// <summary>A damage card that strikes all round, at least as far as the range.</summary>
public sealed class BtActSkillDamageShapeAroundRangeGEqual : CardAction
{
    public SharedFloat Range = 10;

    protected override int ChooseSlot() =>
        _battlePlayer.GetUsableCardSlotNoRandom(KyGameDefine.AREA_CIRCLE, Range.Value, true, s_damageTypes);
}

public sealed class BtActSkillByCardId : CardAction
{
    public SharedInt CardId = null!;

    protected override int ChooseSlot()
    {
        for (int slot = 0; KyGameDefine.IsRangeSlotNo(slot); slot++)
            if (ReadyCard(slot)?.Id == CardId.Value) return slot;
        return NoSlot;
    }
}

/// <summary>Any of those cards that it wants.</summary>
public abstract class WantedCardAction : CardAction
{
    private readonly List<int> cardIndicies = new(4);

    public abstract bool IsWanted(KyMasterDataCardSkillRecord skill);

    protected override int ChooseSlot()
    {
        cardIndicies.Clear();
        for (int slot = 0; KyGameDefine.IsRangeSlotNo(slot); slot++)
            if (ReadyCard(slot) is { } card && IsWanted(card.MdCardSkillRecordLink!)) cardIndicies.Add(slot);
        return cardIndicies.Count == 0 ? NoSlot : cardIndicies[Randoms.Range(0, cardIndicies.Count)];
    }
}

/// <summary>A card of one of the chosen sorts, by which players order their cards.</summary>
public sealed class BtActSkillBySort : WantedCardAction
{
    public SharedBool UseFrontAttack = null!, UseFrontAreaAttack = null!, UseLongAttack = null!, UseAreaAttack = null!;
    public SharedBool UseHeal = null!, UseBuff = null!, UseSetup = null!, UseOther = null!;

    public override bool IsWanted(KyMasterDataCardSkillRecord skill) => (MASTER_CARD_ID)skill.skill_sort_type switch
    {
        SORT_TYPE_FRONT_ATTACK => UseFrontAttack.Value,
        SORT_TYPE_FRONT_AREA_ATTACK => UseFrontAreaAttack.Value,
        SORT_TYPE_LONG_ATTACK => UseLongAttack.Value,
        SORT_TYPE_AREA_ATTACK => UseAreaAttack.Value,
        SORT_TYPE_HEAL => UseHeal.Value,
        SORT_TYPE_BUFF => UseBuff.Value,
        SORT_TYPE_SET => UseSetup.Value,
        SORT_TYPE_OTHER => UseOther.Value,
        _ => false,
    };
}

/// <summary>A card of one of the chosen kinds.</summary>
public sealed class BtActSkillBySkillState : WantedCardAction
{
    public SharedBool UseFrontAttack = null!, UseFrontAreaAttack = null!, UseLongAttack = null!, UseAreaAttack = null!;
    public SharedBool UseGuard = null!, UseSupport = null!, UseSetup = null!;

    public override bool IsWanted(KyMasterDataCardSkillRecord skill) => (MASTER_CARD_ID)skill.skill_state switch
    {
        STATE_FRONTATTACK00 => UseFrontAttack.Value,
        STATE_FRONTATTACK01 => UseFrontAreaAttack.Value,
        STATE_AREAATTACK => UseAreaAttack.Value,
        STATE_LONGATTACK => UseLongAttack.Value,
        STATE_SUPPORT => UseSupport.Value,
        STATE_GUARD => UseGuard.Value,
        STATE_SET => UseSetup.Value,
        _ => false,
    };
}

/// <summary>A card that gives its player life where it stands, or one that takes away what ails it.</summary>
public sealed class BtActSkillByAid : WantedCardAction
{
    public SharedBool Heals = null!, Cures = null!;

    public override bool IsWanted(KyMasterDataCardSkillRecord skill)
    {
        for (int slot = 1; slot <= KyGameDefine.SKILL_TYPE_MAX; slot++)
        {
            bool isWanted = (MASTER_CARD_ID)skill.GetSkillType(slot) switch
            {
                SKILL_LIFE or SKILL_LIFE_RATIO or SKILL_HEAL_AROUND => Heals.Value,
                SKILL_REPAIR or SKILL_REPAIR_NON_AREA_POISON_SILENCE or SKILL_REMOVE_DEBUFF => Cures.Value,
                _ => false,
            };
            if (isWanted) return true;
        }
        return false;
    }
}

/// <summary>Starts the hero's special.</summary>
public sealed class BtActSpecial : BtActHasAiParam
{
    protected override TaskResult Act()
    {
        // As a player's finger on the button does, this lets a special look for its target.
        _heroControl.PrepareSpecial();
        if (!_heroControl.SpecialAttackLocal()) _heroControl.AbortSpecial();
        return TaskResult.Success;
    }
}
