namespace Vandrix;

/// <summary>Whether only music that may be streamed is played.</summary>
public sealed class KyConfigMenuContentDistributorMode : ConfigFlagEntry
{
    protected override bool IsOn { get => KyConfigParam.DistributorMode; set => KyConfigParam.DistributorMode = value; }
}
