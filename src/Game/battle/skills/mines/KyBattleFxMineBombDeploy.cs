namespace Vandrix;

/// <summary>Lays a ring of mines around its hero.</summary>
public sealed class KyBattleFxMineBombDeploy : Component
{
    public void Deploy(KyBattleHeroControl heroControl) => throw new NotSupportedException();
    public void ForceExplode() => throw new NotSupportedException();
    public void ApplySync(int targetId, int targetType) => throw new NotSupportedException();
}
