namespace Vandrix;

/// <summary>Tells a tree that stands in a test scene for which team it plays.</summary>
public sealed class KyBattleAiBtDebugParam : Singleton<KyBattleAiBtDebugParam>
{
    public BehaviorTree m_btLink = null!;
    public EGroupId m_groupId;

    protected override void CreationStep()
    {
        base.CreationStep();
        m_btLink.SetVariableValue("GroupId", (int)m_groupId);
    }
}
