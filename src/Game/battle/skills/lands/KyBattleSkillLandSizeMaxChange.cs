namespace Vandrix;

/// <summary>Changes how large a land can grow.</summary>
public sealed class KyBattleSkillLandSizeMaxChange : Component
{
    [NotInTemplate] public KyBattleObject? m_target;
    [NotInTemplate] public int m_lastSkillLinkId;
    public void SetUp(KyBattleHeroControl heroControl) => throw new NotSupportedException();
    public void SetLastTarget(KyBattleObject? target) => throw new NotSupportedException();
    public int SkillLinkId => throw new NotSupportedException();
    public void HeroSkillExec() => throw new NotSupportedException();
}
