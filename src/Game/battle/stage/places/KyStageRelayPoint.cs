using battle;

namespace Vandrix;

/// <summary>A place on the way between lands that can be chosen as a target.</summary>
public sealed class KyStageRelayPoint : KyBattleObject
{
    protected override void onAwake()
    {
        base.onAwake();
        SetObjectInfo(TARGET_TYPE.RELAYPOINT, m_Id, m_GroupId, 0);
    }
}
