namespace Vandrix.ContentTool;

/// <summary>What a triangle does with the pixels that it covers.</summary>
public interface IPlot
{
    /// <param name="b">share of the second corner</param>
    /// <param name="c">share of the third corner</param>
    void At(int x, int y, float depth, float b, float c);
}

/// <summary>Fills triangles in pixel coordinates.</summary>
public static class Filler
{
    public static void Fill<T>(ref T plot, int width, int height, Vector3 a, Vector3 b, Vector3 c) where T : IPlot, allows ref struct
    {
        float area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        if (MathF.Abs(area) < 1e-9f) return;
        int left = (int)MathF.Max(0, MathF.Ceiling(MathF.Min(a.X, MathF.Min(b.X, c.X)) - 0.5f));
        int right = (int)MathF.Min(width - 1, MathF.Max(a.X, MathF.Max(b.X, c.X)) - 0.5f);
        int top = (int)MathF.Max(0, MathF.Ceiling(MathF.Min(a.Y, MathF.Min(b.Y, c.Y)) - 0.5f));
        int bottom = (int)MathF.Min(height - 1, MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) - 0.5f);
        float bx = (c.Y - a.Y) / area, by = -(c.X - a.X) / area, cx = -(b.Y - a.Y) / area, cy = (b.X - a.X) / area;
        for (int y = top; y <= bottom; y++)
        {
            float dx = left + 0.5f - a.X, dy = y + 0.5f - a.Y, shareB = dx * bx + dy * by, shareC = dx * cx + dy * cy;
            for (int x = left; x <= right; x++, shareB += bx, shareC += cx)
                if (shareB >= 0 && shareC >= 0 && shareB + shareC <= 1)
                    plot.At(x, y, a.Z + (b.Z - a.Z) * shareB + (c.Z - a.Z) * shareC, shareB, shareC);
        }
    }
}
