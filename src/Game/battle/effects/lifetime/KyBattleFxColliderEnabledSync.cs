namespace Vandrix;

/// <summary>Keeps some colliders switched on exactly while it is.</summary>
public sealed class KyBattleFxColliderEnabledSync : Component
{
    public Collider[] Colliders = [];

    protected override void EnablingStep() => YbUtility.SetColliderEnabledArray(true, Colliders);
    protected override void DisablingStep() => YbUtility.SetColliderEnabledArray(false, Colliders);
}
