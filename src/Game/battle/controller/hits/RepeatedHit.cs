namespace Vandrix;

/// <summary>The further hits of an attack that strikes several times. Every client counts them down by itself.</summary>
internal sealed class RepeatedHit(KyBattleObject target, AttackParam attack, bool isWeak)
{
    private readonly int m_life = target.GenerateCount;
    private AttackParam m_attack = attack;
    private int m_hitsLeft = attack.repeatedHitCnt - 1;
    private float m_time;

    /// <returns>whether more will come</returns>
    public bool Advance(float seconds)
    {
        if (target == null || target.Hp < 1 || target.GenerateCount != m_life) return false;
        m_time += seconds;
        if (m_time < m_attack.repeatedHitRate) return true;
        m_time -= m_attack.repeatedHitRate;

        KyBattleHeroControl? hero = KyBattleUtility.ControlOf(target);
        if (hero != null) hero.Blows.PlayDamageAndEffect(m_attack.power, ref m_attack, isWeak);
        if (!Hit.IsBlocked(m_attack, target, target.IsMuteki(true))) new Hit(target, m_attack, isWeak, false).TakeHp();
        if (hero != null && target.Hp < 1) hero.Blows.SetLastDamage(ref m_attack, isWeak);
        return --m_hitsLeft > 0;
    }
}
