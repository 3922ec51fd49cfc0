namespace Vandrix;

/// <summary>Colours a hero during its special; one hero for as long as the special strengthens her dash.</summary>
public sealed class KyBattleFxChangeHeroColorWhenHeroSkill : HeroColorWatcher
{
    public Color HeroSkillColor;
    public float HeroSkillOutlineAlphaScale = 1;

    private bool lastisSpecialSkill;

    protected override (Color Color, float OutlineAlphaScale) StateLook => (HeroSkillColor, HeroSkillOutlineAlphaScale);
    protected override bool IgnoresTimeScale => false;
    protected override bool WasInState { get => lastisSpecialSkill; set => lastisSpecialSkill = value; }

    protected override bool IsInState(KyBattleHeroControl hero) =>
        hero.Is(MASTER_HERO_ID.SI00) ? hero.Hero.IsSpecialDashAttackBuff : hero.Hero.IsSpecialAttaking();
}
