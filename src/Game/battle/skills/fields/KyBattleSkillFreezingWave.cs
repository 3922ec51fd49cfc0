namespace Vandrix;

/// <summary>A wave that runs out and freezes whom it meets.</summary>
public sealed class KyBattleSkillFreezingWave : Component
{
    public void Initialize(KyBattleHeroControl heroControl, KySkillParamGrowth skillParamGrowth) => throw new NotSupportedException();
}
