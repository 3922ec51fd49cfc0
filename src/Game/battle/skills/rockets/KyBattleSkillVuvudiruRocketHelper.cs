namespace Vandrix;

/// <summary>Leads the hero skill that catches an enemy and sends it away.</summary>
public sealed class KyBattleSkillVuvudiruRocketHelper : Component
{
    [NotInTemplate] public KyBattleHero? m_captureTarget;
    [NotInTemplate] public int m_syncTargetId;
    public void SetVuvudiruRocket(KyBattleSkillVuvudiruRocket? rocket) => throw new NotSupportedException();
    public void SetHeroCaptureTarget(KyBattleFxMoveToTarget? mover) => throw new NotSupportedException();
    public void SendCustom(string[] aStringParams, int[] aIntParams, float[] aFloatParams) => throw new NotSupportedException();
    public void SetUp(KyBattleHeroControl owner, KySkillParamGrowth skillParamGrowth, float vuvudiruStanTime, float killDamageRate) =>
        throw new NotSupportedException();
    public void SetSkillSuccess(bool isSuccess, KyBattleHeroControl target, Vector3 hitPosition) => throw new NotSupportedException();
    public void SyncHeroSkillTarget(int targetId, int targetType) => throw new NotSupportedException();
}
