using Main.CacheData;
using Main.Common;
using Network;
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;

namespace Main;

/// <summary>A request that changes what the player has, and to which no answer has come.</summary>
internal static class UnknownOutcome
{
    /// <summary>The home begins anew with what the server has, before anything else is paid or received.</summary>
    /// <returns>false for a refusal: nothing has changed</returns>
    public static bool BeginAnew(Exception error)
    {
        if (RequestFailure.IsRefusal(error)) return false;
        MainContentViewManager.Instance.SetBlocking(true);
        OutgameDialogManager.Instance
            .ShowConfirmDialog2AsObservable(GetText(TX_HOME_COMMON_INFO), GetText(TX_OUTCOME_UNKNOWN), null)
            .Subscribe(static _ => LoadHome());
        return true;
    }

    /// <summary>With what the server has.</summary>
    public static void LoadHome()
    {
        ObservableUserData.Clear();
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, isShowTips: false);
    }
}
