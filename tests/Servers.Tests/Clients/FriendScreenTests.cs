using Main;
using Main.CacheData;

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

        party.Walk(mira, """
            tap SNSMenu/Community
            tap CommunityPanel/Find
            tap SearchUserView/Board/Name
            type noo
            tap SearchUserView/Search
            tap Noor/Follow
            until FollowWindow/Noor
            wait 20
            tap FollowWindow/Deed
            gone FollowWindow
            wait 30
            """);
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
        Assert.That(mira.Ask(static () => ObservableUserData.BlockId.Count()), Is.EqualTo(1));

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
        party.Servers.Game.Run(call => Assert.That(call.Store.Follows.Has(own, other), Is.False));
    }
}
