namespace Vandrix;

/// <summary>Turns records of stages into one another. They share what is in them.</summary>
public static class KyStageMakerExtensionMethod
{
    public static common.StageMakerClientStageInfo? ToClientStageInfo(this common.PublishCustomStageInfo? info) =>
        info is null ? null : new() { stageInfo = info.stageInfo };
}
