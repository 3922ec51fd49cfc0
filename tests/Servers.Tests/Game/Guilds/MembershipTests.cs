/*
 * Walks through joining, asking, leaving, expulsion, handover and dissolution of a guild, and what
 * these do to seats, main guilds, points and shared missions. Most steps go through requests of
 * test clients, and a refusal is checked by its exact code, since the code tells the player what
 * has happened meanwhile. Where requests would be too slow or roundabout, the tests enter the
 * server through Servers.Game.Run and change its state directly. Within a test the steps depend on
 * each other: an edit of the guild decides how the next join is answered.
 */
using message;
using packet;
using Servers.Game;
using Servers.Storage;
using structure;
using static packet.Result;

namespace Servers.Tests.Guilds;

/// <summary>Coming and going, and what is left when two act at once.</summary>
public sealed class MembershipTests : GuildFixture
{
    [Test]
    public void A_guild_is_closed_to_whom_it_does_not_take()
    {
        TestClient player = Joiner("Noor");
        AssertRefused(player, new ReqJoinGuild { guildId = GuildId }, ERROR_GUILD_ALREADY_JOIN);

        // Each edit sends the complete settings, so Edition() also puts the join type back to
        // FREE. The refusal after the next edit is thus due to the rank alone, and it ends as soon
        // as the player holds rank B.
        Master.Ask(Edition(Guild.JoinType.STOP));
        TestClient late = Player("Odo");
        AssertRefused(late, new ReqJoinGuild { guildId = GuildId }, ERROR_GUILD_RECRUIT_SUSPENDED);
        ReqEditGuild forExperts = Edition();
        forExperts.joinRank = (int)BattleRank.BATTLE_RANK_B;
        Master.Ask(forExperts);
        AssertRefused(late, new ReqJoinGuild { guildId = GuildId }, ERROR_GUILD_NOT_ENOUGH_RANK);
        Grant(late, static account => account.User.battleRank = BattleRank.BATTLE_RANK_B);
        Assert.That(late.Ask(new ReqJoinGuild { guildId = GuildId }).guild!.joinStatus, Is.EqualTo(Guild.JoinStatus.JOINED));

        Master.Ask(new ReqForceLeaveGuild { guildId = GuildId, userId = late.UserId });
        AssertRefused(late, new ReqJoinGuild { guildId = GuildId }, ERROR_GUILD_JOIN_RESTRICTION);
        // Right after his expulsion the player is turned away, and eight days later he is taken
        // again. He and the master authenticate anew after the jump because tickets expire by the
        // same clock.
        Clock.Now += TimeSpan.FromDays(8);
        late.Authenticate();
        late.Ask(new ReqJoinGuild { guildId = GuildId });

        Master.Authenticate();
        // This edit carries no joinRank, so Pim, who has no rank granted, can be refused only for
        // the block entered below. The code is the one an expelled player gets.
        Master.Ask(Edition());
        TestClient blocked = Player("Pim");
        Servers.Game.Run(call => call.Store.Blocks.Add(Master.UserId, blocked.UserId, call.Now));
        AssertRefused(blocked, new ReqJoinGuild { guildId = GuildId }, ERROR_GUILD_JOIN_RESTRICTION);
    }

    [Test]
    public void A_player_has_three_places_for_guilds_joined_or_asked_for()
    {
        TestClient player = Joiner("Noor");
        // Counts the places: Harbour Choir is joined, Second is founded and Third is only asked
        // for, which makes three. A fourth is therefore refused, whether by joining or by
        // founding.
        Found(player, "Second");
        int third = Found(Player("Odo"), "Third", Guild.JoinType.APPROVAL).guildId;
        int fourth = Found(Player("Pim"), "Fourth").guildId;
        player.Ask(new ReqJoinGuild { guildId = third });
        AssertRefused(player, new ReqJoinGuild { guildId = fourth }, ERROR_GUILD_JOIN_CAPACITY_OVER);
        AssertRefused(
            player, new ReqCreateGuild { guild = new Guild { name = "Fifth", shortName = "5", iconId = 1 } }, ERROR_GUILD_JOIN_CAPACITY_OVER);
        // Withdrawing the request frees its place at once, and the free guild Fourth takes it.
        player.Ask(new ReqCancelJoinGuild { guildId = third });
        player.Ask(new ReqJoinGuild { guildId = fourth });
        // Read after a new login, the list keeps the order in which the guilds were entered, and
        // the first of them is still the main one.
        Assert.That(
            player.LogIn().Ask(new ReqGetGuildList()).guildList.Select(static guild => (guild.name, guild.isMainGuild)),
            Is.EqualTo(new[] { ("Harbour Choir", true), ("Second", false), ("Fourth", false) }));
    }

    /// <summary>Whoever comes second is told what has happened, and the guild is as the first has left it.</summary>
    [Test]
    public void A_request_is_answered_once()
    {
        Master.Ask(Edition(Guild.JoinType.APPROVAL));
        TestClient withdrawn = Joiner("Noor"), approved = Joiner("Odo"), rejected = Joiner("Pim");
        Assert.That(Master.Ask(new ReqGetGuildJoinRequest { guildId = GuildId }).requestUsers, Has.Count.EqualTo(3));

        // Three requests end in three ways, and in each case the late party gets a code naming the
        // earlier outcome: withdrawn, approved or rejected. The second answer must not undo the
        // first, which the member list and the empty queue confirm at the end.
        withdrawn.Ask(new ReqCancelJoinGuild { guildId = GuildId });
        AssertRefused(Master, Approval(withdrawn), ERROR_GUILD_ALREADY_CANCEL_ENTRY);
        Master.Ask(Approval(approved));
        AssertRefused(approved, new ReqCancelJoinGuild { guildId = GuildId }, ERROR_GUILD_ALREADY_JOIN);
        AssertRefused(Master, Refusal(approved), ERROR_GUILD_ALREADY_JOIN);
        Master.Ask(Refusal(rejected));
        AssertRefused(rejected, new ReqCancelJoinGuild { guildId = GuildId }, ERROR_GUILD_ALREADY_REJECT);
        Assert.That(Info(Master, GuildId).members.Select(static member => member.name), Is.EqualTo(new[] { "Mira", "Odo" }));
        Assert.That(Info(Master, GuildId).isQueueRequest, Is.False);

        ReqGuildJoinRequestApprove Approval(TestClient player) => new() { guildId = GuildId, userId = player.UserId };
        ReqGuildJoinRequestCancel Refusal(TestClient player) => new() { guildId = GuildId, userId = player.UserId };
    }

    [Test]
    public void The_last_seat_is_taken_once()
    {
        // Noor has to ask while approval is demanded; the guild is then opened so that Odo can
        // join at once. Her request outlives the change of join type and is still there to be
        // approved.
        Master.Ask(Edition(Guild.JoinType.APPROVAL));
        TestClient waiting = Joiner("Noor");
        Master.Ask(Edition());
        // The master and 98 added members make 99, so Odo takes seat 100. Noor's waiting request
        // holds no seat, and approving it fails like Pim's direct join.
        Servers.Game.Run(call => Fill(call, 98));
        Joiner("Odo");
        AssertRefused(Player("Pim"), new ReqJoinGuild { guildId = GuildId }, ERROR_GUILD_MEMBER_CAPACITY_OVER);
        AssertRefused(
            Master, new ReqGuildJoinRequestApprove { guildId = GuildId, userId = waiting.UserId }, ERROR_GUILD_MEMBER_CAPACITY_OVER);
        Guild full = Info(Master, GuildId);
        Assert.That((full.members.Count, full.memberCapacity), Is.EqualTo((100, 100)));
        // The full guild is the only one in this test, so an empty list means that it is no longer
        // recommended.
        Assert.That(Player("Quirin").Ask(new ReqGetRecommendGuild()).guildList, Is.Empty);
    }

    [Test]
    public void A_guild_always_has_a_master_who_is_in_it()
    {
        TestClient heir = Joiner("Noor"), stranger = Player("Odo");
        AssertRefused(Master, new ReqLeaveGuild { guildId = GuildId }, ERROR_GUILD_FAILED_LEAVE);
        AssertRefused(Master, new ReqForceLeaveGuild { guildId = GuildId, userId = Master.UserId }, ERROR_NOT_PERMISSION);
        // A new master must be another member: neither an outsider nor the master himself will do.
        // Were either accepted, the guild could be left without a master inside it or a handover
        // could change nothing.
        AssertRefused(Master, HandingTo(stranger), ERROR_GUILD_FAILED_MIGRATION);
        AssertRefused(Master, HandingTo(Master), ERROR_GUILD_FAILED_MIGRATION);
        Assert.That(Master.Ask(HandingTo(heir)).mainGuildId, Is.EqualTo(GuildId));
        // After the handover the duties change sides: Noor can no longer leave, while Mira has
        // lost the right to edit and may go. Once gone, she cannot be made master again.
        AssertRefused(heir, new ReqLeaveGuild { guildId = GuildId }, ERROR_GUILD_FAILED_LEAVE);
        AssertRefused(Master, Edition(), ERROR_NOT_PERMISSION);
        Assert.That(Master.Ask(new ReqLeaveGuild { guildId = GuildId }).mainGuildId, Is.Zero);
        AssertRefused(heir, HandingTo(Master), ERROR_GUILD_FAILED_MIGRATION);
        Assert.That(Info(heir, GuildId).guildMaster!.userId, Is.EqualTo(heir.UserId));

        ReqGuildMasterMigration HandingTo(TestClient player) => new() { guildId = GuildId, toGuildMasterId = player.UserId };
    }

    [Test]
    public void A_dissolved_guild_sets_everybody_free_and_gives_its_name_back()
    {
        TestClient member = Joiner("Noor");
        int second = Found(member, "Second").guildId;
        Master.Ask(Edition(Guild.JoinType.APPROVAL));
        TestClient applicant = Joiner("Odo");
        // Zero stands for no main guild; the master was in no other.
        Assert.That(Master.Ask(new ReqCloseGuild { guildId = GuildId }).mainGuildId, Is.Zero);

        // Former members, the applicant and even the old master get the same code, so a dissolved
        // guild is told apart from one they merely do not belong to.
        AssertRefused(member, new ReqGuildTweet { guildId = GuildId, message = "Still here" }, ERROR_GUILD_DISSOLVED);
        AssertRefused(member, new ReqGetGuildInfo { guildId = GuildId }, ERROR_GUILD_DISSOLVED);
        AssertRefused(applicant, new ReqCancelJoinGuild { guildId = GuildId }, ERROR_GUILD_DISSOLVED);
        AssertRefused(applicant, new ReqJoinGuild { guildId = GuildId }, ERROR_GUILD_DISSOLVED);
        AssertRefused(Master, new ReqCloseGuild { guildId = GuildId }, ERROR_GUILD_DISSOLVED);
        Assert.That(applicant.Ask(new ReqGetGuildList()).guildList, Is.Empty);
        // Noor's other guild moves up to be her main guild without a request from her.
        Guild left = member.Ask(new ReqGetGuildList()).guildList.Single();
        Assert.That((left.guildId, left.isMainGuild), Is.EqualTo((second, true)));
        // The name is asked for in lower case, so this would also fail if the old name were still
        // held and compared without regard to case.
        Assert.That(Found(applicant, "harbour choir").name, Is.EqualTo("harbour choir"));
    }

    [Test]
    public void Points_go_to_the_main_guild()
    {
        TestClient player = Joiner("Noor");
        int second = Found(player, "Second").guildId;
        // Points are credited to the player and counted for the guild that is his main one.
        // Choosing Second therefore moves the whole 4000 there, and Harbour Choir drops off the
        // list.
        Servers.Game.Run(call => call.Rank(player.UserId, 4000));
        Assert.That(Points(), Is.EqualTo(new[] { ("Harbour Choir", 4000) }));
        player.Ask(new ReqSetMainGuild { guildId = second });
        Assert.That(Points(), Is.EqualTo(new[] { ("Second", 4000) }));
        Assert.That(Info(player, second).rankGrade, Is.EqualTo(1));
        // Closing Second fixes its 4000 as a final result, while the player's main guild becomes
        // Harbour Choir again and counts the same points. That is why 4000 appears twice.
        player.Ask(new ReqCloseGuild { guildId = second });
        Assert.That(Points(), Is.EqualTo(new[] { ("Harbour Choir", 4000), ("Second", 4000) }), "what it had when it ended");

        IEnumerable<(string, int)> Points() =>
            Master.Ask(new ReqGetGuildRankingList { limit = 10 }).guildRankingInfos.Select(static guild => (guild.guildName, guild.guildPoint));
    }

    /// <summary>Each member is paid once, and nobody takes the guild's work along.</summary>
    [Test]
    public void Members_work_on_a_mission_together()
    {
        const int Wins = 411;
        TestClient member = Joiner("Noor"), stranger = Player("Odo");
        // Wins of members are added up: 12 and 7 give 19 for both, and the one more below brings
        // 20, which completes the mission for each.
        Win(Master, 12);
        Win(member, 7);
        Assert.That((Shared(Master)!.total, Shared(member)!.total, Shared(member)!.addSubject), Is.EqualTo((19, 19, "HC")));
        Assert.That(Shared(stranger), Is.Null);
        Win(member, 1);
        foreach (TestClient player in new[] { Master, member })
        {
            // Completion is shared but payment is not: each member takes his own reward, after
            // which the mission leaves his list while the other can still collect.
            Mission done = Shared(player)!;
            Assert.That(done.isCompleted);
            Assert.That(player.Ask(new ReqTakeMissionReward { mission = done }).rewardOverwrite, Is.Not.Null);
            Assert.That(Shared(player), Is.Null);
        }
        // A new guild does not bring the mission back to someone already paid. Odo, never paid,
        // gets it on founding a guild and starts at zero, without the first guild's 20.
        member.Ask(new ReqLeaveGuild { guildId = GuildId });
        Found(member, "Second");
        Assert.That(Shared(member), Is.Null, "paid already");
        Found(stranger, "Third");
        Assert.That(Shared(stranger)!.total, Is.Zero);

        // Find gives null when the mission is not listed, which here means that the player is in
        // no guild or has been paid.
        Mission? Shared(TestClient player) =>
            player.Ask(new ReqGetMissionList()).mission.Find(static mission => mission.missionId == Wins);
        // Advances the mission counter directly, so no match has to be played for a win.
        void Win(TestClient player, int times) => Servers.Game.Run(call =>
            call.MissionsOf(call.Accounts.Find(player.UserId)!).Advance(Vandrix.MASTER_MISSION_ID.TYPE_TEAMWIN, times));
    }

    /// <summary>
    /// Writes accounts and joined ties straight to the stores, past the join request and its
    /// checks. It must run inside Servers.Game.Run, which supplies the call. The numbering starts
    /// at CREW0 each time, so a second use in one test would repeat the same keys.
    /// </summary>
    private void Fill(Call call, int members)
    {
        for (int i = 0; i < members; i++)
        {
            int account = call.Accounts.Add($"CREW{i}", new User { name = $"Crew {i}" }).Id;
            call.Store.GuildTies.Put(new GuildTie(GuildId, account, TieState.Joined, call.Now));
        }
    }
}
