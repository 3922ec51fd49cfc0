/*
 * Feeds the reader messages that are cheap to send but could be dear to read. Most cases repeat
 * one tiny field up to about 65,000 bytes and go through Hostile, which measures the memory taken.
 * Others make sure that long lists still pass, and that deep nesting is refused before the stack
 * runs out; for this, Nested builds the bytes and Nest reads them.
 */
namespace Protocol.Tests;

/// <summary>Small messages that are made to take much memory, time or stack.</summary>
public class HostileMessageTests
{
    /// <summary>
    /// Upper bound for a repeated message in bytes: a part of 3 bytes is repeated 21,666 times,
    /// which makes 64,998.
    /// </summary>
    private const int Size = 65_000;

    private static TestCaseData Case<T>(string name, string repeated) where T : Record =>
        new TestCaseData(typeof(T), repeated).SetArgDisplayNames(name);

    private static IEnumerable<TestCaseData> Repeated()
    {
        yield return Case<structure.BattleReplayData>("one byte of a byte array", "12 01 41");
        yield return Case<structure.BattleReplayData>("byte array and sub-record in turn", "12 01 41 0A 00");
        yield return Case<battle.MltSyncHero>("empty records of a large class", "0A 00");
        yield return Case<battle.MltSyncHero>("records with one unknown field", "0A 02 70 01");
        yield return Case<battle.MltSyncHero>("records with empty packed lists", "0A 03 E2 03 00");
        yield return Case<structure.Guild>("records with a text", "42 03 12 01 41");
        yield return Case<structure.Player>("a sub-record that merges", "0A 00");
        yield return Case<structure.AssetBundleMetadata>("empty texts of a list", "22 00");
        yield return Case<structure.AssetBundleMetadata>("short texts of a list", "22 01 41");
        yield return Case<structure.User>("a text that is replaced", "12 01 41");
        yield return Case<structure.User>("empty packed lists", "AA 06 00");
        yield return Case<structure.User>("single numbers of a list", "A8 06 01");
        yield return Case<structure.User>("unknown fields", "20 01");
        yield return Case<packet.Rpc>("a message of an envelope", "AA 06 00 EA 06 00");
        yield return Case<packet.GamePacket>("an envelope", "12 03 AA 06 00");
    }

    [TestCaseSource(nameof(Repeated))]
    public void A_field_that_repeats_takes_little_memory(Type type, string repeated)
    {
        byte[] part = Hex.Bytes(repeated);
        // Hostile counts what the thread allocates, first use of a class included. Two copies also
        // take the reader once through a repetition.
        Hostile.Read(type, Enumerable.Repeat(part, 2).SelectMany(bytes => bytes).ToArray());        // loads the classes
        Hostile.Read(type, Enumerable.Repeat(part, Size / part.Length).SelectMany(bytes => bytes).ToArray());
    }

    [Test]
    public void A_packed_list_takes_little_memory()
    {
        // AA 06 is the header of field 101 with a length, and 80 80 04 is the length 65,536. Each
        // zero byte after it is one number of the list.
        byte[] message = [0xAA, 0x06, 0x80, 0x80, 0x04, .. new byte[65536]];
        Assert.That(((structure.User)Hostile.Read(typeof(structure.User), message)!).phrase, Has.Count.EqualTo(65536));
    }

    [Test]
    public void Long_lists_of_real_records_are_read()
    {
        var cards = new structure.RewardOverwrite();
        for (int i = 0; i < 100_000; i++) cards.cardInfo.Add(new() { cardId = 1000 + i, count = 1 });
        Assert.That(VdxSerializer.Decode<structure.RewardOverwrite>(VdxSerializer.Encode(cards)).cardInfo, Has.Count.EqualTo(100_000));
    }

    [Test]
    public void A_copy_may_hold_what_no_sender_would_send()
    {
        var storage = new structure.AssetBundleMetadataStorage();
        // An empty item takes hardly any bytes but a whole object in memory. Copy still has to
        // return the full number.
        for (int i = 0; i < 100_000; i++) storage.items.Add(new());
        Assert.That(VdxSerializer.Copy(storage).items, Has.Count.EqualTo(100_000));
    }

    /// <summary>A class that holds itself, as none of the protocol does today.</summary>
    private sealed class Nest : Record
    {
        private Nest? _inner;

        public override void Write(WireWriter writer)
        {
            if (_inner == null) return;
            // The start that Enter returns has to go to Leave once the content is written.
            int start = writer.Enter(1, _inner);
            _inner.Write(writer);
            writer.Leave(start);
        }

        public override void Read(ref WireReader reader)
        {
            while (reader.Next() > 0)
            {
                // Enter opens the sub-record and returns the end that Leave needs to go on in the
                // parent. A repeated field is merged into the same inner record.
                int end = reader.Enter(32);
                (_inner ??= new()).Read(ref reader);
                reader.Leave(end);
            }
        }
    }

    [Test]
    public void Deep_nesting_ends_in_an_error_and_not_in_the_stack()
    {
        // Ninety levels have to pass. With 200,000 the reader must throw by itself, since a stack
        // overflow cannot be caught and would end the test process.
        Assert.That(() => VdxSerializer.Decode<Nest>(Nested(90)), Throws.Nothing);
        Assert.That(() => VdxSerializer.Decode<Nest>(Nested(200_000)), Throws.TypeOf<WireException>());
    }

    /// <summary>
    /// For depth 2 the list grows from 00 0A to 00 0A 02 0A, and turned round it reads 0A 02 0A 00:
    /// a record of two bytes that holds an empty one.
    /// </summary>
    private static byte[] Nested(int depth)
    {
        var message = new List<byte>();                       // backwards, since each length counts all that is inside
        for (int i = 0; i < depth; i++)
        {
            var head = new List<byte> { 0x0A };
            uint size = (uint)message.Count;
            // Seven bits go into each byte, lowest first, and the high bit says that more follow:
            // 200 becomes C8 01.
            for (; size >= 0x80; size >>= 7) head.Add((byte)(size | 0x80));
            head.Add((byte)size);
            message.AddRange(Enumerable.Reverse(head));
        }
        message.Reverse();
        return [.. message];
    }
}
