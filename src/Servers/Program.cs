using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using Servers;

// The servers by themselves, for several games.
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
    using var servers = new LocalServers(
        options.BundleFolder, options.DataFolder, options.Port, options.HasTutorial, listen: options.Listen);
    Console.WriteLine($"The servers run until Ctrl+C. Start each game with --server {servers.Addresses}");
    if (options.Listen is { } own && !IPAddress.IsLoopback(own))
        foreach (IPAddress address in own.Equals(IPAddress.Any) ? OwnAddresses() : [own])
            Console.WriteLine($"Friends in the same network start theirs with --server {address}:{servers.Addresses.Port}");
    end.Wait();
    Console.WriteLine(
        $"Dropped: {servers.Game.Unreadable} unreadable messages, {servers.Relay.Unreadable} unreadable and {servers.Relay.Refused} refused datagrams.");
    return 0;
}
catch (SocketException e)
{
    string place = options.Listen is { } own ? $" at {own}" : "";
    Console.Error.WriteLine($"The ports {options.Port} and {options.Port + 1}{place} cannot be used: {e.Message}");
    return 1;
}

static IEnumerable<IPAddress> OwnAddresses() => NetworkInterface.GetAllNetworkInterfaces()
    .Where(static card => card.OperationalStatus == OperationalStatus.Up)
    .SelectMany(static card => card.GetIPProperties().UnicastAddresses)
    .Select(static entry => entry.Address)
    .Where(static address => address.AddressFamily == AddressFamily.InterNetwork && !IPAddress.IsLoopback(address));

void End(PosixSignalContext signal)
{
    signal.Cancel = true;
    end.Set();
}
