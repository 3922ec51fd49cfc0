/*
 * Keeps a running sum of damage and turns it into extra power and range for one strike.
 * StartInternal sets the sum to 0, CumulateDamage raises it, and SendSkillInternal reads it for
 * its targets. The strike does not clear the sum; the next hold or a cancel does. Changes pass
 * through onCumulatedDamageChange, which refreshes aura and range and, on the owner's client,
 * sends the sum out under a higher m_syncCounter. Copies take it in through SyncCumulatedDamage.
 */
using structure;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>Adds up the damage that the hero takes while it is held, and pays it back in one blow. The owner's sum counts.</summary>
public sealed partial class KyHeroActionRevengeCounter : KyHeroAction, ISynchronizableHeroComponent
{
    /// <summary>The sum before the first hold.</summary>
    private const int NeverHeld = -1;

    private readonly KyBattleHeroControl m_heroControl;
    private readonly ReactiveProperty<int> cumulatedDamageProperty = new(NeverHeld);
    private readonly float attackRatio, force, bonusRangeMax;
    /// <summary>
    /// Numbers the owner's changes; on a copy, the number of the last sum taken over.
    /// </summary>
    private int m_syncCounter;
    private float attackRangeRatio;

    public KyHeroActionRevengeCounter(KyBattleHeroControl heroControl)
    {
        this.heroControl = m_heroControl = heroControl;
        attackRatio = Growth.Skill01Param01;
        force = Growth.Skill01Param02;
        bonusRangeMax = Growth.Skill01Param03;
        heroControl.Equipment.Synchronize(this);
        heroUniqueEffects = heroControl.GetComponentInChildren<KyBattleFxUniqueHeroEffect>();
        // This comes last, since a ReactiveProperty calls a new subscriber at once with its
        // current value, here -1, and onCumulatedDamageChange uses the growth figures and effects
        // set above.
        cumulatedDamageProperty.Subscribe(onCumulatedDamageChange);
    }

    /// <summary>Times the range of the row.</summary>
    public float AttackRangeRatio => attackRangeRatio;

    /// <summary>None unless the hero holds it or is paying back.</summary>
    public static KyHeroActionRevengeCounter? GetCurrentRevengeCounter(KyBattleHeroControl hero)
    {
        if (hero.FindHeroAction<KyHeroActionRevengeCounter>() is not { } counter) return null;
        return counter.IsStarted || hero.Hero.IsHeroActionAfter() || hero.Hero.IsPreHeroActionAfter() ? counter : null;
    }

    public int getCurrentCumulatedDamage() => cumulatedDamageProperty.Value;

    /// <summary>The hero does not flinch at a blow that it notes down.</summary>
    public void AddAttr(ref AttackParam attack)
    {
        attack.attr2 |= ATK_ATTR_2.NO_DAMAGE_MOTION;
        if (!Hero.IsHeroActionAfter() && !Hero.IsPreHeroActionAfter()) attack.attr2 |= ATK_ATTR_2.EXTRA_DAMAGE_EFFECT;
    }

    public void CumulateDamage(int damage)
    {
        // A copy adds only during the hold. The sum is made in long and capped, so int.MaxValue -
        // 10 plus 25 gives int.MaxValue and does not wrap to a negative number.
        if (m_heroControl.IsLocalPlayer || IsStarted)
            cumulatedDamageProperty.Value = (int)Math.Min((long)cumulatedDamageProperty.Value + damage, int.MaxValue);
    }

    public void PrepareSync(SyncHeroInfo syncInfo) => syncInfo.revengeCounterHA =
        new RevengeCounterHA { id = Hero.m_Id, syncCounter = m_syncCounter, cumulatedDamage = cumulatedDamageProperty.Value };

    public void ApplySync(SyncHeroInfo syncInfo)
    {
        if (syncInfo.revengeCounterHA is { } sum && sum.id == Hero.m_Id) SyncCumulatedDamage(sum.cumulatedDamage, sum.syncCounter);
    }

    public void SyncCumulatedDamage(int value, int syncCounter)
    {
        // An equal number is let in, because the hero's record repeats the owner's last one and
        // must still replace what a copy has added by itself.
        if (m_heroControl.IsLocalPlayer || syncCounter < m_syncCounter) return;
        cumulatedDamageProperty.Value = Math.Max(value, NeverHeld);
        m_syncCounter = syncCounter;
    }

    public override void Dispose()
    {
        m_heroControl.Equipment.Unsynchronize(this);
        base.Dispose();
    }

    protected override void StartInternal()
    {
        // Copies get the 0 by message. At the first hold the step from -1 to 0 is a change too, so
        // it is also sent.
        if (m_heroControl.IsLocalPlayer) cumulatedDamageProperty.Value = 0;
        ShowSwordEffect(true);
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        updateAttackRangeRatio();
        ShowActionRangeByOverride(Growth.AreaRange * attackRangeRatio);
    }

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        HideActionRange();
        if (totalElapsedTime <= 0) return;
        SetHeroDirection(toPosition);
        Hero.HeroActionAfter();
        ShowSwordEffect(cumulatedDamageProperty.Value > 0);
        CountUse();
    }

    protected override void CancelInternal()
    {
        if (m_heroControl.IsLocalPlayer) cumulatedDamageProperty.Value = 0;
        HideActionRange();
    }

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        foreach (KyBattleObject target in GetAffectObjects(attackRangeRatio))
            if (CanSee(target)) Send(target, NewSlash(target, attribute));
        updateAuraEffect(0);
    }

    private AttackParam NewSlash(KyBattleObject target, int attribute)
    {
        int sum = cumulatedDamageProperty.Value;
        AttackParam slash = NewAttackAhead(target, (ATK_ATTR)attribute | StrikeAttr, []);
        float power = KyBattleUtility.CalcBuffDebuffParam(
            m_heroControl.HeroReal.TotalAttack, Hero.GetBuffDebuffList(), EBuffDebuffPotencyType.Attack);
        if ((sum > 0 && !Hero.HasBuffDebuffByEffectId(SKILL_DOWN_ATTACK_SUICIDE)) || KyBattleController.IsLobby())
        {
            slash.attr |= ATK_ATTR.DAMAGE_LARGE;
            slash.AddParam(SKILL_PUSH, force, 0, 0, 0);
            // Added after the buffs, so they do not scale the sum. A buffed attack of 1000, a
            // ratio of 1.5 and a sum of 2000 make 4000, which SetAndClampPower then limits.
            power += attackRatio * sum;
        }
        slash.SetAndClampPower(power);
        slash.SetSkillRecordId(Record.id);
        return slash;
    }

    private void onCumulatedDamageChange(int value)
    {
        if (m_heroControl.IsLocalPlayer)
        {
            KyNetworkControllerHub.SendActionSendRevengeCounterHA(m_heroControl.UserId, ActionTypeNumber, value, ++m_syncCounter, 0, 0);

            // The copies hear of the blow after they have heard of the sum, and add it again: the hero's record puts that right.
            m_heroControl.SetNeedSyncNow();
        }
        updateAuraEffect(value);
        updateAttackRangeRatio();
    }

    /// <summary>
    /// Can be below 0 or above 1; the callers set the bounds they need.
    /// </summary>
    private float ShareOfLife(int damage) => Hero.MaxHp > 0 ? (float)damage / Hero.MaxHp : 0;

    /// <summary>
    /// With a range of 4, a bonus of 2 and a sum of half of MaxHp this is (4 + 0.5 * 2) / 4 = 1.25.
    /// A sum above MaxHp widens it no further.
    /// </summary>
    private void updateAttackRangeRatio() =>
        attackRangeRatio = (Growth.AreaRange + MathF.Min(1, ShareOfLife(cumulatedDamageProperty.Value)) * bonusRangeMax) / Growth.AreaRange;
}
