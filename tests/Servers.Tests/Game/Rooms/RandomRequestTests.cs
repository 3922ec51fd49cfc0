/*
 * Plays 600 random steps with six clients and compares what they believe about their rooms after
 * every step. Act sends a request and notes the place that its success implies, Pass moves the
 * clock and ticks the game, and Listen then corrects the beliefs from the pushes. That order
 * matters, since a new room's number is learned from a push and not from the answer. The beliefs
 * and the known room numbers are shared by all these methods and start afresh for each seed.
 */
using message;
using packet;
using Protocol;
using structure;

namespace Servers.Tests;

/// <summary>Six players ask for anything in any order. Each knows only what answers and pushes have told.</summary>
public sealed class RandomRequestTests : RoomFixture
{
    /// <summary>
    /// Both markers lie below 1, so that a Place above 0 means a room.
    /// </summary>
    private const int Steps = 600, Nowhere = 0, InQueue = -1;

    private readonly Dictionary<TestClient, Belief> _beliefs = [];
    /// <summary>
    /// Room numbers in the order in which they were first heard of. The test puts in a 1 at the
    /// start, so that Act has something to pick before any room exists.
    /// </summary>
    private readonly List<int> _numbers = [];

    [Test]
    public void Nobody_waits_for_ever_or_sits_in_a_room_that_the_others_see_otherwise([Range(1, 5)] int seed)
    {
        var chance = new Random(seed);
        TestClient[] players = Players(6);
        // NUnit by default runs all seeds on one instance, so what the previous seed left must go.
        _beliefs.Clear();
        _numbers.Clear();
        _numbers.Add(1);
        foreach (TestClient player in players) _beliefs[player] = new Belief();

        for (int step = 0; step < Steps; step++)
        {
            Act(players[chance.Next(players.Length)], chance);
            Pass(TimeSpan.FromMilliseconds(chance.Next(600)));
            Listen();
            foreach (Belief belief in _beliefs.Values.Where(static belief => belief.Place > 0))
            {
                // Everyone who believes to be in this room, whether seated or watching. The
                // comparison ignores order, but a missing or doubled id fails it.
                IEnumerable<int> there = players.Where(other => _beliefs[other].Place == belief.Place).Select(static other => other.UserId);
                Assert.That(belief.Company, Is.EquivalentTo(there), $"step {step}");
            }
        }
        // Once the full waiting time has passed, nobody may still believe to be in the queue.
        Pass(Settings.MatchingWait);
        Listen();

        Assert.That(_beliefs.Values.Select(static belief => belief.Place), Has.None.EqualTo(InQueue));
        // Guards the loop below, which would pass without checking anything if no battle had been
        // opened.
        Assert.That(Rooms.Players, Has.Count.GreaterThan(5));
        // A superset is enough, because watchers hear of a battle too without being seated in it.
        foreach ((string battle, IReadOnlyList<int> seated) in Rooms.Players)
            Assert.That(players.Where(player => _beliefs[player].Battles.Contains(battle)).Select(static player => player.UserId),
                Is.SupersetOf(seated));
    }

    private void Act(TestClient player, Random chance)
    {
        Belief belief = _beliefs[player];
        // Picks one of the three latest numbers, so that many requests meet a room that still
        // exists. With 1, 5, 6, 7 known, a draw of 2 gives ^3, which is 5.
        int room = _numbers[^(1 + chance.Next(Math.Min(3, _numbers.Count)))];
        switch (chance.Next(15))
        {
            case 0: Try(Alone(), InQueue); break;
            case 1: Try(Team(), Nowhere); break;
            case 2: Try(CustomRoom(), Nowhere); break;
            case 3 or 4: Try(TeamSeatIn(room), Nowhere); break;
            case 5 or 6: Try(SeatIn(room), Nowhere); break;
            case 7: Try(new ReqJoinArenaRoomAsAudience { roomId = room, arenaType = ArenaType.ARENA_TYPE_RANK }, Nowhere); break;
            case 8: Try(new ReqJoinCustomRoomAsAudience { roomId = room }, Nowhere); break;
            // From here to the team change, Place may be Nowhere or InQueue. Such a request is
            // sent all the same, and success leaves the belief as it is.
            case 9: Try(new ReqFinishArenaRoom { roomId = belief.Place }, belief.Place); break;
            case 10: Try(new ReqFinishCustomRoom { roomId = belief.Place }, belief.Place); break;
            case 11: Try(new ReqChangeCustomUserState { roomId = belief.Place, changeTeam = true }, belief.Place); break;
            case 12: Try(new ReqLeaveRankMatching(), Nowhere); break;
            case 13: Reconnect(player); break;
            // One draw in 8 of this case restarts the servers, about five times in 600 steps;
            // otherwise the step sends nothing.
            case 14 when chance.Next(8) == 0:
                Servers.Stop();
                Servers.Start();
                foreach (TestClient each in _beliefs.Keys) Reconnect(each);
                break;
        }

        void Try(IMessage<Rpc> request, int placeAfter)
        {
            // A refusal is a normal outcome here and leaves the belief untouched.
            if (player.Exchange(request).session!.result == Result.SUCCESS) belief.Place = placeAfter;
        }
    }

    private void Reconnect(TestClient player)
    {
        player.Dispose();
        // The tick lets the servers act on the lost connection, and Listen takes in what was
        // pushed up to then. Place is reset only afterwards, or a late push could set it again.
        Pass(TimeSpan.Zero);
        Listen();
        _beliefs[player].Place = Nowhere;
        player.Connect();
        player.Authenticate();
        player.LogIn();
    }

    private void Listen()
    {
        foreach ((TestClient player, Belief belief) in _beliefs)
        {
            foreach (Record push in player.TakeRoomPushes())
            {
                if (push is PshArenaRoom team)
                {
                    bool isOver = team.type == PshArenaRoom.EventType.EVENT_DELETE;
                    int place = team.type == PshArenaRoom.EventType.EVENT_JOIN_MATCHING ? InQueue : team.roomId;
                    belief.Hear(team.roomId, isOver ? Nowhere : place, team.team1, team.audiences);
                }
                else if (push is PshCustomRoom custom)
                {
                    // For the players the start of a battle ends the room just as its deletion
                    // does.
                    bool isOver = custom.type is PshCustomRoom.EventType.EVENT_DELETE or PshCustomRoom.EventType.EVENT_START_BATTLE;
                    belief.Hear(custom.roomId, isOver ? Nowhere : custom.roomId, custom.player, custom.audiences);
                    // Added even when Hear ignores the push, so that leaving a room early does not
                    // lose a battle.
                    belief.Battles.Add(custom.battleId);
                }
                if (belief.Place > 0 && !_numbers.Contains(belief.Place)) _numbers.Add(belief.Place);
            }
            foreach (PshRankMatch push in player.TakePushes())
            {
                // A completed match may reach only somebody who waits. Whatever the type, the push
                // ends the waiting.
                if (push.type == PshRankMatch.EventType.EVENT_COMPLETE_MATCHING) Assert.That(belief.Place, Is.EqualTo(InQueue));
                belief.Place = Nowhere;
                belief.Battles.Add(push.battleId);
            }
        }
    }

    private sealed class Belief
    {
        /// <summary>A room's number, or one of the constants.</summary>
        public int Place { get; set; }
        public int[] Company { get; private set; } = [];
        public HashSet<string> Battles { get; } = [];

        /// <summary>The end of a room that the player has left already changes nothing.</summary>
        public void Hear(int room, int placeAfter, List<Player> players, List<Profile> audience)
        {
            // With Place at 7 or InQueue, the end of room 5 is dropped here. A push that puts the
            // player somewhere is taken from any Place.
            if (placeAfter == Nowhere && Place != room) return;
            Place = placeAfter;
            Company = [.. players.Select(static player => player.user!.userId), .. audience.Select(static watcher => watcher.userId)];
        }
    }
}
