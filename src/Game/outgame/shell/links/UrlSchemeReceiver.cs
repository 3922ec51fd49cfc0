namespace UrlScheme;

/// <summary>Keeps the links of the game's own scheme that the program was given, until they are followed.</summary>
public static class UrlSchemeReceiver
{
    private const int LongestLink = 2048;

    private static readonly string[] targetSchemes = ["vdxtwrpelupelu-game"];
    private static readonly Signal<ParsedData> s_arrivals = new();

    /// <summary>Those that the home scene has not taken yet.</summary>
    public static Queue<ParsedData> Received { get; } = [];
    public static IObservable<ParsedData> Arrivals => s_arrivals;

    public static bool CanParse(string[] schemes, string link) =>
        Array.Exists(schemes, scheme => link.StartsWith(scheme, StringComparison.Ordinal));

    /// <summary>Other links, and broken ones, are ignored.</summary>
    public static void Receive(string link)
    {
        if (link.Length > LongestLink || !CanParse(targetSchemes, link) || !Uri.TryCreate(link, UriKind.Absolute, out Uri? address)) return;
        var parsed = new ParsedData(link, address.Query);
        Received.Enqueue(parsed);
        s_arrivals.OnNext(parsed);
    }

    /// <summary>A link and its query.</summary>
    public sealed class ParsedData
    {
        internal ParsedData(string raw, string query)
        {
            Raw = raw;
            foreach (string piece in query.TrimStart('?').Split('&'))
            {
                if (piece.Split('=') is not [{ Length: > 0 } name, var written, ..]) continue;
                (string key, string value) = (Unescape(name), Unescape(written));
                Data[key] = Data.TryGetValue(key, out string? before) ? $"{before},{value}" : value;
            }
        }

        public string Raw { get; }

        /// <summary>The values of a key that is there several times are joined by commas.</summary>
        public Dictionary<string, string> Data { get; } = [];

        public string? Type => Data.GetValueOrDefault("Type");

        public string? GetDataFirst(string key) => Data.GetValueOrDefault(key)?.Split(',')[0];
        public int? GetNumber(string key) => int.TryParse(GetDataFirst(key), out int number) ? number : null;

        private static string Unescape(string text) => Uri.UnescapeDataString(text).Replace('+', ' ');
    }
}
