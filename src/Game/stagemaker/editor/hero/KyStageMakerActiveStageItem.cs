namespace Vandrix;

/// <summary>The piece that the builder is about to put.</summary>
public sealed partial class KyStageMakerActiveStageItem : Singleton<KyStageMakerActiveStageItem>
{
    public void StopPutContinue() => throw new NotSupportedException();
}
