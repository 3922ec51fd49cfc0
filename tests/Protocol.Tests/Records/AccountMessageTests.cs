/*
 * Pairs account, follow, card and guild records with the hex they must encode to, and checks what
 * decoding gives when fields are absent or an id has no enum name. The inherited Writes test finds
 * Written by its name, encodes each record and compares the result with the hex after removing its
 * spaces. The other tests decode bytes into records or look at the order of declared properties. A
 * field that equals its own default leaves no bytes, so an empty string is a full expectation.
 */
namespace Protocol.Tests.Records;

/// <summary>
/// What goes over the wire for account, follow, card and guild messages whose numbers or defaults are out of the ordinary.
/// </summary>
public sealed class AccountMessageTests : RecordTests
{
    public static IEnumerable<TestCaseData> Written()
    {
        // Fields go out by ascending number, and a list repeats its tag for each element: 18 is
        // field 3, B03E is field 998 and B83E is field 999.
        yield return Case("numbers far apart, the version as a list",
            new message.ReqAuth { sno = "7", version = { 3, 2, 1 }, region = 1, protoVer = (int)message.ReqAuth.ProtocolVersion.VERSION },
            "0A0137 1803 1802 1801 B03E01 B83E02");
        yield return Case("the usual threshold", new message.ResAuth { assetBundleSizeThreshold = 52428800 }, "");
        // Zero is not this field's default, so it must be written; if it were left out, a reader
        // would get 52428800.
        yield return Case("a threshold that switches the question off", new message.ResAuth { assetBundleSizeThreshold = 0 }, "3800");
        yield return Case("take-over on a fresh device",
            new message.ReqTransferAccountFirst { sno = "7", region = 1 }, "2A0137 3801");
        yield return Case("take-over on a rescued account",
            new message.ReqTransferAccountFromSalvage { sno = "7", region = 1 }, "AA010137 F80101");
        yield return Case("a location west of the meridian", new message.ReqTransferAccount { longitude = -1 }, "21000000000000F0BF");
        // A negative int is sign-extended to 64 bits, which takes ten varint bytes.
        yield return Case("no reward chosen", new message.ReqReserveLoginReward { rewardIndex = -1 }, "10FFFFFFFFFFFFFFFFFF01");
        yield return Case("a new post without a tag", new message.ReqTweet { hashTag = { 0 } }, "1800");
        yield return Case("highlight flags behind everything else",
            new message.ResGetHighlight { isMaintenance = true, cashBackBouns = 5 }, "D00C05 C83E01");
        yield return Case("news of a card that was got", new structure.FriendInformation { date = 1 }, "1001");
        yield return Case("news of a better rank",
            new structure.FriendInformation { type = structure.FriendInformation.Type.BattleRankUp, battleRankAfter = structure.BattleRank.BATTLE_RANK_S1 },
            "0803 800206");
        // heroInfo is field 2 and profile field 4, so the initializer's order does not matter. An
        // empty record that is set still takes a tag and a zero length.
        yield return Case("a friend's deck", new structure.FriendDeckInfo { profile = new() { userId = 5 }, heroInfo = new() },
            "1200 22020805");
        yield return Case("points before the season's reset",
            new message.ResGetRankResetInfo { isChangedBattlePoint = true, battlePointBeforeReset = 1500 }, "5801 A801DC0B");
        yield return Case("a search by the only key there is", new message.ReqSearchGuild { searchStr = "a" }, "0A0161");
        yield return Case("a guild that asks for approval, as a record",
            new structure.Guild { joinType = structure.Guild.JoinType.APPROVAL }, "");
        // Here joinType is a plain int whose default is not APPROVAL, so the 1 that the record
        // above omits is written.
        yield return Case("the same as a setting", new message.ReqEditGuild { joinType = (int)structure.Guild.JoinType.APPROVAL }, "2801");
        yield return Case("client state that is empty but there", new message.ReqPlayCardGacha { userPrint = [] }, "2A00");
        yield return Case("a deck without its second card", new structure.DeckInfo { card1 = 1001, card3 = 1003 }, "58E907 68EB07");
    }

    [Test]
    public void AbsentFieldsReadAsTheirOwnDefaults()
    {
        Assert.That(VdxSerializer.Decode<message.ResAuth>([]).assetBundleSizeThreshold, Is.EqualTo(52428800));
        Assert.That(VdxSerializer.Decode<structure.FriendInformation>([]).type, Is.EqualTo(structure.FriendInformation.Type.CardGet));
        Assert.That(VdxSerializer.Decode<message.ReqSearchGuild>([]).searchType, Is.EqualTo(message.ReqSearchGuild.SearchBy.GUILD_NAME));
    }

    /// <summary>
    /// C417 is 0x44 + 0x17 * 128 = 3012. The ids are read as plain numbers, so no EnumException
    /// arises.
    /// </summary>
    [Test]
    public void TutorialIdsPassThoughTheEnumDoesNotKnowThem() =>
        Assert.That(VdxSerializer.Decode<message.ResGetTutorial>(Convert.FromHexString("08C417")).tutorialId, Is.EqualTo(new[] { 3012 }));

    /// <summary>A message dump lists the fields as the class declares them, which here is not the order of their numbers.</summary>
    [Test]
    public void TheHighlightDeclaresItsFlagsFirst() =>
        Assert.That(typeof(message.ResGetHighlight).GetProperties().Take(7).Select(property => property.Name), Is.EqualTo(new[]
        {
            "isMaintenance", "stoppedArenaBattle", "stoppedCustomBattle", "stoppedShop", "stoppedHeroGacha", "stoppedCardGacha", "arenaRoom",
        }));
}
