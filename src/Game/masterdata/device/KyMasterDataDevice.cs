namespace Vandrix;

/// <summary>How well the game runs on which devices. The first row that fits one counts.</summary>
public sealed class KyMasterDataDevice : MasterTable<KyMasterDataDevice, KyMasterDataDeviceList>
{
    public static List<KyMasterDataDeviceRecord> GetRecordList() => Rows.recordList;

    /// <summary>That of this device, 0 to 1.</summary>
    public static float GetScore() => GetScore(DeviceFacts.Read());

    public static float GetScore(DeviceFacts device) => Rows.recordList.Find(row => row.Fits(device))?.score ?? 0.5f;

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Device";
}

public sealed class KyMasterDataDeviceList : MasterList<KyMasterDataDeviceRecord>;

/// <summary>A kind of devices: what they are called, and what they have at least. What is left empty does not matter.</summary>
public sealed class KyMasterDataDeviceRecord : MasterRecord
{
    /// <summary>Searched for in "MODEL:SYSTEM".</summary>
    public string device_os_pattern = "";
    public string cpu_pattern = "";

    /// <summary>In megahertz.</summary>
    public int cpu_frequency;
    public int cpu_core;
    public string gpu_pattern = "";

    /// <summary>The level of its programs.</summary>
    public int gpu_sm;

    /// <summary>In megabytes.</summary>
    public int system_memory, graphic_memory;

    /// <summary>Whether it draws colours brighter than white.</summary>
    [Names("0 any, 1 no, 2 yes")] public int hdr_support;

    [Between(0, 1)] public float score;

    /// <summary>What a device does not tell of its graphics and its memory counts as enough, but an unknown processor does not.</summary>
    public bool Fits(DeviceFacts device) =>
        (device_os_pattern.Length == 0 || DeviceFacts.Fits($"{device.Model}:{device.System}", device_os_pattern))
        && (cpu_pattern.Length == 0 || device.Processor.Length == 0 || DeviceFacts.Fits(device.Processor, cpu_pattern))
        && (cpu_frequency <= 0 || device.Frequency >= cpu_frequency)
        && (cpu_core <= 0 || device.Cores >= cpu_core)
        && (gpu_pattern.Length == 0 || device.Graphics.Length == 0 || DeviceFacts.Fits(device.Graphics, gpu_pattern))
        && IsEnough(device.GraphicsLevel, gpu_sm)
        && IsEnough(device.SystemMemory, system_memory)
        && IsEnough(device.GraphicsMemory, graphic_memory)
            && (hdr_support <= 0 || device.HasHdr == (hdr_support == 2));

    private static bool IsEnough(int has, int needs) => needs <= 0 || has <= 0 || has >= needs;
}
