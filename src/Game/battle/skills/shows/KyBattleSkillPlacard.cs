namespace Vandrix;

/// <summary>A board that the hero carries and holds up over those it defeats.</summary>
public sealed class KyBattleSkillPlacard : Component
{
    public void StartSkill(KyBattleHeroControl heroControl, ref KySkillParamGrowth.Parameter skillParam) =>
        throw new NotSupportedException();
    public void ShowPlacardEffect(KyBattleHeroControl deadPlayer) => throw new NotSupportedException();
}
