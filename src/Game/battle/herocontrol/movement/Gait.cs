namespace Vandrix;

/// <summary>How fast a hero runs, gathers speed and stops, and what one step of that does to its velocity.</summary>
public readonly record struct Gait(float TopSpeed, float Acceleration, float Brake)
{
    /// <summary>Speeds up along a direction. Who turns back brakes as well; who is too fast slows down by the brake alone.</summary>
    /// <param name="speed">how fast the hero counts as being before the step</param>
    public Vector3 Drive(Vector3 velocity, float speed, Vector3 direction, float dt)
    {
        float along = Vector3.Dot(velocity.Normalized(), direction);
        if (along < 0) return velocity + direction * ((Acceleration - Brake * along) * dt);
        velocity += direction * (Acceleration * dt);
        if (speed > TopSpeed + float.Epsilon) return velocity.Normalized() * MathF.Max(TopSpeed, speed - Brake * dt);
        return velocity.Length() > TopSpeed ? velocity.Normalized() * TopSpeed : velocity;
    }

    public Vector3 Stop(Vector3 velocity, float dt) => Maths.MoveTowards(velocity, Vector3.Zero, Brake * dt);

    public float BrakingDistance(float speed) => Brake > 0 ? speed * speed / (2 * Brake) : 0;
}
