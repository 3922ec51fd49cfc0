/*
 * Checks records that several kinds of message embed, such as heroes, users, posts, missions and
 * competition rooms. Written supplies records and hex to the inherited Writes test; many cases set
 * fields against their numeric order to show that the number decides. A separate test covers the
 * conversion between an IPv4 end point and the two P2P records, in both directions.
 */
using common;

namespace Protocol.Tests.Records;

/// <summary>What goes over the wire for the records that many messages share, where numbers or defaults are out of the ordinary.</summary>
public sealed class SharedRecordTests : RecordTests
{
    public static IEnumerable<TestCaseData> Written()
    {
        yield return Case("a bundle that needs another",
            new structure.AssetBundleMetadata { Name = "a", Dependencies = { "b" }, IsEncrypted = true }, "0A0161 220162 3801");
        // costumeList is field 51 and medalList field 71, hence the costume first. Both the 0 and
        // the two empty medals are kept, as elements of lists.
        yield return Case("a hero's medals behind its costumes",
            new structure.HeroInfo { medalList = { new(), new() }, costumeList = { 0 } }, "980300 BA0400 BA0400");
        yield return Case("a favourite icon that is 0", new structure.User { favoriteIcon = { 3, 0 } }, "B00603 B00600");
        yield return Case("a guild of the list behind the user's dates",
            new structure.User { guildList = { new() }, wqBanRestrictEndDate = 1 }, "C00801 EA0800");
        // The id 1 << 40 needs six varint bytes. A reply carries its id in field 2, whereas the
        // post has its own in field 1.
        yield return Case("a post with a reply", new structure.TweetInfo { id = 1L << 40, reply = { new() { id = 2 } } },
            "08808080808020 AA01021002");
        yield return Case("a guild's custom room", new structure.GuildTweetInfo { custonRoom = { new() { roomIdLong = 5 } } }, "62025005");
        yield return Case("a mission of the first kind", new structure.Mission(), "");
        yield return Case("a mission of a guild", new structure.Mission { missionType = structure.Mission.Type.GUILD }, "1002");
        yield return Case("a time reward's colour",
            new structure.TimeReward { attr = structure.AttributeType.ATTRIBUTE_TYPE_FIRE, cardExpRate = 1 }, "300A 650000803F");
        yield return Case("a deck's first card", new structure.BattleDeckInfo { card1 = new() { cardId = 7 } }, "5A020807");
        yield return Case("a score", new BattleScore { movingDistance = 1.5f, battleRank = 99 }, "1063 95010000C03F");
        yield return Case("a regulation of the room",
            new BattleRegulation { type = BattleRegulation.RegulationType.SYSTEM_BOT, enabled = true }, "08AD02 1001");
        yield return Case("a competition without regulations", new CompetitionRoom { regulationList = new(), ruleValue = { 0.5f } },
            "85010000003F 8A0100");
        // The inner length 08 covers two bytes for the type (10) and six for the room id, whose
        // varint shows that it is wider than 32 bits.
        yield return Case("a lobby member at a gate",
            new LobbyPlayer { statusInfo = new() { adapterType = LobbyAdapterType.LOBBY_ADAPTER_TYPE_LOBBY_CUSTOM, createRoomId = 1L << 32 }, p2p = new() },
            "5208280A 408080808010 F20100");
    }

    [Test]
    public void AnEndPointHasItsFirstOctetInTheLowestByte()
    {
        var endPoint = new System.Net.IPEndPoint(System.Net.IPAddress.Parse("1.2.3.4"), 7777);
        Assert.That(P2P.Of(endPoint), Has.Property(nameof(P2P.ip)).EqualTo(67305985).And.Property(nameof(P2P.port)).EqualTo(7777));
        Assert.That(P2P.Of(endPoint).ToEndPoint(), Is.EqualTo(endPoint));

        // A last octet of 200 gives 3355443210, beyond a signed 32-bit int, so ip must be held in
        // something wider or unsigned to stay positive.
        var high = new System.Net.IPEndPoint(System.Net.IPAddress.Parse("10.0.0.200"), 1);
        Assert.That(structure.P2P.Of(high).ip, Is.Positive);
        Assert.That(structure.P2P.Of(high).ToEndPoint(), Is.EqualTo(high));
        Assert.That(() => P2P.Of(new System.Net.IPEndPoint(System.Net.IPAddress.IPv6Loopback, 1)), Throws.ArgumentException);
    }
}
