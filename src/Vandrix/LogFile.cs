using Engine;
using Engine.Desktop;

namespace Vandrix;

/// <summary>Writes the log into a file as well, line by line, so that it is whole even when the program breaks off.</summary>
internal sealed class LogFile : IDisposable
{
    private readonly StreamWriter _file;

    /// <exception cref="MachineException">the file cannot be written</exception>
    public LogFile(string path)
    {
        try { _file = new StreamWriter(path) { AutoFlush = true }; }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new MachineException($"--log: {e.Message}");
        }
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
