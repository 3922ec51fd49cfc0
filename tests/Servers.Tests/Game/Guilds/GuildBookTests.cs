/*
 * Checks how guilds are founded and found, and what their time line shows to whom. The fixture
 * supplies a guild, Harbour Choir, with Master as a member, and Joiner adds further ones. The
 * tests on the time line move the clock by hand between posts and arrivals. They cover paging, the
 * posts of blocked members and replies, and what of these the home page reports as news.
 */
using message;
using packet;
using structure;
using static packet.Result;

namespace Servers.Tests.Guilds;

/// <summary>Founding, finding, and the time line.</summary>
public sealed class GuildBookTests : GuildFixture
{
    [Test]
    public void A_guild_needs_a_name_of_its_own_and_texts_that_may_be_shown()
    {
        TestClient player = Player("Noor");
        // Starts from a guild that would be accepted and changes one thing, so that the refusal is
        // due to that change.
        void Refused(Result code, Action<Guild> change)
        {
            var guild = new Guild { name = "Kite Flyers", shortName = "KF", iconId = 2, joinType = Guild.JoinType.FREE };
            change(guild);
            AssertRefused(player, new ReqCreateGuild { guild = guild }, code);
        }
        // Differs from the fixture's guild in the case of its letters alone, so names are compared
        // without regard to case.
        Refused(ERROR_GUILD_DUPLICATE_GUILD_NAME, static guild => guild.name = "harbour CHOIR");
        // Nothing but blanks, one of them the wide ideographic space: it counts as no name.
        Refused(ERROR_INVALID_NAME, static guild => guild.name = " \u3000 ");
        Refused(ERROR_BAD_PARAMERTER, static guild => guild.shortName = "");
        Refused(ERROR_BAD_PARAMERTER, static guild => guild.name = new string('x', 21));
        Refused(ERROR_BAD_PARAMERTER, static guild => guild.name = "Kite\nFlyers");
        // Holds a zero-width space, which a reader would not see.
        Refused(ERROR_BAD_PARAMERTER, static guild => guild.notice = "a\u200Bb");
        Refused(ERROR_BAD_PARAMERTER, static guild => guild.iconId = 9999);
        Refused(ERROR_BAD_PARAMERTER, static guild => guild.joinRank = 99);
        string banned = "";
        Servers.Game.Run(call => banned = call.Tables.BannedWords.recordList[0].word);
        Refused(ERROR_INVALID_NAME, guild => guild.name = banned);

        // The same name as in the refused tries, so those have left no guild behind that would
        // hold it.
        Guild founded = player.Ask(new ReqCreateGuild
        {
            guild = new Guild { name = "Kite Flyers", shortName = "KF", iconId = 2, description = $"We\nare {banned} good", memberCapacity = 9999, guildId = 1 },
        }).guild!;
        // The id and the capacity sent by the client are not taken: the guild gets the next id and
        // room for 100. Without a join type it asks for approval.
        Assert.That((founded.guildId, founded.joinType, founded.memberCapacity), Is.EqualTo((GuildId + 1, Guild.JoinType.APPROVAL, 100)));
        // A description is mended where a name would be refused: the line break and the blanks are
        // gone, and the banned word has become a star.
        Assert.That(founded.description, Is.EqualTo("Weare*good"));
        Assert.That((founded.isMainGuild, founded.joinStatus, founded.members.Single().name),
            Is.EqualTo((true, Guild.JoinStatus.JOINED, "Noor")));
    }

    [Test]
    public void A_search_finds_any_part_of_a_name_and_puts_the_closest_first()
    {
        string[] names = ["Choirmasters", "The Choir", "Kite Flyers", "風箏同好會"];
        for (int i = 0; i < names.Length; i++) Found(Player($"Founder{i}"), names[i]);
        TestClient player = Player("Noor");
        // The order is not that of founding, as Choirmasters is older than The Choir: names that
        // hold the text as a whole word come before the one that merely begins with it.
        Assert.That(Search("CHOIR"), Is.EqualTo(new[] { "Harbour Choir", "The Choir", "Choirmasters" }));
        Assert.That(Search("同好"), Is.EqualTo(new[] { "風箏同好會" }));
        // The percent sign is a plain character here and not SQL's wildcard, which would match
        // each name.
        Assert.That(Search("%"), Is.Empty);
        // A blank text lists all five guilds, the four founded here and the fixture's.
        Assert.That(Search(" "), Has.Length.EqualTo(5));
        Master.Ask(Edition(Guild.JoinType.STOP));
        // Once the fixture's guild takes nobody in, it is no longer recommended, and four of the
        // five remain.
        Assert.That(player.Ask(new ReqGetRecommendGuild()).guildList, Has.Count.EqualTo(4));

        string[] Search(string text) =>
            [.. player.Ask(new ReqSearchGuild { searchStr = text }).guildList.Select(static guild => guild.name)];
    }

    [Test]
    public void The_time_line_pages_backwards_and_tells_each_arrival_with_its_first_page()
    {
        for (int i = 1; i <= 45; i++)
        {
            // The clock moves before the arrival and again before the post, so that the two do not
            // share one time. Crew10 thus comes between posts 9 and 10.
            Clock.Now += TimeSpan.FromSeconds(10);
            if (i % 10 == 0) Joiner($"Crew{i}");
            Clock.Now += TimeSpan.FromSeconds(10);
            Master.Ask(new ReqGuildTweet { guildId = GuildId, message = $"{i}" });
        }
        List<string> posts = [], arrivals = [];
        // Offset 0 asks for the newest page. Within a page the oldest post comes first, so its seq
        // leads to the page before, and each page goes in front of those already read. The 45
        // posts come as 26 to 45, 6 to 25 and 1 to 5, and the short page ends the loop.
        for (long offset = 0; ;)
        {
            ResGetGuildTweet page = Master.Ask(new ReqGetGuildTweet { guildId = GuildId, offsetId = offset });
            posts.InsertRange(0, page.tweetInfo.Select(static post => post.message));
            arrivals.InsertRange(0, page.userJoinInfo.Select(static arrival => arrival.name));
            if (page.tweetInfo.Count < 20) break;
            offset = page.tweetInfo[0].seq;
        }
        Assert.That(posts, Is.EqualTo(Enumerable.Range(1, 45).Select(static i => $"{i}")));
        // Each arrival is told exactly once, although three pages were read; one told on two pages
        // would stand here twice.
        Assert.That(arrivals, Is.EqualTo(new[] { "Crew10", "Crew20", "Crew30", "Crew40" }));
    }

    [Test]
    public void Who_blocks_a_member_still_reads_what_was_written_before_his_many_posts()
    {
        TestClient member = Joiner("Noor");
        Master.Ask(new ReqGuildTweet { guildId = GuildId, message = "Welcome" });
        // Twenty posts fill a whole page. If blocked posts were taken out after the page was cut,
        // it would be empty; they must be left out before, so that "Welcome" moves up.
        for (int i = 0; i < 20; i++)
        {
            Clock.Now += TimeSpan.FromSeconds(10);
            member.Ask(new ReqGuildTweet { guildId = GuildId, message = "La la la" });
        }
        Master.Ask(new ReqBlock { userId = member.UserId });
        Assert.That(Master.Ask(new ReqGetGuildTweet { guildId = GuildId }).tweetInfo.Single().message, Is.EqualTo("Welcome"));
    }

    [Test]
    public void A_reply_comes_back_with_its_post_and_the_home_hears_of_it()
    {
        TestClient member = Joiner("Noor");
        Master.Ask(new ReqGuildTweet { guildId = GuildId, message = "Rehearsal at nine" });
        long post = Master.Ask(new ReqGuildTweet { guildId = GuildId, message = "Or ten" }).tweetInfo!.seq;
        Clock.Now += TimeSpan.FromSeconds(60);
        // The answer to a reply is the post with its replies inside, hence the message "Or ten"
        // and not "Ten!".
        GuildTweetInfo answered = member.Ask(new ReqGuildTweet { guildId = GuildId, message = "Ten!", tweetId = post }).tweetInfo!;
        Assert.That((answered.message, answered.reply.Single().message, answered.reply[0].name), Is.EqualTo(("Or ten", "Ten!", "Noor")));
        // A reply cannot be replied to, even by its own number.
        AssertRefused(member, new ReqGuildTweet { guildId = GuildId, message = "No", tweetId = answered.reply[0].replySeq },
            ERROR_TIMELINE_CANT_REPLY);
        AssertRefused(member, new ReqGuildTweet { guildId = GuildId, message = " " }, ERROR_BAD_PARAMERTER);

        // 49 more replies make 50 with the first. The next is refused, also to the author of the
        // post.
        for (int i = 1; i < 50; i++) member.Ask(new ReqGuildTweet { guildId = GuildId, message = "Ten!", tweetId = post });
        AssertRefused(
            Master, new ReqGuildTweet { guildId = GuildId, message = "Enough", tweetId = post }, ERROR_TIMELINE_CANT_REPLY_ANYMORE);

        GuildTweetInfo news = Master.Ask(new ReqGetHighlight()).guildTweetInfo.Single();
        // Of 50 replies the news holds one. The loop did not move the clock, so its date equals
        // that of the first reply.
        Assert.That((news.seq, news.reply.Single().date), Is.EqualTo((post, answered.reply[0].date)));
        Master.Ask(new ReqBlock { userId = member.UserId });
        Assert.That(Master.Ask(new ReqGetHighlight()).guildTweetInfo.Single().reply, Is.Empty, "what the time line leaves out is no news");
        // The member has written replies but no post, and his own replies are no news to him.
        Assert.That(member.Ask(new ReqGetHighlight()).guildTweetInfo, Is.Empty);
    }
}
