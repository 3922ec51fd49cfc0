namespace Vandrix;

/// <summary>A ring drawn on the ground around the hero.</summary>
public sealed class KyBattleSkillLayerMagicCircle : Component
{
    public void Setup(KyBattleHeroControl owner, ref KySkillParamGrowth.Parameter skillParam) => throw new NotSupportedException();
}
