namespace Vandrix;

/// <summary>Raises its hero by a level with each use of the hero skill.</summary>
public sealed class KyBattleSkillSuperNeet : Component
{
    public void HideEffect() => throw new NotSupportedException();
    public int m_skillCount => throw new NotSupportedException();
    public void Init(KyBattleHeroControl heroControl, KySkillParamGrowth skillParamGrowth) => throw new NotSupportedException();
    public void ShowEffect() => throw new NotSupportedException();
    public void AddNeetLevel() => throw new NotSupportedException();
    public void AddNeetLevelFromSync() => throw new NotSupportedException();
}
