namespace Vandrix;

/// <summary>Marks whom the hero hits, and appears behind them.</summary>
public sealed class KyHeroActionTeleportAttackPursue : UnbuiltHeroAction
{
    public KyHeroActionTeleportAttackPursue(float chargeTime, float keepTime) => throw new NotSupportedException();
    public void SetTarget(KyBattleObject target, int skillId, int skillIndex, float distance, battle.ATK_ATTR attr, bool isMount,
        float gameTime) =>
        throw new NotSupportedException();
    public void SendTargetInfo(KyBattleObject target, Vector3 from, Vector3 to, int skillId, battle.ATK_ATTR attr, int skillIndex,
        int skillType) =>
        throw new NotSupportedException();

    public void SetRemoteTarget(int targetId, int targetType, int targetCount) => throw new NotSupportedException();

    public void SetTargetFromRemote(KyBattleHeroControl target, Vector3 to, Vector3 from, int skillId, int attr, int skillType,
        int skillIndex, float gametime) =>
        throw new NotSupportedException();
}
