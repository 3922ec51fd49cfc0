namespace Vandrix;

/// <summary>Computes a hero's parameters at a level.</summary>
public sealed class SandboxHeroParamCheck : Component
{
    public int m_id, m_level;
    private readonly KyHeroParamGrowth m_growth = new();

    protected override void StartStep()
    {
        if (KyMasterDataHero.GetById(m_id) is { } hero) m_growth.SetParamAndCalcGrowth(hero, m_level);
    }
}
