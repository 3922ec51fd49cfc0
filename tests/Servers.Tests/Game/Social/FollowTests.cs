/*
 * Checks how follows and blocks between players change what they get from the server: lists,
 * counts, limits, posts and news. The tests sign players up as clients and send requests in turn,
 * so an assertion rests on the ties that the requests above it have made or ended. Where a test
 * needs a high count, many blocks or a card, it writes them straight into the server's state and
 * goes on from there by requests. NumbersOf reads both counts back as a client sees them.
 */
using message;
using packet;

namespace Servers.Tests;

public sealed class FollowTests : ServerFixture
{
    private static (int Follows, int Followers) NumbersOf(TestClient player)
    {
        structure.User user = player.Ask(new ReqUser { userId = player.UserId }).user!;
        return (user.followNum, user.followerNum);
    }

    [Test]
    public void A_follow_is_listed_on_both_sides_counts_once_and_ends()
    {
        using TestClient mira = Player("Mira"), noor = Player("Noor"), odo = Player("Odo");
        mira.Ask(new ReqFollow { userId = noor.UserId });
        // A repeated follow has to change nothing: Mira is expected to follow 2 below, not 3.
        mira.Ask(new ReqFollow { userId = noor.UserId });
        Pass(TimeSpan.FromSeconds(1));
        mira.Ask(new ReqFollow { userId = odo.UserId, favoriteFlg = true });
        noor.Ask(new ReqFollow { userId = mira.UserId });

        Assert.That((NumbersOf(mira), NumbersOf(noor)), Is.EqualTo(((2, 1), (1, 1))));
        ResGetFollowList follows = mira.Ask(new ReqGetFollowList { limit = 10_000 });
        Assert.That(follows.userFollowProfile.Select(static tie => (tie.profile!.name, tie.favoriteFlg)),
            Is.EqualTo(new[] { ("Odo", true), ("Noor", false) }));
        Assert.That(mira.Ask(new ReqGetFollowList { offset = 1, limit = 1 }).userFollowProfile.Single().profile!.name, Is.EqualTo("Noor"));
        Assert.That(mira.Ask(new ReqGetFollowerIdList()).followerUserId, Is.EqualTo(new[] { noor.UserId }));
        Assert.That(odo.Ask(new ReqGetFollowerList { limit = 30 }).profile.Single().userId, Is.EqualTo(mira.UserId));

        mira.Ask(new ReqChangeFavoriteFollow { userId = noor.UserId, favoriteFlg = true });
        Assert.That(mira.Ask(new ReqGetFriendDeck { followUserId = { noor.UserId } }).deckList.Single().isFollowFavorite);
        mira.Ask(new ReqRemoveFollow { userId = noor.UserId });
        // The second removal finds no tie and must not count down again. Mira keeps Odo (1) and
        // Noor as her follower (1); Noor still follows Mira (1) and has lost her one follower (0).
        mira.Ask(new ReqRemoveFollow { userId = noor.UserId });
        Assert.That((NumbersOf(mira), NumbersOf(noor)), Is.EqualTo(((1, 1), (1, 0))));
        AssertRefused(mira, new ReqChangeFavoriteFollow { userId = noor.UserId }, Result.ERROR_BAD_PARAMERTER);
        AssertRefused(mira, new ReqFollow { userId = mira.UserId }, Result.ERROR_BAD_PARAMERTER);
    }

    [Test]
    public void Nobody_follows_more_than_the_limit_which_grows_with_the_most_followers_ever()
    {
        using TestClient mira = Player("Mira"), noor = Player("Noor"), odo = Player("Odo");
        // Sets the number alone and makes no ties, so the refusal hangs on this count and not on
        // the length of a list.
        Grant(mira, static account => account.User.followNum = 50);
        AssertRefused(mira, new ReqFollow { userId = noor.UserId }, Result.ERROR_LIMITOVER);
        Grant(mira, static account => account.User.followerNum = 9);
        // Odo brings Mira's followers from 9 to 10 and then back to 9. The highlight has to report
        // the peak of 10, not the 9 that are left.
        odo.Ask(new ReqFollow { userId = mira.UserId });
        odo.Ask(new ReqRemoveFollow { userId = mira.UserId });
        mira.Ask(new ReqFollow { userId = noor.UserId });
        Assert.That(mira.Ask(new ReqGetHighlight()).maxFollowerNum, Is.EqualTo(10));
    }

    [Test]
    public void Who_is_blocked_does_not_reach_the_one_who_blocked()
    {
        using TestClient mira = Player("Mira"), rude = Player("Rude"), noor = Player("Noor");
        // Before the block Mira follows Noor and Rude, and both follow her. The block must end the
        // two ties with Rude, which leaves (1, 1).
        rude.Ask(new ReqFollow { userId = mira.UserId });
        noor.Ask(new ReqFollow { userId = rude.UserId });
        noor.Ask(new ReqFollow { userId = mira.UserId });
        mira.Ask(new ReqFollow { userId = noor.UserId });
        mira.Ask(new ReqFollow { userId = rude.UserId });
        long post = mira.Ask(new ReqTweet { message = "Good evening", hashTag = { 0 } }).tweetInfo!.id;
        long shared = noor.Ask(new ReqTweet { message = "Hello all" }).tweetInfo!.id;
        // Replies are for those who see the post, so Rude has to follow Noor before he can answer
        // hers.
        rude.Ask(new ReqFollow { userId = noor.UserId });
        rude.Ask(new ReqTweet { message = "Boo", tweetId = shared });
        int room = mira.Ask(new ReqCreateCustomRoom { heroId = StarterHero, regulationList = new(), stageId = 1 }).roomId;

        mira.Ask(new ReqBlock { userId = rude.UserId });
        Assert.That(NumbersOf(mira), Is.EqualTo((1, 1)), "the two follow each other no more");
        AssertRefused(rude, new ReqFollow { userId = mira.UserId }, Result.ERROR_NOT_PERMISSION);
        AssertRefused(rude, new ReqTweet { message = "Why?", tweetId = post }, Result.ERROR_TIMELINE_CANT_REPLY);
        // The code is a good one, but to Rude it is refused as invalid, while a code that nobody
        // has gives ERROR_FRIEND_INVITE_NOT_FOUND.
        string code = mira.Ask(new ReqLogin { userId = mira.UserId }).user!.friendCode;
        AssertRefused(rude, new ReqFriendInvite { friendCode = code }, Result.ERROR_FRIEND_INVITE_INVLID_CODE);
        Assert.That(rude.Ask(new ReqSearchUser { words = "mira" }).profile, Is.Empty);
        // Rude's reply to Noor's post is hidden from Mira as a reader and not deleted: Noor still
        // gets it.
        Assert.That(mira.Ask(new ReqGetTweet()).tweetInfo.SelectMany(static tweet => tweet.reply), Is.Empty);
        Assert.That(noor.Ask(new ReqGetTweet()).tweetInfo.SelectMany(static tweet => tweet.reply), Has.Exactly(1).Items);
        // Answers with those who have blocked the asker; ReqGetBlockList goes the other way and
        // lists whom the asker has blocked.
        Assert.That(rude.Ask(new ReqGetBlockedIdList()).blockedUserId, Is.EqualTo(new[] { mira.UserId }));
        Assert.That(mira.Ask(new ReqGetBlockList { limit = 30 }).profile.Single().name, Is.EqualTo("Rude"));
        Assert.That(room, Is.GreaterThan(0));

        mira.Ask(new ReqRemoveBlock { userId = rude.UserId });
        rude.Ask(new ReqFollow { userId = mira.UserId });
    }

    [Test]
    public void Blocks_have_a_limit()
    {
        using TestClient mira = Player("Mira"), noor = Player("Noor");
        int own = mira.UserId;
        // Writes 100 blocks of newly added accounts into the store, so the request below would
        // make the 101st.
        Servers.Game.Run(call =>
        {
            for (int i = 0; i < 100; i++)
                call.Store.Blocks.Add(own, call.Accounts.Add($"other {i}", new structure.User { name = $"Other {i}" }).Id, call.Now);
        });
        AssertRefused(mira, new ReqBlock { userId = noor.UserId }, Result.ERROR_LIMITOVER);
    }

    [Test]
    public void Followers_hear_for_some_days_of_a_card_that_has_broken_its_limit()
    {
        using TestClient mira = Player("Mira"), noor = Player("Noor"), odo = Player("Odo");
        noor.Ask(new ReqFollow { userId = mira.UserId });
        var card = new structure.CardInfo { cardId = 100001, exp = 5380, count = 2 };
        Grant(mira, account => account.Cards.Put(card));
        // Differs from the card just granted in limitBreak alone, so the news comes from the
        // broken limit and not from a gain in exp.
        mira.Ask(new ReqReinforceCard { from = card, to = new() { cardId = card.cardId, exp = card.exp, count = 2, limitBreak = 1 } });

        structure.FriendInformation news = noor.Ask(new ReqGetHighlight()).friendInformation.Single();
        Assert.That((news.type, news.user!.name, news.cardId, news.cardLevel > 1),
            Is.EqualTo((structure.FriendInformation.Type.CardReinforce, "Mira", card.cardId, true)));
        Assert.That(odo.Ask(new ReqGetHighlight()).friendInformation, Is.Empty);
        noor.Ask(new ReqBlock { userId = mira.UserId });
        Assert.That(noor.Ask(new ReqGetHighlight()).friendInformation, Is.Empty);
        noor.Ask(new ReqRemoveBlock { userId = mira.UserId });
        Pass(TimeSpan.FromDays(4));
        using TestClient later = Connect(noor.Sno);
        later.Authenticate();
        Assert.That(later.LogIn().Ask(new ReqGetHighlight()).friendInformation, Is.Empty);
    }
}
