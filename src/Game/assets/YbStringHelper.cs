using System.Globalization;

namespace Vandrix;

/// <summary>Addresses and paths of content.</summary>
public static class YbStringHelper
{
    public static readonly string AssetBundleDelimiter = "::";

    /// <summary>A part that begins with a slash stands for itself.</summary>
    public static string CombineUri(string baseUri, string relativeUri) =>
        relativeUri.StartsWith('/') ? relativeUri : baseUri.EndsWith('/') ? baseUri + relativeUri : baseUri + "/" + relativeUri;

    /// <summary>As web requests take it.</summary>
    public static string PathToAbsoluteUriString(string path)
    {
        string[] elements = Path.GetFullPath(path).Split(Path.DirectorySeparatorChar, StringSplitOptions.RemoveEmptyEntries);
        return "file:///"
            + string.Join('/', elements.Select(static e => Uri.EscapeDataString(e).Replace("%3A", ":", StringComparison.Ordinal)));
    }

    /// <summary>The folder of this platform's bundles on the content server.</summary>
    public static string? GetPlatformNameForPlay() => GetPlatformNameByRuntimePlatform(Application.Platform);

    public static string? GetPlatformNameForBuild() => GetPlatformNameForPlay();

    /// <summary>None for a platform that has no bundles.</summary>
    public static string? GetPlatformNameByRuntimePlatform(RuntimePlatform platform) => platform switch
    {
        RuntimePlatform.Mac => "osx",
        RuntimePlatform.Windows => "windows",
        RuntimePlatform.IPhone => "ios",
        RuntimePlatform.Android => "android",
        RuntimePlatform.WebGL => "webgl",
        _ => null,
    };

    /// <summary>Makes an address that no cache on the way knows.</summary>
    public static string AddTimeStampToSuffix(string value) =>
        value + "?t=" + DateTime.UtcNow.ToFileTimeUtc().ToString(CultureInfo.InvariantCulture);

    /// <summary>Whether the path lies in the folder itself and not further below.</summary>
    public static bool IsDirectChild(string parentFolderPath, string path)
    {
        parentFolderPath = WithoutLastSlash(parentFolderPath);
        path = WithoutLastSlash(path);
        return path.StartsWith(parentFolderPath, StringComparison.Ordinal)
            && path.AsSpan(parentFolderPath.Length).Count('/') == 1
            && path[parentFolderPath.Length] == '/';
    }

    public static int CharCountInString(string text, char character) => text.AsSpan().Count(character);

    /// <summary>Only the last element's, and only its last one.</summary>
    public static string RemoveExtensionFromPath(string path)
    {
        int at = path.LastIndexOfAny(['.', '/']);
        return at >= 0 && path[at] == '.' ? path[..at] : path;
    }

    public static string GetApplicationPath() => Path.GetFullPath(".");

    public static string WindowsPathToUnixPath(string windowsPath) =>
        windowsPath.Replace('\\', '/').Replace(":", "", StringComparison.Ordinal);

    /// <summary>The place of the n-th occurrence, or -1. They may overlap.</summary>
    public static int FindIndexOf(string baseString, string findString, int posCount)
    {
        int at = baseString.IndexOf(findString, StringComparison.Ordinal);
        while (--posCount > 0 && at >= 0)
            at = at + 1 > baseString.Length ? -1 : baseString.IndexOf(findString, at + 1, StringComparison.Ordinal);
        return at;
    }

    /// <summary>The same from the end.</summary>
    public static int FindLastIndexOf(string baseString, string findString, int posCount)
    {
        int at = baseString.LastIndexOf(findString, StringComparison.Ordinal);
        while (--posCount > 0 && at >= 0)
            at = at == 0 ? -1 : baseString.AsSpan(0, Math.Min(baseString.Length, at - 1 + findString.Length)).LastIndexOf(findString);
        return at;
    }

    private static string WithoutLastSlash(string path) => path.EndsWith('/') ? path[..^1] : path;
}
