namespace Engine;

internal sealed partial class ContactSet
{
    private const int Rounds = 8;

    /// <summary>A change of speed too small for another round.</summary>
    private const float Settled = 1e-4f;

    /// <summary>Units a second with which overlaps are pushed apart.</summary>
    private const float MostPushOut = 6;

    /// <summary>What holds an upright body that nobody drives, so that it does not creep down slopes.</summary>
    private const float StandingFriction = 0.9f;

    /// <summary>
    /// Changes the velocity so that no contact closes further. A body that bounces first goes the rest of the way to the
    /// surface and has only a share of the time left for its new velocity.
    /// </summary>
    public void Solve(CollisionBody body, float dt, bool isStanding, out Vector3 lead, out float share)
    {
        (lead, share) = (default, 1);
        foreach (ref Contact c in Touching)
        {
            c.Ease = Ease(body, c.Other.Body, c.Point, c.Normal);
            float approach = -Vector3.Dot(body.VelocityAt(c.Point) - VelocityOf(c.Other, c.Point), c.Normal);
            if (approach <= 1 || c.Separation >= approach * dt) continue;
            c.Bounce = approach * MathF.Max(c.Self.Bounce, c.Other.Bounce);
            float rest = 1 - c.Separation / (approach * dt);
            if (c.Bounce > 0 && c.Separation > 0 && rest < share) (lead, share) = (-c.Normal * c.Separation, rest);
        }
        float change = float.MaxValue;
        for (int round = 0; round < Rounds && change > Settled; round++)
        {
            change = 0;
            foreach (ref Contact c in Touching)
            {
                change += Hold(body, ref c, dt);
                float friction = isStanding ? MathF.Max(c.Self.Friction, StandingFriction) : c.Self.Friction;
                if (friction > 0 && c.Push > 0 && (!body.IsUpright || c.Normal.Y >= 0.5f)) change += Rub(body, ref c, friction * c.Push);
            }
            change *= body.InverseMass;
        }
    }

    /// <summary>The shift that takes the body out of what it overlaps, as far as one step may.</summary>
    public Vector3 PushOut(float dt)
    {
        Vector3 shift = default;
        for (int round = 0; round < 4; round++)
            foreach (ref readonly Contact c in Touching)
            {
                float depth = -c.Separation - Vector3.Dot(shift, c.Normal) - 0.001f;
                if (depth > 0) shift += c.Normal * depth;
            }
        float length = shift.Length(), most = MostPushOut * dt;
        return length > most ? shift * (most / length) : shift;
    }

    /// <summary>Keeps the body from closing in; what is still apart may close its gap in this step, no more.</summary>
    /// <returns>the impulse</returns>
    private static float Hold(CollisionBody body, ref Contact c, float dt)
    {
        CollisionBody? other = c.Other.Body;
        float along = Vector3.Dot(body.VelocityAt(c.Point) - VelocityOf(c.Other, c.Point), c.Normal);
        float goal = c.Bounce > 0 ? c.Bounce : c.Separation > 0 ? -c.Separation / dt : 0;
        float push = MathF.Max(0, c.Push + (goal - along) / c.Ease) - c.Push;
        c.Push += push;
        body.Push(c.Point, c.Normal * push);
        other?.Push(c.Point, c.Normal * -push);
        return MathF.Abs(push);
    }

    private static float Rub(CollisionBody body, ref Contact c, float most)
    {
        CollisionBody? other = c.Other.Body;
        Vector3 speed = body.VelocityAt(c.Point) - VelocityOf(c.Other, c.Point), slide = speed - c.Normal * Vector3.Dot(speed, c.Normal);
        float length = slide.Length();
        if (length < 1e-5f) return 0;
        Vector3 back = slide / -length;
        float pull = MathF.Min(length / Ease(body, other, c.Point, back), MathF.Max(0, most - c.Rub));
        c.Rub += pull;
        body.Push(c.Point, back * pull);
        other?.Push(c.Point, back * -pull);
        return pull;
    }

    /// <summary>The change of speed between the two at a point, for an impulse of 1 along a direction.</summary>
    private static float Ease(CollisionBody body, CollisionBody? other, Vector3 point, Vector3 direction)
    {
        float ease = body.InverseMass + body.Swing(point, direction);
        return other is null ? ease : ease + other.InverseMass + other.Swing(point, direction);
    }

    private static Vector3 VelocityOf(CollisionShape shape, Vector3 point) => shape.Body?.VelocityAt(point) ?? default;
}
