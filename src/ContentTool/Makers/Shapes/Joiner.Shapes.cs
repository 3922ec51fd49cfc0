namespace Vandrix.ContentTool;

public sealed partial class Joiner
{
    private readonly record struct Level(float Height, float Radius, Paint Paint);

    /// <summary>Its size tells its radii.</summary>
    private void Ball(RecipeLine line, Part part, Paint paint)
    {
        int rows = Math.Max(4, Sides(part, 1) / 2);
        float power = 2 / line.Number("square", 2);
        float Bend(float value) => MathF.Sign(value) * MathF.Pow(MathF.Abs(value), power);
        IEnumerable<(float Sin, float Cos)> angles = Enumerable.Range(0, rows + 1).Select(row => MathF.SinCos(row * MathF.PI / rows));
        Turned(line, part, [.. angles.Select(angle => new Level(-Bend(angle.Cos), MathF.Round(Bend(angle.Sin), 2), paint))]);
    }

    /// <summary>"rings=HEIGHT,RADIUS/HEIGHT,RADIUS,COLOUR/..": a way that comes back down inside makes a bowl.</summary>
    private void Lathe(RecipeLine line, Part part, Paint paint)
    {
        List<Level> levels = [];
        foreach ((float[] numbers, Paint? from) in line.Places("rings", 2, least: 2))
        {
            paint = from ?? paint;
            levels.Add(new Level(numbers[0], numbers[1], paint));
        }
        if (levels.Count < 2) return;
        if (levels[0].Radius > 0) levels.Insert(0, levels[0] with { Radius = 0 });
        if (levels[^1].Radius > 0) levels.Add(levels[^1] with { Radius = 0 });
        Turned(line, part, levels);
    }

    /// <summary>Gores of a second colour, ribs that stand out, or only an arc of the whole round.</summary>
    private void Turned(RecipeLine line, Part part, List<Level> levels)
    {
        int ribs = (int)line.Number("ribs", 0), gores = (int)line.Number("count", 12);
        Paint? gore = line.PaintIfTold("gores");
        int sides = (int)line.Number("sides", Sides(part, levels.Max(static level => level.Radius)));
        if (gore != null) sides = gores * Math.Max(1, (int)MathF.Round((float)sides / gores));
        if (ribs > 0) sides = ribs * 2;
        float depth = line.Number("depth", 0.12f), square = line.Number("square", 2);
        float[] arc = line.Numbers("arc", 0, 360);
        bool isWhole = arc[1] - arc[0] >= 360;
        Paint? cut = line.PaintIfTold("cut");

        Vector3 At(int column, int row)
        {
            Level level = levels[row];
            if (!isWhole && (column == 0 || column == sides + 2)) return new Vector3(0, level.Height, 0);
            int side = isWhole ? column : column - 1;
            float radius = level.Radius * (ribs > 0 && side % 2 == 1 ? 1 - depth : 1);
            var ring = new Ring(new Vector3(0, level.Height, 0), Vector3.UnitZ * radius, Vector3.UnitX * radius, default, square);
            return ring.At(float.Lerp(arc[0], arc[1], (float)side / sides) * Degree);
        }

        Paint PaintAt(int column, int row)
        {
            if (!isWhole && (column == 0 || column == sides + 1)) return cut ?? levels[row].Paint;
            bool isGore = column * gores / sides % 2 == 1 && levels[row].Paint == levels[0].Paint;
            return isGore ? gore ?? levels[row].Paint : levels[row].Paint;
        }

        part.Grid(isWhole ? sides : sides + 2, levels.Count - 1, isWhole, At, PaintAt);
    }

    /// <summary>Its size tells its half measures; taper narrows its top, across and ahead.</summary>
    private static void Box(RecipeLine line, Part part, Paint paint)
    {
        float[] taper = line.Numbers("taper", 1, 1);
        Paint top = line.PaintIfTold("top") ?? paint;
        (float Height, float Share)[] rows = [(-1, 0), (-1, 1), (1, 1), (1, 0)];
        part.Grid(4, 3, true, (column, row) =>
        {
            var corner = new Vector3(column is 0 or 3 ? 1 : -1, 0, column < 2 ? 1 : -1) * rows[row].Share;
            if (row > 1) corner *= new Vector3(taper[0], 0, taper[1]);
            return corner with { Y = rows[row].Height };
        }, (_, row) => row == 2 ? top : paint);
    }

    /// <summary>"path=X,Y,Z/X,Y,Z/..": a curve through the points, or with sharp=1 straight pieces between them.</summary>
    private void Rod(RecipeLine line, Part part, Paint paint)
    {
        Vector3[] path = [.. line.Places("path", 3, least: 2).Select(static place => new Vector3(place.Numbers))];
        float[] radii = line.List("r", 0.02f);
        if (line.Number("sharp", 0) > 0)
        {
            for (int i = 0; i + 1 < path.Length; i++) Tube(line, part, paint, path[i..(i + 2)], radii, Vector3.UnitZ);
            return;
        }
        if (path.Length < 2) return;
        int smooth = path.Length > 2 ? (int)MathF.Round(3.4f * detail) : 1;
        int steps = Math.Max(smooth, (int)line.Number("steps", radii.Length - 1) / (path.Length - 1));
        Vector3 Point(int i) => i < 0 ? 2 * path[0] - path[1] : i >= path.Length ? 2 * path[^1] - path[^2] : path[i];
        Vector3 Along(int at) => Curve(
            Point(at / steps - 1), Point(at / steps), Point(at / steps + 1), Point(at / steps + 2), (float)(at % steps) / steps);
        Tube(line, part, paint, [.. Enumerable.Range(0, (path.Length - 1) * steps + 1).Select(Along)], radii, Vector3.UnitZ);
    }

    /// <summary>A rod bent round the axis. With two radii it is a spiral, with a rise a coil; its arc may go round many times.</summary>
    private void Hoop(RecipeLine line, Part part, Paint paint)
    {
        float[] radii = line.List("r", 0.2f), arc = line.Numbers("arc", 0, 360);
        float rise = line.Number("rise", 0);
        int count = (int)line.Number("steps", MathF.Max(4, (Sides(part, radii.Max()) + 2) * MathF.Abs(arc[1] - arc[0]) / 360));
        Vector3 At(float share) => Toward(float.Lerp(arc[0], arc[1], share), 0) * Sample(radii, share) + new Vector3(0, rise * share, 0);
        Vector3[] points = [.. Enumerable.Range(0, count + 1).Select(i => At((float)i / count))];
        Tube(line, part, paint, points, line.List("thick", 0.02f), Vector3.UnitY);
    }

    /// <param name="across">the way in which "wide" stretches it, as far as its course allows</param>
    private void Tube(RecipeLine line, Part part, Paint paint, Vector3[] points, float[] radii, Vector3 across)
    {
        float wide = line.Number("wide", 1);
        if (line.Choice("across", "", "", "x", "y", "z") is { Length: > 0 } told) across = Axis(told);
        Paint band = line.PaintIfTold("bands") ?? paint;
        bool isClosed = Vector3.Distance(points[0], points[^1]) < 1e-4f;
        var rings = new Ring[points.Length];
        for (int i = 0; i < points.Length; i++)
        {
            Vector3 before = i > 0 ? points[i - 1] : isClosed ? points[^2] : points[0];
            Vector3 after = i + 1 < points.Length ? points[i + 1] : isClosed ? points[1] : points[i];
            Vector3 way = Unit(after - before);
            across -= way * Vector3.Dot(across, way);
            across = across.Length() > 0.05f ? Unit(across) : Unit(Vector3.Cross(way, Vector3.UnitY), Vector3.UnitX);
            float radius = Sample(radii, i / (points.Length - 1f));
            rings[i] = new Ring(points[i], across * radius * wide, Vector3.Cross(way, across) * radius, i % 2 == 0 ? paint : band);
        }
        float cap = isClosed ? -1 : 0.2f;
        part.Loft((int)line.Number("sides", Sides(part, radii.Max() * 0.6f)), 1, cap, cap, rings);
    }

    /// <summary>"outline=X,Y/X,Y/..": cut out of a board that faces ahead. With both=1 the points are one half of it.</summary>
    private void Plate(RecipeLine line, Part part, Paint paint)
    {
        List<Vector3> outline = [.. line.Places("outline", 2, least: 2).Select(static at => new Vector3(at.Numbers[0], at.Numbers[1], 0))];
        if (line.Number("both", 0) > 0)
            outline.AddRange([.. outline.Where(static p => p.X != 0).Reverse().Select(static p => p with { X = -p.X })]);
        if (line.Number("smooth", 0) > 0)
        {
            Vector3[] told = [.. outline];
            int steps = detail < 1 ? 2 : 3;
            Vector3 Point(int i) => told[(i + told.Length) % told.Length];
            outline = [.. from i in Enumerable.Range(0, told.Length)
                          from step in Enumerable.Range(0, steps)
                          select Curve(Point(i - 1), Point(i), Point(i + 1), Point(i + 2), (float)step / steps)];
        }
        if (!part.Prism(outline, line.Number("thick", 0.018f), paint, line.PaintIfTold("edge") ?? paint.Tone(-0.1f)))
            line.Mistake("outline", "the outline crosses itself, or encloses nothing");
    }

    /// <summary>Between values that are spread evenly from 0 to 1.</summary>
    private static float Sample(float[] values, float share)
    {
        float at = share * (values.Length - 1);
        return float.Lerp(values[(int)at], values[Math.Min((int)at + 1, values.Length - 1)], at - (int)at);
    }
}
