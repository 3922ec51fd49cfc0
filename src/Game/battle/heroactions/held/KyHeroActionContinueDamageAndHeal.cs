namespace Vandrix;

/// <summary>Stings those in range by a share of their life, while the hero itself mends.</summary>
public sealed class KyHeroActionContinueDamageAndHeal(
    float damageInterval, float damageRatio, float healInterval, float healRatio, int skillRecordId) : HeldHeroAction
{
    private readonly List<float> m_damageEffects = EffectList.Of(0, skillRecordId, damageRatio), m_healEffects = [skillRecordId];
    private float m_ElapsedTimeForDamageInterval, m_ElapsedTimeForHealInterval;
    private bool m_IsFirstHeal;

    protected override void StartInternal()
    {
        CreateFx("fx_pg00_action_01");
        m_ElapsedTimeForDamageInterval = m_ElapsedTimeForHealInterval = 0;
        m_IsFirstHeal = true;
        ShowActionRange();
        CountHold();
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        if (Tick(ref m_ElapsedTimeForDamageInterval, elapsedTime, damageInterval))
            SendToAllInRange(NewAttack(ATK_ATTR.DOT | ATK_ATTR.DAMAGE_HP_PER | ATK_ATTR.HERO_ACTION, m_damageEffects));
        if (!Tick(ref m_ElapsedTimeForHealInterval, elapsedTime, healInterval)) return;
        Send(Hero, NewHeal(Hero, healRatio, m_IsFirstHeal, m_healEffects));
        m_IsFirstHeal = false;
    }
}
