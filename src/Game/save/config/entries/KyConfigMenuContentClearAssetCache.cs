/*
 * Empties the asset bundle cache, and the web texture cache if there is one, once the player has
 * agreed in a dialog. A second dialog then reports the outcome.
 */
using Main;
using Main.Common;
using static Vandrix.TEXT_ID_MAIN;

namespace Vandrix;

/// <summary>Deletes everything that was downloaded, after a question.</summary>
public sealed class KyConfigMenuContentClearAssetCache : Component
{
    public void ClearCache() =>
        ConfigDialogs.Ask(
            this,
            "HOME_CASH_CLEAR",
            TX_HOME_CASH_CLEAR_TITLE00,
            TX_HOME_CASH_CLEAR_TEXT00,
            yes: TX_HOME_COMMON_OK,
            no: TX_MAIN_COMMON_CANCEL_EN,
            Clear);

    private static void Clear()
    {
        // This result alone picks the texts and the sign of the report; the texture cache has no
        // say in it.
        bool isCleared = YbAssetBundleLoaderEx.Instance.ClearAssetCache();
        if (WebTextureCache.IsValid) WebTextureCache.Instance.ClearAllCache();
        LeaveBattleTop();
        ConfigDialogs.Report(
            "HOME_CASH_CLEAR_FINISH", isCleared, title: isCleared ? TX_HOME_CASH_CLEAR_FINISH_TITLE00 : TX_HOME_CASH_CLEAR_TITLE00,
                body: isCleared ? TX_HOME_CASH_CLEAR_FINISH_TEXT00 : TX_HOME_CASH_CLEAR_FAILED);
    }

    private static void LeaveBattleTop()
    {
        // Without both managers there is no view to leave, and Clear still goes on to its report.
        if (!MainContentViewManager.IsValid || !FooterMenu.IsValid) return;
        if (MainContentViewManager.Instance.CurrentView == FooterMenu.Instance.topViewBattle)
            MainContentViewManager.Instance.rootView.ShowNoStack();
    }
}
