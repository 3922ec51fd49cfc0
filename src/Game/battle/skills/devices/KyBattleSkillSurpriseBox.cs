namespace Vandrix;

/// <summary>Keeps the box that throws its owner home.</summary>
public sealed class KyBattleSkillSurpriseBox : Component
{
    public void CreateNewSurpriseBox(KyBattleSkillRange skillRange, bool isDizizouSet) => throw new NotSupportedException();
    public void ReadySurpriseBox() => throw new NotSupportedException();
    public SceneObject? OnOpen(KySkillParamGrowth.Parameter skillParam, AttackParam attack) => throw new NotSupportedException();
    public void Disapper() => throw new NotSupportedException();
    public KyBattleHeroControl? m_heroControl { get; set; }
}
