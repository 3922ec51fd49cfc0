namespace Engine;

// How particles come into being.
public sealed partial class ParticleSystem
{
    /// <summary>Emits so many at once.</summary>
    public void Emit(int count)
    {
        for (int i = 0; i < count; i++) Add(Transform.Position, 0);
    }

    private void Emit(float seconds, Vector3 from, Vector3 to)
    {
        float before = _time;
        _time += seconds;
        if (_time <= 0) return;
        before = MathF.Max(before, 0);
        float duration = MathF.Max(Duration, 0.001f), until = Loop ? _time : MathF.Min(_time, duration);
        if (Emission)
        {
            EmitEvenly(ref _owed, Rate.Evaluate(before / duration, _random.Value) * (until - before), seconds, from, to);
            float byWay = RateOverDistance.Evaluate(before / duration, _random.Value) * Vector3.Distance(from, to);
            EmitEvenly(ref _owedByWay, byWay, seconds, from, to);
            for (float pass = 0; ; pass += duration)
            {
                foreach (ParticleBurst burst in Bursts) EmitBurst(burst, before - pass, until - pass, seconds, from, to);
                if (pass + duration >= until) break;
            }
        }
        if (_time < duration) return;
        if (Loop) _time %= duration;
        else (_time, _isEmitting) = (duration, false);
    }

    private void EmitEvenly(ref float owed, float count, float seconds, Vector3 from, Vector3 to)
    {
        if (count <= 0) return;
        float before = owed;
        owed += count;
        for (int i = 1; i <= (int)owed; i++)
        {
            float part = Math.Clamp((i - before) / count, 0, 1);
            Add(Vector3.Lerp(from, to, part), (1 - part) * seconds);
        }
        owed -= (int)owed;
    }

    /// <summary>The times are those of the burst's pass.</summary>
    private void EmitBurst(in ParticleBurst burst, float before, float until, float seconds, Vector3 from, Vector3 to)
    {
        for (int i = 0; i < Math.Max(1, burst.Times); i++)
        {
            float at = burst.Time + i * burst.Interval;
            if (at < before || at >= until || at >= MathF.Max(Duration, 0.001f)) continue;
            float part = (at - before) / MathF.Max(until - before, 1e-6f);
            for (int n = CountOf(burst); n > 0; n--) Add(Vector3.Lerp(from, to, part), (1 - part) * seconds);
        }
    }

    private int CountOf(in ParticleBurst burst) => burst.Count is null ? 0 : (int)MathF.Round(burst.Count.Evaluate(0, _random.Value));

    /// <param name="place">of the emitter at that moment, in the world</param>
    /// <param name="age">what the particle has lived already, in seconds</param>
    private void Add(Vector3 place, float age)
    {
        if (_count >= MaxParticles) return;
        if (_count == _particles.Length) Buffers.Grow(ref _particles, Math.Max(16, _count * 2), _count);
        float time = Math.Clamp(_time / MathF.Max(Duration, 0.001f), 0, 1);
        (Vector3 position, Vector3 direction) = StartOf(ref _random);
        Vector3 velocity = direction * StartSpeed.Evaluate(time, _random.Value);
        if (Space == ParticleSpace.World)
        {
            position = place + Turned(position);
            velocity = Turned(velocity);
        }
        float lifetime = MathF.Max(StartLifetime.Evaluate(time, _random.Value), 0.0001f);
        ref LivingParticle p = ref _particles[_count];
        p = new LivingParticle
        {
            Position = position,
            Velocity = velocity,
            StartLifetime = lifetime,
            RemainingLifetime = lifetime,
            Seed = _random.Next(),
            StartSize = StartSize.Evaluate(time, _random.Value),
            StartColor = StartColorTo is { } to ? Color.Lerp(StartColor, to, _random.Value) : StartColor,
            Rotation = StartRotation3D ?? new Vector3(0, 0, StartRotation.Evaluate(time, _random.Value)),
        };
        _trails?.Begin(_count);
        _count++;
        if (age > 0) Move(ref p, age);
    }

    /// <summary>A place and a direction of the shape, in the system's own space.</summary>
    private (Vector3 Position, Vector3 Direction) StartOf(ref SmallRandom random)
    {
        float angle = random.Value * Arc * Maths.DegreesToRadians;
        var around = new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0);
        float rim = float.Lerp(MathF.Sqrt(random.Value), 1, 1 - RadiusThickness) * Radius;
        (Vector3 position, Vector3 direction) = Shape switch
        {
            EmitterShape.Cone => Cone(around, rim),
            EmitterShape.Sphere => Ball(random.OnSphere(), random.Value),
            EmitterShape.Hemisphere => Ball(random.OnSphere() is var way && way.Y < 0 ? way with { Y = -way.Y } : way, random.Value),
            EmitterShape.Circle => (new Vector3(around.X, 0, around.Y) * rim, new Vector3(around.X, 0, around.Y)),
            EmitterShape.Box => (new Vector3(random.Value - 0.5f, random.Value - 0.5f, random.Value - 0.5f) * ShapeSize, Vector3.UnitZ),
            EmitterShape.Line => (new Vector3((random.Value - 0.5f) * ShapeSize.X, 0, 0), Vector3.UnitY),
            _ => (Vector3.Zero, Vector3.UnitZ),
        };
        if (Spread > 0) direction = Vector3.Lerp(direction, random.OnSphere(), Spread).Normalized();
        return (position, direction);
    }

    private (Vector3, Vector3) Cone(Vector3 around, float rim)
    {
        // At the rim particles fly along the side, in the middle straight ahead.
        float side = (Radius > 0 ? rim / Radius : 1) * Angle * Maths.DegreesToRadians;
        return (around * rim, around * MathF.Sin(side) + Vector3.UnitZ * MathF.Cos(side));
    }

    private (Vector3, Vector3) Ball(Vector3 way, float depth) =>
        (way * float.Lerp(MathF.Cbrt(depth), 1, 1 - RadiusThickness) * Radius, way);
}
