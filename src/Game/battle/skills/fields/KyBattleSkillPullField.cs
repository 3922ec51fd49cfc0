namespace Vandrix;

/// <summary>Draws enemies to its middle.</summary>
public sealed class KyBattleSkillPullField : Component
{
    public void Begin(KyBattleHeroControl heroControl, KySkillParamGrowth skillParamGrowth) => throw new NotSupportedException();
    public void SetCanCapture(bool canCapture) => throw new NotSupportedException();
}
