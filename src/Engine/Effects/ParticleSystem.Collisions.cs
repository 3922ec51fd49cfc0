/*
 * Stops particles at what they run into and reports it. Collide casts a ray along the way a
 * particle came in a step and gathers the hits in _hits; once Advance has done all its steps,
 * TellHits calls the components of the system's own object, which can fetch the details through
 * GetCollisions. The list is emptied right after, so hits can be read only until then.
 */
using System.Runtime.InteropServices;

namespace Engine;

// What particles hit.
public sealed partial class ParticleSystem
{
    private readonly List<ParticleHit> _hits = [];
    private int _hitCount;

    /// <summary>Fills the list with the hits of this frame on one object, for the particle collision step.</summary>
    public void GetCollisions(SceneObject other, List<ParticleHit> hits)
    {
        hits.Clear();
        foreach (ParticleHit hit in CollectionsMarshal.AsSpan(_hits)[.._hitCount])
            if (ReferenceEquals(hit.Object, other)) hits.Add(hit);
    }

    private void Collide(ref LivingParticle p, Vector3 from)
    {
        Vector3 start = ToWorld(from), way = ToWorld(p.Position) - start;
        float length = way.Length();
        if (length < 1e-5f || !Physics.RayCast(start, way / length, out RayHit hit, length, CollidesWith, TriggerHits.Ignore)) return;
        Vector3 velocity = ToWorldWay(p.Velocity);
        if (SendsCollisions)
        {
            _hits.Add(new ParticleHit(hit.SceneObject, hit.Point, hit.Normal, velocity));
            _hitCount = _hits.Count;
        }
        if (SubEmitters) EmitFrom(SubEmitterMoment.Collision, from);
        p.RemainingLifetime -= p.StartLifetime * LifetimeLoss;
        // With velocity (3, -4, 0), normal (0, 1, 0) and Bounce 0.5 the dot product is -4, so 6 is
        // added upward: (3, 2, 0). The small lift along the normal starts the next ray off the
        // surface.
        Vector3 place = hit.Point + hit.Normal * 0.01f, after = velocity - hit.Normal * (Vector3.Dot(velocity, hit.Normal) * (1 + Bounce));
        (p.Position, p.Velocity) = Space == ParticleSpace.World
            ? (place, after)
            : (Transform.InverseTransformPoint(place), Transform.InverseTransformVector(after));
    }

    private void TellHits()
    {
        // _hitCount is read anew each round, because a component may call Clear, which sets it to
        // 0 and so ends the loop.
        for (int i = 0; i < _hitCount && i < _hits.Count; i++)
        {
            SceneObject other = _hits[i].Object;
            int first = _hits.FindIndex(hit => ReferenceEquals(hit.Object, other));
            if (first < i || other.IsDestroyed) continue;                   // each object is told of once
            for (int c = 0; c < SceneObject.ComponentCount; c++)
            {
                Component component = SceneObject.GetComponentAt(c);
                if ((component.Table.Steps & Steps.ParticleCollision) == 0 || !component.IsRunning) continue;
                try { component.ParticleCollisionStep(other); }
                catch (Exception e) { Log.Uncaught(e, component); }
            }
        }
        _hits.Clear();
        _hitCount = 0;
    }
}
