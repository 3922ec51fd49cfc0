namespace Vandrix;

/// <summary>Whether lists of stages show their pictures.</summary>
public sealed class KyConfigMenuStageMakerShowStagePreviewInList : ConfigFlagEntry
{
    protected override bool IsOn
    {
        get => KyConfigParam.StageMakerIsShowStagePreviewInList;
        set => KyConfigParam.StageMakerIsShowStagePreviewInList = value;
    }
}
