/*
 * Splits an address and its query into a dictionary, and holds the settings with which a web view
 * is shown. The calls that would show one are inherited from WebAdapterInterface, which only logs
 * an error.
 */
namespace Vandrix;

/// <inheritdoc/>
public sealed class WebAdapterImplementation : WebAdapterInterface
{
    public const string KEY_URL_PATH = "urlPath";

    public static WebAdapterImplementation Instance { get; } = new();

    /// <summary>The address without its query, and the query's entries. Of a repeated one the first counts.</summary>
    /// <param name="isEscapeURL">whether the entries are decoded; the address always is</param>
    public static Dictionary<string, string> ConvertURLToDictionary(string url, bool isEscapeURL)
    {
        string[] pieces = url.Split('?', '&');
        // Stored first, so a query entry that is itself named urlPath can't replace the address.
        var entries = new Dictionary<string, string> { [KEY_URL_PATH] = Uri.UnescapeDataString(pieces[0]) };
        foreach (string piece in pieces.Skip(1))
        {
            // A piece without '=' is skipped, while "z=" is kept with an empty value:
            // "page?x=1&x=2&z" gives urlPath "page" and x "1".
            if (piece.Split('=') is not [var key, var value, ..]) continue;
            // Decoding comes after the split, so an escaped '&' stays inside its value. A '+'
            // isn't turned into a space.
            if (isEscapeURL) (key, value) = (Uri.UnescapeDataString(key), Uri.UnescapeDataString(value));
            entries.TryAdd(key, value);
        }
        return entries;
    }

    /// <summary>How a web view looks.</summary>
    public sealed class WebViewConfiguration
    {
        public int orientation = -1, barHeight = -1;
        public string title = "";
        public int colorR = -1, colorG = -1, colorB = -1, colorA = -1;
        public bool isActiveTitleBar = true;
        public string closeButtonImageResource = "";
        public bool isBackButtonVisible = true;
        public string backButtonImageResource = "";
        public bool isForwordButtonVisible = true;
        public string forwordButtonImageResource = "";
        public bool isHomeButtonVisible = true;
        public string homeButtonImageResource = "";

        /// <summary>
        /// Without a title bar the colours stay at -1; the buttons keep their defaults either way.
        /// </summary>
        public static WebViewConfiguration MakeWebViewConfiguration(bool isActiveTitleBar) => isActiveTitleBar
            ? new WebViewConfiguration { barHeight = 41, colorR = 235, colorG = 235, colorB = 235, colorA = 1 }
            : new WebViewConfiguration { isActiveTitleBar = false, barHeight = 0 };
    }
}
