namespace Engine;

/// <summary>Guesses what a misspelt name was meant to be.</summary>
public static class NearestName
{
    /// <summary>" (Name?)" for a name that is close enough, else "": to be put behind an error message.</summary>
    public static string Hint(ReadOnlySpan<char> misspelt, IEnumerable<string> names)
    {
        string? nearest = null, longer = null;
        int best = Math.Max(1, misspelt.Length / 3) + 1;
        foreach (string name in names)
        {
            if (misspelt.Length > 2 && name.AsSpan().StartsWith(misspelt, StringComparison.OrdinalIgnoreCase)) longer ??= name;
            if (Math.Abs(name.Length - misspelt.Length) >= best || name.Length > 200) continue;
            int distance = Distance(misspelt, name, best);
            if (distance < best) (best, nearest) = (distance, name);
        }
        nearest ??= longer;
        return nearest is null ? "" : $" ({nearest}?)";
    }

    /// <summary>Changed, missing, added and swapped letters; the case of a letter does not count.</summary>
    private static int Distance(ReadOnlySpan<char> a, ReadOnlySpan<char> b, int limit)
    {
        Span<int> before = stackalloc int[b.Length + 1], last = stackalloc int[b.Length + 1], row = stackalloc int[b.Length + 1];
        for (int j = 0; j <= b.Length; j++) last[j] = j;
        for (int i = 1; i <= a.Length; i++)
        {
            row[0] = i;
            int lowest = i;
            for (int j = 1; j <= b.Length; j++)
            {
                bool isSame = char.ToUpperInvariant(a[i - 1]) == char.ToUpperInvariant(b[j - 1]);
                int cost = Math.Min(Math.Min(last[j], row[j - 1]) + 1, last[j - 1] + (isSame ? 0 : 1));
                if (i > 1 && j > 1 && a[i - 1] == b[j - 2] && a[i - 2] == b[j - 1]) cost = Math.Min(cost, before[j - 2] + 1);
                row[j] = cost;
                lowest = Math.Min(lowest, cost);
            }
            if (lowest >= limit) return limit;
            Span<int> free = before;
            before = last;
            last = row;
            row = free;
        }
        return last[b.Length];
    }
}
