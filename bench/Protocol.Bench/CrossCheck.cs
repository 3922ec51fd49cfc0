/*
 * Encodes random records of each class with our serializer, lets Google.Protobuf parse and write
 * them again, and compares the bytes. Run pairs the classes by full name, prints those that differ
 * and returns an exit code. The seed is fixed, so that a fault comes back in the next run.
 */
using System.Reflection;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Protocol.Tests;

namespace Protocol.Bench;

/// <summary>
/// Passes random records of every class through Google.Protobuf, which was made from the same schema: not a byte may differ.
/// </summary>
internal static class CrossCheck
{
    private const int RecordsPerClass = 200;

    public static int Run()
    {
        var others = Assembly.GetExecutingAssembly().GetTypes().Where(type => typeof(IMessage).IsAssignableFrom(type))
            .Select(type => (MessageDescriptor)type.GetProperty("Descriptor", BindingFlags.Public | BindingFlags.Static)!.GetValue(null)!)
            .ToDictionary(other => other.FullName);
        var records = new RandomRecords(new Random(1));
        int faults = 0;
        foreach (Type type in Every.Class)
        {
            // Reflection writes a nested type with a plus sign, the schema's full name has a dot.
            MessageDescriptor other = others[type.FullName!.Replace('+', '.')];
            // Differing field numbers already count as a fault; then no record is tried.
            bool same = other.Fields.InFieldNumberOrder()
                .Select(field => field.FieldNumber)
                .SequenceEqual(Every.FieldOf(type).Select(Every.NumberOf).Order());
            for (int i = 0; i < RecordsPerClass && same; i++)
            {
                byte[] ours = VdxSerializer.Encode(records.New(type));
                same = other.Parser.ParseFrom(ours).ToByteArray().AsSpan().SequenceEqual(ours);
            }
            if (same) continue;
            Console.WriteLine($"{type}: differs");
            faults++;
        }
        Console.WriteLine($"{Every.Class.Length} classes, {faults} differ");
        // 1 however many classes differ, 0 if none does.
        return Math.Min(faults, 1);
    }
}
