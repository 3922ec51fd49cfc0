using System.Globalization;

namespace Zt.Orv.Local;

/// <summary>Stands in for a device's location service: a file with latitude and longitude. Without the file it is switched off.</summary>
public static class LocalLocation
{
    /// <summary>The place of the harbour festival.</summary>
    private const string First = "23.5, 119.5";

    public static bool IsEnabled => File.Exists(FileName);

    private static string FileName => Path.Combine(LocalPlatform.Folder, "location.txt");

    /// <summary>Leaves a file alone that is there already.</summary>
    public static void WriteFirst()
    {
        try
        {
            Directory.CreateDirectory(LocalPlatform.Folder);
            if (!IsEnabled) File.WriteAllText(FileName, First + "\n");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Info($"The location stays switched off: {e.Message}");
        }
    }

    /// <summary>In degrees; null while the file names no place on earth.</summary>
    public static (double Latitude, double Longitude)? Read()
    {
        try
        {
            return Parse(File.ReadAllText(FileName));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private static (double Latitude, double Longitude)? Parse(string text)
    {
        if (text.Split([',', ' ', '\t', '\r', '\n'], StringSplitOptions.RemoveEmptyEntries) is not [string north, string east]) return null;
        if (!double.TryParse(north, CultureInfo.InvariantCulture, out double latitude)) return null;
        if (!double.TryParse(east, CultureInfo.InvariantCulture, out double longitude)) return null;
        return Math.Abs(latitude) <= 90 && Math.Abs(longitude) <= 180 ? (latitude, longitude) : null;
    }
}
