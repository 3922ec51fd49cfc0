/*
 * Builds the JSON of an object by walking through its stored fields recursively. Write starts from
 * the type of the object itself; below that, the declared type of a field or element chooses the
 * form, but a record lists the fields of its actual type. Record and List frame their members with
 * Open, Next and Close, which share the depth used for indenting and for stopping endless
 * recursion. The text is not cleared between calls, so an instance serves for one Write.
 */
using System.Collections;
using System.Globalization;
using System.Text;

namespace Engine;

internal sealed class ObjectJsonWriter(bool indented)
{
    /// <summary>
    /// Records and lists both count; the 61st level throws. Utf8JsonReader stops at 64 by default,
    /// so what is written here can be read again.
    /// </summary>
    private const int MaxDepth = 60;
    private readonly StringBuilder _text = new();
    private int _depth;

    public string Write(object value)
    {
        Value(value, value.GetType());
        return _text.ToString();
    }

    private void Value(object? value, Type type)
    {
        if (type.IsEnum) type = Enum.GetUnderlyingType(type);
        switch (Type.GetTypeCode(type))
        {
            // A null text is written as an empty one, so the difference is lost on reading.
            case TypeCode.String: Text((string?)value ?? ""); break;
            case TypeCode.Boolean: _text.Append((bool)value! ? "true" : "false"); break;
            case TypeCode.Single:
                // JSON has no NaN or infinity, so these become 0.0.
                Number(float.IsFinite((float)value!) ? ((float)value).ToString(CultureInfo.InvariantCulture) : "0");
                break;
            case TypeCode.Double:
                Number(double.IsFinite((double)value!) ? ((double)value).ToString(CultureInfo.InvariantCulture) : "0");
                break;
            case TypeCode.Object:
                // A null list comes out as [] and is read back as an empty one, while a null
                // record stays null.
                if (TemplateMember.ElementOf(type) is { } element) List((IList?)value, element);
                else if (value is null) _text.Append("null");
                else Record(value);
                break;
            default:
                // The value of an enum is still the enum here, and ToString would give its name;
                // the conversion makes it a plain number.
                object? number = Convert.ChangeType(value, type, CultureInfo.InvariantCulture);
                _text.Append(Convert.ToString(number, CultureInfo.InvariantCulture));
                break;
        }
    }

    /// <summary>With a decimal point, so that readers can tell it from a whole number.</summary>
    private void Number(string digits)
    {
        _text.Append(digits);
        // 1 becomes 1.0, while 0.5 and 1E+20 stay as they are.
        if (!digits.AsSpan().ContainsAny('.', 'E')) _text.Append(".0");
    }

    private void Record(object record)
    {
        Open('{');
        bool isFirst = true;
        foreach (StoredField field in StoredFields.Of(record.GetType()))
        {
            Next(ref isFirst);
            Text(field.Name);
            _text.Append(indented ? ": " : ":");
            Value(field.Field.GetValue(record), field.Type);
        }
        Close('}', isFirst);
    }

    private void List(IList? list, Type element)
    {
        Open('[');
        bool isFirst = true;
        // For a null list the comparison with a null count is false, so nothing is written between
        // the brackets.
        for (int i = 0; i < list?.Count; i++)
        {
            Next(ref isFirst);
            Value(list[i], element);
        }
        Close(']', isFirst);
    }

    private void Open(char bracket)
    {
        if (++_depth > MaxDepth) throw new InvalidOperationException("A record that contains itself cannot be stored.");
        _text.Append(bracket);
    }

    private void Next(ref bool isFirst)
    {
        if (!isFirst) _text.Append(',');
        isFirst = false;
        NewLine();
    }

    private void Close(char bracket, bool isEmpty)
    {
        // The depth drops before the new line, so the closing bracket lines up with the line that
        // opened it. Without members it follows the opening one directly.
        _depth--;
        if (!isEmpty) NewLine();
        _text.Append(bracket);
    }

    private void NewLine()
    {
        // A plain \n on every system, as the text is compared byte by byte.
        if (indented) _text.Append('\n').Append(' ', _depth * 4);
    }

    private void Text(string text)
    {
        _text.Append('"');
        foreach (char c in text)
        {
            switch (c)
            {
                case '"': _text.Append("\\\""); break;
                case '\\': _text.Append("\\\\"); break;
                case '\n': _text.Append("\\n"); break;
                case '\r': _text.Append("\\r"); break;
                case '\t': _text.Append("\\t"); break;
                case < ' ': _text.Append(CultureInfo.InvariantCulture, $"\\u{(int)c:x4}"); break;
                default: _text.Append(c); break;
            }
        }
        _text.Append('"');
    }
}
