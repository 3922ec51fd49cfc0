/*
 * Runs the servers as a console program until it is interrupted or terminated. It reads the
 * options, starts the servers, settles trouble with the accounts file and then only waits, while
 * the servers work on threads of their own. The exit code is 2 for wrong options, 1 where the
 * servers cannot start or go on, and 0 after help or a regular end.
 */
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using Engine;
using Servers;
using Zt.Orv.Local;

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

// Declared before the two registrations, so it is disposed after them: their handler sets it.
using var end = new ManualResetEventSlim();
using PosixSignalRegistration interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using PosixSignalRegistration terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
try
{
    _ = Vandrix.SharedSettings.Current;
    SafeFile.RequireFolder(Path.GetFullPath(options.DataFolder ?? Application.DataFolder));
    // Disposed on each way out of this block, which stops the servers and makes a last copy of the
    // accounts.
    using var servers = new LocalServers(
        options.BundleFolder, options.DataFolder, options.Port, options.HasTutorial, listen: options.Listen);
    if (servers.Accounts.Look() is { } trouble && !Settle(servers.Accounts, trouble)) return 1;
    Console.WriteLine($"The servers run until Ctrl+C. Start each game with --server {servers.Addresses}");
    // The address above is the loopback one if the servers listen on any, so others need this
    // machine's own addresses.
    if (options.Listen is { } own && !IPAddress.IsLoopback(own))
        foreach (IPAddress address in own.Equals(IPAddress.Any) ? OwnAddresses() : [own])
            Console.WriteLine($"Friends in the same network start theirs with --server {address}:{servers.Addresses.Port}");
    end.Wait();
    Console.WriteLine(
        $"Dropped: {servers.Game.Unreadable} unreadable messages, {servers.Relay.Unreadable} unreadable and {servers.Relay.Refused} refused datagrams.");
    return 0;
}
catch (Exception e) when (e is IOException or InvalidDataException)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
catch (SocketException e)
{
    string place = options.Listen is { } own ? $" at {own}" : "";
    Console.Error.WriteLine($"The ports {options.Port} and {options.Port + 1}{place} cannot be used: {e.Message}");
    return 1;
}

// Whether the servers can go on. Only what was asked for is done: other players' accounts are in that file, too.
bool Settle(IKeptAccounts accounts, AccountsTrouble trouble)
{
    bool isLost = trouble.Fault is AccountsFault.Lost or AccountsFault.Damaged;
    // With both options the copy wins if there is one; without a copy, --begin-anew decides.
    // Neither touches a file that is newer or cannot be read.
    if (isLost && options.UsesCopy && trouble.CopyDate is not null) accounts.UseCopy();
    else if (isLost && options.BeginsAnew) accounts.BeginAnew();
    else
    {
        Console.Error.WriteLine(trouble.Fault switch
        {
            AccountsFault.Lost => $"{trouble.File} is gone, or holds no accounts.",
            AccountsFault.Damaged => $"{trouble.File} is damaged.",
            AccountsFault.Newer => $"{trouble.File} was written by a newer version of the game.",
            _ => $"{trouble.File} cannot be read and written.",
        });
        if (trouble.CopyDate is { } date) Console.Error.WriteLine($"There is a copy of {date.ToLocalTime():yyyy-MM-dd HH:mm}.");
        if (isLost) Console.Error.WriteLine("Start with --use-copy to go on with the copy, or with --begin-anew. Nothing is deleted.");
        return false;
    }
    return true;
}

static IEnumerable<IPAddress> OwnAddresses() => NetworkInterface.GetAllNetworkInterfaces()
    .Where(static card => card.OperationalStatus == OperationalStatus.Up)
    .SelectMany(static card => card.GetIPProperties().UnicastAddresses)
    .Select(static entry => entry.Address)
    .Where(static address => address.AddressFamily == AddressFamily.InterNetwork && !IPAddress.IsLoopback(address));

void End(PosixSignalContext signal)
{
    // Otherwise the signal would end the process at once, and the main thread could not go on from
    // its wait to dispose the servers.
    signal.Cancel = true;
    end.Set();
}
