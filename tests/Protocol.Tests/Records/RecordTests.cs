namespace Protocol.Tests.Records;

/// <summary>Holds records against the bytes that go over the wire: the cases that a class lists as "Written".</summary>
public abstract class RecordTests
{
    protected static TestCaseData Case(string what, Record record, string bytes) =>
        new TestCaseData(record, bytes).SetName($"Writes {what}");

    [TestCaseSource("Written")]
    public void Writes(Record record, string bytes) =>
        Assert.That(Convert.ToHexString(VdxSerializer.Encode(record)), Is.EqualTo(bytes.Replace(" ", "")));
}
