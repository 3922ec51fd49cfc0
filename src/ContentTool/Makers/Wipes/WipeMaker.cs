namespace Vandrix.ContentTool;

/// <summary>Paints the patterns along which the picture is covered and uncovered.</summary>
internal static class WipeMaker
{
    private const string Source = "sprites/wipes.txt";
    private const int Width = 270, Height = 480;

    public static IEnumerable<Job> Jobs(SourceFolder source) =>
        source.Has(Source) ? [new Job("wipes", [Source], ["Makers/Recipes", "Makers/Wipes"], mistakes => Make(source, mistakes))] : [];

    private static IEnumerable<MadeFile> Make(SourceFolder source, Mistakes mistakes)
    {
        foreach (RecipeLine line in new Recipe(Source, source.Text(Source), mistakes).Lines)
        {
            Func<float, float, float>? brightness = line.Part switch
            {
                "iris" => Iris(line.Number("lobes", 7), line.Number("depth", 0.05f)),
                "strips" => Strips(line.Number("count", 6), line.Number("slant", 0)),
                _ => null,
            };
            if (brightness is null) line.Mistake($"no \"{line.Part}\": there are iris and strips");
            else yield return new MadeFile($"textures/wipe_{line.Style}.png", Paint(brightness));
            line.CheckAllAsked();
        }
    }

    /// <summary>0 in the middle, 1 in the corners. The rim is that of an island.</summary>
    private static Func<float, float, float> Iris(float lobes, float depth) => (x, y) =>
    {
        var way = new Vector2((x - 0.5f) * Width / Height, 0.5f - y);
        float angle = MathF.Atan2(way.Y, way.X), rim = MathF.Sin(angle * lobes + 1) + 0.6f * MathF.Sin(angle * (lobes + 2) + 2.5f);
        return way.Length() / new Vector2(0.5f * Width / Height, 0.5f).Length() * (1 - depth * (1.6f + rim) / 3.2f);
    };

    private static Func<float, float, float> Strips(float count, float slant) => (x, y) => 1 - ((x + (1 - y) * slant) * count % 1);

    /// <param name="brightness">0 to 1 for a place, 0 to 1 from the upper left corner</param>
    private static byte[] Paint(Func<float, float, float> brightness)
    {
        var pixels = new uint[Width * Height];
        for (int i = 0; i < pixels.Length; i++)
        {
            float value = brightness((i % Width + 0.5f) / Width, (i / Width + 0.5f) / Height);
            pixels[i] = new Color(value, value, value).ToBytes();
        }
        return new Texture2D(Width, Height, pixels).EncodePng();
    }
}
