using System.Collections;
using System.Diagnostics;
using System.Globalization;
using System.Reflection;
using System.Text;

namespace Vandrix;

/// <summary>A log with levels, for developers. Only errors pass unless somebody says otherwise.</summary>
public static class YbLogger
{
    [Flags]
    public enum EDebugLevel { NONE = 0, DEBUG = 1, WARNING = 2, ERROR = 4, BYTE_DUMP = 8 }

    private const int MostLevels = 10;
    public static EDebugLevel CurrentDebugLevel = EDebugLevel.ERROR;
    public static EDebugLevel DefaultDebugLevel = EDebugLevel.ERROR;

    /// <summary>Of the messages that passed.</summary>
    private static long mCounter;

    /// <summary>From now on nobody's messages are logged.</summary>
    public static void Init() => Log.Enabled = false;

    public static void Debug(string aMessage) => Write(EDebugLevel.DEBUG, Log.Info, $"({mCounter}){aMessage}", "[log]");

    /// <summary>The same with time and frame.</summary>
    public static void DebugDetail(string aMessage) =>
        Write(
            EDebugLevel.DEBUG,
            Log.Info,
            string.Create(
                CultureInfo.InvariantCulture, $"[{DateTime.UtcNow.ToLocalTime():HH:mm:ss.fff}][{Time.FrameCount}] ({mCounter}){aMessage}"),
            "[log]");

    public static void Warning(string aMessage, int aStackDepth = 0) => Write(EDebugLevel.WARNING, Log.Warning, aMessage, "[warning]");
    public static void Warning(string aMessage, StackFrame aStackFrame) => Warning(aMessage);
    public static void Error(string aMessage, int aStackDepth = 0) => Write(EDebugLevel.ERROR, Log.Error, aMessage, "[error]");
    public static void Error(string aMessage, StackFrame aStackFrame) => Error(aMessage);

    /// <summary>Bytes in rows of sixteen.</summary>
    public static void DebugDump(byte[] aBuffer, string aTag)
    {
        if ((CurrentDebugLevel & EDebugLevel.BYTE_DUMP) != 0) Log.Info(aTag + "\n" + Dump(aBuffer));
    }

    /// <summary>Where a message comes from, then the message.</summary>
    public static string _BuildMessage(StackFrame aStackFrame, string aMessage) =>
        $"({mCounter}) {aStackFrame.GetFileName()?.Split('\\')[^1]} {aStackFrame.GetFileLineNumber()}\n{aStackFrame.GetMethod()}\n{aMessage}";

    /// <summary>All public properties of an object and of what they hold, as a tree of lines.</summary>
    /// <param name="recursion">0 for the whole object</param>
    public static string var_dump_ret(object obj, int recursion)
    {
        var text = new StringBuilder();
        if (recursion >= MostLevels) return "";
        foreach (PropertyInfo property in obj.GetType().GetProperties())
        {
            // A property that cannot be read leaves the others readable.
            try { text.Append(DumpProperty(property.Name, property.GetValue(obj), recursion)); }
            catch (Exception) { }
        }
        return text.ToString();
    }

    public static bool IsSimpleType(Type type) => type.IsValueType || type == typeof(string) || Type.GetTypeCode(type) != TypeCode.Object;

    private static string Dump(byte[] buffer)
    {
        var text = new StringBuilder();
        for (int i = 0; i < buffer.Length; i++)
        {
            text.Append(buffer[i].ToString("x", CultureInfo.InvariantCulture)).Append(' ');
            if ((i + 1) % 4 == 0) text.Append("- ");
            if ((i + 1) % 16 == 0) text.Append('\n');
        }
        return text.ToString();
    }

    private static string DumpProperty(string name, object? value, int recursion)
    {
        string indent = recursion < 1 ? "" : Bars(recursion - 1) + "|...";
        if (value is null) return $"{indent}{name} = null\n";
        var text = new StringBuilder(
            string.Create(CultureInfo.InvariantCulture, $"{indent}{name} = {(value is string ? $"\"{value}\"" : value)}\n"));
        if (value is ICollection elements)
        {
            int at = 0;
            foreach (object element in elements)
                text.Append(CultureInfo.InvariantCulture, $"{Bars(recursion)}|...{name}[{at++}] = {element}\n")
                    .Append(var_dump_ret(element, recursion + 2));
        }
        return text.Append(var_dump_ret(value, recursion + 1)).ToString();
    }

    private static string Bars(int count) => string.Concat(Enumerable.Repeat("|   ", count));

    private static void Write(EDebugLevel level, Action<string> write, string message, string mark)
    {
        if ((CurrentDebugLevel & level) == 0) return;
        write(message);
        KyIosCommonPlugin.Log(mark + message);
        mCounter++;
    }
}
