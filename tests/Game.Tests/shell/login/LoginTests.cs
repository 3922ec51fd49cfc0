/*
 * Signs in through the login manager against a local platform and checks what the callbacks hear
 * and what session is left. Answers are written as one line, mostly success, code and login type.
 * Whether a login was renewed or made anew is read from the ticket, the member number, and which
 * of the platform's steps was made to fail. Later tests follow a renewal through battles, sleep
 * and the dialogs of the home scene. Troubles are ordered before the step that is to meet them.
 */
using Main.Common;
using Zt.Orv.Local;

namespace Game.Tests;

/// <summary>Signing in at the platform and renewing that session, as the scenes ask for it.</summary>
public sealed class LoginTests : LoginFixture
{
    private const string Guest = "True 0 GUEST";

    private static ConfirmDialogHelper? Dialog => SceneObject.FindFirst<ConfirmDialogHelper>();

    private void Resume(bool isForced) => KyLoginManager.Resume(isForced, () => Told.Add("resumed"));

    /// <summary>
    /// The Facebook case fails: no type is remembered in the preferences, and the saved type stays
    /// as it was for a later attempt.
    /// </summary>
    [TestCase(null, Guest, "GUEST")]
    [TestCase(EOrvLoginType.Google, "True 0 GOOGLE", "GOOGLE")]
    [TestCase(EOrvLoginType.Facebook, "False 0 GUEST", "")]
    public void Login_goes_by_the_saved_type(EOrvLoginType? saved, string told, string remembered)
    {
        if (saved is { } type) KyOrvData.SaveLoginType(type);
        Assert.That((LogIn(), Preferences.GetString("LoginType"), KyOrvData.LoadLoginType()),
            Is.EqualTo((told, remembered, saved ?? EOrvLoginType.Guest)));
    }

    /// <summary>
    /// With one entry damaged the backup still yields Google; with both damaged the login falls
    /// back to a guest.
    /// </summary>
    [TestCase("True 0 GOOGLE", "OrvLoginType")]
    [TestCase(Guest, "OrvLoginType", "OrvLoginTypeBackup")]
    public void Damaged_login_type_fails_no_login(string told, params string[] entries)
    {
        KyOrvData.SaveLoginType(EOrvLoginType.Google);
        foreach (string entry in entries) File.WriteAllText(KySave.Store.PathOf(entry), "rubbish");
        Assert.That(LogIn(), Is.EqualTo(told));
    }

    [Test]
    public void Without_a_network_the_login_fails_before_the_platform_is_asked()
    {
        Application.Network = Reachability.None;
        Assert.That(LogIn(), Is.EqualTo("False 4097 GUEST"));
        // The platform creates its folder when it is used, so a missing folder shows that the
        // failure came earlier.
        Assert.That((KyOrvManager.IsOrvNotLogin(), Directory.Exists(LocalPlatform.Folder)), Is.EqualTo((true, false)));
    }

    [Test]
    public void Without_a_core_everything_is_answered_with_a_failure()
    {
        // The order must stand before the restart, because the core is created during it.
        Trouble.Write("init ERROR");
        Restart(hasCore: false);
        KyOrvServicePropertiesLoader.LoadServiceProperties(result => Told.Add($"{result.GetCode()}"));
        Assert.That(Next(), Is.EqualTo("4101"));
        Assert.That((LogIn(), KyOrvManager.IsOrvMaintenance()), Is.EqualTo(("False 0 GUEST", false)));
        // A missing core must not leave callers waiting: linking reports an error and even the
        // logout calls back.
        KyOrvManager.RequestMappingToAccount(false, Tell);
        Assert.That(Next(), Is.EqualTo("ERROR 0 0"));
        KyOrvManager.Logout(() => Told.Add("out"));
        Assert.That(Next(), Is.EqualTo("out"));
    }

    [Test]
    public void Of_two_logins_only_the_second_is_told()
    {
        // The second login takes the place of this callback while the first is still under way;
        // the ten frames below would reveal a late answer.
        KyLoginManager.Login((_, _, _) => Told.Add("first"));
        Assert.That(LogIn(), Is.EqualTo(Guest));
        Stage.Step(10);
        Assert.That(Told, Is.Empty);
    }

    [Test]
    public void Answer_after_the_state_was_cleared_is_ignored()
    {
        KyOrvManager.ChangeOrvLoginTypeGuest();
        KyOrvManager.Login(Tell);
        KyOrvManager.ClearLoginState();
        Stage.Step(10);
        // The platform did finish the login, but the game no longer counts itself as logged in and
        // the callback stays unheard.
        Assert.That((Told.Count, ORVCore.IsLoggedIn, KyOrvManager.IsOrvNotLogin()), Is.EqualTo((0, true, true)));
    }

    [Test]
    public void Home_scene_that_comes_again_renews_the_session()
    {
        LogIn();
        (long member, string ticket) = (KyOrvManager.GetMemberNo(), KyOrvManager.GetTicket());
        Open(KySceneNameDefine.Game);
        Open(KySceneNameDefine.Main);
        Resume(false);
        // The count is read before the wait empties the list, so 1 means that the callback ran
        // within the call. The ticket is unchanged, as no renewal took place.
        Assert.That((Told.Count, Next(), KyOrvManager.GetTicket()), Is.EqualTo((1, "resumed", ticket)),
            "nothing is asked while no renewal has failed");

        // A full login would now fail. That it succeeds with the same member and a new ticket
        // shows that the session was renewed instead.
        Trouble.Write("login ERROR");
        Assert.That((LogIn(), KyOrvManager.GetMemberNo()), Is.EqualTo((Guest, member)));
        Assert.That(KyOrvManager.GetTicket(), Is.Not.EqualTo(ticket));
    }

    [TestCase("maintenance", true, false, "maintenanceInfoUrl")]
    [TestCase("update", false, true, "downloadUrl")]
    public void Closed_service_names_its_page_and_gets_a_fresh_login(string order, bool isMaintenance, bool needsUpdate, string page)
    {
        LogIn();
        Trouble.Write(order);
        KyOrvServicePropertiesLoader.LoadServiceProperties(result => Tell(result.IsSuccess(), KyOrvManager.IsOrvMaintenance(),
            KyOrvManager.IsNeedClientUpdate()));
        Assert.That(Next(), Is.EqualTo($"True {isMaintenance} {needsUpdate}"));
        // The page is taken from the launching info that was just loaded, so it exists only after
        // the service properties were read.
        string address = (string)KyOrvManager.GetORVState().GetLaunchingInfo()[page]!;
        KyOrvUtility.LaunchWebView(address, "Maintenance");
        Stage.Step();
        Assert.That(((NoMachine)Application.Machine).OpenedAddress, Is.EqualTo(address));

        // This time the renewal is broken and the login still succeeds, so a closed service leads
        // to a full login.
        Trouble.Write("resume ERROR");
        Assert.That(LogIn(), Is.EqualTo(Guest));
    }

    [Test]
    public void Page_before_any_session_opens_nothing()
    {
        KyOrvUtility.LaunchWebView("https://early.example/", "Early");
        // Taking the errors also removes the expected one from the stage's record.
        Assert.That(Stage.TakeErrors(), Has.One.EndsWith("Login or LoadServiceProperties must be called."));
        Assert.That(((NoMachine)Application.Machine).OpenedAddress, Is.Not.EqualTo("https://early.example/"));
    }

    [Test]
    public void Renewal_that_failed_in_a_battle_is_asked_for_at_home_until_it_succeeds()
    {
        LogIn();
        Open(KySceneNameDefine.Game);
        Trouble.Write("offline");
        // Waking up starts a renewal, which fails because the platform is offline.
        SleepAndWake();
        // The battle neither gets the callback nor sees a dialog; the failure is kept for the home
        // scene.
        Resume(false);
        Stage.Step(10);
        Assert.That((Told.Count, Dialog == null), Is.EqualTo((0, true)), "only the home scene is told");

        Open(KySceneNameDefine.Main);
        Resume(false);
        // Three rounds: a tap on the button retries and fails, closing the dialog from outside
        // counts as a retry too, and the last tap succeeds because the trouble is removed first.
        Answer(TapTheOnlyButton);
        Answer(OutgameDialogManager.Instance.CloseModalDialog);
        Answer(() =>
        {
            Trouble.Write();
            TapTheOnlyButton();
        });
        // Once a renewal has succeeded there is none left to make up for.
        Assert.That((Next(), KyOrvManager.IsOrvResumeAvailable()), Is.EqualTo(("resumed", false)));

        void Answer(Action answer)
        {
            Stage.Step(30);
            Assert.That(Dialog!.GetComponent<Dialog>()!.MessageLabel!.Text, Does.StartWith("認證失敗"));
            Assert.That(Told, Is.Empty);
            answer();
        }

        void TapTheOnlyButton()
        {
            // The tap goes to the place of the button's label on the screen, so it passes through
            // the input like a player's. It also demands that the dialog has a single button.
            Vector3 place = Dialog!.GetComponentsInChildren<Button>().Single().GetComponentInChildren<TextLabel>()!.Transform.Position;
            Stage.Tap(new Vector2(place.X, place.Y));
        }
    }

    [Test]
    public void Waking_up_does_not_swallow_the_renewal_that_the_home_scene_waits_for()
    {
        LogIn();
        Trouble.Write("delay 1");
        Resume(true);
        // Waking asks for a renewal of its own while the forced one is still delayed; the waiting
        // callback must survive that.
        SleepAndWake();
        Assert.That(Told, Is.Empty);
        Assert.That(Next(), Is.EqualTo("resumed"));
    }

    [Test]
    public void Waking_up_signs_nobody_in_whose_login_has_failed()
    {
        Trouble.Write("login USER_CANCELED");
        LogIn();
        SleepAndWake();
        Stage.Step(10);
        // Waking renews an existing session but must not log in a player who has just cancelled.
        Assert.That(ORVCore.IsLoggedIn, Is.False);
    }

    [Test]
    public void Logout_takes_ticket_and_number()
    {
        LogIn();
        // Ticket and number are read inside the callback, so they must be cleared before it is
        // called.
        KyOrvManager.Logout(() => Tell("out", KyOrvManager.GetTicket(), KyOrvManager.GetMemberNo()));
        Assert.That(Next(), Is.EqualTo("out  0"));
    }
}
