/*
 * Puts the record classes found by Every through three journeys: random content, no content, and
 * one field at a time. Results are compared mainly as encoded bytes, so the records need no
 * equality of their own. Assert.Multiple collects the failures, so one broken class does not hide
 * the next.
 */
using System.Collections;
using System.Reflection;

namespace Protocol.Tests;

public class EveryClassTests
{
    [Test]
    public void Random_content_survives_a_journey() => Assert.Multiple(() =>
    {
        // The fixed seed makes a failure come back in the next run.
        var records = new RandomRecords(new Random(1));
        foreach (Type type in Every.Class)
            for (int i = 0; i < 10; i++)
            {
                byte[] sent = VdxSerializer.Encode(records.New(type));
                Assert.That(VdxSerializer.Encode(Every.Decode(type, sent)), Is.EqualTo(sent), type.FullName);
            }
    });

    [Test]
    public void A_new_record_has_no_bytes_and_shows_only_its_fields() => Assert.Multiple(() =>
    {
        foreach (Type type in Every.Class)
        {
            Assert.That(VdxSerializer.Encode(Every.New(type)), Is.Empty, type.FullName);
            // A public property without a field number would show up here as a surplus.
            Assert.That(type.GetProperties(), Is.EquivalentTo(Every.FieldOf(type)), type.FullName);
        }
    });

    /// <summary>A field that were neither written nor read would pass every other journey.</summary>
    [Test]
    public void Every_field_travels_alone_under_its_own_number() => Assert.Multiple(() =>
    {
        foreach (Type type in Every.Class)
            foreach (PropertyInfo field in Every.FieldOf(type))
            {
                if (field.PropertyType.IsEnum && Enum.GetValues(field.PropertyType).Length == 1) continue;        // always its default
                Record record = Every.New(type);
                // Other gets the default so that it can avoid it: a boolean that starts as true
                // becomes false, a number becomes 77. A default might not be written at all.
                object value = Other(field.PropertyType, field.GetValue(record));
                // Lists are filled in place. A byte array is an IList too but cannot grow, so it
                // is set as a whole.
                if (field.GetValue(record) is IList list and not byte[]) list.Add(value);
                else field.SetValue(record, value);

                byte[] sent = VdxSerializer.Encode(record);
                var reader = new WireReader(sent);
                // With one field set, the first header in the bytes has to carry its number.
                Assert.That(reader.Next(), Is.EqualTo(Every.NumberOf(field)), $"{type}.{field.Name}");
                object? back = field.GetValue(Every.Decode(type, sent));
                // A list is unwrapped to its one element. A record is compared by class alone, as
                // Other made it empty.
                Assert.That(back is IList { Count: 1 } one and not byte[]? one[0] : back,
                    value is Record ? Is.TypeOf(value.GetType()) : Is.EqualTo(value), $"{type}.{field.Name}");
            }
    });

    /// <summary>A value of the type that is not the given default.</summary>
    private static object Other(Type type, object? value) =>
        type.IsGenericType ? Other(type.GenericTypeArguments[0], null)
        : type.IsSubclassOf(typeof(Record)) ? Every.New(type)
        : type.IsEnum ? Enum.GetValues(type).Cast<object>().First(member => !member.Equals(value))
        : type == typeof(byte[]) ? new byte[] { 1, 2 }
        : type == typeof(string) ? "text"
        : type == typeof(bool) ? value is not true
        : Convert.ChangeType(77, type);
}
