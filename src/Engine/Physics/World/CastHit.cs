namespace Engine;

/// <summary>The normal points out of the surface, against the cast.</summary>
internal readonly record struct CastHit(CollisionShape Shape, float Distance, Vector3 Point, Vector3 Normal);

/// <summary>What a query looks at: layers, triggers or not, and a body that it passes over.</summary>
internal readonly record struct CastQuery(int Mask, bool Triggers = true, CollisionBody? Without = null)
{
    public bool Sees(CollisionShape shape) =>
        (Mask >> shape.Layer & 1) != 0 && (Triggers || !shape.IsTrigger) && (Without is null || shape.Body != Without);
}
