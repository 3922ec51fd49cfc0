/*
 * Declares the members through which a battle object's lasting effects are held, searched, changed
 * and announced. Only the fields carry state: they are created with the object and can be read or
 * subscribed to, but nothing here raises the signals. Every method and computed property throws
 * NotSupportedException when called or read, so none gives back a default such as false, null or
 * 0.
 */
using System.Collections;
using System.Reactive;
using battle;

namespace Vandrix;

public partial class KyBattleObject
{
    public int m_buffdebuffCount;
    public bool m_remotePendingFreeze;
    /// <summary>
    /// Starts as an empty array, so a loop over it simply does nothing; lookAtIk starts as null and
    /// has to be checked before use.
    /// </summary>
    public SpringManager[] springManagers = [];
    public LookAtIk? lookAtIk;
    public readonly Signal<KyBattleObjectBuffDebuff> onBuffDebuffAddedSubject = new(), onBuffDebuffEnabledSubject = new(), onBuffDebuffRemovedSubject = new();
    public readonly Signal<List<KyBattleObjectBuffDebuff>> onBuffDebuffDestroyedSubject = new();
    public readonly ReactiveProperty<bool> isFreezeReactiveProperty = new();
    public EBuffDebuffFlag BuffDebuffFlag => throw new NotSupportedException();
    public int BuffDebufIndex => throw new NotSupportedException();
    public int ConvBuffDebuffIndex(int aCount) => throw new NotSupportedException();
    public int GetBuffDebuffIndex() => throw new NotSupportedException();
    public virtual List<KyBattleObjectBuffDebuff> GetBuffDebuffList() => throw new NotSupportedException();
    public List<KyBattleObjectBuffDebuff> GetBuffDebuffListBySkillId(int skillId) => throw new NotSupportedException();
    public KyBattleObjectBuffDebuff? GetBuffDebuffByEffectId(int id) => throw new NotSupportedException();
    public KyBattleObjectBuffDebuff? GetBuffDebuffByEffectId(MASTER_CARD_ID id) => throw new NotSupportedException();
    /// <summary>
    /// Entry id, skill id and effect id are all plain ints here, so the compiler does not notice
    /// when one is passed to a look-up meant for another.
    /// </summary>
    public bool HasBuffDebuffById(int aId) => throw new NotSupportedException();
    public bool HasBuffDebuffBySkillId(int id) => throw new NotSupportedException();
    public bool HasBuffDebuffBySkillId(MASTER_CARD_ID id) => throw new NotSupportedException();
    public bool HasBuffDebuffByEffectId(int id) => throw new NotSupportedException();
    public bool HasBuffDebuffByEffectId(MASTER_CARD_ID id) => throw new NotSupportedException();
    public KyBattleObjectBuffDebuff? GetLongestBuffDebuff(params ReadOnlySpan<int> skillTypes) => throw new NotSupportedException();
    /// <summary>
    /// An override has to do the whole job itself, because calling the base method throws; the same
    /// goes for the other virtual methods.
    /// </summary>
    public virtual void AddBuffDebuff(KyBattleObjectBuffDebuff? buff) => throw new NotSupportedException();
    /// <summary>
    /// A bare null fits both this overload and the predicate one, so such a call compiles only with
    /// a cast.
    /// </summary>
    public virtual bool RemoveBuffDebuff(KyBattleObjectBuffDebuff? buff) => throw new NotSupportedException();
    public virtual bool RemoveBuffDebuff(Predicate<KyBattleObjectBuffDebuff> predicate) => throw new NotSupportedException();
    public bool RemoveBuffDebuff(int effectId) => throw new NotSupportedException();
    public bool RemoveBuffDebuff(MASTER_CARD_ID effectId) => throw new NotSupportedException();
    /// <summary>
    /// Three ints in a row: swapped arguments still compile, so keep to the order skill, effect,
    /// user.
    /// </summary>
    public bool RemoveBuffDebuff(int skillId, int effectId, int userId) => throw new NotSupportedException();
    public virtual bool RemoveBuffDebuffBySkillId(int skillId) => throw new NotSupportedException();
    public bool DestroyBuffDebuff(Predicate<KyBattleObjectBuffDebuff> predicate) => throw new NotSupportedException();
    public void ClearPersonalBuffDebuff() => throw new NotSupportedException();
    public void ClearBuffDebuff() => throw new NotSupportedException();
    public void AddBuffDebuffCountint(int affectType) => throw new NotSupportedException();
    public void UpdateBuffDebuff() => throw new NotSupportedException();
    public virtual void StopAnimationByFreezeDebuff() => throw new NotSupportedException();
    /// <summary>
    /// Reading a flag throws, so a condition such as IsGuardBuff || IsStanDebuff ends at its first
    /// operand and never reaches the second.
    /// </summary>
    public bool IsGuardBuff => throw new NotSupportedException();
    public bool IsFreezeDebuff(bool ignorePending) => throw new NotSupportedException();
    public bool IsFreezeTimeBuff => throw new NotSupportedException();
    public bool IsFallDeathDebuff => throw new NotSupportedException();
    public bool IsStanDebuff => throw new NotSupportedException();
    public bool IsPenaltyStunDebuff => throw new NotSupportedException();
    public bool IsSilentDebuff => throw new NotSupportedException();
    public bool IsRestraintDebuff => throw new NotSupportedException();
    public bool IsBerserkDebuff => throw new NotSupportedException();
    public bool IsSkillDisabledDebuff => throw new NotSupportedException();
    public bool IsSkillDisabledDebuff_IgnoreSilent => throw new NotSupportedException();
    public bool IsEnableRebirthBuff => throw new NotSupportedException();
    public bool IsSpecialDashAttackBuff => throw new NotSupportedException();
    public void PlayPendingBuffVoice() => throw new NotSupportedException();
}
