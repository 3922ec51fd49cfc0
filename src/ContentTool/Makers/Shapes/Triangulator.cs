namespace Vandrix.ContentTool;

/// <summary>Cuts a flat outline into triangles, one ear after another.</summary>
internal static class Triangulator
{
    /// <param name="outline">in the plane of X and Y, either way round</param>
    /// <returns>triangles that run the same way round; null when the outline crosses itself or encloses nothing</returns>
    public static List<(int A, int B, int C)>? Cut(IReadOnlyList<Vector3> outline)
    {
        float sense = MathF.Sign(outline.Select((point, i) => Vector3.Cross(point, outline[(i + 1) % outline.Count]).Z).Sum());
        if (sense == 0) return null;
        List<int> left = [.. Enumerable.Range(0, outline.Count)];
        List<(int A, int B, int C)> triangles = [];
        while (left.Count > 2)
        {
            int ear = Enumerable.Range(0, left.Count).FirstOrDefault(at => IsEar(Corner(at)), -1);
            if (ear < 0) return null;
            triangles.Add(Corner(ear));
            left.RemoveAt(ear);
        }
        return triangles;

        (int A, int B, int C) Corner(int at) => (left[(at + left.Count - 1) % left.Count], left[at], left[(at + 1) % left.Count]);
        float Side(int from, int to, int point) => sense * Vector3.Cross(outline[to] - outline[from], outline[point] - outline[from]).Z;

        bool IsEar((int A, int B, int C) t) => Side(t.A, t.B, t.C) >= -1e-7f
            && !left.Exists(p => Side(t.A, t.B, p) > 1e-7f && Side(t.B, t.C, p) > 1e-7f && Side(t.C, t.A, p) > -1e-7f);
    }
}
