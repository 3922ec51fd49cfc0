using message;
using packet;
using Servers.Game;
using structure;
using static message.PshArenaRoom.EventType;

namespace Servers.Tests;

public sealed class ArenaRoomTests : RoomFixture
{
    private static int Open(TestClient host)
    {
        host.Ask(Team());
        return Last<PshArenaRoom>(host).roomId;
    }

    [Test]
    public void A_team_stays_together_with_its_audience_and_the_fourth_finds_no_seat()
    {
        TestClient[] all = Players(6);
        (TestClient host, TestClient late, TestClient watcher, TestClient stranger) = (all[0], all[3], all[4], all[5]);
        int room = Open(host);
        all[1].Ask(TeamSeatIn(room));
        all[2].Ask(TeamSeatIn(room));
        AssertRefused(late, TeamSeatIn(room), Result.ERROR_MATCHING_ROOM_MEMBER_FULL);
        watcher.Ask(new ReqJoinArenaRoomAsAudience { roomId = room, arenaType = ArenaType.ARENA_TYPE_RANK });
        AssertRefused(all[1], new ReqFinishArenaRoom { roomId = room }, Result.ERROR_MATCHING_ROOM_NOT_PERMITTED);

        stranger.Ask(Alone());
        host.Ask(new ReqFinishArenaRoom { roomId = room });
        Assert.That(Last<PshArenaRoom>(watcher).type, Is.EqualTo(EVENT_JOIN_MATCHING));
        AssertRefused(late, TeamSeatIn(room), Result.ERROR_MATCHING_ROOM_NOT_FOUND);
        Pass(Settings.MatchingWait);

        PshRankMatch match = watcher.TakePushes().Single();
        Assert.That(match.team1.Select(static player => player.user!.name), Is.EqualTo(new[] { "No1", "No2", "No3" }));
        Assert.That(match.team2.Select(static player => player.isBot), Is.EqualTo(new[] { false, true, true }));
        Assert.That(match.audiences.Single().userId, Is.EqualTo(watcher.UserId));
    }

    [Test]
    public void A_member_who_vanishes_frees_the_seat_and_the_room_goes_with_its_host()
    {
        if (Players(3) is not [var host, var lost, var guest]) throw new InvalidOperationException();
        int room = Open(host);
        lost.Ask(TeamSeatIn(room));
        guest.Ask(TeamSeatIn(room));
        lost.Dispose();
        Pass(TimeSpan.FromSeconds(1));
        PshArenaRoom left = Last<PshArenaRoom>(host);
        Assert.That((left.type, left.userId, left.team1.Count), Is.EqualTo((EVENT_LEAVE, lost.UserId, 2)));

        host.Ask(new ReqLeaveArenaRoom { roomId = room });
        Assert.That(Last<PshArenaRoom>(guest).type, Is.EqualTo(EVENT_DELETE));
        AssertRefused(guest, TeamSeatIn(room), Result.ERROR_MATCHING_ROOM_NOT_FOUND);
    }

    [Test]
    public void Who_could_not_enter_for_a_block_does_not_stay_either([Values] bool isHostBlocking)
    {
        if (Players(3) is not [var host, var guest, var third]) throw new InvalidOperationException();
        int room = Open(host);
        guest.Ask(TeamSeatIn(room));
        third.Ask(TeamSeatIn(room));
        third.Ask(new ReqFollow { userId = guest.UserId });
        guest.Ask(new ReqInviteArenaRoom { roomId = room, message = "Come" });
        Assert.That(third.Ask(new ReqGetTweet()).arenaRoom, Has.Count.EqualTo(1));
        if (isHostBlocking) host.Ask(new ReqBlock { userId = guest.UserId });
        else guest.Ask(new ReqBlock { userId = host.UserId });
        Assert.That(Last<PshArenaRoom>(guest).type, Is.EqualTo(EVENT_DELETE));
        Assert.That(Last<PshArenaRoom>(third).team1.Select(static player => player.user!.userId),
            Is.EqualTo(new[] { host.UserId, third.UserId }));
        Assert.That(third.Ask(new ReqGetTweet()).arenaRoom, Is.Empty, "the invitation goes with its writer");
    }

    [Test]
    public void One_who_leaves_as_the_host_starts_takes_the_team_out_of_the_queue()
    {
        if (Players(2) is not [var host, var guest]) throw new InvalidOperationException();
        int room = Open(host);
        guest.Ask(TeamSeatIn(room));
        host.Ask(new ReqFinishArenaRoom { roomId = room });
        guest.Ask(new ReqLeaveArenaRoom { roomId = room });
        Pass(Settings.MatchingWait);
        Assert.That(host.TakePushes().Single().type, Is.EqualTo(PshRankMatch.EventType.EVENT_CANCEL));
        Assert.That(Rooms.Players, Is.Empty);
    }

    [Test]
    public void Maintenance_closes_rooms_and_queues()
    {
        if (Players(2) is not [var host, var lone]) throw new InvalidOperationException();
        Open(host);
        lone.Ask(Alone());
        File.WriteAllText(Path.Combine(Settings.DataFolder, Operations.FileName), """{ "maintenance": true }""");
        Pass(Settings.MatchingWait);
        Assert.That(Last<PshArenaRoom>(host).type, Is.EqualTo(EVENT_DELETE_FOR_MAINTENANCE));
        Assert.That(lone.TakePushes().Single().type, Is.EqualTo(PshRankMatch.EventType.EVENT_DELETE_FOR_MAINTENANCE));
        AssertRefused(host, Team(), Result.ERROR_MAINTENANCE);
    }
}
