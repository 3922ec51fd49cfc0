namespace Vandrix;

/// <summary>Mends a dummy of the trial bit by bit.</summary>
public sealed class KyBattleHeroAutoRecovery : Component
{
    /// <summary>In seconds.</summary>
    public float Interval = 2;

    public int Amount = 100;

    private KyBattleHero m_hero = null!;
    private float m_elapsedTime;

    protected override void CreationStep() => m_hero = GetComponent<KyBattleHero>()!;

    protected override void FrameStep()
    {
        m_elapsedTime += Time.Delta;
        if (m_elapsedTime <= Interval) return;
        m_elapsedTime = 0;
        if (m_hero.Hp < 1 || m_hero.Hp >= m_hero.MaxHp) return;
        var heal = new AttackParam { sender = m_hero, attr = ATK_ATTR.HEAL, power = Amount };
        KyBattleController.NotifyDamageObject(m_hero, ref heal, false, false);
    }
}
