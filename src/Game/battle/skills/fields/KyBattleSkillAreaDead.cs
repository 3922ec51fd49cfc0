namespace Vandrix;

/// <summary>Defeats all who are near a hero when its time is up.</summary>
public sealed class KyBattleSkillAreaDead : Component
{
    public void Setup(KySkillParamGrowth skill, KyBattleHeroControl heroControl) => throw new NotSupportedException();
    public void StartSkill() => throw new NotSupportedException();
}
