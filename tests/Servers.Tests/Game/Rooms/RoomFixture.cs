/*
 * Builds the requests and rules with which the room tests open, join and fill rooms, with the
 * starter hero in each request. Nothing is checked or sent here except by Players, which signs its
 * clients up, so a test can also build requests that must fail.
 */
using common;
using message;
using structure;

namespace Servers.Tests;

/// <summary>The ways into rooms, as a client asks for them.</summary>
public abstract class RoomFixture : ServerFixture
{
    protected const int FirstStage = 1;

    protected static BattleRegulation On(BattleRegulation.RegulationType type) => new() { type = type, enabled = true, valueBool = true };

    protected static BattleRegulation Number(BattleRegulation.RegulationType type, int value) =>
        new() { type = type, enabled = true, valueInt = value };

    protected static ReqCreateCustomRoom CustomRoom(params BattleRegulation[] rules)
    {
        var request = new ReqCreateCustomRoom { heroId = StarterHero, stageId = FirstStage, regulationList = new BattleRegulationList() };
        // Rules go in as given, in order and with duplicates, which the tests of refused rooms
        // rely on.
        request.regulationList.regulations.AddRange(rules);
        return request;
    }

    protected static ReqJoinCustomRoom SeatIn(int room) => new() { heroId = StarterHero, roomId = room };

    protected static ReqCreateArenaRoom Team() => new() { heroId = StarterHero, arenaType = ArenaType.ARENA_TYPE_RANK };

    protected static ReqJoinArenaRoom TeamSeatIn(int room) =>
        new() { heroId = StarterHero, arenaType = ArenaType.ARENA_TYPE_RANK, roomId = room };

    protected static ReqJoinRankMatching Alone() => new() { heroId = StarterHero, arenaType = ArenaType.ARENA_TYPE_RANK };

    /// <summary>
    /// Throws if the client has no push of this type, so a missing push fails the test.
    /// </summary>
    protected static T Last<T>(TestClient client) => client.TakeRoomPushes().OfType<T>().Last();

    /// <summary>
    /// The serial comes from the name, so different numbers give different accounts.
    /// </summary>
    protected TestClient[] Players(int count) => [.. Enumerable.Range(1, count).Select(number => Player($"No{number}"))];
}
