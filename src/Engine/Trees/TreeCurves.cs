/*
 * Reads animation curves, colour gradients and number ranges from template text. TreeItems cuts a
 * list into items and gives the place of each, so that a TreeException points at the item that is
 * wrong. ReadRange builds on ReadCurve when its text begins with a bracket.
 */
namespace Engine;

/// <summary>Curves, gradients and ranges as templates write them.</summary>
internal static class TreeCurves
{
    /// <summary>`[(0 0) (0.3 1)]`: straight lines; a key of four numbers brings its own tangents, "step" among them.</summary>
    public static AnimationCurve ReadCurve(ReadOnlySpan<char> text, int at)
    {
        var points = new List<(float Time, float Value)>();
        var tangents = new List<(float In, float Out)?>();
        // Runs parallel to points; null marks a key that keeps its straight lines.
        Span<float> n = stackalloc float[4];
        var keys = new TreeItems(text, at, '[');
        while (keys.Next(out ReadOnlySpan<char> key, out int keyAt))
        {
            int count = 0;
            // Parts beyond the fourth are counted but not stored, so the check below refuses them.
            // "step" becomes an infinite tangent, in third or fourth position only: (0.3 1 0 step)
            // arrives with 0 and leaves with infinity.
            for (var parts = new TreeItems(key, keyAt, '('); parts.Next(out ReadOnlySpan<char> part, out int partAt); count++)
                if (count < 4) n[count] = count >= 2 && part is "step" ? float.PositiveInfinity : TreeValues.Number(part, partAt);
            if (count is not (2 or 4)) throw new TreeException(keyAt, "a key is (time value) or (time value in-tangent out-tangent)");
            // Equal times are allowed, which makes a jump possible.
            if (points.Count > 0 && n[0] < points[^1].Time) throw new TreeException(keyAt, "the times of a curve go up");
            points.Add((n[0], n[1]));
            tangents.Add(count == 4 ? (n[2], n[3]) : null);
        }
        AnimationCurve curve = AnimationCurve.Through(points.ToArray());
        // Replaces tangents by index, which relies on the curve keeping its keys in the order of
        // the points.
        for (int i = 0; i < points.Count; i++)
            if (tangents[i] is { } own) curve.Keys[i] = curve.Keys[i] with { InTangent = own.In, OutTangent = own.Out };
        return curve;
    }

    /// <summary>`[0 #FFFFFFFF, 1 #FFFFFF00]`</summary>
    public static Gradient ReadGradient(ReadOnlySpan<char> text, int at)
    {
        var keys = new List<(float, Color)>();
        var items = new TreeItems(text, at, '[');
        while (items.Next(out ReadOnlySpan<char> time, out int timeAt))
        {
            // Each turn takes two items, a time and its colour; an odd number of items fails here,
            // at the time left without a colour.
            if (!items.Next(out ReadOnlySpan<char> colour, out int colourAt) || !Color.TryParse(colour, out Color color))
                throw new TreeException(timeAt, "a gradient holds pairs of time and colour: [0 #FFFFFFFF, 1 #FFFFFF00]");
            keys.Add((TreeValues.Number(time, timeAt), color));
            if (keys.Count > 1 && keys[^1].Item1 < keys[^2].Item1) throw new TreeException(timeAt, "the times of a gradient go up");
        }
        return keys.Count > 0 ? Gradient.Of([.. keys]) : throw new TreeException(at, "an empty gradient");
    }

    /// <summary>`3`, `1..2`, a curve, or two with .. between them</summary>
    public static MinMaxCurve ReadRange(ReadOnlySpan<char> text, int at)
    {
        // For "0.5..1" dots is 3 and next is 5, giving "0.5" and "1"; a single decimal point is no
        // match. next means something only when dots was found.
        int dots = text.IndexOf(".."), next = dots + 2;
        // The first character decides for both halves: either two curves or two numbers.
        if (text[0] == '[')
            return dots < 0
                ? new MinMaxCurve(ReadCurve(text, at))
                : new MinMaxCurve(ReadCurve(text[..dots], at), ReadCurve(text[next..], at + next));
        if (dots < 0) return new MinMaxCurve(TreeValues.Number(text, at));
        return new MinMaxCurve(TreeValues.Number(text[..dots], at), TreeValues.Number(text[next..], at + next));
    }
}
