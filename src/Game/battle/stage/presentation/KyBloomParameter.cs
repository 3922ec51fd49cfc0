namespace Vandrix;

/// <summary>Tells the battle's camera how much of this stage glows.</summary>
public sealed class KyBloomParameter : Component
{
    public KyCameraEffectManager.BloomParameter bloomParameterHDR = new(), bloomParameterNonHDR = new();

    protected override void StartStep() => KyCameraEffectManager.SetBloomParameter(bloomParameterHDR, bloomParameterNonHDR);
}
