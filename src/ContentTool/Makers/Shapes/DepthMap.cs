namespace Vandrix.ContentTool;

/// <summary>The nearest depth at each pixel.</summary>
public sealed class DepthMap(int width, int height)
{
    private readonly float[] _depth = Enumerable.Repeat(float.MaxValue, width * height).ToArray();

    private readonly struct Nearest(float[] depth, int width) : IPlot
    {
        public void At(int x, int y, float z, float b, float c)
        {
            ref float known = ref depth[y * width + x];
            if (z < known) known = z;
        }
    }

    public void Clear() => Array.Fill(_depth, float.MaxValue);

    public void Fill(Vector3 a, Vector3 b, Vector3 c)
    {
        var plot = new Nearest(_depth, width);
        Filler.Fill(ref plot, width, height, a, b, c);
    }

    public bool IsFree(Vector3 p, float margin)
    {
        int x = (int)p.X, y = (int)p.Y;
        return x < 0 || y < 0 || x >= width || y >= height || _depth[y * width + x] > p.Z - margin;
    }
}
