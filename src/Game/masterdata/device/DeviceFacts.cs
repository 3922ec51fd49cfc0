using System.Text.RegularExpressions;

namespace Vandrix;

/// <summary>What the tables of devices ask of the machine. Numbers that it does not tell are 0.</summary>
/// <param name="GraphicsLevel">of its programs</param>
/// <param name="SystemMemory">in megabytes, like the other memory; frequencies are in megahertz</param>
public sealed record DeviceFacts(
    string Model,
    string System,
    string Processor,
    int Frequency,
    int Cores,
    string Graphics,
    int GraphicsLevel,
    int SystemMemory,
    int GraphicsMemory,
    bool HasHdr)
{
    public static DeviceFacts Read() =>
        new(
            SystemInfo.DeviceModel,
            SystemInfo.OperatingSystem,
            SystemInfo.ProcessorType,
            SystemInfo.ProcessorFrequency,
            SystemInfo.ProcessorCount,
                SystemInfo.GraphicsDeviceName,
                SystemInfo.GraphicsShaderLevel,
                SystemInfo.SystemMemorySize,
                SystemInfo.GraphicsMemorySize,
                SystemInfo.Supports(TextureFormat.RgbaHalf));

    /// <summary>Whether a text contains what a pattern of a table describes. A broken pattern fits nothing.</summary>
    public static bool Fits(string text, string pattern)
    {
        try { return Regex.IsMatch(text, pattern); }
        catch (ArgumentException e)
        {
            Log.Warning($"{pattern}: {e.Message}");
            return false;
        }
    }
}
