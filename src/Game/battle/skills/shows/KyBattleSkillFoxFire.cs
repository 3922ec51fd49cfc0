namespace Vandrix;

/// <summary>Lets lights dance around a card's user.</summary>
public sealed class KyBattleSkillFoxFire : Component
{
    public void ShowMaskModel() => throw new NotSupportedException();
    public void StartSkill(KyBattleHeroControl heroControl, ref KySkillParamGrowth.Parameter skillParam) =>
        throw new NotSupportedException();
    public void ShowCakeEffect(KyBattleHeroControl deadPlayer) => throw new NotSupportedException();
}
