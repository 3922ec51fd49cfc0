using System.Globalization;

namespace Vandrix;

/// <summary>The program's version as numbers.</summary>
public static class KyVersion
{
    /// <exception cref="FormatException">a piece of the version is no number</exception>
    public static List<int> getVersion() =>
        [.. Application.Version.Split('.').Select(static piece => int.Parse(piece, CultureInfo.InvariantCulture))];
}
