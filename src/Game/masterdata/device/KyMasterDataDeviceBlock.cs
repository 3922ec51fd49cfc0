using System.Reactive;

namespace Vandrix;

/// <summary>What is switched off on which devices, because it does not work there.</summary>
public sealed class KyMasterDataDeviceBlock : MasterTable<KyMasterDataDeviceBlock, KyMasterDataDeviceBlockList>
{
    private const string ImageEffect = "ImageEffect", Ar = "Ar";

    /// <summary>Found out once in a run; none before the table is there.</summary>
    private static HashSet<string>? disabledFeatures;

    private readonly OneShot<Unit> onLoadCompleteSubject = new();

    static KyMasterDataDeviceBlock() => Loop.WasReset += static () => disabledFeatures = null;

    /// <summary>Gives one value when the table is there for the first time.</summary>
    public IObservable<Unit> OnLoadComplete => onLoadCompleteSubject;

    /// <summary>To be safe, they count as disabled as long as nobody knows.</summary>
    public static bool IsImageEffectDisabled => Status()?.Contains(ImageEffect) ?? true;

    /// <inheritdoc cref="IsImageEffectDisabled"/>
    public static bool IsArDisabled => Status()?.Contains(Ar) ?? true;

    /// <param name="featureName">as the scenes call it</param>
    public static bool IsDisabledFeature(string featureName) => Status()?.Contains(featureName) ?? false;

    public static void TryUpdateStatus()
    {
        if (disabledFeatures is null && IsValid && Instance.IsReady()) disabledFeatures = DisabledOn(DeviceFacts.Read());
    }

    public static HashSet<string> DisabledOn(DeviceFacts device) =>
        [.. Rows.recordList.Where(row => row.Fits(device)).Select(static row => row.disable_feature)];

    protected override string _getMasterDataName() => "MasterData/vdx_Param_DeviceBlock";

    protected override void _onCompleteLoad(bool aIsSuccess)
    {
        if (aIsSuccess) onLoadCompleteSubject.Fire(Unit.Default);
    }

    private static HashSet<string>? Status()
    {
        TryUpdateStatus();
        return disabledFeatures;
    }
}

public sealed class KyMasterDataDeviceBlockList : MasterList<KyMasterDataDeviceBlockRecord>;

/// <summary>Something that does not work on the devices that all given patterns fit.</summary>
public sealed class KyMasterDataDeviceBlockRecord : MasterRecord
{
    public string device_model_pattern = "", graphics_device_name_pattern = "", operating_system_pattern = "";

    /// <summary>ImageEffect, Ar, or what a scene calls it.</summary>
    public string disable_feature = "";

    /// <summary>A row without patterns is for no device.</summary>
    public bool Fits(DeviceFacts device) =>
        device_model_pattern.Length + graphics_device_name_pattern.Length + operating_system_pattern.Length > 0
        && DeviceFacts.Fits(device.Model, device_model_pattern)
        && DeviceFacts.Fits(device.Graphics, graphics_device_name_pattern)
        && DeviceFacts.Fits(device.System, operating_system_pattern);
}
