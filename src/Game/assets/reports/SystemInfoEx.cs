using System.Globalization;
using System.Reflection;
using System.Text;
using System.Text.RegularExpressions;

namespace Vandrix;

/// <summary>What the game needs to know about the device. Asked anew at each call.</summary>
public static class SystemInfoEx
{
    /// <summary>Graphics chips that are too weak for the finer pictures.</summary>
    private static readonly string[] ForceTier1GpuDeviceNamePatterns =
    [
        "Mali-T622.*", "Mali-T624.*", "Mali-T628.*", "Mali-T678.*", "Mali-T720", "Mali-T760",
    ];

    private static readonly int MinimumApiLevelForAndroid = 23;

    /// <summary>Pictures may hold colours brighter than white.</summary>
    public static bool IsHdrSupported => SystemInfo.Supports(TextureFormat.RgbaHalf) && !IsForceTier1Device;

    /// <summary>The system's age matters on Android alone; other devices have no such level.</summary>
    public static bool IsForceTier1Device =>
        (OperatingSystem.IsAndroid() && GetAndroidApiLevel() < MinimumApiLevelForAndroid)
            || Array.Exists(ForceTier1GpuDeviceNamePatterns, static pattern => Regex.IsMatch(SystemInfo.GraphicsDeviceName, pattern));

    /// <summary>0 anywhere else.</summary>
    public static int GetAndroidApiLevel() => OperatingSystem.IsAndroid() ? Environment.OSVersion.Version.Major : 0;

    public static string GetDeviceModelForInquiry() => SystemInfo.DeviceModel;

    /// <summary>All that is known, a line each; "" if it is to be simple.</summary>
    public static string Dump(bool isSimple)
    {
        if (isSimple) return "";
        PropertyInfo[] properties = [.. typeof(SystemInfo).GetProperties(BindingFlags.Static | BindingFlags.Public)
            .OrderBy(static p => p.Name, StringComparer.Ordinal)];
        int width = properties.Max(static p => p.Name.Length);
        string formats = string.Join(", ", Enum.GetValues<TextureFormat>().Where(SystemInfo.Supports));
        var text = new StringBuilder();
        foreach (PropertyInfo property in properties)
            Add(property.Name, Convert.ToString(property.GetValue(null), CultureInfo.InvariantCulture));
        Add("supported render texture", formats);
        Add("supported texture", formats);
        Add("Engine Version", typeof(SystemInfo).Assembly.GetName().Version?.ToString());
        return text.ToString();

        void Add(string name, string? value) => text.Append(name.PadLeft(width)).Append(" : ").Append(value).Append('\n');
    }
}
