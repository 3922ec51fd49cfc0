namespace Vandrix;

/// <summary>Notices when a hero begins and ends a dash; the strike at its end still belongs to it.</summary>
public class KyBattleFxWhenDashingBase : Component, IHeroComponent
{
    protected KyBattleHeroControl? heroControl;
    private bool m_lastDashNotice;

    public virtual void Initialize(int heroId, int heroVariation) => heroControl = GetComponent<KyBattleHeroControl>();

    protected virtual void IsDashStateChange(bool dashing) { }

    protected override void FrameStep()
    {
        if (heroControl == null) return;

        bool isDashing = heroControl.Hero.IsDashingAll() || heroControl.Hero.IsDashAttacking();
        if (isDashing == m_lastDashNotice) return;

        IsDashStateChange(isDashing);
        m_lastDashNotice = isDashing;
    }
}
