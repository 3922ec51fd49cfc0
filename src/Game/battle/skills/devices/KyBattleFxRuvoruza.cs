namespace Vandrix;

/// <summary>The stray that muddies the free lands.</summary>
public sealed class KyBattleFxRuvoruza : Component, ISynchronizableSkillRangeComponent
{
    public void SetUp(KyBattleHeroControl owner, KySkillParamGrowth growth, float duration, float purpleDuration, float dotDamageTime,
        float dotDamageRate, int cardId) => throw new NotSupportedException();
    public void EndEffect() => throw new NotSupportedException();
    public void PrepareSync(structure.SyncSkillObjInfo record) => throw new NotSupportedException();
    public void ApplySync(structure.SyncSkillObjInfo record) => throw new NotSupportedException();
}
