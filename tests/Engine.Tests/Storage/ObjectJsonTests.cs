namespace Engine.Tests;

public sealed class ObjectJsonTests
{
    private enum Kind { None, Some = 7 }

    private struct Cell
    {
        public int x, y, z;
    }

    private class Base
    {
        public long Id = long.MaxValue;
    }

    private sealed class Item : Base
    {
        public Cell Place;
        public string[] Texts = ["", "\"a\"\n\u0001é"];
    }

    private sealed class Saved
    {
        public const int Version = 3;
        public static int Count;
        public bool IsOn = true;
        public float Speed = 0.1f;
        public double Whole = 2;
        public Kind Kind = Kind.Some;
        public string? Name;
        public List<int>? Empty;
        public Item[] Items = [new()];
        [TemplateField] private byte _hidden = 5;
        private int _runTime = 1;
        [NotInTemplate] public Action? Changed;
        public Item? None;
        public (byte, int) Private => (_hidden, _runTime);
    }

    /// <summary>Stored files and check sums of others depend on every character.</summary>
    [Test]
    public void The_layout_never_changes()
    {
        Assert.That(ObjectJson.Write(new Saved()), Is.EqualTo("""{"IsOn":true,"Speed":0.1,"Whole":2.0,"Kind":7,"Name":"","Empty":[],"Items":[{"Id":9223372036854775807,"Place":{"x":0,"y":0,"z":0},"Texts":["","\"a\"\n\u0001é"]}],"_hidden":5,"None":null}"""));
        Assert.That(ObjectJson.Write(new Item { Texts = [] }, indented: true), Is.EqualTo("""
            {
                "Id": 9223372036854775807,
                "Place": {
                    "x": 0,
                    "y": 0,
                    "z": 0
                },
                "Texts": []
            }
            """));
    }

    [Test]
    public void Unknown_members_are_skipped_and_missing_ones_keep_their_default()
    {
        Saved read = ObjectJson.Read<Saved>("""{ "Unknown": [{"a": 1}], "Speed": 3, "Name": null, "Empty": [1, 2], "Items": [{"Place": {"z": -4}}], "_hidden": 9, "_runTime": 9 }""");
        Assert.That((read.IsOn, read.Speed, read.Kind, read.Name, read.Private),
            Is.EqualTo((true, 3f, Kind.Some, (string?)null, ((byte)9, 1))));
        Assert.That(read.Empty, Is.EqualTo([1, 2]));
        Assert.That((read.Items[0].Id, read.Items[0].Place.z, read.Items[0].Texts.Length), Is.EqualTo((long.MaxValue, -4, 2)));

        ObjectJson.ReadInto("""{"Whole":1}""", read);
        Assert.That((read.Whole, read.Speed), Is.EqualTo((1d, 3f)));
    }

    [TestCase("")]
    [TestCase("null")]
    [TestCase("{")]
    [TestCase("{} {}")]
    [TestCase("{\"Speed\": \"3\"}")]
    [TestCase("{\"Speed\": 1e99}")]
    [TestCase("{\"_hidden\": 256}")]
    [TestCase("{\"Kind\": 1.5}")]
    [TestCase("{\"Items\": {}}")]
    [TestCase("{\"Name\": \"\\ud800\"}")]
    public void What_does_not_fit_is_a_format_error(string text) =>
        Assert.That(() => ObjectJson.Read<Saved>(text), Throws.TypeOf<FormatException>());

    private sealed class Odd
    {
        public Dictionary<string, int> Map = [];
    }

    [Test]
    public void A_field_that_cannot_be_stored_is_not_lost_in_silence() =>
        Assert.That(() => ObjectJson.Write(new Odd()), Throws.TypeOf<NotSupportedException>().With.Message.Contains("Odd.Map"));
}
