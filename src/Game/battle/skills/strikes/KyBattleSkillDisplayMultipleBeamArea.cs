namespace Vandrix;

/// <summary>Shows where a special's beams will run.</summary>
public sealed class KyBattleSkillDisplayMultipleBeamArea : Component
{
    public void Setup(KySkillParamGrowth skill, KyBattleHeroControl heroControl) => throw new NotSupportedException();
}
