namespace Engine;

/// <summary>
/// Tables: lists of plain records. The file describes its columns, so a column that the class does not have is passed over
/// and one that the file does not have keeps its default.
/// </summary>
internal sealed class RecordFormat() : AssetFormat(typeof(RecordAsset), "tables", ".records")
{
    public const uint Mark = 0x31434552;                // "REC1"

    public override object Decode(string file, byte[] bytes)
    {
        using var reader = new AssetReader(bytes, Mark);
        return new RecordReader(reader).Read();
    }

    public static byte[] Encode(RecordAsset asset)
    {
        using var values = new BinaryWriter(new MemoryStream());
        return new RecordWriter(values).Write(asset);
    }
}

/// <summary>How a value is stored.</summary>
internal enum StoredKind : byte { Whole = 1, Single, Double, Text, List, Record }

/// <param name="Element">of a list</param>
/// <param name="Record">the number of the record's columns in the file</param>
internal sealed record StoredShape(StoredKind Kind, StoredShape? Element = null, int Record = -1)
{
    public static StoredKind KindOf(Type type) => type.IsEnum ? StoredKind.Whole : Type.GetTypeCode(type) switch
    {
        TypeCode.String => StoredKind.Text,
        TypeCode.Single => StoredKind.Single,
        TypeCode.Double => StoredKind.Double,
        TypeCode.Object => TemplateMember.ElementOf(type) is null ? StoredKind.Record : StoredKind.List,
        _ => StoredKind.Whole,
    };
}
