using Engine;

namespace Vandrix;

/// <summary>Writes the log into a file as well, line by line, so that it is whole even when the program breaks off.</summary>
internal sealed class LogFile : IDisposable
{
    private readonly StreamWriter _file;

    public LogFile(string path)
    {
        _file = new StreamWriter(path) { AutoFlush = true };
        Log.Written += Write;
    }

    public void Dispose()
    {
        Log.Written -= Write;
        _file.Dispose();
    }

    private void Write(string text, string stack, LogKind kind)
    {
        lock (_file)
        {
            _file.WriteLine($"{DateTime.UtcNow:HH:mm:ss.fff} {kind}: {text}");
            if (stack.Length > 0) _file.WriteLine(stack);
        }
    }
}
