/*
 * Pins down the reading rules with short messages in hexadecimal. Accepted pairs a message with
 * the bytes that its record is written as, which shows what the reader made of it; Refused pairs
 * one with the exception it has to cause. Both tables pass a decoder as a delegate to one test
 * method each. The last test covers the defaults of an empty message.
 */
using common;
using structure;

namespace Protocol.Tests;

/// <summary>What is accepted on reading, what becomes of it, and what fails.</summary>
public class ReadRuleTests
{
    /// <summary>
    /// The delegate keeps T, so that the test method itself need not be generic.
    /// </summary>
    private static TestCaseData Case<T>(string name, string wire, string rewritten) where T : Record, new() =>
        new TestCaseData((Func<byte[], Record>)(bytes => VdxSerializer.Decode<T>(bytes)), wire, rewritten).SetArgDisplayNames(name);

    /// <summary>
    /// Without a given type the expected error is WireException.
    /// </summary>
    private static TestCaseData Fault<T>(string name, string wire, Type? error = null) where T : Record, new() =>
        new TestCaseData((Func<byte[], Record>)(bytes => VdxSerializer.Decode<T>(bytes)), wire, error ?? typeof(WireException)).SetArgDisplayNames(name);

    private static IEnumerable<TestCaseData> Accepted()
    {
        yield return Case<User>("fields in any order", "12 01 41 08 05", "08 05 12 01 41");
        yield return Case<User>("of two scalars the last one counts", "08 05 08 06", "08 06");
        yield return Case<StageMakerClientStageInfo>("byte arrays join", "1A 01 41 1A 01 42", "1A 02 41 42");
        yield return Case<PublishCustomStageInfo>("sub-records merge", "0A 02 20 05 0A 02 28 07", "0A 04 20 05 28 07");
        // EA 06 is field 109 with a length. Both messages go into one record, in which the later
        // value of the scalar wins.
        yield return Case<packet.Rpc>("messages of an envelope merge", "EA 06 02 08 01 EA 06 02 08 02", "EA 06 02 08 02");
        // The three packed bytes are 5 and 300 (AC 02). The writer puts out lists unpacked, with a
        // header for each value.
        yield return Case<battle.PshChangeHost>("packed int32 list", "08 0C 12 03 05 AC 02", "08 0C 10 05 10 AC 02");
        // Header 82 01 is field 16 with a length, and 85 01 is the same field as a 32-bit value.
        // The floats are 0.5 and 2.
        yield return Case<CompetitionRoom>("packed float list", "82 01 08 00 00 00 3F 00 00 00 40", "85 01 00 00 00 3F 85 01 00 00 00 40");
        yield return Case<message.ReqOpenRewardBox>("packed int64 list", "0A 02 05 07", "08 05 08 07");
        yield return Case<message.ResFinishBattle>("packed bool list", "52 02 00 01", "50 00 50 01");
        yield return Case<message.ResEntryCompeBattle>("packed enum list", "0A 03 01 AD 02", "08 01 08 AD 02");
        // Both forms add to one list in the order of arrival: 1, 5, 7, 2.
        yield return Case<battle.PshChangeHost>("packed and single values of one list", "10 01 12 02 05 07 10 02",
            "10 01 10 05 10 07 10 02");
        // The four bytes are -1. As a varint, a negative int32 is extended to 64 bits and takes
        // ten bytes.
        yield return Case<structure.CardInfo>("int32 as a fixed 32-bit value", "0D FF FF FF FF", "08 FF FF FF FF FF FF FF FF FF 01");
        yield return Case<structure.CardInfo>("int32 as a fixed 64-bit value", "09 07 00 00 00 00 00 00 00", "08 07");
        // 88 00 is the header 08 and 87 80 00 the number 7, both padded with empty groups of bits.
        yield return Case<structure.CardInfo>("numbers longer than needed", "88 00 87 80 00", "08 07");
        yield return Case<structure.CardInfo>("unknown fields move behind the known ones", "98 06 05 08 07", "08 07 98 06 05");
        yield return Case<structure.BattleDeckInfo>("unknown fields of every wire type",
            "0A 02 41 42 15 01 02 03 04 19 01 02 03 04 05 06 07 08 20 AC 02",
            "0A 02 41 42 15 01 02 03 04 19 01 02 03 04 05 06 07 08 20 AC 02");
        // The unknown field is not copied as it came: A0 00 shrinks to 20, and AC 82 00, which is
        // 300, to AC 02.
        yield return Case<structure.BattleDeckInfo>("an unknown field in its shortest form", "A0 00 AC 82 00", "20 AC 02");
        // E2 2B is field 700 with a length. It is kept and moves behind the known message.
        yield return Case<packet.Rpc>("a message that the envelope does not know", "E2 2B 01 05 EA 06 02 08 07",
            "EA 06 02 08 07 E2 2B 01 05");
        // FF is not valid UTF-8 and becomes U+FFFD, which takes three bytes, so the length grows
        // from 2 to 4.
        yield return Case<User>("bytes that are no text become marks", "12 02 41 FF", "12 04 41 EF BF BD");
    }

    [TestCaseSource(nameof(Accepted))]
    public void Accepts(Func<byte[], Record> decode, string wire, string rewritten) =>
        Assert.That(Hex.Of(decode(Hex.Bytes(wire))), Is.EqualTo(rewritten));

    private static IEnumerable<TestCaseData> Refused()
    {
        yield return Fault<User>("undeclared enum value", "58 02", typeof(EnumException));
        yield return Fault<Mission>("0 in an enum that starts at 1", "10 00", typeof(EnumException));
        yield return Fault<httppacket.HttpHeader>("undeclared result code", "08 06", typeof(EnumException));
        // The first value, 1, is declared, so the check has to reach the second one, 31.
        yield return Fault<message.ResEntryCompeBattle>("undeclared value in a packed list", "0A 02 01 1F", typeof(EnumException));
        yield return Fault<BattleRegulation>("boolean 2", "10 02");
        yield return Fault<message.ResFinishBattle>("boolean 2 in a packed list", "52 02 01 02");
        yield return Fault<User>("bytes for a number", "0A 01 05");
        yield return Fault<User>("a number for a text", "10 05");
        yield return Fault<structure.Position>("a number for a float", "08 05");
        yield return Fault<Guild>("a number for a record", "38 05");
        yield return Fault<User>("a length past the end", "12 05 41");
        // As a signed 64-bit number this length would be negative, so a plain comparison with the
        // end could let it pass.
        yield return Fault<User>("a length of 2^63", "12 80 80 80 80 80 80 80 80 80 01");
        // The sub-record has one byte, the header 08; its value 07 lies outside and must not be
        // borrowed.
        yield return Fault<structure.BattleDeckInfo>("a sub-record past its parent", "5A 01 08 07");
        yield return Fault<User>("a number that is cut off", "08 80");
        yield return Fault<structure.Position>("a float that is cut off", "0D 00 00 80");
        // Six bytes hold one float and a half.
        yield return Fault<CompetitionRoom>("a packed float that is cut off", "82 01 06 00 00 00 3F 00 00");
        yield return Fault<User>("a header without value", "08");
        yield return Fault<User>("a number of eleven bytes", "08 80 80 80 80 80 80 80 80 80 80 01");
        yield return Fault<packet.Rpc>("field number 0", "00 01");
        // The header is 2^35 + 8. Cut to 32 bits it would be 8 and pass for field 1.
        yield return Fault<User>("a field number beyond 32 bits", "88 80 80 80 80 01 05");
        yield return Fault<User>("the start of a group", "0B 0C");
        yield return Fault<User>("the start of an unknown group", "1B 1C");
        yield return Fault<User>("the end of a group", "0C");
        yield return Fault<User>("an unknown wire type", "1E 05");
    }

    /// <summary>
    /// TypeOf asks for the exact class; a derived exception would fail the test.
    /// </summary>
    [TestCaseSource(nameof(Refused))]
    public void Refuses(Func<byte[], Record> decode, string wire, Type error) =>
        Assert.That(() => decode(Hex.Bytes(wire)), Throws.TypeOf(error));

    [Test]
    public void An_empty_message_is_a_new_record()
    {
        // Fields that are absent show their declared defaults: a count of -1, an empty list, an
        // empty text instead of null.
        var hero = Hex.Read<battle.MltSyncHero>("");
        Assert.That((hero.syncSkillObjCount, hero.heroes.Count), Is.EqualTo((-1, 0)));
        var mission = Hex.Read<Mission>("");
        Assert.That((mission.missionType, mission.addSubject), Is.EqualTo((Mission.Type.PERSONAL, "")));
    }
}
