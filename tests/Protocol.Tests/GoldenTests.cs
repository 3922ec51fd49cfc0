/*
 * Compares the serializer with messages from another encoder, in both directions. The first test
 * takes its cases from Golden and checks bytes; the second checks single values, since a
 * misreading that is undone on writing would leave the bytes intact.
 */
namespace Protocol.Tests;

public class GoldenTests
{
    [TestCaseSource(typeof(Golden), nameof(Golden.Names))]
    public void Another_encoders_message_is_read_and_written_byte_for_byte(string name)
    {
        // The part before the dash is the class, so packet.GamePacket-push is read as
        // packet.GamePacket and one class can have several messages.
        Type type = typeof(Record).Assembly.GetType(name.Split('-')[0], throwOnError: true)!;
        var record = (Record)new VdxSerializer().Deserialize(new MemoryStream(Golden.Bytes(name)), null, type);

        Assert.That(Hex.Of(record), Is.EqualTo(Hex.Of(Golden.Bytes(name))));
        // Equal bytes do not prove this, because unknown fields are kept and written back.
        Assert.That(HasUnknown(record), Is.False, "every field belongs to the class");
    }

    /// <summary>
    /// Looks through the record and then, by recursion, through the records in its fields and
    /// lists. Numbers, texts and null contribute nothing.
    /// </summary>
    private static bool HasUnknown(Record record) => record.GetExtensionObject(false) != null || Every.FieldOf(record.GetType())
        .Select(field => field.GetValue(record)).SelectMany(value => value is IEnumerable<Record> list
            ? list
            : value is Record one ? [one] : [])
        .Any(HasUnknown);

    [Test]
    public void The_values_are_those_of_the_text()
    {
        var hero = Golden.Read<battle.MltSyncHero>("battle.MltSyncHero").heroes[2];
        Assert.That((hero.userId, hero.isJump, hero.skillIndex, hero.skill_target!.type, hero.cardSlotCoolTime.Count),
            Is.EqualTo((1234534, true, -1, 0, 4)));

        var room = Golden.Read<packet.GamePacket>("packet.GamePacket-push").rpc!.pshCustomRoom!;
        Assert.That((room.type, room.ruleValue[1], room.regulationList!.regulations[1].valueInt, room.player[1].isBot, room.battleServer!.ip),
            Is.EqualTo((message.PshCustomRoom.EventType.EVENT_START_BATTLE, 1.5f, -1, true, "10.0.0.9")));

        var box = Golden.Read<message.ReqOpenRewardBox>("message.ReqOpenRewardBox");
        Assert.That((box.latitude, box.longitude), Is.EqualTo((25.033964, -121.564468)));

        // The size of 5,000,000,000 does not fit in 32 bits, and the CRC is the highest uint, so a
        // narrower or signed reading would show.
        var bundle = Golden.Read<structure.AssetBundleMetadataStorage>("structure.AssetBundleMetadataStorage").items[0];
        Assert.That((bundle.CRC, bundle.Size, bundle.Dependencies.Count, bundle.IsEncrypted),
            Is.EqualTo((uint.MaxValue, 5_000_000_000, 3, true)));
    }
}
