namespace Engine;

internal sealed partial class CollisionWorld
{
    private const int MostParts = 8;

    private void Move(CollisionBody body, float dt)
    {
        Vector3 pull = ((body.UseGravity ? Gravity : default) + (body.SteadyForce + body.Force) * body.InverseMass) * body.MoveAxes;
        bool isStanding = body.IsUpright && MathF.Abs(body.Velocity.X) + MathF.Abs(body.Velocity.Z) < 0.01f;
        body.Force = default;
        body.Velocity = (body.Velocity * body.MoveAxes + pull * dt) * MathF.Max(0, 1 - body.Drag * dt);
        body.AngularVelocity *= body.TurnAxes * MathF.Max(0, 1 - body.AngularDrag * dt);

        float reach = float.MaxValue;
        foreach (CollisionShape shape in body.Shapes)
            if (shape.IsSolid) reach = MathF.Min(reach, MathF.Max(shape.Thickness, 0.01f));
        if (reach == float.MaxValue)
        {
            body.MoveBy((body.Velocity - pull * dt * 0.5f) * dt);
            body.TurnBy(body.AngularVelocity * dt);
            return;
        }
        // A fast body moves in parts of half its thickness, so that it meets what it would jump over.
        int parts = (int)Math.Clamp(MathF.Ceiling(body.Velocity.Length() * dt / (reach * 0.5f)), 1, MostParts);
        for (int part = 0; part < parts; part++) MovePart(body, dt / parts, pull * dt * 0.5f, reach, isStanding, part == 0);
    }

    private void MovePart(CollisionBody body, float dt, Vector3 halfPull, float reach, bool isStanding, bool isFirst)
    {
        _contacts.Collect(body, body.Velocity * dt, reach);
        _contacts.Solve(body, dt, isStanding, out Vector3 lead, out float share);
        if (isFirst || _contacts.Count > 0) Reports.Add(_contacts.Touching);
        // A free flight follows the exact parabola: thrown things come down where they were aimed.
        Vector3 step = lead + (_contacts.Count == 0 ? body.Velocity - halfPull : body.Velocity) * (dt * share);
        if (step.Length() > reach * 0.75f) step = StopShort(body, step, reach * 0.5f);
        body.MoveBy(step + _contacts.PushOut(dt));
        body.TurnBy(body.AngularVelocity * dt);
    }

    /// <summary>The last guard of very fast bodies: a small ball sent ahead from the first solid shape.</summary>
    private Vector3 StopShort(CollisionBody body, Vector3 step, float radius)
    {
        CollisionShape solid = body.Shapes.Find(static s => s.IsSolid)!;
        float length = step.Length();
        var query = new CastQuery(SolidMask(solid.Layer), Triggers: false, Without: body);
        return Cast([solid.Middle], radius, step, length, query, out CastHit hit) ? step * (hit.Distance / length) : step;
    }
}
