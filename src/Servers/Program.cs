using System.Net.Sockets;
using System.Runtime.InteropServices;
using Servers;

// The servers by themselves, for several games on this machine.
ServerOptions options;
try { options = ServerOptions.Parse(args); }
catch (FormatException e)
{
    Console.Error.WriteLine(e.Message);
    Console.Error.WriteLine(ServerOptions.Usage);
    return 2;
}
if (options.WantsHelp)
{
    Console.WriteLine(ServerOptions.Usage);
    return 0;
}

using var end = new ManualResetEventSlim();
using PosixSignalRegistration interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using PosixSignalRegistration terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
try
{
    using var servers = new LocalServers(options.BundleFolder, options.DataFolder, options.Port, options.HasTutorial);
    Console.WriteLine($"The servers run until Ctrl+C. Start each game with --server {servers.Addresses}");
    end.Wait();
    Console.WriteLine(
        $"Dropped: {servers.Game.Unreadable} unreadable messages, {servers.Relay.Unreadable} unreadable and {servers.Relay.Refused} refused datagrams.");
    return 0;
}
catch (SocketException e)
{
    Console.Error.WriteLine($"The ports {options.Port} and {options.Port + 1} cannot be used: {e.Message}");
    return 1;
}

void End(PosixSignalContext signal)
{
    signal.Cancel = true;
    end.Set();
}
