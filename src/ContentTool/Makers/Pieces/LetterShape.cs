using System.Globalization;

namespace Vandrix.ContentTool;

/// <summary>Letters and digits of small bars that stand out from a face.</summary>
internal static class LetterShape
{
    private const int Columns = 5, Rows = 7;

    /// <summary>A character, then its rows from above, five bits each.</summary>
    private const string Font = """
        A 0E 11 11 1F 11 11 11|B 1E 11 11 1E 11 11 1E|C 0F 10 10 10 10 10 0F|D 1E 11 11 11 11 11 1E|E 1F 10 10 1E 10 10 1F|F 1F 10 10 1E 10 10 10
        G 0F 10 10 13 11 11 0F|H 11 11 11 1F 11 11 11|I 1F 04 04 04 04 04 1F|J 07 02 02 02 02 12 0C|K 11 12 14 18 14 12 11|L 10 10 10 10 10 10 1F
        M 11 1B 15 15 11 11 11|N 11 19 15 13 11 11 11|O 0E 11 11 11 11 11 0E|P 1E 11 11 1E 10 10 10|Q 0E 11 11 11 15 12 0D|R 1E 11 11 1E 14 12 11
        S 0F 10 10 0E 01 01 1E|T 1F 04 04 04 04 04 04|U 11 11 11 11 11 11 0E|V 11 11 11 11 11 0A 04|W 11 11 11 15 15 1B 11|X 11 11 0A 04 0A 11 11
        Y 11 11 0A 04 04 04 04|Z 1F 01 02 04 08 10 1F|0 0E 13 15 15 15 19 0E|1 04 0C 04 04 04 04 0E|2 0E 11 01 06 08 10 1F|3 1E 01 01 0E 01 01 1E
        4 02 06 0A 12 1F 02 02|5 1F 10 1E 01 01 11 0E|6 06 08 10 1E 11 11 0E|7 1F 01 02 04 08 08 08|8 0E 11 11 0E 11 11 0E|9 0E 11 11 0F 01 02 0C
        """;

    private static readonly Dictionary<char, int[]> s_rows = Font.Split(['|', '\n'], StringSplitOptions.TrimEntries)
        .ToDictionary(static letter => letter[0], static letter =>
            letter[2..].Split(' ').Select(static row => int.Parse(row, NumberStyles.HexNumber, CultureInfo.InvariantCulture)).ToArray());

    public static IEnumerable<char> Known => s_rows.Keys;

    /// <param name="place">carries the letter's plane, which faces +Z and whose middle is at 0, to the face; it is as high as 1</param>
    public static void Add(Model model, char letter, Matrix4x4 place, Paint paint)
    {
        const float Bar = 1f / Rows;
        int[] rows = s_rows[letter];
        for (int row = 0; row < Rows; row++)
            for (int column = 0; column < Columns; column++)
            {
                int first = column;
                while (column < Columns && (rows[row] >> (Columns - 1 - column) & 1) != 0) column++;
                if (column == first) continue;
                // Who looks at a face that turns to +Z has +X to the left.
                float low = (Columns / 2f - column) * Bar, high = (Columns / 2f - first) * Bar, top = (Rows / 2f - row) * Bar;
                AddBar(model, new(low, top - Bar, 0), new(high, top, 0.06f), place, paint);
            }
    }

    /// <summary>Without its back.</summary>
    private static void AddBar(Model model, Vector3 low, Vector3 high, Matrix4x4 place, Paint paint)
    {
        Vector3 a = low with { Z = high.Z }, b = new(high.X, low.Y, high.Z), c = high, d = new(low.X, high.Y, high.Z);
        Face(a, b, c, d, paint);
        Paint edge = paint.Tone(-0.25f);
        foreach ((Vector3 start, Vector3 end) in (ReadOnlySpan<(Vector3, Vector3)>)[(a, b), (b, c), (c, d), (d, a)])
            Face(start with { Z = 0 }, end with { Z = 0 }, end, start, edge);

        void Face(Vector3 p, Vector3 q, Vector3 r, Vector3 s, Paint colour)
        {
            int first = model.Vertices.Count;
            Vector3 normal = Vector3.TransformNormal(Unit(Vector3.Cross(q - p, r - p)), place);
            foreach (Vector3 corner in (ReadOnlySpan<Vector3>)[p, q, r, s])
                model.Vertices.Add(new Vertex
                {
                    Position = Vector3.Transform(corner, place),
                    Normal = Unit(normal),
                    Paint = colour,
                    Shade = 1,
                    Uv = Vector2.UnitX,
                });
            model.Triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }
    }
}
