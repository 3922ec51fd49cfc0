/*
 * Follows players on their ways into and out of lounges: by the list, by password, by invitation,
 * by return and by being sent away. The tests prepare lounges directly on the server, act through
 * menus by Walk scripts, and check the outcome on screen or on the server. Some make the sockets
 * lose answers, to see how the menus behave while a request is pending. Rooms and
 * ChooseLockedLounge run inside a client, since they read its own list.
 */
using common;
using Main.Sns.Lounge;
using Servers.Lobby;
using Vandrix;

namespace Servers.Tests.Clients;

/// <summary>The ways into lounges and out of them, as players go them.</summary>
public sealed class LoungeRoadTests
{
    private const int ChatAttribute = 10, CustomStage = 2, Music = 90;

    private static LoungeList List => LoungeMenuManager.Instance.m_menuLoungeView.m_loungeList;

    [Test]
    public void A_player_finds_a_locked_lounge_among_many_gets_in_by_its_password_and_leaves()
    {
        using var party = new Party();
        Client noor = party.Start("Noor")[0];
        party.Servers.Game.Run(static call =>
        {
            // Of the 45 lounges only the last has a password, so ChooseLockedLounge cannot pick a
            // wrong one.
            foreach (int number in Enumerable.Range(1, 45))
                call.Server.Lounges.Open(new LoungePlan(
                    ChatType.CHAT_TYPE_PRIVATE, $"Lounge {number}", number == 45 ? "1234" : "", ChatAttribute, CustomStage, Music, 30));
        });

        noor.Do(static () => LoungeMenuManager.Instance.ShowCreateLounge(true));
        // Tries to create a lounge without a name first; the message has to be closed before the
        // list can be opened.
        party.Walk(noor, """
            tap LoungeCreateView/Create
            until @LOBBY.TX_LOBBY_ERROR_LOUNGE_NAME_EMPTY
            wait 20
            tap ButtonOk
            wait 20
            tap ButtonClose
            tap SNSMenu/Lounge
            until LoungeView/Heading
            wait 30
            """);
        Assert.That(noor.Ask(Rooms), Has.Length.EqualTo(20), "a page");
        // Scrolls far down, which is to make the list fetch its next page.
        noor.Do(static () => List.SetScrollValue(4000, true));
        party.Step(60);
        long[] rooms = noor.Ask(Rooms);
        // Two pages of 20 make 40, and Unique makes sure that the second page does not repeat rows
        // of the first.
        Assert.That(rooms, Has.Length.EqualTo(40).And.Unique, "the next page comes below it");

        noor.Do(ChooseLockedLounge);
        // The digits are those of the password in reverse, so the server has to refuse them.
        party.Walk(noor, """
            until InputPassword
            wait 20
            tap Pad/4
            tap Pad/3
            tap Pad/2
            tap Pad/1
            tap InputPassword/Confirm
            until @NETWORK.ERROR_CHATROOM_INCORRECT_PASSWORD
            wait 20
            tap ButtonOk
            """);
        // The refusal has ended the first attempt, so the lounge is chosen anew before the right
        // digits are typed.
        noor.Do(ChooseLockedLounge);
        party.Walk(noor, """
            until InputPassword
            wait 20
            tap Pad/1
            tap Pad/2
            tap Pad/3
            tap Pad/4
            tap InputPassword/Confirm
            tap Header/Menu within 3000
            until ConfigMenu/LoungeMusic
            wait 20
            tap ConfigMenu/Exit
            tap ButtonOk
            until SNSMenu/Lounge within 3000
            """);
        int userId = noor.UserId;
        party.Servers.Game.Run(call => Assert.That(call.Server.Lounges.Of(userId), Is.Null));
    }

    [Test]
    public void The_chosen_subject_is_that_of_the_listed_lounges_also_when_no_answer_has_come()
    {
        using var party = new Party();
        Client noor = party.Start("Noor")[0];
        int Chosen() => noor.Ask(static () => LoungeMenuManager.Instance.m_menuLoungeView.m_filter.Value);
        void Choose(int subject) => noor.Do(subject, static subject => LoungeMenuManager.Instance.m_menuLoungeView.m_filter.Value = subject);
        party.Walk(noor, "tap SNSMenu/Lounge\nuntil LoungeView/Heading\nwait 30");
        // This choice still gets its answer within the steps that follow, which makes 2 the
        // subject to fall back on.
        Choose(2);
        party.Step(30);
        party.Servers.Sockets.LosesAnswers = true;
        Choose(3);
        Choose(4);
        // While the request for 3 is unanswered, the choice of 4 is not taken.
        Assert.That(Chosen(), Is.EqualTo(3), "one after another");
        party.Walk(noor, "tap SocketErrorDialog(Clone)/ButtonClose within 3000");
        party.Servers.Sockets.LosesAnswers = false;
        party.Walk(noor, "gone SocketErrorDialog(Clone)\nwait 15");
        // No answer for 3 ever came, so the menu has to show 2 again, the subject whose lounges it
        // lists.
        Assert.That(Chosen(), Is.EqualTo(2));
    }

    [Test]
    public void Who_taps_a_member_again_before_the_server_has_answered_sees_the_card_once()
    {
        using var party = new Party();
        Client[] both = party.Start("Noor", "Lena");
        party.EnterLounge(both);
        party.Walk(both[0], "tap Header/Menu\ntap ConfigMenu/Members\nuntil MemberListView/Lena\nwait 30");
        party.Servers.Sockets.LosesAnswers = true;
        // The second tap comes while the first request is still without an answer.
        party.Walk(both[0], "tap Lena/Card\nwait 15\ntap Lena/Card\nwait 15");
        party.Servers.Sockets.LosesAnswers = false;
        // The retry brings the card. After it is closed, the script waits 60 and then demands at
        // once that no window is there: a second card from the second tap would have shown by
        // then.
        party.Walk(both[0], """
            tap @NETWORK.TX_NETWORK_DIALOG_RETRY within 1500
            until FollowWindow/Lena
            wait 30
            tap FollowWindow/Close
            gone FollowWindow
            wait 60
            gone FollowWindow within 0
            """);
    }

    [Test]
    public void A_host_invites_somebody_and_gives_her_the_lounge_and_she_locks_it_and_sends_him_away()
    {
        using var party = new Party();
        Client[] both = party.Start("Noor", "Lena");
        (Client noor, Client lena) = (both[0], both[1]);
        party.Servers.Game.Run(static call => call.Server.Lounges.Open(
            new LoungePlan(ChatType.CHAT_TYPE_PRIVATE, "Harbour Choir", "9876", ChatAttribute, CustomStage, Music, 30)));
        (int inviter, int follower) = (noor.UserId, lena.UserId);
        // Lena follows Noor, so that the invitation he posts to the timeline reaches hers.
        party.Servers.Game.Run(call => call.Store.Follows.Add(follower, inviter, isFavorite: false, now: 0));
        party.Walk(noor, """
            tap SNSMenu/Lounge
            tap LoungeView/Harbour Choir
            until InputPassword
            wait 20
            tap Pad/9
            tap Pad/8
            tap Pad/7
            tap Pad/6
            tap InputPassword/Confirm
            tap Header/Menu within 3000
            tap Lounge/Invite
            tap InviteLobby/Words
            type Come and sing!
            tap InviteLobby/ToTimeLine
            gone InviteLobby
            """);
        // She joins from the timeline, and the script has no step for a password: the invitation
        // has to let her into the locked lounge without one.
        party.Walk(lena, """
            tap SNSMenu/TimeLine
            tap @MAIN.TX_MAIN_SNSVIEW_ROOT_JOIN_LOUNGE
            until Tabs/Chat within 3000
            wait 60
            """);

        // Lena has to be in the lounge before this, as Noor picks her from its members.
        party.Walk(noor, """
            tap Header/Menu
            tap Lounge/Host
            tap Lena/MakeHost
            tap LobbyConfirmTransferHost/Ok
            gone MemberListView
            """);
        // Works only once she is the host. She opens the menu again to see the new password there
        // before she sends Noor away.
        party.Walk(lena, """
            tap Header/Menu
            tap Lounge/Password/Change
            until InputPassword
            wait 20
            tap Pad/1
            tap Pad/2
            tap Pad/3
            tap Pad/4
            tap InputPassword/Confirm
            gone InputPassword
            tap Header/Menu
            until Password/1234
            tap Lounge/Kick
            tap Noor/Kick
            tap LobbyConfirmMemberKick/Ok
            gone Noor/Kick
            """);
        // Noor has to confirm a message before he is back at the main menu.
        party.Walk(noor, """
            tap ButtonOk
            until SNSMenu/Lounge within 3000
            """);
        // Checks on the server that Noor is in no lounge, and that Lena's has her as host and the
        // new password.
        party.Servers.Game.Run(call =>
        {
            Assert.That(call.Server.Lounges.Of(inviter), Is.Null);
            Lounge lounge = call.Server.Lounges.Of(follower)!;
            Assert.That((lounge.HostId, lounge.Password), Is.EqualTo((follower, "1234")));
        });
    }

    [Test]
    public void Who_comes_back_to_a_lounge_that_has_closed_reads_so_before_he_is_led_home()
    {
        using var party = new Party();
        Client noor = party.Start("Noor")[0];
        // No lounge with this number has been opened in the test, so to the server it is one that
        // no longer exists.
        noor.Do(static () => KyLobbyUtility.MoveLobbyScene(ChatType.CHAT_TYPE_PRIVATE, 12_345, "Harbour Choir", hostUserId: 0));
        // The message has to be still there after 90, as the tap needs its button; he must not be
        // led home before he has read it.
        party.Walk(noor, """
            until @NETWORK.ERROR_CHATROOM_NOT_FOUND within 3000
            wait 90
            tap ButtonOk
            until SNSMenu/Lounge within 3000
            """);
    }

    [Test]
    public void Who_is_not_let_back_into_a_lounge_reads_why()
    {
        using var party = new Party();
        Client noor = party.Start("Noor")[0];
        party.EnterLounge(noor);
        long locked = 0;
        party.Servers.Game.Run(call => locked = call.Server.Lounges.Open(
            new LoungePlan(ChatType.CHAT_TYPE_PRIVATE, "Harbour Choir", "9876", ChatAttribute, CustomStage, Music, 30)).Id);
        // Goes back with an empty password to a lounge that has one, so the server has to refuse
        // him.
        noor.Do(locked, static id => KyLobbyUtility.ReEntryLobby(ChatType.CHAT_TYPE_PRIVATE, id, LobbyServer.ServerId, "").Subscribe());
        party.Walk(noor, """
            until @NETWORK.ERROR_CHATROOM_INCORRECT_PASSWORD
            wait 20
            tap ButtonOk
            until SNSMenu/Lounge within 3000
            """);
    }

    [Test]
    public void Nobody_waits_in_a_room_for_who_has_followed_an_invitation_into_a_lounge()
    {
        using var party = new Party();
        if (party.Start("Noor", "Lena") is not [var host, var guest]) throw new InvalidOperationException();
        party.Walk(host, "tap ButtonBattle\ntap CreateTeam\nuntil ArenaRoom/Noor\nwait 30");
        string number = host.Ask(static () => RoomScreens.Number);
        // The room's number, read from the host's screen, is typed by lines that RoomScreens.Type
        // adds to the script.
        party.Walk(guest, $"tap ButtonBattle\ntap JoinTeam\n{RoomScreens.Type(number)}\ntap RoomNumber/Enter\nuntil ArenaRoom/Lena");
        // The host has to see Lena first; otherwise the "gone" at the end could be met before she
        // ever appeared.
        party.Walk(host, "until ArenaRoom/Lena");
        long lounge = 0;
        party.Servers.Game.Run(call => lounge = call.Server.Lounges.Open(
            new LoungePlan(ChatType.CHAT_TYPE_PRIVATE, "Harbour Choir", "", ChatAttribute, CustomStage, Music, 30)).Id);
        // She goes straight to the lounge without leaving the room by its own button, which is the
        // case to be tested.
        guest.Do(lounge, static id => LoungeMenuManager.Instance.JoinCustomLounge(LobbyServer.ServerId, id, false, "Harbour Choir", 0));
        party.UntilAll([guest], static () => LoungeGame.IsThere, "Lena is in the lounge", 60);
        party.Walk(host, "gone ArenaRoom/Lena");
    }

    /// <summary>
    /// Counts custom lounges only, so rows of another type don't disturb the page sizes that the
    /// test expects.
    /// </summary>
    private static long[] Rooms() =>
        [.. List.DataSource.Where(static row => row.type == LoungeItem.Type.Custom).Select(static row => row.roomId)];

    private static void ChooseLockedLounge()
    {
        // Takes the first locked row that the list has loaded, so the list has to be filled before
        // this is called.
        LoungeItem locked = List.DataSource.Find(static row => row.passwordFlg)!;
        LoungeMenuManager.Instance.JoinCustomLounge(locked.serverId, locked.roomId, true, locked.roomName, 0);
    }
}
