using System.Globalization;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>The machine that the game runs on. Numbers that cannot be found out are 0.</summary>
public static class SystemInfo
{
    private const int BytesPerMegabyte = 1 << 20;
    private static readonly Lazy<Dictionary<string, string>> s_processor = new(ReadProcessor);

    /// <summary>0 to 1, or -1 where it cannot be told, as on all desktops.</summary>
    public static float BatteryLevel => -1;
    public static BatteryState BatteryState => BatteryState.Unknown;

    public static string DeviceModel => Application.DeviceModel;

    /// <summary>32 hexadecimal digits that tell nothing of the machine. Each data folder counts as a device of its own.</summary>
    public static string DeviceUniqueIdentifier =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{Environment.MachineName}:{Application.DataFolder}")), 0, 16);

    public static string GraphicsDeviceName => Application.Machine.GraphicsName;
    public static string GraphicsDeviceVendor => Application.Machine.GraphicsVendor;

    /// <summary>In megabytes, as all memory here.</summary>
    public static int GraphicsMemorySize => 0;

    /// <summary>What programs may use, 35 being all that the game draws with.</summary>
    public static int GraphicsShaderLevel => 35;
    public static string OperatingSystem => RuntimeInformation.OSDescription;
    public static int ProcessorCount => Environment.ProcessorCount;

    /// <summary>In megahertz.</summary>
    public static int ProcessorFrequency =>
        float.TryParse(s_processor.Value.GetValueOrDefault("cpu MHz"), CultureInfo.InvariantCulture, out float megahertz)
            ? (int)megahertz
            : 0;

    public static string ProcessorType =>
        s_processor.Value.GetValueOrDefault("model name") ?? RuntimeInformation.ProcessArchitecture.ToString();
    public static bool SupportsVibration => Application.Machine.CanRumble;
    public static int SystemMemorySize => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / BytesPerMegabyte);

    /// <summary>Whether cameras can draw into pictures of the format: the graphics that the game asks for has all of them.</summary>
    public static bool Supports(TextureFormat format) => Enum.IsDefined(format);

    private static Dictionary<string, string> ReadProcessor()
    {
        const string file = "/proc/cpuinfo";
        var facts = new Dictionary<string, string>();
        if (Environment.GetEnvironmentVariable("PROCESSOR_IDENTIFIER") is { } windows) facts["model name"] = windows;
        if (!File.Exists(file)) return facts;
        foreach (string line in File.ReadLines(file))
            if (line.Split(':', 2) is [var name, var value]) facts.TryAdd(name.Trim(), value.Trim());
        return facts;
    }
}

public enum BatteryState { Unknown, Charging, Discharging, NotCharging, Full }
