/*
 * Uses one button both to link an account and to unlink it, depending on whether a screen name is
 * cached. Linking first logs in through TwitterKit for a token and its secret, while unlinking
 * goes straight to the server. Both end in Request, whose answer updates the cached name and the
 * labels through Show.
 */
using Main.CacheData;
using message;
using Network.WebSocket;
using static Vandrix.TEXT_ID_MAIN;

namespace Vandrix;

/// <summary>Links a Twitter account with the player, or takes the link away.</summary>
public sealed class KyConfigMenuContentTwitterRegister : KyConfigMenuContentBase
{
    public Button m_btnRegister = null!;
    public TextLabel m_txtBtnRegister = null!, m_txtScreenName = null!;

    /// <summary>
    /// A null name and an empty one both count as not linked.
    /// </summary>
    private static bool IsLinked => !string.IsNullOrEmpty(ObservableUserData.TwitterScreenName);

    public override void Open() => Show(!IsLinked, ObservableUserData.TwitterScreenName ?? "");

    protected override void _onStart()
    {
        // The kit is set up before the button can lead to LogIn.
        TwitterKit.Init();
        m_btnRegister.OnClickUnique(_ => OnButton()).BindTo(this);
    }

    private static string Text(TEXT_ID_MAIN id) => KyMasterDataText.GetText(id);

    private static void TellFailure() => Main.MainUtility.Tell(TX_HOME_COMMON_ERROR, TX_HOME_MENU_TWITTER_FAILED);

    private void OnButton()
    {
        // Unlinking sends no token or secret, only the flag.
        if (IsLinked) Request("", "", isUnregister: true);
        else TwitterKit.LogIn((token, secret) => Request(token, secret, isUnregister: false), TellFailure);
    }

    private void Request(string token, string tokenSecret, bool isUnregister) =>
        ObservableSocket.Request(new ReqRegisterTwitterAccount { token = token, tokenSecret = tokenSecret, isUnregister = isUnregister })
            .HoldTaps()
            .Subscribe(
                answer =>
                {
                    // Nothing is changed before the server has answered, so a failed request
                    // leaves the name and labels as they were.
                    Show(isUnregister, answer.screenName);
                    Main.MainUtility.Tell(
                        TX_HOME_MENU_TWITTER_TITLE, isUnregister ? TX_HOME_MENU_TWITTER_CANCEL : TX_HOME_MENU_TWITTER_REGISTERED);
                },
                static _ => TellFailure())
            .BindTo(this);

    private void Show(bool isUnlinked, string screenName)
    {
        // This also writes the cache, and IsLinked reads it at the next tap.
        ObservableUserData.TwitterScreenName = isUnlinked ? "" : screenName;
        m_txtBtnRegister.Text = Text(isUnlinked ? TX_HOME_MENU_TWITTER_BTN_REGISTER : TX_HOME_MENU_TWITTER_BTN_CANCEL);
        m_txtScreenName.Text = isUnlinked ? Text(TX_HOME_MENU_TWITTER_NONE) : string.Format(Text(TX_HOME_MENU_TWITTER_NAME), screenName);
    }
}
