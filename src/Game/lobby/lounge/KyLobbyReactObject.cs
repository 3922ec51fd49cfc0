/*
 * Base for lounge objects that turn received attacks into calls of playReaction. On waking the
 * object registers with KyLobbyReactObjectManager, and on destruction it leaves again. Each
 * FixedStep runs TakeAttacks, which goes through the waiting attacks, passes on the effects that
 * IsFelt accepts, and empties the list. A subclass that overrides onAwake, FixedStep or
 * DestructionStep must call the base, or this chain breaks.
 */
using battle;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>Something in the lounge that takes no harm from attacks and answers them in its own way.</summary>
public class KyLobbyReactObject : KyBattleObject
{
    protected override void onAwake()
    {
        base.onAwake();
        SetHp(1);
        EnableDamageList();
        SetObjectInfo(TARGET_TYPE.MOVABLEOBJECT, InstanceId, 0, 0);
        KyLobbyReactObjectManager.AddObject(this);
    }

    public virtual bool IsGround() => true;

    protected override void FixedStep() => TakeAttacks();

    protected override void DestructionStep() => KyLobbyReactObjectManager.RemoveObject(this);

    /// <summary>Once for each effect that would stagger, push or pull a hero.</summary>
    protected virtual void playReaction(ref AttackParam attack, ref KySkillParamGrowth.Parameter parameter) { }

    private void TakeAttacks()
    {
        if (m_receiveAttackList is not { Count: > 0 } attacks) return;
        // Count is read anew each round, so an attack that a reaction adds is still answered
        // before the Clear below.
        for (int i = 0; i < attacks.Count; i++)
        {
            AttackParam attack = attacks[i];
            for (int j = 0; j < attack.GetParamNum(); j++)
            {
                // Held in a local because playReaction takes it by ref. An attack with three
                // effects, two of them felt, causes two reactions.
                KySkillParamGrowth.Parameter parameter = attack.GetSkillParameter(j);
                if (IsFelt((MASTER_CARD_ID)parameter.skillType)) playReaction(ref attack, ref parameter);
            }
        }
        attacks.Clear();
    }

    /// <summary>
    /// Effects not listed here are dropped without a reaction, so a new one that should move things
    /// has to be added.
    /// </summary>
    private static bool IsFelt(MASTER_CARD_ID effect) => effect
        is SKILL_LARGE_DAMAGE or SKILL_UPPER_DAMAGE or SKILL_MID_DAMAGE or SKILL_MID_DAMAGE_STEAL_LIFE or SKILL_PUSH or SKILL_PULL
        or SKILL_LARGE_DAMAGE_NODEFENCE or SKILL_UPPER_DAMAGE_NODEFENCE or SKILL_SET_LARGE_DAMAGE or SKILL_SET_UPPER_DAMAGE
        or SKILL_SET_TIMER_LARGE_DAMAGE or SKILL_SET_TIMER_UPPER_DAMAGE or SKILL_DESTROY_BUFF_LARGE_DAMAGE
        or SKILL_DESTROY_BUFF_UPPER_DAMAGE or SKILL_DESTROY_BUFF_MID_DAMAGE or SKILL_REMOTE_LARGE_DAMAGE or SKILL_REMOTE_UPPER_DAMAGE
        or SKILL_LARGE_DAMAGE_STEAL_LIFE or SKILL_PUSH_LARGE_DAMAGE or SKILL_PUSH_TESLA_COIL or SKILL_JUMP or SKILL_MID_DAMAGE_NODEFENCE
        or SKILL_IGNORE_BUFF_MID_DAMAGE or SKILL_IGNORE_BUFF_LARGE_DAMAGE or SKILL_STATE_IGNORE_UPPER_DAMAGE
        or SKILL_MID_DAMAGE_STEAL_SKILLPOW or SKILL_LARGE_DAMAGE_STEAL_SKILLPOW or SKILL_DELAYED_JUMP or SKILL_SAME_PUSH_UPPER_DAMAGE;
}
