namespace Vandrix;

/// <summary>A giant that goes through its motions on a stage, and strikes what is in its way.</summary>
public sealed class KyStageTitan : KyBattleObject
{
    public int TitanId => throw new NotSupportedException();
    public int CurrentAnimatorStateHashForSync => throw new NotSupportedException();
    public float CurrentAnimatorNormalizedTimeForSync => throw new NotSupportedException();
    public float CurrentAnimatorRestTime => throw new NotSupportedException();

    public void SyncInfo(structure.StageTitanSyncInfo info) => throw new NotSupportedException();
}
