/*
 * Checks what reaches a player's timeline: whose posts come on a page and in what order, which
 * texts are refused, who may reply and how often, and how long an invitation to a room is shown.
 * Follows are made first, since they decide whose posts a reader gets and whether he may reply.
 * Where order counts, the messages are running numbers, so the expected pages can be worked out
 * from the loop that wrote them.
 */
using message;
using packet;

namespace Servers.Tests;

public sealed class PostTests : ServerFixture
{
    private static IEnumerable<string> MessagesOf(ResGetTweet page) => page.tweetInfo.Select(static tweet => tweet.message);

    [Test]
    public void A_page_has_the_latest_posts_of_those_one_follows_and_the_next_one_goes_on_there()
    {
        using TestClient reader = Player("Reader"), noor = Player("Noor"), odo = Player("Odo"), stranger = Player("Stranger");
        reader.Ask(new ReqFollow { userId = noor.UserId });
        reader.Ask(new ReqFollow { userId = odo.UserId, favoriteFlg = true });
        // Every third post is Odo's (0, 3, up to 27), the other twenty are Noor's, and every fifth
        // has tag 3 (0, 5, up to 25). The filters below must pick out just these.
        for (int i = 0; i < 30; i++) (i % 3 == 0 ? odo : noor).Ask(new ReqTweet { message = $"{i}", hashTag = { i % 5 == 0 ? 3 : 0 } });
        stranger.Ask(new ReqTweet { message = "unseen" });
        reader.Ask(new ReqTweet { message = "own" });

        ResGetTweet first = reader.Ask(new ReqGetTweet());
        // Newest first: "own" and then 29 down to 11 make the page of 20.
        Assert.That(MessagesOf(first), Is.EqualTo(Enumerable.Range(0, 30).Reverse().Select(static i => $"{i}").Prepend("own").Take(20)));
        // The next page goes on from the lowest id of the last one, here that of "11". That post
        // does not come again, and the eleven from 10 down to 0 follow.
        ResGetTweet next = reader.Ask(new ReqGetTweet { offsetId = first.tweetInfo.Min(static tweet => tweet.id) });
        Assert.That(MessagesOf(next), Is.EqualTo(Enumerable.Range(0, 11).Reverse().Select(static i => $"{i}")));
        Assert.That(MessagesOf(reader.Ask(new ReqGetTweet { hashTag = 3 })), Is.EqualTo(new[] { "25", "20", "15", "10", "5", "0" }));
        Assert.That(MessagesOf(reader.Ask(new ReqGetTweet { filterOption = ReqGetTweet.FilterOption.Myself })),
            Is.EqualTo(new[] { "own" }));
        Assert.That(
            MessagesOf(reader.Ask(new ReqGetTweet { filterOption = ReqGetTweet.FilterOption.FavoriteFollow })),
            Is.EqualTo(Enumerable.Range(0, 10).Reverse().Select(static i => $"{i * 3}")));
        Assert.That(reader.Ask(new ReqGetHighlight()).tweetInfo[0].message, Is.EqualTo("own"));
    }

    /// <summary>
    /// A blank text counts as empty, and a zero-width space spoils a text even between visible
    /// letters.
    /// </summary>
    [TestCase("", Result.ERROR_BAD_PARAMERTER, TestName = "An_empty_text")]
    [TestCase(" \n ", Result.ERROR_BAD_PARAMERTER, TestName = "A_blank_text")]
    [TestCase("a\u200Bb", Result.ERROR_BAD_PARAMERTER, TestName = "An_invisible_character")]
    public void These_posts_are_refused(string text, Result code)
    {
        using TestClient player = Player();
        AssertRefused(player, new ReqTweet { message = text }, code);
        AssertRefused(player, new ReqTweet { message = new string('a', 141) }, Result.ERROR_BAD_PARAMERTER);
        // Tag 9 is refused on a plain post, though a post about a stage may carry it.
        AssertRefused(player, new ReqTweet { message = "Stage", hashTag = { 9 } }, Result.ERROR_BAD_PARAMERTER);
    }

    [Test]
    public void Replies_are_for_those_who_see_the_post_and_a_thread_has_an_end()
    {
        using TestClient author = Player("Author"), follower = Player("Follower"), stranger = Player("Stranger");
        follower.Ask(new ReqFollow { userId = author.UserId });
        long post = author.Ask(new ReqTweet { message = "Who is there?" }).tweetInfo!.id;
        AssertRefused(stranger, new ReqTweet { message = "Me", tweetId = post }, Result.ERROR_TIMELINE_CANT_REPLY);
        // A reply is answered with the post it belongs to, so the id is the post's, and the reply
        // has to be taken from its list.
        structure.TweetInfo answered = follower.Ask(new ReqTweet { message = "0", tweetId = post }).tweetInfo!;
        Assert.That((answered.id, answered.reply.Single().message), Is.EqualTo((post, "0")));
        AssertRefused(author, new ReqTweet { message = "To a reply", tweetId = answered.reply[0].id }, Result.ERROR_TIMELINE_CANT_REPLY);
        // With "0" from the follower this makes 50 replies; the 51st is refused with a code of its
        // own.
        for (int i = 1; i < 50; i++) author.Ask(new ReqTweet { message = $"{i}", tweetId = post });
        AssertRefused(author, new ReqTweet { message = "50", tweetId = post }, Result.ERROR_TIMELINE_CANT_REPLY_ANYMORE);
        Assert.That(
            follower.Ask(new ReqGetTweet()).tweetInfo.Single().reply.Select(static reply => reply.message),
            Is.EqualTo(Enumerable.Range(0, 50).Select(static i => $"{i}")));
    }

    [Test]
    public void A_room_invites_the_followers_of_who_is_in_it_for_as_long_as_it_is_open()
    {
        using TestClient host = Player("Host"), follower = Player("Follower"), stranger = Player("Stranger");
        follower.Ask(new ReqFollow { userId = host.UserId });
        int room = host.Ask(new ReqCreateCustomRoom { heroId = StarterHero, regulationList = new(), stageId = 1 }).roomId;
        AssertRefused(stranger, new ReqInviteCustomRoom { roomId = room, message = "Come!" }, Result.ERROR_MATCHING_ROOM_NOT_PERMITTED);
        host.Ask(new ReqInviteCustomRoom { roomId = room, message = "Come and play!" });

        structure.RoomInfo invitation = follower.Ask(new ReqGetTweet()).customRoom.Single();
        Assert.That((invitation.roomId, invitation.userName, invitation.userMessage), Is.EqualTo((room, "Host", "Come and play!")));
        Assert.That(follower.Ask(new ReqGetHighlight()).customRoom, Has.Exactly(1).Items);
        Assert.That(stranger.Ask(new ReqGetTweet()).customRoom, Is.Empty);
        // The host is the only one in the room, so it ends with him, and the invitation ends with
        // it.
        host.Ask(new ReqLeaveCustomRoom { roomId = room });
        Assert.That(follower.Ask(new ReqGetTweet()).customRoom, Is.Empty);
    }
}
