/*
 * Plays friendship through the screens of two whole games, with scripts of taps, typing and waits,
 * and compares what the screens show with the client's own data and the servers' store. The tests
 * cover following and blocking, a card that is opened again from elsewhere, friend codes, and
 * lists that change while they are read. The last one needs many people, so AddPerson and AddFan
 * put them straight into the store, and ReadToTheEnd scrolls through the list in front. Later
 * walks go on from the screen where the same client's last one ended.
 */
using Main;
using Main.CacheData;
using Main.Community;
using Main.Windows;
using message;
using Network.WebSocket;

namespace Servers.Tests.Clients;

/// <summary>Two whole games: their players find and follow each other, write, and part. Each sees it on its own screens.</summary>
public sealed class FriendScreenTests
{
    [Test]
    public void Two_players_find_and_follow_each_other_write_and_part()
    {
        using var party = new Party();
        Client[] clients = party.Start("Mira", "Noor");
        (Client mira, Client noor) = (clients[0], clients[1]);

        // The first name typed is two full-width spaces, which must count as empty. Two Backspaces
        // remove them before "noo" is typed, which has to find Noor by a part of the name in
        // another case.
        party.Walk(mira, """
            tap SNSMenu/Community
            tap CommunityPanel/Find
            tap SearchUserView/Board/Name
            type 　　
            tap SearchUserView/Search
            until @MAIN.TX_PROFILE_ERROR_NAME_EMPTY
            wait 15
            tap ButtonOk
            wait 15
            tap SearchUserView/Board/Name
            key Backspace
            key Backspace
            type noo
            tap SearchUserView/Search
            tap Noor/Follow
            until FollowWindow/Noor
            wait 20
            tap FollowWindow/Deed
            gone FollowWindow
            wait 30
            """);
        // The number in the user's record and the set of followed ids are kept apart, so both are
        // checked; each must be 1.
        Assert.That(mira.Ask(static () => (ObservableUserData.User!.followNum, ObservableUserData.FollowId.Count())), Is.EqualTo((1, 1)));

        // The other one finds a new follower, and follows back.
        party.Walk(noor, """
            tap SNSMenu/Community
            tap CommunityPanel/Followers
            until FollowerListView/Mira
            wait 20
            tap Mira/Follow
            until FollowWindow/Mira
            wait 20
            tap FollowWindow/Deed
            gone FollowWindow
            until Mira/Mutual
            tap CloseAll
            wait 45
            tap SNSMenu/TimeLine
            tap FollowPanel/Post
            until TweetInput
            wait 15
            tap TweetInput/Words
            type Who is up for a battle? <size=900>{0}
            tap TweetInput/Post
            until TimeLineView/Who is up for a battle? <size=900>{0}
            """);

        // A web page can lead to a player's card as well.
        mira.Do(noor.UserId, static id =>
            MainControl.Instance.SimpleHtmlWindow.LoadHtmlText($"<a href='ShowUserProfile?userid={id}'>Meet Noor</a>", transBg: false));
        // Starts on the page just loaded. The link has to open Noor's card and close the page, and
        // the card is then closed unused.
        party.Walk(mira, """
            until Meet Noor
            wait 40
            tap Meet Noor
            until FollowWindow/Noor
            gone Meet Noor
            wait 20
            tap FollowWindow/Close
            gone FollowWindow
            """);
        // Waits for exactly the text that Noor typed: tag and {0} must arrive as plain characters,
        // neither applied nor filled in. After the block the same post must be gone from the
        // timeline.
        party.Walk(mira, """
            tap CloseAll
            wait 45
            tap SNSMenu/TimeLine
            until TimeLineView/Who is up for a battle? <size=900>{0}
            wait 20
            tap Post/Head/Card
            until FollowWindow/Noor
            wait 20
            tap FollowWindow/Menu
            wait 20
            tap FollowWindow/Block
            wait 45
            tap FollowWindow/Close
            gone FollowWindow
            tap ButtonClose
            wait 45
            tap SNSMenu/TimeLine
            gone TimeLineView/Who is up for a battle? <size=900>{0}
            """);
        // The block was made on the card and must have reached the client's own set.
        Assert.That(mira.Ask(static () => ObservableUserData.BlockId.Count()), Is.EqualTo(1));
        // Blocking also ends the follow made above, so both counts fall from 1 to 0.
        Assert.That(mira.Ask(static () => (ObservableUserData.User!.followNum, ObservableUserData.FollowId.Count())), Is.EqualTo((0, 0)));

        // Who is blocked follows no more, and cannot begin again.
        party.Walk(noor, """
            tap ButtonClose
            wait 45
            tap SNSMenu/Community
            tap CommunityPanel/Find
            tap SearchUserView/Board/Name
            type Mira
            tap SearchUserView/Search
            until @MAIN.TX_SEARCH_PLAYER_MSG_01
            wait 15
            tap ButtonOk
            """);
        (int own, int other) = (noor.UserId, mira.UserId);
        // Asked from Noor's side: her follow of Mira, made earlier in this test, must be gone from
        // the store, and the search for Mira just now ended in a message instead of a row.
        party.Servers.Game.Run(call => Assert.That(call.Store.Follows.Has(own, other), Is.False));
    }

    [Test]
    public void A_card_that_comes_back_knows_what_was_done_on_the_way()
    {
        using var party = new Party();
        Client[] clients = party.Start("Mira", "Noor");
        (Client mira, int master) = (clients[0], clients[1].UserId);
        party.Servers.Game.Run(call => GuildScreenTests.Found(call, master));
        // Noor's card is opened twice, one above the other: from the search, then through the
        // guild's member list. The follow is made on the upper one, and the lower one must show it
        // when it comes back. The favourite is then set on the lower card, which is left for the
        // guild once more.
        party.Walk(mira, """
            tap SNSMenu/Community
            tap CommunityPanel/Find
            tap SearchUserView/Board/Name
            type Noor
            tap SearchUserView/Search
            tap Noor/Follow
            until FollowWindow/Noor
            wait 20
            tap FollowWindow/HC
            until GuildTopView/Harbour Choir
            wait 20
            tap MemberList/Noor
            until FollowWindow/Noor
            wait 20
            tap FollowWindow/Deed
            gone FollowWindow
            wait 30
            tap ButtonClose
            until FollowWindow/@MAIN.TX_FOLLOW_DIALOG_FOLLOWED
            wait 20
            tap FollowWindow/Favorite
            wait 45
            tap FollowWindow/HC
            until GuildTopView/Harbour Choir
            wait 20
            tap ButtonClose
            until FollowWindow/Noor
            wait 20
            """);
        // Read after the second return from the guild: a card filled again from old data would
        // have lost the mark.
        Assert.That(mira.Ask(static () => WindowsManager.Instance.Get<FollowWindow>()!.tglFavorite.IsOn), Is.True);
        party.Walk(mira, "tap FollowWindow/Close\ngone FollowWindow\nwait 20");
        // The row in the search result was drawn before the follow, and must show it too.
        Assert.That(mira.Ask(static () => Screens.SearchUser.profileList.GetVisibleComponents()[0].tglFollow!.IsOn), Is.True);
        // Two cards and one follow: a count of 2 would mean that it was added once for each card.
        Assert.That(mira.Ask(static () => ObservableUserData.User!.followNum), Is.EqualTo(1));
    }

    [Test]
    public void Who_enters_a_friend_code_is_in_the_others_list()
    {
        using var party = new Party();
        Client[] clients = party.Start("Mira", "Noor");
        (Client mira, Client noor) = (clients[0], clients[1]);
        // Mira opens her list while nobody is in it, so a list merely kept from then would lack
        // Noor later.
        party.Walk(mira, "tap SNSMenu/Community\ntap CommunityPanel/Follows\nuntil FollowListView\nwait 30\ntap ButtonClose\nwait 1900");
        // Mira's code is asked for while the script is being put together, so the walk types the
        // finished text.
        party.Walk(noor, $"""
            tap SNSMenu/Community
            tap CommunityPanel/Invite
            tap FriendInviteView/Typed
            type {mira.Ask(static () => ObservableUserData.User!.friendCode)}
            key Escape
            wait 10
            tap FriendInviteView/Submit
            until @MAIN.TX_COMMUNITY_FRIEND_INVITE_RECV
            """);
        // Mira has done nothing herself: Noor is in her list through the code alone. The same
        // button that follows a stranger ends the follow here.
        party.Walk(mira, """
            tap CommunityPanel/Follows
            until FollowListView/Noor
            wait 20
            tap Noor/Follow
            until FollowWindow/Noor
            wait 20
            tap FollowWindow/Deed
            gone FollowWindow
            """);
        // Zero shows that the follow made by the code can be ended like any other.
        Assert.That(mira.Ask(static () => ObservableUserData.User!.followNum), Is.Zero);
    }

    [Test]
    public void Lists_that_change_while_they_are_read_name_everybody_once()
    {
        using var party = new Party();
        Client mira = party.Start("Mira")[0];
        int own = mira.UserId;
        // What the lists must hold in the end. Both are filled inside the servers' call below.
        List<int> fans = [], blocked = [];
        party.Servers.Game.Run(call =>
        {
            // 70 of each, more than come at once, so that further rows are fetched while the list
            // changes.
            for (int i = 0; i < 70; i++)
            {
                fans.Add(AddFan(call, own));
                blocked.Add(AddPerson(call, "Pest"));
                call.Store.Blocks.Add(own, blocked[^1], call.Now);
            }
        });

        party.Walk(mira, "tap SNSMenu/Community\ntap CommunityPanel/Followers\nuntil FollowerListView/Fan\nwait 20");
        // This fan comes while the list is open and is left out of the expected ids on purpose.
        // The 70 from before must each appear once, although a newcomer can move the rows that are
        // still to be fetched.
        party.Servers.Game.Run(call => AddFan(call, own));
        Assert.That(ReadToTheEnd(party, mira), Is.EquivalentTo(fans));

        mira.Do(static () => ObservableUserData.BlockId.Clear());
        party.Walk(mira, "tap ButtonClose\nwait 30\ntap CommunityPanel/Blocks\nuntil BlockListView/Pest\nwait 20");
        // Now one goes instead of coming. The removed id stays among those expected, as its row
        // was read before, and the gap must not make the reading skip anybody.
        mira.Do(blocked[^1], static id =>
            ObservableSocket.Request(new ReqRemoveBlock { userId = id }).Subscribe(_ => ObservableUserData.BlockId.Remove(id)));
        Assert.That(ReadToTheEnd(party, mira), Is.EquivalentTo(blocked));
    }

    private static Main.Sns.SNSViewControl Screens => MainControl.Instance.SNSViewControl;
    /// <summary>
    /// Lets ReadToTheEnd serve both lists: the block list while it is visible, otherwise the
    /// followers.
    /// </summary>
    private static ProfileList PeopleInFront => Screens.BlockList.IsVisible ? Screens.BlockList.profileList : Screens.Follower.profileList;

    /// <summary>
    /// A new Guid as the key keeps the accounts apart, so 70 people can share one name.
    /// </summary>
    internal static int AddPerson(Game.Call call, string name) =>
        call.Accounts.Add(Guid.NewGuid().ToString(), new structure.User { name = name }).Id;

    private static int AddFan(Game.Call call, int followed)
    {
        int fan = AddPerson(call, "Fan");
        // The one who follows comes first, then the one followed.
        call.Store.Follows.Add(fan, followed, isFavorite: false, call.Now);
        return fan;
    }

    private static int[] ReadToTheEnd(Party party, Client client)
    {
        // Four pulls have to reach the end of 70 rows; longer lists need more.
        for (int pull = 0; pull < 4; pull++)
        {
            // Position 0 is the bottom, where the list asks for its next rows. The steps after it
            // give the answer time to arrive, and the next pull starts from the longer list.
            client.Do(static () => PeopleInFront.ScrollView!.VerticalNormalizedPosition = 0);
            party.Step(30);
        }
        // Reads the rows behind the list and not the visible ones, which are only a few of them. A
        // row that came twice stays twice, and so fails the comparison.
        return client.Ask(static () => PeopleInFront.DataSource.Select(static row => row.user.userId).ToArray());
    }
}
