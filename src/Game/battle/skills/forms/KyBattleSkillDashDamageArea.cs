namespace Vandrix;

/// <summary>What hurts those whom a hero passes in a long dash.</summary>
public sealed class KyBattleSkillDashDamageArea : Component
{
    public void SetUp(KyBattleHeroControl owner, KySkillParamGrowth skillParamGrowth) => throw new NotSupportedException();
    public void NotifyDamagePacket() => throw new NotSupportedException();
}
