namespace Vandrix;

/// <summary>The untied balloon of a card, and its recoil.</summary>
public sealed class KyBattleSkillRocketInjection : Component
{
    public void StartSkill(KyBattleHeroControl heroControl) => throw new NotSupportedException();
    public void ShowInjectionEffect() => throw new NotSupportedException();
}
