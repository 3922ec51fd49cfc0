namespace Vandrix.ContentTool;

/// <summary>Finds places where one looks into a model: there the nearest surface shows its back, which the game does not draw.</summary>
public static class HoleCheck
{
    private const int Size = 300, Views = 26;

    private struct Pixel
    {
        public float Depth;
        public bool IsBack;
    }

    private readonly struct Nearest(Pixel[] pixels, bool isBack) : IPlot
    {
        public void At(int x, int y, float depth, float b, float c)
        {
            ref Pixel known = ref pixels[y * Size + x];
            if (known.Depth == 0 || depth < known.Depth) known = new Pixel { Depth = depth, IsBack = isBack };
        }
    }

    /// <summary>The largest share of holes in the outline, over views from all sides and above.</summary>
    public static float ShareOfHoles(Model model)
    {
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (Vertex v in model.Vertices) (low, high) = (Vector3.Min(low, v.Position), Vector3.Max(high, v.Position));
        var pixels = new Pixel[Size * Size];
        float worst = 0;
        for (int i = 0; i < Views; i++)
        {
            float y = 0.9f - 1.0f * (i + 0.5f) / Views, flat = MathF.Sqrt(1 - y * y);
            (float s, float c) = MathF.SinCos(i * 2.39996f);
            worst = MathF.Max(worst, ShareFrom(new Vector3(c * flat, y, s * flat)));
        }
        return worst;

        float ShareFrom(Vector3 toward)
        {
            Vector3 side = Unit(Vector3.Cross(toward, Vector3.UnitY)), up = Vector3.Cross(side, toward), middle = (low + high) / 2;
            float scale = Size * 0.98f / (high - low).Length();
            Array.Clear(pixels);
            Vector3[] view = [.. model.Vertices.Select(v => v.Position - middle).Select(p =>
                new Vector3(
                    Vector3.Dot(p, side) * scale + Size / 2f,
                    Vector3.Dot(p, up) * scale + Size / 2f,
                    1000 - Vector3.Dot(p, toward) * scale))];
            List<int> corners = [.. model.Triangles, .. model.FaceTriangles];
            for (int t = 0; t < corners.Count; t += 3)
            {
                Vector3 a = view[corners[t]], b = view[corners[t + 1]], c = view[corners[t + 2]];
                var plot = new Nearest(pixels, (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X) > 0);
                Filler.Fill(ref plot, Size, Size, a, b, c);
            }
            int covered = 0, open = 0;
            foreach (Pixel pixel in pixels)
            {
                if (pixel.Depth != 0) covered++;
                if (pixel.IsBack) open++;
            }
            return covered == 0 ? 0 : (float)open / covered;
        }
    }
}
