namespace Vandrix;

/// <summary>What one hero does otherwise than all others. Its kit's <c>Shell.tree</c> carries it; who has none gets this one.</summary>
/// <remarks>The control asks it at the places where heroes differ. A rule that only one more hero needs is an override, not a branch.</remarks>
public class HeroRule : Component
{
    private KyBattleHeroControl? m_control;

    protected KyBattleHeroControl Control => m_control != null ? m_control : m_control = GetComponent<KyBattleHeroControl>()!;
    protected KyBattleHero Hero => Control.Hero;

    /// <summary>At the end of each frame.</summary>
    public virtual void EndFrame() { }
}
