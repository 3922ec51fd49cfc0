/*
 * Checks the bytes written for a record, the records that are refused, and the memory a reused
 * writer takes. Values and Faults feed one parameterised test each, which compares exact hex or
 * the exact exception type. The other tests stand alone and look at the error's details and at
 * nested lengths. In the expected hex a tag is the field number times 8 plus the wire type, so 1A
 * is field 3 with a length after it.
 */
using common;
using structure;

namespace Protocol.Tests;

/// <summary>What is written of a record, and what may not be.</summary>
public class WriteRuleTests
{
    private static IEnumerable<TestCaseData> Values()
    {
        yield return new TestCaseData(new BattleScore { movingDistance = -0f }, "").SetArgDisplayNames("-0 equals the default");
        // NaN is unequal even to itself, so comparing it with the default finds a difference and
        // the field is written. 0D is field 1 with four bytes, lowest first.
        yield return new TestCaseData(new structure.Position { x = float.NaN }, "0D 00 00 C0 FF").SetArgDisplayNames("NaN equals nothing");
        yield return new TestCaseData(new StageMakerClientStageInfo { stageData = [] }, "1A 00").SetArgDisplayNames("empty bytes are present");
        yield return new TestCaseData(new User { name = null! }, "").SetArgDisplayNames("an absent text is left out");
        yield return new TestCaseData(new AssetBundleMetadata { Dependencies = { "a", "" } }, "22 01 61 22 00").SetArgDisplayNames("a list keeps its empty texts");
        // Each byte carries seven bits: four times FF makes 28, and 0F holds the last 4.
        yield return new TestCaseData(new AssetBundleMetadata { CRC = uint.MaxValue }, "10 FF FF FF FF 0F").SetArgDisplayNames("uint32 takes five bytes");
        yield return new TestCaseData(new message.ResFinishBattle { isAiPlayers = { false, true } }, "50 00 50 01").SetArgDisplayNames("a list keeps false");
        yield return new TestCaseData(new message.ResAuth { assetBundleSizeThreshold = 52428800 }, "").SetArgDisplayNames("a field's own default is left out");
        yield return new TestCaseData(new message.ResAuth { assetBundleSizeThreshold = 0 }, "38 00").SetArgDisplayNames("0 is written where it is no default");
        // 70 letters of two bytes make 140 = 128 + 12: 8C is 12 with the continuation bit set, 01
        // stands for the 128.
        yield return new TestCaseData(new User { name = new string('é', 70) }, "12 8C 01" + string.Concat(Enumerable.Repeat(" C3 A9", 70))).SetArgDisplayNames("a text's length counts bytes");
    }

    [TestCaseSource(nameof(Values))]
    public void Values_that_differ_from_their_default_are_written(Record record, string hex) =>
        Assert.That(Hex.Of(record), Is.EqualTo(hex));

    private static IEnumerable<TestCaseData> Faults()
    {
        yield return new TestCaseData(new User { official = (OfficialPlayer)2 }, typeof(EnumException)).SetArgDisplayNames("undeclared enum value");
        yield return new TestCaseData(new Mission { missionType = 0 }, typeof(EnumException)).SetArgDisplayNames("0 in an enum that starts at 1");
        yield return new TestCaseData(new BattleRegulation { type = (BattleRegulation.RegulationType)31 }, typeof(EnumException)).SetArgDisplayNames("value between two runs of members");
        yield return new TestCaseData(new message.ResEntryCompeBattle { ngList = { (BattleRegulation.RegulationType)31 } }, typeof(EnumException)).SetArgDisplayNames("undeclared value in a list");
        yield return new TestCaseData(new AssetBundleMetadata { Assets = { null! } }, typeof(WireException)).SetArgDisplayNames("missing text in a list");
        yield return new TestCaseData(new Guild { members = { null! } }, typeof(WireException)).SetArgDisplayNames("missing record in a list");
    }

    [TestCaseSource(nameof(Faults))]
    public void A_record_that_no_reader_would_accept_is_not_written(Record record, Type error)
    {
        Assert.That(() => VdxSerializer.Encode(record), Throws.TypeOf(error));
        // A refused record must leave no half-written bytes behind that would turn up in the next
        // one.
        Assert.That(Hex.Of(new User { userId = 5 }), Is.EqualTo("08 05"), "the next record is written as if nothing had happened");
    }

    [Test]
    public void An_enum_error_names_type_and_value()
    {
        var error = Assert.Throws<EnumException>(() => VdxSerializer.Encode(new User { official = (OfficialPlayer)2 }))!;
        Assert.That((error.EnumType, error.Value), Is.EqualTo((typeof(OfficialPlayer), 2)));
    }

    /// <summary>
    /// The sizes lie where a length needs one, two, three and four bytes. At 127 the name's own
    /// length still fits into one byte, while the record around it holds at least 129 and already
    /// needs two.
    /// </summary>
    [TestCase(127), TestCase(128), TestCase(20_000), TestCase(3_000_000)]
    public void A_sub_record_of_any_length_gets_the_right_length(int size)
    {
        var stage = new httpmessage.ReqPublishCustomStage { publishCustomStageInfo = new() { stageInfo = new() { stageName = new string('x', size) } }, publishFlg = 1 };
        var back = VdxSerializer.Copy(stage);
        Assert.That((back.publishCustomStageInfo!.stageInfo!.stageName.Length, back.publishFlg), Is.EqualTo((size, 1)));
    }

    [Test]
    public void A_reused_writer_allocates_nothing()
    {
        var hero = Golden.Read<battle.MltSyncHero>("battle.MltSyncHero");
        var writer = new WireWriter();
        // The first write comes before the count starts, so what the writer needs once is not
        // counted. Clear then keeps the 100 rounds from piling up in it.
        hero.Write(writer);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
        {
            writer.Clear();
            hero.Write(writer);
        }
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.Zero);
    }
}
