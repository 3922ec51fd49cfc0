using System.Diagnostics;

namespace Servers.Tests;

/// <summary>The servers as a program of their own. Disposing kills it without warning.</summary>
public sealed class ServerProcess : IDisposable
{
    private readonly Process _process;

    public ServerProcess(string dataFolder, int port = 0)
    {
        string dotnet = Environment.GetEnvironmentVariable("DOTNET_HOST_PATH") ?? "dotnet";
        _process = Process.Start(new ProcessStartInfo(dotnet, [typeof(LocalServers).Assembly.Location, "--port", $"{port}", "--data", dataFolder]) { RedirectStandardOutput = true })!;
        string greeting = _process.StandardOutput.ReadLine() ?? "";
        Addresses = ServerAddresses.Read(greeting.Split(' ')[^1]) ?? throw new InvalidOperationException($"The servers have not started: {greeting}");
    }

    public ServerAddresses Addresses { get; }

    public TestClient Connect(string sno) => new(new SocketTransport(), Addresses, sno);

    public void Dispose()
    {
        _process.Kill();
        _process.WaitForExit();
        _process.Dispose();
    }
}
