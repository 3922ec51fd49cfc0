namespace Vandrix;

/// <summary>The stage maker's screens in the home scene.</summary>
public sealed class KyStageMakerViewManager : Singleton<KyStageMakerViewManager>
{
    public void ShowMainSceneMenu(bool isFromBattle) => throw new NotSupportedException();
    public void ShowSearchRoom(int roomId) => throw new NotSupportedException();
    public void UpdatePlayerInfo() => throw new NotSupportedException();

    public void ShowStageDetail(
        bool aIsStack, KyStageMakerUiStageDetailView.Mode aMode, KyStageMakerUiStageDetailView.StageDetailInfo aStageInfo) =>
        throw new NotSupportedException();

    /// <param name="done">called whether the stage was found or not</param>
    public void ShowPublishedStage(int stageId, Action done) => throw new NotSupportedException();
    public void ShowSelectEditStageList(bool isStack, List<common.StageMakerClientStageInfo> list) => throw new NotSupportedException();
}
