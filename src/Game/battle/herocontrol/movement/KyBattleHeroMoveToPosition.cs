namespace Vandrix;

/// <summary>Keeps the hero on its object heading for one point, for scripted scenes.</summary>
public sealed class KyBattleHeroMoveToPosition : Component
{
    public Vector3 TargetPosition;

    private KyBattleHeroControl battleHeroControl = null!;

    protected override void CreationStep() => battleHeroControl = GetComponent<KyBattleHeroControl>()!;
    protected override void FrameStep() => battleHeroControl.SetTarget(TargetPosition, null, aIsDush: true, aSyncDash: false);
}
