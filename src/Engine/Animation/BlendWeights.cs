namespace Engine;

/// <summary>How much each clip of a blended state counts at a point between theirs.</summary>
internal static class BlendWeights
{
    /// <summary>
    /// A clip's share falls evenly towards every other clip's point and is 0 there, so the shares change without a jump
    /// wherever the point moves. They add up to 1.
    /// </summary>
    public static void At(Vector2 point, ReadOnlySpan<Vector2> points, Span<float> weights)
    {
        float sum = 0;
        for (int i = 0; i < points.Length; i++)
        {
            float weight = 1;
            for (int j = 0; j < points.Length; j++)
            {
                Vector2 way = points[j] - points[i];
                float length = way.LengthSquared();
                if (length > 0) weight = MathF.Min(weight, Math.Clamp(1 - Vector2.Dot(point - points[i], way) / length, 0, 1));
            }
            weights[i] = weight;
            sum += weight;
        }
        if (sum > 0) for (int i = 0; i < points.Length; i++) weights[i] /= sum;
        else weights[0] = 1;
    }
}
