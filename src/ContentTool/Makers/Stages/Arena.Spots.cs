namespace Vandrix.ContentTool;

// Spotlights that tell from afar who holds a land.
public sealed partial class Arena
{
    /// <summary>A lamp that wears the colour of a land's owner.</summary>
    public sealed record Spot(Model Lamp, Vector3 Place, float Yaw, int LandId);

    public List<Spot> Spots { get; } = [];

    /// <summary>
    /// On a post, looking toward its +Z; its twin lights the land across the field. A stage needs them for all five lands.
    /// </summary>
    private void SpotLand(RecipeLine line)
    {
        const float High = 6.2f;
        var land = (int)line.Number("land", 13);
        float top = line.Number("top", 0);
        Paint iron = line.Paint("colour", "shutter"), white = new(Vector3.One);
        Part post = At(line, top, 35);
        Lathe(post, default, 8, (0, 0.42f, Colour("stone")), (0.4f, 0.36f, Colour("stone")), (0.42f, 0.15f, iron), (High, 0.12f, iron),
            (High, 0, iron));
        foreach (float side in s_sides)
        {
            Vector3 head = new(side * 0.75f, High + 0.2f, 0);
            Rod(post, new(0, High - 0.5f, 0), head, 0.08f, iron);
            post.Loft(10, 1, 0, -1, Tilted(head, -0.45f, 0.3f, iron), Tilted(head, 0.1f, 0.5f, iron), Tilted(head, 0.34f, 0.6f, iron));
        }
        post.AddTo(Things);
        Block(line, default, 0.35f, 0.35f, High);

        var lamps = new Part(s_fixed) { Crease = 60 };
        foreach (float side in s_sides)
        {
            Vector3 head = new(side * 0.75f, High + 0.2f, 0);
            lamps.Loft(10, 1, -1, 0.2f, Tilted(head, 0.3f, 0.54f, white), Tilted(head, 0.42f, 0.4f, white));
        }
        var model = new Model();
        lamps.AddTo(model);
        Spots.Add(new Spot(model, PointOf(line, top), YawOf(line), IsTwin ? BothEnds - land : land));

        // They look down by 35 degrees.
        static Ring Tilted(Vector3 head, float along, float radius, Paint paint)
        {
            (float down, float ahead) = MathF.SinCos(35 * Degree);
            return new(head + new Vector3(0, -down, ahead) * along, Vector3.UnitX * radius, new Vector3(0, ahead, down) * radius, paint);
        }
    }
}
