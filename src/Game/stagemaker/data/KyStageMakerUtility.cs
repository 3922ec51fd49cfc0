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

    public static void ShowInfomationDialog(TEXT_ID_STAGEMAKER message) => ShowInfomationDialog(KyMasterDataText.GetText(message), null);

    public static void ShowInfomationDialog(string message, Action? onClick) => OutgameDialogManager.Instance.ShowInfomationDialog(
        KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER), message, onClick, null);

    /// <summary>The stage maker can't go on. What was not saved is kept, and the player comes home.</summary>
    /// <param name="aMsg">"" for the usual text</param>
    public static void ShowErrorDialogAndReloadMainScene(string aMsg)
    {
        KyGameStatus.Instance.stageMakerStageData.Clear();
        if (KyStageMakerDataHolder.IsValid)
            KyStageMakerDataHolder.Instance.SaveEditStageInfo(KyStageMakerDataHolder.Instance.CurrentStageInfo, true, true)
                .Subscribe(static _ => { }, Log.Exception);
        OutgameDialogManager.Instance.ShowInfomationDialog(
            SystemTextMaster.GetText(SystemTextMaster.SystemTextId.TX_HOME_STAGEMAKER),
            aMsg.Length > 0 ? aMsg : SystemTextMaster.GetText(SystemTextMaster.SystemTextId.TX_HOME_STAGEMAKER_ERROR_REBOOT),
            static () => KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, isShowTips: false),
            SystemTextMaster.GetText(SystemTextMaster.SystemTextId.TX_COMMON_CLOSE));
    }

    /// <summary>The same tags in the same order.</summary>
    public static bool IsMatchTags(List<int>? tagsA, List<int>? tagsB) =>
        tagsA is null || tagsB is null ? tagsA is null && tagsB is null : tagsA.SequenceEqual(tagsB);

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
}
