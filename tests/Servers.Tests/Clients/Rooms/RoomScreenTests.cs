using Main.Windows;
using structure;

namespace Servers.Tests.Clients;

/// <summary>Whole games find each other through the battle menu.</summary>
public sealed class RoomScreenTests
{
    private const string Scroll = "touch 200 620\nmove 200 560\nmove 200 230\nwait 20\nlift";

    private static string NumberOf(Client client) => client.Ask(static () => RoomScreens.Number);

    [Test]
    public void Four_meet_in_a_custom_room_by_its_number_and_one_watches_the_others_play_under_its_rules()
    {
        using var party = new Party();
        Client[] all = party.Start("Anna", "Ben", "Cleo", "Dan");
        (Client host, Client watcher) = (all[0], all[3]);
        party.Walk(host, $"""
            tap ButtonBattle
            tap CreateRoom
            tap StageRow
            tap SystemBot/Switch
            tap BattleTime/Switch
            tap BattleTime/Minus
            tap BattleTime/Minus
            {Scroll}
            tap GameSpeed/Switch
            tap GameSpeed/Plus
            tap GameSpeed/Plus
            tap GameSpeed/Plus
            tap OpenRoom
            until CustomRoom/Anna
            """);
        string toRoom = $"tap ButtonBattle\ntap JoinRoom\n{RoomScreens.Type(NumberOf(host))}\ntap RoomNumber/";
        party.Walk(
            (all[1], toRoom + "Enter\nuntil CustomRoom/Cleo"),
            (all[2], toRoom + "Enter\nuntil CustomRoom/Ben"),
            (watcher, toRoom + "Watch\nuntil CustomRoom/Anna"));
        party.Walk(host, "tap StartAnyway");

        party.Begin(all[..3]);
        party.UntilAll([watcher], static () => WholeGame.IsFighting, "the audience sees the battle", 60);
        Assert.That(all.Select(static client => client.Ask(static () => KyBattleController.IsReplayOrSpectate())),
            Is.EqualTo(new[] { false, false, false, true }));
        Assert.That(all.Select(static client => client.Ask(static () => WholeGame.Places().Count)), Is.All.EqualTo(6));
        float[] before = Timers();
        party.Step(30 * 5);
        Assert.That(before, Is.All.InRange(50, 60), "a battle of one minute");
        Assert.That(before.Zip(Timers(), static (first, second) => first - second), Is.All.EqualTo(10).Within(1), "at twice the speed");
        Assert.That(party.PlayToEnd(all).Distinct().Count(), Is.EqualTo(1));

        float[] Timers() => [.. all.Select(static client => client.Ask(static () => KyBattleController.GameTimer))];
    }

    [Test]
    public void A_link_leads_into_a_team_and_its_guest_is_told_when_the_host_goes()
    {
        using var party = new Party();
        if (party.Start("Anna", "Ben") is not [var host, var guest]) throw new InvalidOperationException();
        party.Walk(host, "tap ButtonBattle\ntap CreateTeam\nuntil ArenaRoom/Anna\ntap Invite\ntap InviteBattleRoom/Share\nwait 30");
        string link = host.Ask(static () => Application.Machine.Clipboard).Split('\n')[^1];
        string join = $"link {link}\ntap RoomNumber/Enter\nuntil ArenaRoom/Anna";
        party.Walk(guest, join);
        party.Walk(guest,
            $"link {link}\nwait 30\nkey Escape\nuntil RoomNumber/Enter\nwait 30\nkey Escape\ngone RoomNumber\nwait 60\ngone RoomNumber");
        party.Walk(guest, join);
        party.Quit(host);
        party.Walk(guest, "until @MAIN.TX_ARENA_WAITING_MSG_01\ntap ButtonOk\nuntil PlayRanked\nwait 30");

        party.Walk(guest, $"link {link}\ntap RoomNumber/Enter\ntap ButtonOk\nwait 30");
        Assert.That(NumberOf(guest), Is.Empty);
    }

    [TestCase("ButtonRetry")]
    [TestCase("ButtonClose")]
    public void Who_has_lost_his_team_with_the_answer_to_something_else_is_told(string answer)
    {
        using var party = new Party();
        Client host = party.Start("Anna")[0];
        party.Walk(host, "tap ButtonBattle\ntap CreateTeam\nuntil ArenaRoom/Anna\ntap Invite\nwait 30");
        party.Servers.Sockets.LosesAnswers = true;
        party.Walk(host, "tap InviteBattleRoom/ToTimeLine\nwait 60");
        party.Servers.Sockets.LosesAnswers = false;
        party.Walk(host, $"tap {answer} within 900\nuntil @MAIN.TX_ARENA_WAITING_MSG_01\ntap ButtonOk\nuntil PlayRanked\nwait 30");
        Assert.That(NumberOf(host), Is.Empty);
    }

    [Test]
    public void A_lone_player_is_matched_within_ten_seconds()
    {
        using var party = new Party();
        Client client = party.Start("Mira")[0];
        party.Walk(client, "tap ButtonBattle\nuntil PlayRanked\nwait 30");
        client.Do(static () => Seat.BeginWalk("tap PlayRanked"));
        double matched = party.UntilAll([client], static () => !RoomScreens.IsInHomeScene, "the home is left");
        double fighting = matched + party.UntilAll([client], static () => WholeGame.IsFighting, "the battle has begun", 60);
        TestContext.Error.WriteLine($"In the battle's scene after {matched:F1} s, playing after {fighting:F1} s.");
        Assert.That(matched, Is.LessThan(10));
    }

    [Test]
    public void A_casual_arena_for_two_a_side_is_played_by_its_rules()
    {
        using var party = new Party();
        Client client = party.Start("Mira")[0];
        int own = client.UserId;
        party.Servers.Game.Run(call => call.Accounts.Find(own)!.User.mostBattleRank = BattleRank.BATTLE_RANK_D);
        client.Do(static () => Main.CacheData.ObservableUserData.User!.mostBattleRank = BattleRank.BATTLE_RANK_D);
        party.Walk(client, "tap ButtonBattle\ntap TwoOnTwo/Alone");
        party.Begin([client]);
        Assert.That(client.Ask(static () => WholeGame.Places().Count), Is.EqualTo(4));
        Assert.That(client.Ask(static () => KyBattleController.GameTimer), Is.EqualTo(120).Within(1));

        // On so small a stage a team can have all lands after nine seconds. The others get time to take one back.
        client.Do(static () =>
        {
            foreach (KyStageLand land in KyBattleController.GetAllLandPoint()!) KyBattleController.NotifyCompleteCapture(land, WholeGame.Own);
        });
        party.Step(30);
        Assert.That(client.Ask(static () => WholeGame.IsFighting));
    }

    [Test]
    public void A_battle_menu_that_was_opened_yesterday_leads_into_todays_arena()
    {
        using var party = new Party();
        Client client = party.Start("Mira")[0];
        int own = client.UserId;
        party.Servers.Game.Run(call => call.Accounts.Find(own)!.User.mostBattleRank = BattleRank.BATTLE_RANK_D);
        client.Do(static () => Main.CacheData.ObservableUserData.User!.mostBattleRank = BattleRank.BATTLE_RANK_D);
        party.Walk(client, "tap ButtonBattle\nuntil ThreeOnThree/@ARENA.TX_ARENA_HUMBLE_TITLE\nwait 30");
        party.Clock.Now += TimeSpan.FromDays(1);
        party.Walk(client, "tap ThreeOnThree/Alone\nuntil @NETWORK.ERROR_OUT_OF_TERM\nwait 15\ntap ButtonOk\nwait 60");
        party.Walk(client, "until ThreeOnThree/@ARENA.TX_ARENA_WIND_TITLE\ntap ThreeOnThree/Alone");
        party.Begin([client]);
    }

    [Test]
    public void Deleting_the_downloads_leads_away_from_the_battle_menu()
    {
        using var party = new Party();
        Client client = party.Start("Mira")[0];
        party.Walk(client, "tap ButtonBattle\nuntil PlayRanked\ntap Header/Menu\nwait 30");
        client.Do(static () => KyConfigMenueWindow.Instance
            .GetComponentsInChildren<KyConfigMenuContentClearAssetCache>(includeInactive: true)[0].ClearCache());
        party.Walk(client, "tap OK\ngone PlayRanked");
        Assert.That(client.Ask(static () => RoomScreens.Current == Main.Common.MainContentViewManager.Instance.rootView));
    }

    [Test]
    public void The_password_pad_takes_all_digits_or_none_from_fingers_and_keys()
    {
        using var party = new Party();
        Client client = party.Start("Mira")[0];
        client.Do(static () => PasswordAsker.Ask());
        party.Walk(client, $"{RoomScreens.Type("042")}\nwait 5");
        Assert.That(client.Ask(static () => WholeGame.CanTap("InputPassword/Confirm")), Is.False);
        string keys = string.Join("\nwait 2\n", "key D9", "key Backspace", "key D0", "key D4", "key Keypad2", "key D7", "key Enter");
        party.Walk(client, keys + "\ngone InputPassword");
        Assert.That(client.Ask(static () => PasswordAsker.Answer), Is.EqualTo("0427"));

        // Typed over four others, the focus is on the button all the time.
        foreach ((string before, Key[] inOneFrame) in new (string, Key[])[]
        {
            ("D5", [Key.D8, Key.D4, Key.Keypad4, Key.Enter]), ("D1 D5 D8 D4", [Key.D4, Key.Enter]),
        })
        {
            client.Do(static () => PasswordAsker.Ask());
            party.Walk(client, $"until InputPassword/Confirm\nwait 30\nkey {before.Replace(" ", "\nwait 2\nkey ")}\nwait 2");
            client.Do(inOneFrame, TypeInOneFrame);
            party.Walk(client, "gone InputPassword");
            Assert.That(client.Ask(static () => PasswordAsker.Answer), Is.EqualTo("5844"));
        }
    }

    private static void TypeInOneFrame(Key[] keys)
    {
        foreach (Key key in keys)
            foreach (InputKind kind in new[] { InputKind.KeyDown, InputKind.KeyUp }) Input.Feed(new InputEvent(kind, Code: (int)key));
    }

    private static class PasswordAsker
    {
        public static string? Answer { get; private set; }

        public static void Ask() => WindowsManager.Instance.Show<InputPassword, InputPassword.Info, string>(
            new InputPassword.Info(null, null, null, numDigits: 4), static digits => Answer = digits);
    }
}
