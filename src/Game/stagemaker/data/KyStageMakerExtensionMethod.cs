namespace Vandrix;

/// <summary>Turns records of stages into one another. They share what is in them.</summary>
public static class KyStageMakerExtensionMethod
{
    public static common.StageMakerClientStageInfo? ToClientStageInfo(this common.StageMakerStageInfo? info) =>
        info is null ? null : new() { stageInfo = info };

    public static common.StageMakerClientStageInfo? ToClientStageInfo(this common.EditCustomStageInfo? info) =>
        info is null ? null : new() { stageInfo = info.stageInfo, editNo = info.editNo };

    public static common.StageMakerClientStageInfo? ToClientStageInfo(this common.PublishCustomStageInfo? info) =>
        info is null ? null : new() { stageInfo = info.stageInfo };

    public static common.StageMakerClientStageInfo? ToClientStageInfo(this common.FavoriteCustomStageInfo? info) =>
        info is null ? null : new() { stageInfo = info.stageInfo };

    public static common.StageMakerClientStageInfo? ToClientStageInfo(this common.HistoryCustomStageInfo? info) =>
        info is null ? null : new() { stageInfo = info.stageInfo };

    public static common.EditCustomStageInfo? ToEditStageInfo(this common.StageMakerClientStageInfo? info) =>
        info is null ? null : new() { stageInfo = info.stageInfo, editNo = info.editNo };

    public static common.FavoriteCustomStageInfo? ToFavoriteStageInfo(this common.StageMakerClientStageInfo? info) =>
        info is null ? null : new() { stageInfo = info.stageInfo };
}
