/*
 * Holds the living particles and carries them through each step. Advance calls MoveAll, which runs
 * Move and then Collide for each particle, lets sub-emitters emit, and either adds to the
 * particle's trail or removes it. Positions and velocities are in the object's own space or the
 * world's, as Space says; ToWorld and ToWorldWay bring them to world space for rays and for AddAt,
 * through which other systems receive particles.
 */
namespace Engine;

// What becomes of particles.
public sealed partial class ParticleSystem
{
    /// <summary>
    /// The first _count slots are alive, in no lasting order; _trails uses the same indices, so
    /// both must change together.
    /// </summary>
    private LivingParticle[] _particles = [];
    private ParticleTrails? _trails;
    private int _count;

    public int ParticleCount => _count;

    internal ReadOnlySpan<LivingParticle> Particles => _particles.AsSpan(0, _count);
    internal ParticleTrails? LivingTrails => _trails;

    /// <summary>How large the system's own space is in the world.</summary>
    internal Vector3 Scale => HierarchyScaling ? Transform.WorldScale : Transform.LocalScale;

    /// <summary>Copies the living particles, as many as the buffer holds, and gives their number.</summary>
    public int GetParticles(LivingParticle[] particles)
    {
        int count = Math.Min(_count, particles.Length);
        Array.Copy(_particles, particles, count);
        return count;
    }

    /// <summary>These are the living particles from now on.</summary>
    public void SetParticles(LivingParticle[] particles, int count)
    {
        count = Math.Clamp(count, 0, Math.Min(particles.Length, MaxParticles));
        if (_particles.Length < count) Buffers.Grow(ref _particles, count, _count);
        Array.Copy(particles, _particles, count);
        // Slots newly in use may still hold the trail of a dead particle, so they start empty; the
        // others keep theirs.
        for (int i = _count; i < count; i++) _trails?.Begin(i);
        _count = count;
    }

    private void RemoveAll() => (_count, _hitCount) = (0, 0);

    private void MoveAll(float seconds)
    {
        if (Trails) _trails ??= new ParticleTrails();
        else _trails = null;
        for (int i = 0; i < _count;)
        {
            ref LivingParticle p = ref _particles[i];
            // Taken before Move and Collide shorten the life, so EmitAlong knows which span of age
            // this step covered.
            float before = p.StartLifetime - p.RemainingLifetime;
            Vector3 from = p.Position;
            Move(ref p, seconds);
            if (CollidesWith != 0) Collide(ref p, from);
            if (SubEmitters) EmitAlong(p, before);
            if (p.RemainingLifetime > 0)
            {
                _trails?.Add(i, p.Position, seconds, p.StartLifetime * TrailLifetime);
                i++;
                continue;
            }
            if (SubEmitters) EmitFrom(SubEmitterMoment.Death, p.Position);
            // With i at 1 and five particles, slot 4 moves into slot 1 and i stays, so the moved
            // one still gets its step.
            _count--;                                   // the last one takes its place
            _particles[i] = _particles[_count];
            _trails?.Move(_count, i);
        }
    }

    private void Move(ref LivingParticle p, float seconds)
    {
        if (Gravity != 0)
        {
            Vector3 pull = Physics.Gravity * Gravity;
            if (Space != ParticleSpace.World) pull = Vector3.Transform(pull, Quaternion.Conjugate(Transform.Rotation));
            p.Velocity += pull * seconds;
        }
        // Exponential decay gives the same loss however time is cut into steps; Drag 1 leaves
        // about 37% after a second.
        if (Drag > 0) p.Velocity *= MathF.Exp(-Drag * seconds);
        float age = p.Age;
        Vector3 way = p.Velocity;
        // Scales only this step's way; written into Velocity, the factor would compound from step
        // to step. The seed gives the particle the same draw each time.
        if (SpeedOverLifetime is not null) way *= SpeedOverLifetime.Evaluate(age, SmallRandom.Of(p.Seed, 1));
        if (VelocityOverLifetime is { } added) way += Space == ParticleSpace.World ? Turned(added) : added;
        if (Noise != 0) way += CurrentAt(p.Position * NoiseFrequency) * Noise;
        p.Position += way * seconds;
        if (RotationOverLifetime is not null) p.Rotation.Z += RotationOverLifetime.Evaluate(age, SmallRandom.Of(p.Seed, 2)) * seconds;
        p.RemainingLifetime -= seconds;
    }

    private Vector3 CurrentAt(Vector3 p)
    {
        float drift = _time * 0.3f;
        // Each component depends only on the other two coordinates, so the flow has no divergence
        // and does not gather particles at points.
        float x = Maths.Noise(p.Y + drift, p.Z + 31.7f);
        float y = Maths.Noise(p.Z + drift, p.X + 67.3f);
        float z = Maths.Noise(p.X + drift, p.Y + 11.9f);
        return new Vector3(x, y, z) * 2 - Vector3.One;
    }

    private Vector3 ToWorld(Vector3 position) => Space == ParticleSpace.World ? position : Transform.Position + Turned(position);
    private Vector3 ToWorldWay(Vector3 way) => Space == ParticleSpace.World ? way : Turned(way);

    /// <summary>A way of the object's own space as one of the world.</summary>
    private Vector3 Turned(Vector3 way) => Vector3.Transform(way * Scale, Transform.Rotation);

    private void EmitFrom(SubEmitterMoment when, Vector3 position)
    {
        foreach (SubEmitter sub in SubEmitterList)
        {
            if (sub.When != when || sub.System == null || sub.System == this) continue;
            foreach (ParticleBurst burst in sub.System.Bursts)
                for (int n = sub.System.CountOf(burst); n > 0; n--) sub.System.AddAt(ToWorld(position), 0);
        }
    }

    /// <summary>What the particle's companions emit on the way of this step.</summary>
    private void EmitAlong(in LivingParticle p, float ageBefore)
    {
        foreach (SubEmitter sub in SubEmitterList)
        {
            if (sub.When != SubEmitterMoment.Birth || sub.System == null || sub.System == this) continue;
            float age = p.StartLifetime - MathF.Max(p.RemainingLifetime, 0), rate = sub.System.Rate.Evaluate(0, SmallRandom.Of(p.Seed, 3));
            // Whole particles due by now less those due before: at rate 10, ages 0.18 to 0.25 give
            // 2 - 1 = 1. This needs a rate that stays the same for the particle, hence the seeded
            // draw.
            int count = (int)(age * rate) - (int)(ageBefore * rate);
            // The span leaves out its start, so that no burst counts twice, except at age 0, where
            // a burst at time 0 would otherwise be lost.
            foreach (ParticleBurst burst in sub.System.Bursts)
                if (burst.Time <= age && (burst.Time > ageBefore || ageBefore <= 0)) count += sub.System.CountOf(burst);
            for (; count > 0; count--) sub.System.AddAt(ToWorld(p.Position), 0);
        }
    }

    /// <summary>Emits at a place in the world that is not the object's own.</summary>
    private void AddAt(Vector3 place, float age)
    {
        int index = _count;
        Add(place, age);
        // In its own space a particle is counted from the object.
        if (Space == ParticleSpace.Local && _count > index && Scale is { X: not 0, Y: not 0, Z: not 0 } scale)
            _particles[index].Position += Vector3.Transform(place - Transform.Position, Quaternion.Conjugate(Transform.Rotation)) / scale;
    }
}
