/*
 * Turns the link type of a banner or notice into the screen, window or page it stands for. Follow
 * sends pages on to OpenPage, battle and gacha links to the footer menu, and several others to the
 * Tap of the matching home button. A type without a case, or whose condition does not hold, leads
 * nowhere and raises no error.
 */
using Main.Util;
using Main.Windows;
using static Vandrix.KyGameStatus;
using static Vandrix.MASTER_INFOMATION_ID;

namespace Main.Sns;

/// <summary>Where a tap on a banner or a notice leads.</summary>
public static class NewsLink
{
    /// <summary>Whether a link leads to a page, in the game or in the browser.</summary>
    public static bool IsPage(MASTER_INFOMATION_ID type) => type is LINK_URL or LINK_WEBVIEW;

    /// <param name="minigame">the row's link as a number</param>
    public static void Follow(MASTER_INFOMATION_ID type, string url, int minigame)
    {
        FooterMenu footer = FooterMenu.Instance;
        SNSViewControl screens = MainControl.Instance.SNSViewControl;
        SNSButtonManager buttons = screens.Home.m_ButtonManager;
        HomeUtil sounds = MainControl.Instance.HomeUtil;
        // A page without an address does nothing, not even a sound. The other types do not use the
        // address, so an empty one does not stop them.
        if (IsPage(type) && url.Length == 0) return;
        // Only pages and the links that go through the footer menu get their sound here. A new
        // case of that kind has to be added to this list as well.
        if (IsPage(type) || type is LINK_BATTLE or LINK_SEASONSHOP or LINK_CARDGACHA or LINK_HEROGACHA or LINK_SHOP) sounds.SE_UI_OK00();
        switch (type)
        {
            case LINK_URL or LINK_WEBVIEW: OpenPage(type, url); break;
            case LINK_BATTLE:
                footer.ShowBattleMenu(cameraanim: true, roomidview: false, EMenuDestination.Top, returnFromBattle: false);
                break;
            case LINK_SEASONSHOP:
                footer.ShowBattleMenu(cameraanim: true, roomidview: false, EMenuDestination.SeasonShop, returnFromBattle: false);
                break;
            case LINK_CARDGACHA: footer.ShowGachaMenu(cameraanim: true, card: true, shop: false); break;
            case LINK_HEROGACHA: footer.ShowGachaMenu(cameraanim: true, card: false, shop: false); break;
            case LINK_SHOP: footer.ShowGachaMenu(cameraanim: true, card: true, shop: true); break;
            case LINK_HIGHLIGHT: buttons.Highlight.Tap(); break;
            case LINK_TIMELINE: buttons.TimeLine.Tap(); break;
            case LINK_MISSION: buttons.Mission.Tap(); break;
            case LINK_PRESENT: buttons.RewardBox.Tap(); break;
            case LINK_PELUPELU: buttons.PeluPelu.Tap(); break;
            // The condition is part of the case: while there is no FriendInvite the link matches
            // nothing and is dropped. The history window below is guarded in the same way by
            // IsValid.
            case LINK_FRIEND when screens.FriendInvite != null: screens.FriendInvite.Show(); break;
            case LINK_VANDRIXHISTORY when WindowsManager.IsValid: WindowsManager.Instance.Show<HistoryLoginPasswordWindow>(); break;
            case LINK_MINIGAME: MainUtility.OpenMinigame(minigame); break;
        }
    }

    public static void OpenPage(MASTER_INFOMATION_ID type, string url)
    {
        // The address is rewritten for both ways of opening. LINK_URL alone goes to the browser;
        // whatever else is passed in opens in the game's own window.
        string address = MainUtility.ReplaceWebViewURL(url);
        if (type == LINK_URL) WebView.OpenInBrowser(address);
        else MainControl.Instance.SimpleHtmlWindow.OpenBannerView(address);
    }
}
