using Engine.Ui;
using Main.CacheData;
using Network.WebSocket;
using Servers.Tests;
using Zt.Orv.Local;
using static Vandrix.KyGameStatus;

namespace Vandrix.Tests;

/// <summary>The boot scene's ways into the game, and the developers' controls that decide about them.</summary>
public sealed class DeveloperTests : BootStage
{
    /// <summary>
    /// Shown when Home is refused. It asks for at least seven letters or digits.
    /// </summary>
    private const string WrongSno = "SNOを英数字7文字以上で入力してください.";

    private void StartWithAllScenes()
    {
        // Before Start, because names added later count only from the start after.
        AddScenes("Main", "Game", "StageMaker", "webview_test");
        Start();
    }

    /// <summary>
    /// The closing Escape shuts one thing only, so the change must leave no dialog or list open;
    /// otherwise the developer window would stay and cover the next tap.
    /// </summary>
    private void Develop(Action change)
    {
        Tap("Header/Developer");
        change();
        Press(Key.Escape);
    }

    /// <summary>
    /// Gives the entry 30 steps and does not wait for a scene, since some tests expect to be
    /// refused and to stay in Boot.
    /// </summary>
    private void Enter(string entry)
    {
        Tap("Modes");
        Find<Button>("Entries/" + entry).Interactable = true;          // also where the battle scene cannot play the mode yet
        Tap("Entries/" + entry);
        // Single is the one entry that asks for a level first. Hard is what a test below finds as
        // challengNo 2.
        if (entry == "Single") Tap("Levels/Hard");
        Stage.Step(30);
    }

    [Test]
    public void Entries_work_but_for_those_that_need_a_choice_made_at_home()
    {
        AddScenes("StageMaker");
        Start();
        Tap("Modes");
        Button[] entries = Find<RectTransform>("Entries").GetComponentsInChildren<Button>();
        Assert.That(entries, Has.Length.EqualTo(11));
        foreach (Button entry in entries)
        {
            // Online and Replay are switched off and carry a label that sends the player to the
            // home scene; the other nine are on and must not show it.
            bool isOn = entry.Name is not ("Online" or "Replay");
            bool saysWhy = entry.GetComponentsInChildren<TextLabel>().Any(static label => label.Text == "由主頁進入");
            Assert.That((entry.Interactable, saysWhy), Is.EqualTo((isOn, !isOn)), entry.Name);
        }
        Assert.That(Boot.BootLogin.HasOwnPlayer);
        Tap("Entries/StageMaker");
        Stage.Until(static () => Scenes.Active.Name == "StageMaker", "the stage maker comes");
        // The stage maker is reached without a login, so there is no user.
        Assert.That(ObservableUserData.User, Is.Null);
    }

    [TestCase("Single", EBattleMode.Single)]
    [TestCase("Online", EBattleMode.Multi)]
    [TestCase("Replay", EBattleMode.Replay)]
    [TestCase("Trial", EBattleMode.Trial)]
    [TestCase("Tutorial", EBattleMode.Tutorial)]
    public void A_battle_begins_in_its_mode_with_the_usual_hero_and_cards(string entry, EBattleMode mode)
    {
        StartWithAllScenes();
        // Set to another mode first, so that the mode found later must come from the entry and not
        // from before.
        Status.m_battleMode = EBattleMode.Lobby;
        Enter(entry);
        Stage.Until(static () => Scenes.Active.Name == "Game", "the battle scene is open");
        Assert.That(Status.m_battleMode, Is.EqualTo(mode));
        if (mode == EBattleMode.Trial) AssertUsual(Status.trialGame!.heroId, Status.trialGame.deckInfo, Status.trialGame.sourceSceneName);
        // Nothing was picked in this new data folder, so the hero is the usual 40, and the name is
        // the one used without a login.
        if (mode == EBattleMode.Single)
            Assert.That((Status.singleGame!.heroId, Status.singleGame.challengNo, Status.userName), Is.EqualTo((40, 2, "玩家")));
        if (mode != EBattleMode.Tutorial) return;
        TutorialGame tutorial = Status.tutorialGame!;
        AssertUsual(tutorial.heroId, tutorial.deckInfo, tutorial.sourceSceneName);
        Assert.That((tutorial.tutorialId, tutorial.updateTutorialState, tutorial.skipIfPlayed), Is.EqualTo((-1, false, false)));

        // Trial and Tutorial get the same hero, the same four cards and Boot as the scene to
        // return to.
        static void AssertUsual(int hero, structure.BattleDeckInfo deck, string? source) =>
            Assert.That((hero, deck.card1!.cardId, deck.card2!.cardId, deck.card3!.cardId, deck.card4!.cardId, source),
                Is.EqualTo((40, 100001, 100002, 120001, 120002, "Boot")));
    }

    /// <summary>
    /// Six characters are too few, and a space or an exclamation mark is refused even when the
    /// length is enough. The last case shows that a colon, an equals sign and an at sign are taken.
    /// </summary>
    [TestCase("abc123", false)]
    [TestCase("abc 1234", false)]
    [TestCase("abc1234!", false)]
    [TestCase("abc1234", true)]
    [TestCase("a:b=c@1", true)]
    public void The_home_scene_needs_a_serial_number(string sno, bool isGood)
    {
        StartWithAllScenes();
        Develop(() => Write(Manager.m_Sno, sno));
        Enter("Home");
        // A refused number is not saved either: the load gives null, the scene stays Boot and the
        // dialog is up.
        Assert.That((Scenes.Active.Name, KySave.LoadUserSno(), ShownTexts().Contains(WrongSno)),
            Is.EqualTo(isGood ? ("Main", sno, false) : ("Boot", null, true)));
        if (isGood) return;
        Press(Key.Escape);
        Assert.That(ShownTexts(), Does.Not.Contain(WrongSno).And.Contain("主頁"),
            "the back key closes the dialog, and not the window below it");
    }

    [Test]
    public void Another_user_does_not_get_the_competitions_of_the_one_before([Values] bool isAnother)
    {
        ESaveId[] entries = [ESaveId.HomeCompeCreateSettings, ESaveId.HomeCompeCreatePrizeList, ESaveId.HomeBattleRegulationCompe];
        // Written before the start, as if an earlier game had left them for the user "before1".
        Array.ForEach(entries, static entry => KySave.SaveHomeValue(entry, "kept"));
        KySave.SaveUserSno("before1");
        StartWithAllScenes();
        // The button makes a new serial number of ten hexadecimal digits. Without the tap the kept
        // one is used, and the three entries must then survive.
        if (isAnother) Develop(() => Tap(Manager.m_genSnoButton));
        Enter("Home");
        Assert.That(Scenes.Active.Name, Is.EqualTo("Main"));
        Assert.That(KySave.LoadUserSno(), Does.Match(isAnother ? "^[0-9A-F]{10}$" : "^before1$"));
        Assert.That(entries.Select(KySave.ExistsHome), Is.All.EqualTo(!isAnother));
    }

    [Test]
    public void The_platforms_login_stands_in_for_the_serial_number([Values] bool fails)
    {
        // Before the start, so that the login already fails at the first tap.
        if (fails) Trouble.Write("login CONNECTION_FAIL");
        StartWithAllScenes();
        Develop(() =>
        {
            // An odd number of taps leaves the switch on. The 60 steps after a tap let the login
            // come to its end before the next one.
            for (int taps = 0; taps < 3; taps++)        // on, off, and on again with a session that is up
            {
                Tap(Manager.m_tglUseOrv);
                Stage.Step(60);
            }
        });
        // A failed login leaves the switch on but the serial number empty, and that is what makes
        // Home refuse below.
        Assert.That((Status.UseOrv, Manager.m_Sno.Text), Is.EqualTo((true, fails ? "" : $"{KyOrvManager.GetMemberNo()}")));
        Enter("Home");
        Assert.That((Scenes.Active.Name, ShownTexts().Contains("ORVログイン失敗.")), Is.EqualTo((fails ? "Boot" : "Main", fails)));
        Start();
        Assert.That((Manager.m_tglUseOrv.IsOn, Preferences.GetInt("tgl_use_orv"), Manager.m_Sno.Text), Is.EqualTo((false, 0, "")),
            "it is off at every start");
    }

    /// <summary>
    /// Null means that the address from before stays. A written address that is no good, for want
    /// of a port, with a port that is no number or above 65535, or with a path in it, does not fall
    /// back to the listed one: "written.test" beside a good listed address changes nothing. Of a
    /// listed entry with a label and a remark, only host and port count.
    /// </summary>
    [TestCase("written.test:81", "listed.test:82", "written.test:81")]
    [TestCase("", "label:listed.test:82:remark", "listed.test:82")]
    [TestCase("", "listed.test:82", "listed.test:82")]
    [TestCase("written.test", "listed.test:82", null)]
    [TestCase("written.test:eighty", "", null)]
    [TestCase("written.test:70000", "", null)]
    [TestCase("evil.test/path?:81", "", null)]
    [TestCase("", "listed.test", null)]
    [TestCase("", "", null)]
    public void The_written_address_goes_before_the_listed_one(string written, string listed, string? expected)
    {
        Start();
        string before = $"{Status.HostName}:{Status.WebSocketPort}";
        Develop(() =>
        {
            // Before anything is written, the list's field and the placeholder of the other both
            // show the address in use.
            Assert.That((Manager.m_serverList.Input.Text, ((TextLabel)Manager.m_ifServerAddress.Placeholder!).Text),
                Is.EqualTo((before, before)));
            Write(Manager.m_ifServerAddress, written);
            Write(Manager.m_serverList.Input, listed);
        });
        Manager.SetupServerAddress();
        Assert.That($"{Status.HostName}:{Status.WebSocketPort}", Is.EqualTo(expected ?? before));
    }

    [Test]
    public void Only_another_server_closes_the_channel()
    {
        Start();
        Engine.WebSocket? first = Connect();
        // Writing the address that is already in use must keep the open socket.
        Develop(() => Write(Manager.m_ifServerAddress, $"{Status.HostName}:{Status.WebSocketPort}"));
        Manager.SetupServerAddress();
        Assert.That(Connect(), Is.SameAs(first));
        // Only the host name differs here, the port is the same, and that is enough for a new
        // socket.
        Develop(() => Write(Manager.m_ifServerAddress, $"localhost:{Status.WebSocketPort}"));
        Manager.SetupServerAddress();
        Assert.That(Connect(), Is.Not.SameAs(first));

        Engine.WebSocket? Connect()
        {
            Engine.WebSocket? socket = null;
            ObservableSocket.Connect().Subscribe(opened => socket = opened);
            // The socket arrives through the subscription while the stage steps, so it is null
            // until then.
            Stage.Until(() => socket is not null, "the socket opens");
            return socket;
        }
    }

    [Test]
    public void The_transfer_test_brings_an_account_to_another_serial_number()
    {
        Start();
        // A client beside the game plays the old device: it signs up on the same servers and has
        // the code issued.
        using var owner = new TestClient(new SocketTransport(), new ServerAddresses(Status.HostName, Status.WebSocketPort), "OLD1234");
        string code = owner.SignUp("Mira").LogIn().Ask(new message.ReqTransferCodeIssue { user_id = owner.UserId }).transferCode;
        Tap("Header/Developer");
        var test = Find<KyTransferTest>("Transfer");
        Write(test.m_inputSNO, "NEW1234");
        Write(test.m_inputCode, code);
        Write(test.m_inputName, "Mira");
        // Not a number, and the transfer must go through all the same.
        Write(test.m_inputLatitude, "north");
        Tap(test.m_buttonSend);
        Stage.Until(() => test.m_textResult.Text == "0", "the result is shown");
        // After a transfer the old serial number is no longer registered, and the button stays off
        // so that the code is not sent twice.
        Assert.That((test.m_buttonSend.Interactable, owner.Authenticate().isRegisterd), Is.EqualTo((false, false)));
    }

    [Test]
    public void A_preset_is_chosen_from_the_list_until_the_local_server_is_switched_on()
    {
        Start();
        Tap("Header/Developer");
        Press(Key.Down, Key.Enter, Key.Enter);
        Manager.SetupServerAddress();
        Assert.That((Manager.m_serverList.List.Options.Count, Status.HostName, Status.WebSocketPort),
            Is.EqualTo((13, "alpha.vandrix.test", 8080)));
        // The developer window is still open from above, so the switch can be tapped without
        // Develop.
        Tap(Manager.m_tglLocalServer);
        Start();
        // The switch outlives the restart, and while it is on neither the field nor the list can
        // be used.
        Assert.That((Manager.m_tglLocalServer.IsOn, Manager.m_ifServerAddress.Interactable, Manager.m_serverListButton.Interactable),
            Is.EqualTo((true, false, false)));
        Develop(() => Tap(Manager.m_tglLocalServer));
        // Switching it off removes the key instead of storing a 0.
        Assert.That((Preferences.Has("tgl_local_server"), Manager.m_ifServerAddress.Interactable), Is.EqualTo((false, true)));
    }
}
