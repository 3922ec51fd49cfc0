using System.Text;

namespace Vandrix.ContentTool;

/// <summary>The tables through which a whole picture is tinted: a square of red and green for each step of blue.</summary>
internal static class ColourTables
{
    private const int Steps = 16;

    public static IEnumerable<MadeFile> Make() => [.. Table("fallen", Fallen), .. Table("embers", Embers)];

    /// <summary>As a fallen hero sees the world: a cool grey.</summary>
    private static Vector3 Fallen(Vector3 colour)
    {
        float light = Vector3.Dot(colour, new Vector3(0.3f, 0.59f, 0.11f));
        return Vector3.Lerp(new Vector3(0.05f, 0.06f, 0.14f), new Vector3(0.82f, 0.85f, 0.92f), light);
    }

    /// <summary>As by the light of a fire: what is bright turns warm, and the dark deep and blue.</summary>
    private static Vector3 Embers(Vector3 colour)
    {
        float light = Vector3.Dot(colour, new Vector3(0.3f, 0.59f, 0.11f));
        Vector3 fire = colour * Vector3.Lerp(new Vector3(0.72f, 0.74f, 1.02f), new Vector3(1.12f, 1.02f, 0.84f),
            Smooth(0.1f, 0.75f, light));
        return Vector3.Clamp(fire, Vector3.Zero, Vector3.One);
    }

    private static IEnumerable<MadeFile> Table(string name, Func<Vector3, Vector3> tint)
    {
        using var picture = new SKBitmap(Steps * Steps, Steps);
        for (int i = 0; i < Steps * Steps * Steps; i++)
        {
            (int red, int green, int blue) = (i % Steps, i / Steps % Steps, i / (Steps * Steps));
            Vector3 c = tint(new Vector3(red, green, blue) / (Steps - 1)) * byte.MaxValue;
            picture.SetPixel(blue * Steps + red, green, new SKColor((byte)c.X, (byte)c.Y, (byte)c.Z));
        }
        yield return MadeFile.Png($"textures/stage/{name}.png", picture);
        yield return new MadeFile($"textures/stage/{name}.texture", Encoding.UTF8.GetBytes($"{name}.png"));
    }
}
