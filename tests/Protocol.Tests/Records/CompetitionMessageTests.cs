/*
 * Pairs competition, lounge and stage-maker records with the hex they must encode to, through the
 * Writes test inherited from RecordTests, which takes its cases from Written. Two further tests
 * decode instead: one shows that a result code is checked against the enum of its own header type,
 * the other that a missing room type falls back to the private one. Together they pin both halves
 * of a default, which the writer omits and the reader restores.
 */
using common;

namespace Protocol.Tests.Records;

/// <summary>
/// What goes over the wire for competition, lounge and stage-maker messages whose numbers or defaults are out of the ordinary.
/// </summary>
public sealed class CompetitionMessageTests : RecordTests
{
    public static IEnumerable<TestCaseData> Written()
    {
        yield return Case("a mission's progress", new CompeMission { current = 3, total = 5 }, "1003 1805");
        yield return Case("a device score", new CompeMatchingUserInfo { deviceScore = 1.5f }, "350000C03F");
        // The bytes run by field number: 7 is useCostumeId, 20 and 21 are the blue and red counts,
        // 24 holds the two empty winners, and 30 to 32 are battleType, competitionRoomId and
        // firstLandCaptureGroupId.
        yield return Case("a battle's result, its numbers in order",
            new CompetitionBattle
            {
                firstLandCaptureGroupId = 1,
                competitionRoomId = 2,
                battleType = BattleType.BATTLE_TYPE_COMPETITION,
                winMember = { new(), new() },
                redTeamLandCount = 3,
                blueTeamLandCount = 4,
                useCostumeId = 5,
            },
            "3805 A00104 A80103 C20100 C20100 F00103 F80102 800201");
        yield return Case("a custom lounge", new ChatRoomInfo { roomType = ChatType.CHAT_TYPE_PRIVATE }, "");
        yield return Case("a public lounge and its server",
            new ChatRoomInfo { roomType = ChatType.CHAT_TYPE_PUBLIC, hostUserId = 5, serverInfo = new() }, "1002 A80105 BA0400");
        yield return Case("a new lounge", new message.ReqCreateChatRoom { joinMax = 30 }, "281E");
        yield return Case("rule values one by one", new message.ReqCreateCompetition { ruleValue = { 1.5f, 2 } }, "150000C03F 1500000040");
        // A list element is written even when it is 0, since dropping it would shorten the list
        // and shift the rest; 65 is 101.
        yield return Case("broken regulations, the first being 0",
            new message.ResEntryCompeBattle { ngList = { 0, BattleRegulation.RegulationType.CARD_UR_NUM } }, "0800 0865");
        yield return Case("the side of a creator", new message.ResCreateCompetition { team = CompetitionTeam.TEAM_ALL }, "2803");
        yield return Case("an official competition's reward",
            new message.ResGetBmCompetition { moneyFree = 120, bmCompetitionReward = { new() { id = 7, bitMoney = 300 } } }, "0878 1205 0807 10AC02");
        yield return Case("the stage maker's summary", new message.ResGetStageMakerInfo { publishStageCnt = 3, totalGoodCnt = 5 },
            "5003 A00105");
        // The five varint bytes after the tag 08 stand for 900000011.
        yield return Case("an upload's error",
            new httppacket.HttpHeader { result = httppacket.Result.ERROR_STAGE_PUBLISH_CAPACITY_OVER }, "088BD293AD03");
        yield return Case("a draft whose layout is empty but there", new StageMakerClientStageInfo { stageData = [] }, "1A00");
    }

    /// <summary>The two HTTP channels number their results alike, but each has its own set.</summary>
    [Test]
    public void AResultBelongsToItsChannel()
    {
        // Field 1 holds 6, which one enum names ERROR_AUTH and the other does not define, so the
        // same bytes decode in one channel and throw in the other.
        byte[] header = [0x08, 6];
        Assert.That(VdxSerializer.Decode<stagemakerpacket.StageMakerHeader>(header).result, Is.EqualTo(stagemakerpacket.Result.ERROR_AUTH));
        Assert.That(() => VdxSerializer.Decode<httppacket.HttpHeader>(header), Throws.InstanceOf<EnumException>());
    }

    [Test]
    public void ALoungeWithoutATypeIsACustomOne() =>
        Assert.That(VdxSerializer.Decode<ChatRoomInfo>([]).roomType, Is.EqualTo(ChatType.CHAT_TYPE_PRIVATE));
}
