namespace Vandrix;

/// <summary>Takes the shapes that show a hero's colliders away when it goes.</summary>
public sealed class KyBattleDebugHeroColliderVisibilityControl : Component
{
    public int currentChildrenCount;

    public void apply() { }

    protected override void DestructionStep()
    {
        foreach (HC.Debug.ColliderVisualizer shown in GetComponentsInChildren<HC.Debug.ColliderVisualizer>(includeInactive: true))
            Destroy(shown);
    }
}
