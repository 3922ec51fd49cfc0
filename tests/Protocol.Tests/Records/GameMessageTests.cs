/*
 * Checks the game channel's records in both directions. Written feeds the inherited Writes test
 * with records and their expected hex, from the outer GamePacket down to single requests, results
 * and pushes. The other tests decode: codes that an enum does not define must throw, even inside a
 * nested session, and absent fields must read as the defaults declared for them.
 */
namespace Protocol.Tests.Records;

/// <summary>What goes over the wire for the game channel's envelope and its battle, room, push and debug messages.</summary>
public sealed class GameMessageTests : RecordTests
{
    public static IEnumerable<TestCaseData> Written()
    {
        yield return Case("a new session", new packet.GamePacket { session = new() }, "0A00");
        // useORV is true by default, so false is what needs bytes: 4800 is field 9 with the value
        // 0.
        yield return Case("a session without the platform's login", new packet.Session { useORV = false, reqestId = 1 }, "2001 4800");
        // Of also sets field 1 to the number of the field that carries the message: 9901 is 153,
        // and CA09 is the tag of field 153.
        yield return Case("a request with its id", packet.Rpc.Of(new message.ReqGetServerStatus()), "089901 CA0900");
        // The debug request is field 90109 and the push field 10000001, so the request comes first
        // although the initializer names it last. No protocolId is written, because the record is
        // built without Of.
        yield return Case("a debug request in front of a push", new packet.Rpc { pshAnnounce = new(), dbgReqUnlockAllHero = new() },
            "EAFF2B00 8AE8922600");
        yield return Case("the ranked arena", new message.ReqLeaveRankMatching { arenaType = structure.ArenaType.ARENA_TYPE_RANK }, "");
        yield return Case("rule values that are 0",
            new message.ReqCreateCustomRoom { ruleValue = { 0, 0 }, heroId = 40, isStageMaker = true },
            "1500000000 1500000000 5828 800101");
        yield return Case("a spectator's own room",
            new message.ReqCreateCustomRoomAsAudience { regulationList = new(), isStageMaker = true }, "1200 2801");
        yield return Case("a battle's end",
            new message.ReqFinishBattle { card4 = new(), winMember = { new() { userId = 5 } }, eventId = 7, battleType = common.BattleType.BATTLE_TYPE_ENJOY },
            "6A00 C201020805 900302 980307");
        yield return Case("an unchanged rank", new message.ResFinishBattle(), "");
        yield return Case("a rank that rose, and who was a computer",
            new message.ResFinishBattle { rankResult = message.ResFinishBattle.RankResult.Up, isAiPlayers = { false, true } },
            "2802 5000 5001");
        yield return Case("the start of a custom battle",
            new message.PshCustomRoom { type = message.PshCustomRoom.EventType.EVENT_START_BATTLE, battleServer = new(), player = { new() } }, "0805 AA0100 FA0100");
        yield return Case("logs of the first environment", new message.DbgReqGetEventLogs(), "");
        yield return Case("logs of the live environment",
            new message.DbgReqGetEventLogs { environment = structure.Server.Environment.REAL }, "A0011E");
        // 8507 is 5 + 7 * 128 = 901, the status Dropped. The empty packets array is set and so
        // still takes a tag and a zero length.
        yield return Case("a datagram that a replay skips",
            new structure.BattleReplayData { header = new() { publishStatus = structure.BattleReplayHeader.PublishStatus.Dropped }, packets = [] }, "0A03388507 1200");
    }

    /// <summary>
    /// Both inputs are a session in field 1. The first holds result 100000000, the second the value
    /// 4 in field 10.
    /// </summary>
    [TestCase("0A050880C2D72F", Description = "a result between the channel's own codes and those of single requests")]
    [TestCase("0A025004", Description = "a fifth platform")]
    public void APacketWithAnUnknownCodeIsUnreadable(string bytes) =>
        Assert.That(() => VdxSerializer.Decode<packet.GamePacket>(Convert.FromHexString(bytes)), Throws.InstanceOf<EnumException>());

    [Test]
    public void AbsentFieldsReadAsTheirOwnDefaults()
    {
        Assert.That(VdxSerializer.Decode<packet.Session>([]).useORV, Is.True);
        Assert.That(VdxSerializer.Decode<message.DbgResFinishBattle>([]).rankResult,
            Is.EqualTo(message.DbgResFinishBattle.RankResult.None));
        Assert.That(VdxSerializer.Decode<message.DbgReqGetReplayInfoByBattleId>([]).environment,
            Is.EqualTo(structure.Server.Environment.ALPHA));
    }
}
