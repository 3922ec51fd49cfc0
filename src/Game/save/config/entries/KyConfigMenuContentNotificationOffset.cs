namespace Vandrix;

/// <summary>Whether the interface makes room for the system's banners.</summary>
public sealed class KyConfigMenuContentNotificationOffset : ConfigFlagEntry
{
    protected override bool IsOn
    {
        get =>
        KyConfigParam.BannerNotificationOffset != 0; set => KyConfigParam.BannerNotificationOffset = value ? 1 : 0;
    }
}
