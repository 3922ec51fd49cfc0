namespace Vandrix;

/// <summary>Shows the one of a hero's weapons that belongs to its mode, except while it has put them away for a throw.</summary>
public sealed class WeaponOfMode : Component
{
    private const int None = -1;

    /// <summary>The weapons' bones, by the mode.</summary>
    public string[] Bones = [];

    private KyBattleHero m_hero = null!;
    private int? m_shown;
    private bool m_isPutAway;

    /// <summary>Until the hero has left its action, however that ends.</summary>
    public void PutAway() => m_isPutAway = true;

    protected override void CreationStep() => m_hero = GetComponent<KyBattleHero>()!;

    protected override void FrameStep()
    {
        if (!m_hero.IsReady()) return;
        m_isPutAway &= m_hero.IsHeroAction() || m_hero.IsHeroActionAfter();
        int wanted = m_isPutAway ? None : (int)m_hero.param_mode_change;
        if (wanted == m_shown) return;
        m_shown = wanted;
        for (int mode = 0; mode < Bones.Length; mode++)
            m_hero.HeroAnimation.SetBoneScale(Bones[mode], mode == wanted ? Vector3.One : Vector3.Zero);
    }
}
