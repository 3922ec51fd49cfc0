/*
 * Asks the server for guild actions as a master, member, applicant, expelled player and outsider,
 * and compares the answers. The set-up of the base class founds the guild first, then Gather
 * brings one player into each of the other roles. The tests pick players by role name and, after a
 * row of refusals, read the guild again to show that nothing was changed on the way.
 */
using message;
using packet;
using Protocol;
using structure;
using static packet.Result;

namespace Servers.Tests.Guilds;

/// <summary>What each role may do in a guild, asked of the server without any screen in between.</summary>
public sealed class GuildRightTests : GuildFixture
{
    /// <summary>
    /// These are constants because attribute arguments such as those of TestCase must be; they
    /// serve as keys of _players too.
    /// </summary>
    private const string Leader = "master", Member = "member", Applicant = "applicant", Expelled = "expelled", Outsider = "outsider";

    /// <summary>
    /// Filled anew by Gather before each test, so that a role changed by one test does not reach
    /// the next.
    /// </summary>
    private Dictionary<string, TestClient> _players = null!;

    /// <summary>
    /// NUnit runs the set-up of a base class before that of the derived one, so Master and GuildId
    /// exist here. The order below makes the roles: Noor and Odo join while the guild is FREE, Odo
    /// is expelled, and only then is approval demanded, which leaves Quirin waiting. With approval
    /// set earlier, Noor and Odo would be mere applicants. The guild ends with two members, Mira
    /// and Noor, and one request.
    /// </summary>
    [SetUp]
    public void Gather()
    {
        _players = new() { [Leader] = Master, [Member] = Joiner("Noor"), [Expelled] = Joiner("Odo"), [Outsider] = Player("Pim") };
        Master.Ask(new ReqForceLeaveGuild { guildId = GuildId, userId = _players[Expelled].UserId });
        Master.Ask(Edition(Guild.JoinType.APPROVAL));
        _players[Applicant] = Joiner("Quirin");
    }

    /// <summary>Nobody but the master, and he is told by another code than those who are not in the guild.</summary>
    [TestCase(Member, ERROR_NOT_PERMISSION)]
    [TestCase(Applicant, ERROR_GUILD_NOT_JOIN)]
    [TestCase(Expelled, ERROR_GUILD_ALREADY_FORCE_LEAVE)]
    [TestCase(Outsider, ERROR_GUILD_NOT_JOIN)]
    public void The_masters_work_is_his_alone(string role, Result refusal)
    {
        (int applicant, int member) = (_players[Applicant].UserId, _players[Member].UserId);
        // The requests name a real applicant and a real member, so each is refused for who sends
        // it and not for a wrong target. In the last one the sender tries to make himself master.
        foreach (IMessage<Rpc> request in new IMessage<Rpc>[]
        {
            Edition(),
            new ReqCloseGuild { guildId = GuildId },
            new ReqGetGuildJoinRequest { guildId = GuildId },
            new ReqGuildJoinRequestApprove { guildId = GuildId, userId = applicant },
            new ReqGuildJoinRequestCancel { guildId = GuildId, userId = applicant },
            new ReqForceLeaveGuild { guildId = GuildId, userId = member },
            new ReqGuildMasterMigration { guildId = GuildId, toGuildMasterId = _players[role].UserId },
        }) AssertRefused(_players[role], request, refusal);
        // Two members, a request still waiting and the same master prove that none of the refused
        // requests took effect before its refusal.
        Guild guild = Info(Master, GuildId);
        Assert.That((guild.members.Count, guild.isQueueRequest, guild.guildMaster!.userId), Is.EqualTo((2, true, Master.UserId)));
    }

    [TestCase(Applicant, ERROR_GUILD_NOT_JOIN)]
    [TestCase(Expelled, ERROR_GUILD_ALREADY_FORCE_LEAVE)]
    [TestCase(Outsider, ERROR_GUILD_NOT_JOIN)]
    public void Only_members_write_and_read_in_a_guild(string role, Result refusal)
    {
        // A real post is needed for the second request below, or the reply could fail because
        // there is nothing to reply to.
        long post = _players[Member].Ask(new ReqGuildTweet { guildId = GuildId, message = "Ahoy" }).tweetInfo!.seq;
        foreach (IMessage<Rpc> request in new IMessage<Rpc>[]
        {
            new ReqGuildTweet { guildId = GuildId, message = "Let me in" },
            new ReqGuildTweet { guildId = GuildId, message = "Let me in", tweetId = post },
            new ReqGetGuildTweet { guildId = GuildId },
            new ReqSetGuildUserMessage { guildId = GuildId, guildUserMessage = "Hello" },
            new ReqSetMainGuild { guildId = GuildId },
            new ReqLeaveGuild { guildId = GuildId },
        }) AssertRefused(_players[role], request, refusal);
        // Single() fails if a refused post was stored, and the empty reply list shows that the
        // refused answer was not kept either.
        Assert.That(Master.Ask(new ReqGetGuildTweet { guildId = GuildId }).tweetInfo.Single().reply, Is.Empty);
    }

    [Test]
    public void A_post_of_another_guild_takes_no_reply()
    {
        long post = Master.Ask(new ReqGuildTweet { guildId = GuildId, message = "Ahoy" }).tweetInfo!.seq;
        // The outsider founds a guild of his own so that he may write there; what remains wrong is
        // that the post he answers belongs to the first guild.
        int other = Found(_players[Outsider], "Kite Flyers").guildId;
        AssertRefused(_players[Outsider], new ReqGuildTweet { guildId = other, message = "Heard you", tweetId = post },
            ERROR_TIMELINE_CANT_REPLY);
    }

    /// <summary>What a guild keeps to itself: hidden members, comments, who waits to be let in.</summary>
    [Test]
    public void A_guild_shows_each_role_what_it_may_see()
    {
        _players[Member].Ask(new ReqSetGuildUserMessage { guildId = GuildId, guildUserMessage = "On the mast" });
        // Each role reads the same guild. The head count of 2 is the same for the five, the one
        // comment is shown to the two who are in the guild, and the waiting request to the master
        // alone.
        var seen = _players.ToDictionary(static player => player.Key, player => Describe(Info(player.Value, GuildId)));
        Assert.That(seen[Leader], Is.EqualTo((2, 1, true, Guild.JoinStatus.JOINED)));
        Assert.That(seen[Member], Is.EqualTo((2, 1, false, Guild.JoinStatus.JOINED)));
        Assert.That(seen[Applicant], Is.EqualTo((2, 0, false, Guild.JoinStatus.JOIN_REQUEST)));
        Assert.That(seen[Expelled], Is.EqualTo((2, 0, false, Guild.JoinStatus.FORCE_LEAVE)));

        // Hiding empties the member list for an outsider but leaves memberNum at 2, while a member
        // still gets both entries. The profile of a member goes on naming the guild to outsiders.
        ReqEditGuild hiding = Edition();
        hiding.isHideMember = true;
        Master.Ask(hiding);
        Assert.That(Describe(Info(_players[Member], GuildId)).Members, Is.EqualTo(2));
        Guild fromOutside = Info(_players[Outsider], GuildId);
        Assert.That((fromOutside.members.Count, fromOutside.memberNum), Is.EqualTo((0, 2)));
        Assert.That(
            _players[Outsider].Ask(new ReqUser { userId = _players[Member].UserId }).user!.guildList.Single().shortName, Is.EqualTo("HC"));

        static (int Members, int Comments, bool HasRequests, Guild.JoinStatus) Describe(Guild guild) =>
            (guild.members.Count, guild.guildUserMessage.Count, guild.isQueueRequest, guild.joinStatus);
    }
}
