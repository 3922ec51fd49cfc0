/*
 * Holds a table of single records with their exact bytes and checks each in both directions.
 * Records yields the cases, and the test encodes the record, reads the bytes into a new instance
 * of the same type and encodes that again. Comparing bytes rather than objects means that the
 * records need no equality of their own.
 */
using common;
using structure;

namespace Protocol.Tests;

/// <summary>Known encodings of one record from each corner of the protocol; Records holds those of its odd numbers and defaults.</summary>
public class WorkedBytesTests
{
    /// <summary>
    /// The type name and the hex become the test's displayed arguments, so that cases can be told
    /// apart in the results.
    /// </summary>
    private static TestCaseData Case(Record record, string hex) =>
        new TestCaseData(record, hex).SetArgDisplayNames(record.GetType().FullName!, hex);

    private static IEnumerable<TestCaseData> Records()
    {
        // shared records
        yield return Case(new structure.CardInfo { cardId = -1 }, "08 FF FF FF FF FF FF FF FF FF 01");
        yield return Case(new structure.CardInfo { cardId = 1001, count = 2 }, "08 E9 07 18 02");
        yield return Case(new TweetInfo { id = 1L << 40 }, "08 80 80 80 80 80 20");
        yield return Case(new Guild { joinType = Guild.JoinType.STOP }, "48 03");
        yield return Case(new User { userId = 5 }, "08 05");
        yield return Case(new User { official = OfficialPlayer.COMMON }, "58 01");
        yield return Case(new structure.P2P { ip = 300, port = 7777 }, "08 AC 02 10 E1 3C");
        yield return Case(new BattleScore { movingDistance = 1.5f }, "95 01 00 00 C0 3F");
        // Floats in a list are not packed: each element repeats the tag 4D, field 9 with four
        // bytes.
        yield return Case(new BattleReplayInfo { ruleValues = { 0.5f, 2 } }, "4D 00 00 00 3F 4D 00 00 00 40");
        yield return Case(new CompetitionRoom { ruleValue = { 0.5f, 2 } }, "85 01 00 00 00 3F 85 01 00 00 00 40");
        yield return Case(new CompetitionRoom { regulationList = new() }, "8A 01 00");
        yield return Case(new structure.Position { x = 1 }, "0D 00 00 80 3F");

        // game channel
        yield return Case(new packet.Session { useORV = false }, "48 00");
        yield return Case(new packet.Rpc { reqHeartbeat = new() }, "EA 06 00");
        yield return Case(new packet.Rpc { pshDbgCompeServerRestart = new() }, "8A E5 93 26 00");
        // The id and the field number agree: 8B0E is 1803 and DA70 is the tag of field 1803. Built
        // without Of, the record needs protocolId set by hand, and the two cases above have none.
        yield return Case(new packet.Rpc { protocolId = 1803, reqGetEditCustomStageList = new() }, "08 8B 0E DA 70 00");
        yield return Case(new message.ResGetHighlight { isMaintenance = true }, "C8 3E 01");
        yield return Case(new message.ResGetHighlight { cashBackFreeMoney = 5 }, "C0 0C 05");
        yield return Case(new message.ReqGetStageRanking { stageRankingType = message.ReqGetStageRanking.StageRankingType.STAGE_RANKING_INDIVIDUAL }, "08 01");
        yield return Case(new message.ReqSearchPublishCustomStage { limit = 100 }, "28 64");

        // battle relay

        // the stage maker's servers
        yield return Case(new httppacket.HttpHeader { userId = 1234, requestId = 1 }, "10 D2 09 20 01");
        yield return Case(new httpmessage.ReqPublishCustomStage { publishFlg = 1 }, "20 01");
        yield return Case(new httppacket.HttpRpc { reqSaveEditCustomStage = new() }, "8A F1 04 00");
        yield return Case(new stagemakerpacket.StageMakerHeader { result = stagemakerpacket.Result.ERROR_MAINTENANCE }, "08 85 C2 D7 2F");
        // Each nested record has its own length prefix: the header is five bytes, and so is the
        // rpc, whose field 101 wraps the two-byte region.
        yield return Case(new stagemakerpacket.StageMakerPacket { header = new() { userId = 1234, requestId = 1 }, rpc = new() { reqGetServerInfo = new() { region = 1 } } },
            "0A 05 10 D2 09 20 01 12 05 AA 06 02 08 01");
    }

    [TestCaseSource(nameof(Records))]
    public void Writes_the_known_bytes_and_reads_them_back(Record record, string hex)
    {
        Assert.That(Hex.Of(record), Is.EqualTo(hex));

        var reader = new WireReader(Hex.Bytes(hex));
        // The case gives just the base type Record, so the new instance is made from the runtime
        // type, which needs a parameterless constructor.
        var back = (Record)Activator.CreateInstance(record.GetType())!;
        back.Read(ref reader);
        Assert.That(Hex.Of(back), Is.EqualTo(hex));
    }
}
