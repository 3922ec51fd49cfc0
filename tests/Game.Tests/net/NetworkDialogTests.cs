/*
 * Checks the waiting mark and the error dialog that the player sees when the game, lobby or HTTP
 * channel is busy or fails. A test typically sends a request, lets it fail by a result code, a
 * wrong id or silence, waits with UntilShown and answers by button, key or back key. What was
 * sent, which scenes were loaded and how the caller ended then tell what the answer did. Tests
 * that clear IsApplicationReady see built-in texts, so they must press BuiltInRetry and not Retry.
 */
using message;
using Network;
using Network.Http;
using Network.WebSocket;
using packet;
using static Game.Tests.ChannelStage;
using static Vandrix.SystemTextMaster;

namespace Game.Tests;

/// <summary>What the player sees of the channels.</summary>
public sealed class NetworkDialogTests : ChannelFixture
{
    private static string BuiltInRetry => GetText(SystemTextId.Retry);
    private static bool IsMarkShown => ObservableSocketUI.Instance.loading.ActiveSelf;

    /// <summary>
    /// Counts the dialogs of all channels together, so two failures at once give 2. The parent
    /// object must exist in the scene.
    /// </summary>
    private static int OpenDialogs => SceneObject.Find("NetworkDialogs")!.GetComponentsInChildren<NetworkDialogHelper>().Length;

    private static string BuiltInCode(int code) => string.Format(GetText(SystemTextId.TX_NETWORK_URGENT_ERROR_CODE_LABEL), code);

    [Test]
    public void The_mark_shows_after_a_quarter_second_and_until_the_last_one_is_done()
    {
        ObservableSocketUI ui = ObservableSocketUI.Instance;
        ObservableSocket.Connecting.Value = true;
        Game.Wait(0.2f);
        Assert.That(IsMarkShown, Is.False);
        // Ending the wait before the quarter second is over cancels the mark; the full second that
        // follows shows that it does not come late.
        ObservableSocket.Connecting.Value = false;
        Game.Wait(1);
        Assert.That(IsMarkShown, Is.False);

        // Two reasons overlap here. The mark stays while one of them holds: first the download
        // outlives the connection, then the scene change outlives the download. It goes as soon as
        // the last one ends.
        ObservableSocket.Connecting.Value = ui.Downloading = true;
        Game.Wait(0.3f);
        ObservableSocket.Connecting.Value = false;
        ui.Loading(false);
        Assert.That(IsMarkShown);
        ui.LoadingOnSceneChange(true);
        ui.Downloading = false;
        Assert.That(IsMarkShown);
        ui.LoadingOnSceneChange(false);
        Assert.That(IsMarkShown, Is.False);
        // Asked for directly, the mark shows at once, without the delay that Connecting has.
        ui.Loading(true);
        Assert.That(IsMarkShown);
    }

    /// <summary>
    /// The two channels have separate marks, so a busy HTTP channel leaves the socket's mark
    /// hidden. Loading(false) takes the mark away while Connecting is still true.
    /// </summary>
    [Test]
    public void The_mark_of_the_HTTP_channel_can_be_hidden_while_it_is_busy()
    {
        ObservableHttp.Connecting.Value = true;
        Game.Wait(0.3f);
        Assert.That((ObservableHttpUI.Instance.loading.ActiveSelf, IsMarkShown), Is.EqualTo((true, false)));
        ObservableHttpUI.Instance.Loading(false);
        Assert.That(ObservableHttpUI.Instance.loading.ActiveSelf, Is.False);
    }

    /// <summary>
    /// Nobody replies, so the dialog comes with code 92. Close is not offered, and since the
    /// request is still queued, Retry sends it a second time instead of loading a scene.
    /// </summary>
    [Test]
    public void Before_content_can_be_loaded_the_dialog_has_built_in_texts_and_only_Retry()
    {
        YbAssetBundleLoaderEx.Instance.IsApplicationReady = false;
        Game.Send();
        Assert.That(Game.UntilShown(), Is.EqualTo($"{BuiltInCode(92)}, {BuiltInRetry}"));
        Assert.That(Game.Dialog!.ErrorMsgText.Text, Is.EqualTo(GetText(SystemTextId.TX_NETWORK_URGENT_ERROR_MESSAGE_TIMEOUT)));
        Game.Choose(BuiltInRetry);
        Game.Wait(3);
        Assert.That((Server.Got.Count, Game.LoadedScenes.Count), Is.EqualTo((2, 0)));
    }

    [Test]
    public void Other_messages_wait_unseen_until_the_player_has_answered()
    {
        // Takes the last canvas of the copied dialogs as the one to watch. It is disabled while
        // the network dialog is open and enabled again after the player's answer.
        Canvas messages = EngineObject.Copy(Resources.Load<SceneObject>("ui/system/CommonDialogs")!).GetComponentsInChildren<Canvas>()[^1];
        YbAssetBundleLoaderEx.Instance.IsApplicationReady = false;
        Game.Send();
        Game.UntilShown();
        Game.Wait(0.1f);
        Assert.That(messages.Enabled, Is.False);
        Game.Choose(BuiltInRetry);
        Game.Wait(3);
        Assert.That(messages.Enabled);
    }

    /// <summary>
    /// Either way the queue is empty when the dialog opens: maintenance ends the request with id 1,
    /// and a success with id 9 matches nothing and clears the queue. With nothing to repeat, Retry
    /// loads "Main".
    /// </summary>
    [TestCase(Result.ERROR_UNDER_MAINTENANCE, 1)]
    [TestCase(Result.SUCCESS, 9)]
    public void There_Retry_starts_the_login_anew_when_no_request_is_left(Result result, int id)
    {
        YbAssetBundleLoaderEx.Instance.IsApplicationReady = false;
        Game.Send(new ReqAuth());
        Game.Tell(new Session { reqestId = id, result = result });
        Game.Choose(BuiltInRetry);
        Game.Wait(3);
        Assert.That(Game.LoadedScenes, Is.EqualTo(new[] { "Main" }));
    }

    /// <summary>
    /// Runs with and without loadable content. The server's errorText is the message both times;
    /// the line for the code is what changes between the loaded and the built-in text.
    /// </summary>
    [Test]
    public void A_banned_player_reads_why([Values] bool isReady)
    {
        YbAssetBundleLoaderEx.Instance.IsApplicationReady = isReady;
        Game.Send();
        Game.Tell(new Session { reqestId = 1, result = Result.ERROR_BAN_USER_ID, errorText = "for cheating" });
        Game.UntilShown();
        Assert.That((Game.Dialog!.ErrorMsgText.Text, Game.Dialog.ErrorCodeText.Text), Is.EqualTo(("for cheating", isReady ? "banned" : GetText(SystemTextId.TX_NETWORK_BAN_USER))));
    }

    /// <summary>
    /// With everything held back, the built-in texts stand in and the dialog does not wait. Close
    /// is offered here, unlike before the application is ready.
    /// </summary>
    [Test]
    public void The_dialog_comes_though_its_texts_do_not()
    {
        Game.Web.Holds = static _ => true;
        Game.Send();
        Assert.That(Game.UntilShown(), Is.EqualTo($"{BuiltInCode(92)}, {GetText(SystemTextId.TX_COMMON_CLOSE)}, {BuiltInRetry}"));
    }

    /// <summary>
    /// Closing the dialog ends the request but leaves the covering transition as it was.
    /// </summary>
    [Test]
    public void It_can_be_answered_while_the_scene_is_covered()
    {
        KySceneManager.Instance.PlayCloseTransition();
        Answer<ResGetTutorial> answer = Game.Send();
        Game.Choose(Close);
        Assert.That((KySceneManager.Instance.IsClosed(), answer.IsOver), Is.EqualTo((true, true)));
    }

    /// <summary>
    /// A second packet at the server proves that Enter struck Retry, since Close would have ended
    /// the request with one packet sent.
    /// </summary>
    [Test]
    public void Keys_reach_it_and_find_Retry_first()
    {
        Game.Send();
        Game.UntilShown();
        Game.Stage.Press(Key.Enter, Key.Enter);
        Game.Wait(2);
        Assert.That((Server.Got.Count, Game.Shown), Is.EqualTo((2, "")));
    }

    /// <summary>
    /// A failed ReqLogin offers no Close, so the back key repeats it: two packets and a caller
    /// still waiting. ReqUser has a Close, so the back key ends it after one packet. The dialog
    /// vanishes at once, while its effect is checked a second later.
    /// </summary>
    [Test]
    public void The_back_key_answers_with_Close_or_else_with_Retry([Values] bool isRetryOnly)
    {
        var answer = new Answer<Protocol.Record>(isRetryOnly ? ObservableSocket.Request(new ReqLogin()) : ObservableSocket.Request(new ReqUser()));
        Game.UntilSent();
        Game.Reply(Result.ERROR_EXCEPTION);
        Game.UntilShown();
        Assert.That(ObservableSocket.IsOpenedModalDialog());
        ObservableSocket.CloseModalDialog();
        Assert.That((ObservableSocket.IsOpenedModalDialog(), Game.Shown), Is.EqualTo((false, "")));
        Game.Wait(1);
        Assert.That((answer.IsOver, Server.Got.Count), Is.EqualTo(isRetryOnly ? (false, 2) : (true, 1)));
    }

    [Test]
    public void Of_two_channels_that_fail_together_the_back_key_answers_one_after_the_other()
    {
        Answer<ResGetTutorial> game = Game.Send();
        Game.Reply(Result.ERROR_EXCEPTION);
        Game.UntilShown();
        // Set after the game's channel has connected, so that the refusal hits the lobby's
        // connection alone.
        Server.Entrance = ScriptedSockets.Door.Refusing;
        var lobby = new Answer<lobbymessage.ResSendChat>(ObservableLobbySocket.Request(new lobbymessage.ReqSendChat()));
        Game.Stage.Until(() => OpenDialogs == 2, "the lobby's dialog opens", 1000);

        // The dialog opened last is answered first: this call ends the lobby's request, and the
        // next one the game's.
        ObservableSocket.CloseModalDialog();
        Assert.That((game.IsOver, lobby.IsOver, ObservableSocket.IsOpenedModalDialog()), Is.EqualTo((false, true, true)));
        ObservableSocket.CloseModalDialog();
        Assert.That((game.IsOver, OpenDialogs, ObservableSocket.IsOpenedModalDialog()), Is.EqualTo((true, 0, false)));
    }

    /// <summary>
    /// An answer with id 9 makes the channel give up request 1 and show a notice. The later request
    /// is queued while that notice is open, and Close must not fail it, because it was not among
    /// those given up.
    /// </summary>
    [Test]
    public void Closing_the_notice_of_requests_given_up_leaves_later_ones_alone()
    {
        Game.Send();
        Game.Tell(new Session { reqestId = 9 });
        Game.UntilShown();
        Answer<ResGetTutorial> later = Game.Send();
        Game.Choose(Close);
        Game.Reply(new ResGetTutorial());
        Game.Wait(1);
        Assert.That((later.Values.Count, later.Error, Game.Shown), Is.EqualTo((1, (Exception?)null, "")));
    }

    /// <summary>
    /// Retry is tapped and the dialog closed by the back key before the repeat goes out, which
    /// gives up request 1. The ids 1 and 2, once each, show that the late Retry repeats neither the
    /// old request nor the new one. If the second fails too, its own dialog stays open for an
    /// answer.
    /// </summary>
    [Test]
    public void Retry_repeats_only_the_request_that_it_was_tapped_for([Values] bool failsToo)
    {
        Game.Send();
        Game.Reply(Result.ERROR_EXCEPTION);
        Game.UntilShown();
        Game.Tap(Retry);
        ObservableSocket.CloseModalDialog();
        Game.Send();
        if (failsToo) Game.Reply(Result.ERROR_BAD_PARAMERTER);
        Game.Wait(2);
        Assert.That(Server.Ids, Is.EqualTo(new[] { 1, 2 }));
        Assert.That(Game.Shown, Is.EqualTo(failsToo ? "code 13, close, again" : ""));
    }

    /// <summary>
    /// With nobody to ask, the failure goes straight to the caller and the channel is free again.
    /// </summary>
    [Test]
    public void Without_a_dialog_in_the_scene_a_failed_request_is_given_up()
    {
        EngineObject.Destroy(ObservableSocketUI.Instance.SceneObject);
        Answer<ResGetTutorial> answer = Game.Send();
        Game.Reply(Result.ERROR_EXCEPTION);
        Assert.That((answer.IsOver, ObservableSocket.Connecting.Value), Is.EqualTo((true, false)));
    }
}
