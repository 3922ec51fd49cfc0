using System.Collections;
using System.Globalization;

namespace Engine;

/// <param name="to">gets the values, which lie behind all that they refer to</param>
internal sealed class RecordWriter(BinaryWriter to)
{
    private readonly List<Type> _records = [];
    private readonly Dictionary<string, int> _texts = [];

    public byte[] Write(RecordAsset asset)
    {
        Value(asset, asset.GetType());
        return AssetReader.Write(RecordFormat.Mark, writer =>
        {
            writer.Write(ComponentTypes.FullName(asset.GetType()));
            writer.Write7BitEncodedInt(_texts.Count);
            foreach (string text in _texts.Keys) writer.Write(text);
            // The columns of one record can bring further ones, which come behind it.
            for (int i = 0; i < _records.Count; i++)
            {
                StoredField[] fields = StoredFields.Of(_records[i]);
                writer.Write7BitEncodedInt(fields.Length);
                foreach (StoredField field in fields)
                {
                    writer.Write(field.Name);
                    Shape(writer, field.Type);
                }
            }
            writer.Write7BitEncodedInt(0);
            writer.Write(((MemoryStream)to.BaseStream).ToArray());
        });
    }

    private void Shape(BinaryWriter writer, Type type)
    {
        StoredKind kind = StoredShape.KindOf(type);
        writer.Write((byte)kind);
        if (kind == StoredKind.List) Shape(writer, TemplateMember.ElementOf(type)!);
        if (kind == StoredKind.Record) writer.Write7BitEncodedInt(NumberOf(type));
    }

    private int NumberOf(Type record)
    {
        int number = _records.IndexOf(record);
        if (number >= 0) return number;
        _records.Add(record);
        return _records.Count - 1;
    }

    private void Value(object? value, Type type)
    {
        switch (StoredShape.KindOf(type))
        {
            case StoredKind.Whole:
                long whole = value is ulong large ? unchecked((long)large) : Convert.ToInt64(value, CultureInfo.InvariantCulture);
                to.Write7BitEncodedInt64(whole << 1 ^ whole >> 63);            // small negative numbers stay short
                break;
            case StoredKind.Single: to.Write((float)value!); break;
            case StoredKind.Double: to.Write((double)value!); break;
            case StoredKind.Text:
                string text = (string?)value ?? "";
                if (!_texts.TryGetValue(text, out int number)) _texts[text] = number = _texts.Count;
                to.Write7BitEncodedInt(number);
                break;
            case StoredKind.List:
                var list = (IList?)value;
                to.Write7BitEncodedInt(list?.Count ?? 0);
                for (int i = 0; i < list?.Count; i++) Value(list[i], TemplateMember.ElementOf(type)!);
                break;
            default:
                if (value is null) throw new InvalidOperationException($"An empty {type.Name} cannot be stored in a table.");
                NumberOf(type);
                foreach (StoredField field in StoredFields.Of(type)) Value(field.Field.GetValue(value), field.Type);
                break;
        }
    }
}
