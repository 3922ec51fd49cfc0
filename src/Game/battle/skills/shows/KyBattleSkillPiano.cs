namespace Vandrix;

/// <summary>Floorboards that play notes.</summary>
public sealed class KyBattleSkillPiano : Component
{
    public void Init(KyBattleHeroControl heroControl, KySkillParamGrowth skillParamGrowth) => throw new NotSupportedException();
}
