namespace Gallery;

/// <summary>Texts of numbers, made once, so that scrolling makes none.</summary>
internal static class Numbers
{
    private static readonly string[] s_places = [.. Enumerable.Range(0, 1001).Select(static i => $"第 {i} 名")];

    public static string Place(int number) => s_places[number];
}
