namespace Vandrix.ContentTool;

// The capsule in which a drawn hero arrives: six sides that can fall outward, and a lid.
public sealed partial class Arena
{
    /// <summary>It stands on the X axis and looks along +Z. "inside" is the colour that is seen when it has fallen.</summary>
    private void CoverSide(RecipeLine line)
    {
        const int Planks = 3;
        const float Thickness = 0.035f;
        float[] size = line.Numbers("size", 1, 2);
        (float half, float height) = (size[0] / 2, size[1]);
        Paint paint = line.Paint("colour", "roof"), frame = Colour("wood");
        Part part = At(line, 0, 30);
        for (int plank = 0; plank < Planks; plank++)
            Brick(part, Vector3.UnitX * (plank - 1) * size[0] / Planks, half / Planks, height, Thickness, paint.Tone(plank % 2 * 0.1f));
        Brick(part, new Vector3(0, 0.06f, -Thickness), half - 0.06f, height - 0.12f, 0.012f, line.Paint("inside", "flag"));
        foreach (float y in (ReadOnlySpan<float>)[0, height - 0.2f])
            Brick(part, new Vector3(0, y, 0.02f), half + 0.03f, 0.2f, 0.04f, frame);
        Ring Diamond(float z, float radius, Paint face) =>
            new(new(0, height * 0.55f, z), new(radius * 0.75f, 0, 0), new(0, radius, 0), face);
        part.Loft(4, 1, 0, 0, Diamond(Thickness, 0.36f, Colour("flag")), Diamond(Thickness + 0.07f, 0.27f, Colour("flag")));
        part.AddTo(Things);
    }

    /// <summary>A pointed roof of six sides; "size" reaches to its corners.</summary>
    private void CoverLid(RecipeLine line)
    {
        float size = line.Number("size", 1);
        Paint paint = line.Paint("colour", "roof"), rim = Colour("flag");
        Part part = At(line, line.Number("top", 0), 30);
        Lathe(part, default, 6, (0, size, rim), (0.14f, size, paint), (0.15f, size * 0.94f, paint),
            (0.42f, size * 0.45f, paint.Tone(0.15f)),
            (0.7f, size * 0.12f, rim));
        part.AddTo(Things);
    }
}
