/*
 * Carries the touches found by a physics step to the step methods of components. Physics.Simulate
 * hands it to the world's reports once the bodies have moved; each call has one receiving side,
 * self, and walks the components of the objects to be told. Solid touches travel in one shared
 * Collision, trigger touches as the other collider alone.
 */
namespace Engine;

/// <summary>
/// Tells the components on a collider's own object, and those on its body's object if that is another one, what it touches.
/// </summary>
internal sealed class ContactReporter : IContactListener
{
    /// <summary>
    /// Refilled by each solid touch, so a receiver that keeps it will find a later touch in it.
    /// </summary>
    private readonly Collision _collision = new();

    public void Trigger(ContactPhase phase, CollisionShape self, CollisionShape other)
    {
        var own = (Collider)self.Owner!;
        // Trigger steps get only the other collider, so the own one is laid out here until both
        // objects are told.
        Physics.OwnCollider = own;
        Tell(own.SceneObject, phase, (Collider)other.Owner!);
        if (BodyBeside(self) is { } body) Tell(body, phase, (Collider)other.Owner!);
        Physics.OwnCollider = null;
    }

    public void Collision(ContactPhase phase, CollisionShape self, CollisionShape other, ReadOnlySpan<ContactPoint> points)
    {
        var own = (Collider)self.Owner!;
        _collision.Set(own, (Collider)other.Owner!, points);
        Tell(own.SceneObject, phase);
        if (BodyBeside(self) is { } body) Tell(body, phase);
    }

    private static SceneObject? BodyBeside(CollisionShape shape)
    {
        // A disabled collider has left the world, so its last reports reach its own object only.
        if (shape.World is null || shape.Body?.Owner is not RigidBody body) return null;
        // Null for a body on the same object, whose components would otherwise be told twice.
        return body.SceneObject == ((Collider)shape.Owner!).SceneObject ? null : body.SceneObject;
    }

    private static void Tell(SceneObject receiver, ContactPhase phase, Collider other)
    {
        for (int i = 0; i < receiver.ComponentCount; i++)
        {
            Component c = receiver.GetComponentAt(i);
            // Asked anew for each component, since a step told earlier may have switched this one
            // off.
            if ((c.Table.Steps & Steps.Trigger) == 0 || !c.IsRunning) continue;
            // Caught one by one, so that a failing step does not keep the touch from the
            // components after it.
            try
            {
                if (phase == ContactPhase.Enter) c.TriggerEnterStep(other);
                else if (phase == ContactPhase.Stay) c.TriggerStayStep(other);
                else c.TriggerExitStep(other);
            }
            catch (Exception e) { Log.Uncaught(e, c); }
        }
    }

    private void Tell(SceneObject receiver, ContactPhase phase)
    {
        for (int i = 0; i < receiver.ComponentCount; i++)
        {
            Component c = receiver.GetComponentAt(i);
            if ((c.Table.Steps & Steps.Collision) == 0 || !c.IsRunning) continue;
            try
            {
                if (phase == ContactPhase.Enter) c.CollisionEnterStep(_collision);
                else if (phase == ContactPhase.Stay) c.CollisionStayStep(_collision);
                else c.CollisionExitStep(_collision);
            }
            catch (Exception e) { Log.Uncaught(e, c); }
        }
    }
}
