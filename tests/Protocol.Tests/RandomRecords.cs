/*
 * Builds records for the round trips and the fuzzing. New walks the fields of a class and asks
 * Value for content, and Value comes back to New for sub-records, with a depth that curbs the
 * growth. The randomness comes from the caller's Random, so the same seed and the same order of
 * calls give the same records.
 */
using System.Collections;
using System.Reflection;

namespace Protocol.Tests;

/// <summary>Fills records of any class with random content, the odd values of each type included.</summary>
internal sealed class RandomRecords(Random random)
{
    /// <summary>
    /// The text of 130 letters needs a length of two bytes, as one byte ends at 127.
    /// </summary>
    private static readonly string[] Texts = ["", "a", "Zoë", "阿爾法", "😀", new('x', 130), "\0"];

    public Record New(Type type, int depth = 0)
    {
        Record record = Every.New(type);
        PropertyInfo[] fields = Every.FieldOf(type);
        if (record is Envelope envelope)
        {
            // One to three messages; an id drawn twice replaces the earlier one.
            for (int i = random.Next(3); i >= 0; i--)
            {
                int id = Every.NumberOf(fields[random.Next(fields.Length)]);
                // Create gives null for a field that is no message, and the draw is then skipped.
                if (envelope.Create(id) is { } message) envelope.Set(id, New(message.GetType(), depth + 1));
            }
            return record;
        }
        foreach (PropertyInfo field in fields)
        {
            // About a third of the fields keep their defaults.
            if (random.Next(3) == 0) continue;
            if (field.GetValue(record) is IList list and not byte[])
                for (int i = random.Next(4); i > 0; i--) list.Add(Value(field.PropertyType.GenericTypeArguments[0], depth));
            else field.SetValue(record, Value(field.PropertyType, depth));
        }
        return record;
    }

    private object Value(Type type, int depth)
    {
        // Beyond depth 3, two of three sub-records stay empty, so that the tree comes to an end.
        if (type.IsSubclassOf(typeof(Record))) return depth > 3 && random.Next(3) > 0 ? Every.New(type) : New(type, depth + 1);
        if (type.IsEnum) return Pick((object[])[.. Enum.GetValues(type).Cast<object>()]);
        // The product gives 0 to 147 bytes and is often 0.
        if (type == typeof(byte[])) return Bytes(random.Next(4) * random.Next(50));
        if (type == typeof(string)) return Pick(Texts);
        if (type == typeof(bool)) return random.Next(2) == 1;
        // 127 and 128 lie on both sides of the step from one byte to two.
        if (type == typeof(int)) return Pick([0, 1, -1, 127, 128, int.MinValue, int.MaxValue, random.Next()]);
        if (type == typeof(uint)) return Pick([0u, 1u, uint.MaxValue, (uint)random.Next()]);
        if (type == typeof(long)) return Pick([0L, 1L, -1L, long.MinValue, long.MaxValue, random.NextInt64()]);
        if (type == typeof(float)) return Pick([0f, -0f, 1f, float.NaN, float.NegativeInfinity, float.Epsilon, random.NextSingle()]);
        if (type == typeof(double)) return Pick([0d, -0d, 1d, double.NaN, double.MaxValue, random.NextDouble()]);
        // A field type without a line above fails loudly here instead of staying untested.
        throw new ArgumentException($"no values of {type}");
    }

    private T Pick<T>(T[] values) => values[random.Next(values.Length)];

    private byte[] Bytes(int length)
    {
        var bytes = new byte[length];
        random.NextBytes(bytes);
        return bytes;
    }
}
