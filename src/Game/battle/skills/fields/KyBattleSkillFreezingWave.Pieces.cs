/*
 * Lays the trigger boxes of the freezing wave, counts down their time and keeps spent ones for
 * reuse. Places queued in invokeItems become boxes through CreateCollider when UpdatePieces next
 * runs, which then ages all boxes and retires those whose time is over. Retire moves a box from
 * colliderTimers to the stack that CreateCollider takes from.
 */
namespace Vandrix;

// The triggers that the wave lays, and uses again.
public sealed partial class KyBattleSkillFreezingWave
{
    /// <summary>A piece that is laid in the next frame.</summary>
    private readonly record struct InvokeItem(Vector3 Position, Vector3 Scale);

    /// <param name="Time">seconds left</param>
    private readonly record struct ColliderTimer(float Time, BoxCollider Collider);

    private readonly Stack<BoxCollider> colliders = [];
    private readonly List<InvokeItem> invokeItems = [];
    private readonly List<ColliderTimer> colliderTimers = [];

    private void UpdatePieces(float dt)
    {
        foreach (InvokeItem item in invokeItems) CreateCollider(item.Position, item.Scale, LifeTime);
        invokeItems.Clear();
        // Backwards, since Retire removes the entry at i.
        for (int i = colliderTimers.Count - 1; i >= 0; i--)
        {
            colliderTimers[i] = colliderTimers[i] with { Time = colliderTimers[i].Time - dt };
            if (colliderTimers[i].Time <= 0) Retire(i);
        }
    }

    private void CreateCollider(Vector3 position, Vector3 scale, float lifeTime)
    {
        if (!colliders.TryPop(out BoxCollider? piece))
        {
            piece = new SceneObject("BoxCollider") { Layer = LayerId.BulletObj }.AddComponent<BoxCollider>();
            piece.IsTrigger = true;
            piece.Transform.SetParent(Transform, keepWorldPlacement: false);
        }
        piece.SceneObject.SetActive(true);
        piece.Transform.Rotation = initialRotation;
        piece.Transform.Position = position;
        // Twice the step in depth, so neighbours overlap: with step 3 and scale 1, a box at 0
        // covers -3 to 3 and the next 0 to 6.
        piece.Size = scale * new Vector3(colliderWidth, ColliderHeight, ColliderDepth * 2);
        // Raised by half its height, so the box stands on its position.
        piece.Center = Vector3.UnitY * (piece.Size.Y / 2);
        colliderTimers.Add(new ColliderTimer(lifeTime, piece));
    }

    private void ClearActiveTimers()
    {
        invokeItems.Clear();
        while (colliderTimers.Count > 0) Retire(colliderTimers.Count - 1);
    }

    private void Retire(int index)
    {
        BoxCollider piece = colliderTimers[index].Collider;
        colliderTimers.RemoveAt(index);
        piece.SceneObject.SetActive(false);
        colliders.Push(piece);
    }
}
