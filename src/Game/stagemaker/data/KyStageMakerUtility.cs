using System.Reactive.Linq;
using Main.CacheData;
using Network.WebSocket;

namespace Vandrix;

/// <summary>What the screens and battles around player-made stages share.</summary>
public static partial class KyStageMakerUtility
{
    private const int MembersOfLargeTeams = 5;

    /// <summary>Whether players find the lists of published stages and what came with them.</summary>
    public static bool IsEnableNewFeature() =>
        KyMasterDataAll.GetById(vdx_Param_All_ID.STAGEMAKER_ENABLED_NEW_FEATURE) is { param1: > 0 };

    /// <summary>Whether stages may have seven lands, for teams of five.</summary>
    public static bool IsEnable5vs5And7Portal() =>
        KyMasterDataAll.GetById(vdx_Param_All_ID.STAGEMAKER_ENABLED_NEW_FEATURE) is { param3: > 0 };

    public static void ShowInfomationDialog(TEXT_ID_STAGEMAKER message) => OutgameDialogManager.Instance.ShowInfomationDialog(
        KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_COMMON_INFO), KyMasterDataText.GetText(message), null, null);

    /// <summary>The player's own record, or what the server tells of another one.</summary>
    public static IObservable<structure.User> GetUserInfoAsObservable(int userId) => ObservableUserData.User.IsMyself(userId)
        ? Observable.Return(ObservableUserData.User!)
        : ObservableSocket.Request(new message.ReqUser { userId = userId }).Select(static answer => answer.user!);

    public static bool Is5vs5StageMakerBattle()
    {
        KyGameStatus status = KyGameStatus.Instance;
        return IsEnable5vs5And7Portal()
            && status.stageMakerStageData.IsUseStageMakerStage
            && status.customRule?.teamMembers == MembersOfLargeTeams;
    }

    public static IObservable<(KyStageMakerStageSaveData Data, common.StageMakerClientStageInfo Info)> LoadStageInfoAndStageDataAsync(
        int stageId, bool isShowLoading, bool isLoadBanner) => throw new NotSupportedException();
}
