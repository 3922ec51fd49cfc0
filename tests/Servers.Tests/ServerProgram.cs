using System.Diagnostics;

namespace Servers.Tests;

/// <summary>The servers as a program of their own, which can be killed.</summary>
internal sealed class ServerProgram : IDisposable
{
    private readonly Process _process;

    /// <summary>Returns when they listen.</summary>
    /// <param name="port">0 for any that is free</param>
    public ServerProgram(string dataFolder, int port = 0)
    {
        string dotnet = Environment.GetEnvironmentVariable("DOTNET_HOST_PATH") ?? "dotnet";
        _process = Process.Start(new ProcessStartInfo(dotnet, [typeof(LocalServers).Assembly.Location, "--port", $"{port}", "--data", dataFolder]) { RedirectStandardOutput = true })!;
        string greeting = _process.StandardOutput.ReadLine() ?? "";
        Addresses = ServerAddresses.Read(greeting.Split(' ')[^1]) ?? throw new InvalidOperationException($"The servers have not started: {greeting}");
    }

    public ServerAddresses Addresses { get; }

    public TestClient Connect(string sno) => new(new SocketTransport(), Addresses, sno);

    public void Kill()
    {
        _process.Kill();
        _process.WaitForExit();
    }

    public void Dispose()
    {
        Kill();
        _process.Dispose();
    }
}
