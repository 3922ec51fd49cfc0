namespace Vandrix.ContentTool;

/// <summary>
/// Paints an outline as the effect shader wants it: red tells the tone (a deep edge, the body, a pale core), green the order in
/// which the shape wastes away. Outlines are told on a field of 100 x 100; a band goes on without a seam to left and right.
/// </summary>
internal sealed class EffectPicture
{
    private const float Field = 100;

    // Distances are measured on a picture that is so much finer, and then averaged.
    private const int Fine = 4;

    private readonly RecipeLine _line;
    private readonly int _width, _height;
    private readonly float _edge, _core, _soft;
    private readonly string _goes;

    public EffectPicture(RecipeLine line)
    {
        _line = line;
        float[] size = line.Numbers("size", 128, 128);
        _width = (int)size[0];
        _height = (int)size[1];
        _edge = line.Number("edge", 0.18f);
        _core = line.Number("core", 0.6f);
        _soft = line.Number("soft", 0);
        _goes = line.Choice("goes", "fading", "fading", "thin", "left", "down", "up");
        Repeats = line.Part == "band";
    }

    public bool Repeats { get; }
    public bool Erodes => _goes != "fading";

    public Texture2D Paint()
    {
        bool[] inside = Cover("path"), light = Cover("light"), dark = Cover("dark");
        float[] depth = Depths(inside);
        float deepest = MathF.Max(depth.Max(), 1);
        var pixels = new uint[_width * _height];
        for (int i = 0; i < pixels.Length; i++)
        {
            Vector3 sum = default;
            for (int sample = 0; sample < Fine * Fine; sample++)
            {
                int at = (i / _width * Fine + sample / Fine) * _width * Fine + i % _width * Fine + sample % Fine;
                float share = depth[at] / deepest;
                float tone = light[at] ? 1 : dark[at] || share < _edge ? 0 : share > _core ? 1 : 0.5f;
                float alpha = !inside[at] ? 0 : _soft > 0 ? MathF.Pow(MathF.Min(1, share / _soft), 2) : 1;
                sum += new Vector3(tone, Order(share, (i % _width + 0.5f) / _width, (i / _width + 0.5f) / _height), alpha) / (Fine * Fine);
            }
            pixels[i] = new Color(sum.X, sum.Y, 0, sum.Z).ToBytes();
        }
        return new Texture2D(_width, _height, pixels);
    }

    /// <summary>1 goes first.</summary>
    private float Order(float share, float x, float y) => _goes switch
    {
        "left" => 0.7f * (1 - x) + 0.3f * (1 - share),
        "down" => 0.55f * (1 - y) + 0.45f * (1 - share),
        "up" => 0.7f * y + 0.3f * (1 - share),
        _ => 1 - share,
    };

    /// <summary>The fine pixels that one of the line's outlines covers.</summary>
    private bool[] Cover(string option)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(_width * Fine, _height * Fine, SKColorType.Alpha8));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        string outline = _line.Text(option, "");
        using SKPath? path = outline.Length > 0 ? SKPath.ParseSvgPathData(outline) : null;
        if (path is not null) Draw(canvas, path, option == "path" ? _line.Number("stroke", 0) : 0);
        else if (outline.Length > 0 || option == "path") _line.Mistake(option, $"{option} is no outline: those are written M10,10L90,50Z");
        return Array.ConvertAll(bitmap.Bytes, static alpha => alpha > 0);
    }

    private void Draw(SKCanvas canvas, SKPath path, float stroke)
    {
        using var paint =
            new SKPaint { IsStroke = stroke > 0, StrokeWidth = stroke, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        canvas.Scale(_width * Fine / Field, _height * Fine / Field);
        int turns = (int)_line.Number("turns", 1);
        for (int i = 0; i < turns; i++)
        {
            canvas.DrawPath(path, paint);
            canvas.RotateDegrees(360f / turns, Field / 2, Field / 2);
        }
    }

    /// <summary>How far each pixel lies inside the shape. The picture's borders count as inside, so shapes may run out of it.</summary>
    private float[] Depths(bool[] inside)
    {
        int width = _width * Fine, height = _height * Fine;
        float[] depth = Array.ConvertAll(inside, isInside => isInside ? width + height : 0f);
        ReadOnlySpan<(int X, int Y)> before = [(-1, 0), (-1, -1), (0, -1), (1, -1), (-2, -1), (2, -1), (-1, -2), (1, -2)];
        for (int pass = 0; pass < 4; pass++)
        {
            int sign = pass % 2 == 0 ? 1 : -1;
            for (int n = 0; n < depth.Length; n++)
            {
                int i = sign > 0 ? n : depth.Length - 1 - n;
                if (!inside[i]) continue;
                foreach ((int dx, int dy) in before)
                {
                    int x = i % width + dx * sign, y = i / width + dy * sign;
                    if (Repeats) x = (x + width) % width;
                    if (x < 0 || x >= width || y < 0 || y >= height) continue;
                    depth[i] = MathF.Min(depth[i], depth[y * width + x] + MathF.Sqrt(dx * dx + dy * dy));
                }
            }
        }
        return depth;
    }
}
