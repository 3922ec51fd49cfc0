namespace Engine;

/// <summary>
/// <see cref="Uncaught"/> came out of a step, a routine or a listener; <see cref="Exception"/> was logged by code that handled it.
/// </summary>
public enum LogKind { Info, Warning, Error, Exception, Uncaught }

/// <summary>The console of the game.</summary>
public static class Log
{
    private static readonly Lock s_lock = new();

    /// <summary>The text, the stack where it has one, and the kind; on the thread that wrote it.</summary>
    public static event Action<string, string, LogKind>? Written;

    public static bool Enabled { get; set; } = true;

    /// <summary>False: only the listeners hear of it.</summary>
    public static bool IsPrinted { get; set; } = true;

    public static void Info(string text) => Write(text, "", LogKind.Info);
    public static void Warning(string text) => Write(text, "", LogKind.Warning);
    public static void Error(string text) => Write(text, "", LogKind.Error);
    public static void Exception(Exception e) => Write($"{e.GetType().Name}: {e.Message}", e.StackTrace ?? "", LogKind.Exception);

    /// <summary>For the border between a loop and the listeners that it calls: the loop goes on.</summary>
    public static void Uncaught(Exception e, Component? source = null)
    {
        string where = source is null ? "" : $" in {source.GetType().Name} of \"{source.SceneObject.Name}\"";
        Write($"{e.GetType().Name}: {e.Message}{where}", e.StackTrace ?? "", LogKind.Uncaught);
    }

    private static void Write(string text, string stack, LogKind kind)
    {
        if (!Enabled) return;
        if (IsPrinted) Print(text, stack, kind);
        Written?.Invoke(text, stack, kind);
    }

    private static void Print(string text, string stack, LogKind kind)
    {
        lock (s_lock)
        {
            TextWriter to = kind >= LogKind.Error ? Console.Error : Console.Out;
            if (kind == LogKind.Info) to.WriteLine(text);
            else to.WriteLine($"{(kind >= LogKind.Error ? "error" : "warning")}: {text}");
            if (stack.Length > 0) to.WriteLine(stack);
        }
    }
}
