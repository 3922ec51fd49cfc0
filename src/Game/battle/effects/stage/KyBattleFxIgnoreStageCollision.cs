namespace Vandrix;

/// <summary>Lets an effect pass through those of the stage's solids that are meant for heroes alone.</summary>
public sealed class KyBattleFxIgnoreStageCollision : Component
{
    protected override void StartStep()
    {
        KyStageManager? stage = KyBattleController.StageManager;
        if (stage == null || stage.GetFxNohitCollider() is not { } solids) return;
        foreach (Collider own in GetComponentsInChildren<Collider>())
            foreach (Collider solid in solids)
                if (solid != null) Physics.IgnoreCollision(own, solid);
    }
}
