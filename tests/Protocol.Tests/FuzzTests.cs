/*
 * Encodes random records, damages the bytes and reads them through Hostile, which returns null for
 * a refusal and fails the test when too much memory is taken. A record that was accepted is
 * written, read and written again, and both writings have to agree. One Random drives the choice
 * of class, the content and the damage, so the printed seed brings back the whole run.
 */
namespace Protocol.Tests;

/// <summary>
/// Damaged messages of every class. VANDRIX_FUZZ_ROUNDS makes the run longer (1 is some seconds), VANDRIX_FUZZ_SEED repeats
/// another one.
/// </summary>
public class FuzzTests
{
    private const int MessagesPerRound = 250_000;

    /// <summary>
    /// A variable that is missing or is no int gives the fallback.
    /// </summary>
    private static int Setting(string name, int otherwise) =>
        int.TryParse(Environment.GetEnvironmentVariable(name), out int value) ? value : otherwise;

    [Test]
    public void Damaged_messages_end_in_a_record_or_in_the_one_error()
    {
        int seed = Setting("VANDRIX_FUZZ_SEED", 20250101);
        TestContext.Out.WriteLine($"VANDRIX_FUZZ_SEED={seed}");
        var random = new Random(seed);
        var records = new RandomRecords(random);
        foreach (Type type in Every.Class) Hostile.Read(type, VdxSerializer.Encode(records.New(type)));          // loads the classes

        int read = 0;
        byte[] other = [];
        // The product is a long because 10,000 rounds would be 2.5 billion messages, more than an
        // int holds.
        for (long i = 0; i < (long)MessagesPerRound * Setting("VANDRIX_FUZZ_ROUNDS", 1); i++)
        {
            Type type = Every.Class[random.Next(Every.Class.Length)];
            byte[] sent = VdxSerializer.Encode(records.New(type)), damaged = Damage(random, sent, other);
            // Keeps the undamaged message, from which the next round may splice in a piece.
            other = sent;
            try
            {
                if (Hostile.Read(type, damaged) is not { } record) continue;
                read++;
                // What was accepted is a record like any other: it is written, and read back as the same.
                byte[] rewritten = VdxSerializer.Encode(record);
                // This reading goes past Hostile, so its memory check does not apply here.
                var reader = new WireReader(rewritten, long.MaxValue);
                Record again = Every.New(type);
                again.Read(ref reader);
                if (!VdxSerializer.Encode(again).AsSpan().SequenceEqual(rewritten))
                    Assert.Fail($"{type}, {Convert.ToHexString(damaged)}: changes when it is read again");
            }
            catch (Exception error) when (error is not AssertionException)
            {
                // Hostile swallows WireException alone, so other errors of the reader or writer
                // arrive here. The filter lets the exception of Assert.Fail through, which keeps
                // its message.
                Assert.Fail($"{type}, {Convert.ToHexString(damaged)}: {error}");
            }
        }
        // More than 12,500 messages must be accepted, however many rounds are run; otherwise the
        // rewriting above would hardly be tested.
        Assert.That(read, Is.GreaterThan(MessagesPerRound / 20), "some of the damage is harmless");
    }

    /// <summary>
    /// One message in twenty becomes pure noise of up to 199 bytes; the others get one to three
    /// changes.
    /// </summary>
    private static byte[] Damage(Random random, byte[] sent, byte[] other)
    {
        if (random.Next(20) == 0)
        {
            var noise = new byte[random.Next(200)];
            random.NextBytes(noise);
            return noise;
        }
        var bytes = new List<byte>(sent);
        // A cut at position 0 can empty the list, and then no index would be valid, so the loop
        // stops.
        for (int times = random.Next(1, 4); times > 0 && bytes.Count > 0; times--)
        {
            // The length may be 0 and stays inside the list: at position 90 of 100 bytes it is 10
            // at most.
            int at = random.Next(bytes.Count), length = random.Next(Math.Min(40, bytes.Count - at) + 1);
            switch (random.Next(7))
            {
                case 0: bytes[at] ^= (byte)(1 << random.Next(8)); break;
                case 1: bytes[at] = (byte)random.Next(256); break;
                case 2: bytes.RemoveRange(at, bytes.Count - at); break;
                case 3: bytes.RemoveRange(at, length); break;
                case 4: bytes.InsertRange(at, bytes.GetRange(at, length)); break;
                case 5: bytes.InsertRange(at, other.Take(random.Next(60))); break;
                // Up to 299 copies of a piece of at most 6 bytes, which imitates a field that
                // repeats.
                case 6:
                    byte[] part = [.. bytes.GetRange(at, Math.Min(length, 6))];
                    for (int i = random.Next(300); i > 0; i--) bytes.InsertRange(at, part);
                    break;
            }
        }
        return [.. bytes];
    }
}
