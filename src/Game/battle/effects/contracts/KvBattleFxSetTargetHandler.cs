namespace Vandrix;

/// <summary>An effect that makes for a battle object.</summary>
public interface KvBattleFxSetTargetHandler
{
    void SetTarget(KyBattleObject? targetObject);
    void SetIgnoreTimeScale(bool isIgnore);
}
