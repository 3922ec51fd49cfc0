namespace Vandrix;

/// <summary>A story that is told line by line.</summary>
public sealed class KyBattleSkillStoryTeller : Component
{
    public void Init(KyBattleHeroControl heroControl, KySkillParamGrowth skillParamGrowth) => throw new NotSupportedException();
}
