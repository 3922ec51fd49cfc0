using System.Globalization;
using System.Text;

namespace StringBufferTemporary;

/// <summary>
/// The shared text builder of the main thread: <c>string s = Sbt.i + "Lv " + 5;</c>. Finish a text before any other code
/// takes the builder.
/// </summary>
public class Sbt
{
    private static readonly Sbt s_this = new(1024);
    private static readonly Dictionary<string, CompositeFormat> s_formats = [];
    private static readonly StringBuilder sb_num = new(64);
    private readonly StringBuilder sb;

    private Sbt(int capacity) => sb = new StringBuilder(capacity);

    /// <summary>The shared builder, emptied.</summary>
    public static Sbt i
    {
        get
        {
            s_this.sb.Clear();
            return s_this;
        }
    }

    public StringBuilder StringBuilder => sb;

    public static Sbt Create(int capacity) => new(capacity);

    public override string ToString() => sb.ToString();
    public static implicit operator string(Sbt t) => t.ToString();

    public static Sbt operator +(Sbt t, int v)
    {
        if (v is >= 0 and <= 9) t.sb.Append((char)('0' + v));
        else t.sb.Append(ToStringBuilder(v, -1, false));
        return t;
    }

    public static Sbt operator +(Sbt t, long v)
    {
        t.sb.Append(CultureInfo.InvariantCulture, $"{v}");
        return t;
    }

    public static Sbt operator +(Sbt t, float v)
    {
        t.sb.Append(CultureInfo.InvariantCulture, $"{v:G7}");
        return t;
    }

    public static Sbt operator +(Sbt t, char c)
    {
        t.sb.Append(c);
        return t;
    }

    public static Sbt operator +(Sbt t, string? str)
    {
        t.sb.Append(str);
        return t;
    }

    public static Sbt operator +(Sbt t, StringBuilder sb)
    {
        t.sb.Append(sb);
        return t;
    }

    // All numbers are written into one builder: what a call returns holds until the next one.

    /// <param name="digit">filled up with zeros; below 1 as many as the number has</param>
    /// <param name="allowOverDigit">false: a longer number loses its front digits</param>
    public static StringBuilder ToStringBuilder(int num, int digit, bool allowOverDigit)
    {
        StringBuilder text = sb_num.Clear();
        if (num < 0)
        {
            text.Append('-');
            num = checked(-num);
        }
        if (digit < 1) digit = num.GetDigit();
        if (allowOverDigit) digit = Math.Max(digit, num.GetDigit());
        int first = text.Length;
        text.Append('0', digit);
        for (int at = first + digit - 1; at >= first && num > 0; at--, num /= 10) text[at] = (num % 10).ToChar();
        return text;
    }

    public static string ToString(int num, int digit, bool allowOverDigit) => ToStringBuilder(num, digit, allowOverDigit).ToString();

    /// <param name="format">such as "{0:#0.0}"</param>
    public static StringBuilder ToStringBuilder(float num, string format)
    {
        // PERF: labels format in every frame; a parsed format spares the boxed number.
        if (!s_formats.TryGetValue(format, out CompositeFormat? parsed)) s_formats[format] = parsed = CompositeFormat.Parse(format);
        return sb_num.Clear().AppendFormat(CultureInfo.InvariantCulture, parsed, num);
    }

    public static string ToString(float num, string format) => ToStringBuilder(num, format).ToString();

    public static StringBuilder ToHexStringBuilder(byte[] bs, bool isLower)
    {
        StringBuilder text = sb_num.Clear();
        foreach (byte b in bs) text.Append(((byte)(b >> 4)).ToChar(isLower)).Append(((byte)(b & 15)).ToChar(isLower));
        return text;
    }

    public static string ToHexString(byte[] bs, bool isLower) => ToHexStringBuilder(bs, isLower).ToString();
}
