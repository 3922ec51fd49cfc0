/*
 * Exercises VdxSerializer through its stream and key interface rather than its static Encode and
 * Decode. The two Root helpers wrap one instance: one writes a value and returns its hex, the
 * other reads hex as a given type, optionally into an existing object. The tests use them to fix
 * how keys, bare messages, lone enums and copies behave.
 */
using common;
using structure;

namespace Protocol.Tests;

public class SerializerTests
{
    private readonly VdxSerializer _model = new();

    private string Root(object value)
    {
        var stream = new MemoryStream();
        _model.Serialize(stream, value);
        return Hex.Of(stream.ToArray());
    }

    private object Root(Type type, string hex, object? value = null) => _model.Deserialize(new MemoryStream(Hex.Bytes(hex)), value, type);

    [Test]
    public void Keys_belong_to_the_protocols_types_alone()
    {
        // Known types have distinct keys from 0 to 1000; -1 means that the model does not handle
        // the type, as with the Record base class.
        Assert.That(Every.Class.Append(typeof(Mission.Type)).Select(_model.GetKeyImpl), Is.Unique.And.All.InRange(0, 1000));
        Assert.That(_model.GetKeyImpl(typeof(battle.ACTION_ID)), Is.EqualTo(-1));
        Assert.That(_model.GetKeyImpl(typeof(Record)), Is.EqualTo(-1));
    }

    [Test]
    public void Streams_hold_one_bare_message_from_their_position_on()
    {
        Assert.That(Root(new User { userId = 5 }), Is.EqualTo("08 05"));
        var stream = new MemoryStream(Hex.Bytes("FF 08 05")) { Position = 1 };
        Assert.That(_model.Deserialize(stream, null, typeof(User)), Has.Property(nameof(User.userId)).EqualTo(5));

        // Reading into an existing object merges: userId is absent from the bytes and stays 5,
        // while field 101 appends 2 to the phrase list.
        var existing = new User { userId = 5, phrase = { 1 } };
        Assert.That(Root(typeof(User), "A8 06 02", existing), Is.SameAs(existing));
        Assert.That((existing.userId, existing.phrase.Count), Is.EqualTo((5, 2)));
    }

    [TestCase(ChatSendType.TYPE_NONE, "08 00")]
    [TestCase(ChatRoomState.CHAT_ROOM_STATE_EXPIRE, "08 34")]
    [TestCase(Server.Environment.REAL, "08 1E")]
    public void An_enum_alone_is_field_1_also_at_its_default(Enum value, string hex)
    {
        Assert.That(Root(value), Is.EqualTo(hex));
        Assert.That(Root(value.GetType(), hex), Is.EqualTo(value));
    }

    /// <summary>
    /// Neither 3 nor 50 (hex 32) is defined in its enum. Empty input fails differently, because a
    /// lone enum has no default to fall back on.
    /// </summary>
    [Test]
    public void An_enum_alone_is_checked_too()
    {
        Assert.That(() => Root((ChatSendType)3), Throws.TypeOf<EnumException>());
        Assert.That(() => Root(typeof(ChatRoomState), "08 32"), Throws.TypeOf<EnumException>());
        Assert.That(() => Root(typeof(ChatRoomState), ""), Throws.TypeOf<WireException>());
    }

    [Test]
    public void A_key_fits_its_own_type_only()
    {
        var writer = new WireWriter();
        Assert.That(() => _model.Serialize(_model.GetKeyImpl(typeof(User)), new Mission(), writer),
            Throws.TypeOf<WireException>().With.Message.Contains("structure.Mission"));
        // Key -1 writes nothing and does not throw.
        _model.Serialize(-1, new User { userId = 5 }, writer);
        Assert.That(writer.Written.Length, Is.Zero);
        Assert.That(() => Root("text"), Throws.ArgumentException);
    }

    [Test]
    public void A_copy_shares_nothing_and_keeps_unknown_fields()
    {
        // 9806 is the tag of field 99, which the record does not know; its value 5 must survive
        // the copy.
        var source = Hex.Read<PublishCustomStageInfo>("0A 02 50 03 98 06 05");
        var copy = VdxSerializer.Copy(source);
        Assert.That(Hex.Of(copy), Is.EqualTo("0A 02 50 03 98 06 05"));

        copy.stageInfo!.tags.Add(4);
        Assert.That(source.stageInfo!.tags, Has.Count.EqualTo(1));
    }
}
