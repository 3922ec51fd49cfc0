/*
 * Sets effect components on or off from the quality level and the device block, for both effect
 * managers. Apply sets states outright and so can be repeated, which WhenDeviceIsKnown uses to run
 * it again after the device data has loaded.
 */
namespace Vandrix;

/// <summary>Which picture effects a camera may have at the player's quality, on this device.</summary>
internal static class PictureRules
{
    public static void Apply(Bloom? bloom, Glitch? glitch, ColorTable? colors, LensAberrations? lens)
    {
        YbUtility.SetComponentEnable(bloom, Allows(KyConfigQualityLevelDefine.ENABLE_BLOOM));
        // Glitch and aberrations go off whatever the quality is.
        YbUtility.SetComponentEnable(glitch, false);
        YbUtility.SetComponentEnable(lens, false);
        if (colors == null) return;
        colors.Quality = SystemInfo.GraphicsDeviceName.Contains("Tegra", StringComparison.Ordinal)
            ? ColorTableQuality.Standard : ColorTableQuality.Mobile;
        colors.Enabled = Allows(KyConfigQualityLevelDefine.ENABLE_COLORFILTER);
    }

    public static void WhenDeviceIsKnown(Component listener, Action apply)
    {
        // Without a device block nothing is subscribed, and the caller's earlier Apply stands.
        if (KyMasterDataDeviceBlock.IsValid) KyMasterDataDeviceBlock.Instance.OnLoadComplete.Subscribe(_ => apply()).BindTo(listener);
    }

    private static bool Allows(int level) => KyConfigParam.IsEnableQualityLevel(level) && !KyMasterDataDeviceBlock.IsImageEffectDisabled;
}
