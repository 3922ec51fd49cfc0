using System.Globalization;
using System.Net;
using System.Net.Sockets;
using Vandrix;

namespace Servers;

/// <summary>What the command line asks of the servers when they run by themselves.</summary>
internal sealed record ServerOptions
{
    public const string Usage = """
        usage: serve [options]
          --port N          for TCP and UDP (1443); the stage maker's server takes the next one; 0 for any that is free
          --listen ADDRESS  let others in, who reach this machine by its IPv4 address; 0.0.0.0 for all that it has
          --data FOLDER     keep the accounts there
          --use-copy        when the file with the accounts is lost or damaged: go on with its copy
          --begin-anew      or with none; nothing is deleted
          --bundles FOLDER  hand out the content from there
          --no-tutorial     new accounts count as having had the tutorial
          --help
        """;

    public int Port { get; private init; } = 1443;
    /// <summary>None: only programs on this machine reach the servers.</summary>
    public IPAddress? Listen { get; private init; }
    public string? DataFolder { get; private init; }
    public string? BundleFolder { get; private init; }
    public bool HasTutorial { get; private init; } = true;
    public bool UsesCopy { get; private init; }
    public bool BeginsAnew { get; private init; }
    public bool WantsHelp { get; private init; }

    /// <exception cref="FormatException">says what is wrong</exception>
    public static ServerOptions Parse(ReadOnlySpan<string> arguments) => arguments switch
    {
        [] => new ServerOptions(),
        ["--help" or "-h", .. var rest] => Parse(rest) with { WantsHelp = true },
        ["--no-tutorial", .. var rest] => Parse(rest) with { HasTutorial = false },
        ["--use-copy", .. var rest] => Parse(rest) with { UsesCopy = true },
        ["--begin-anew", .. var rest] => Parse(rest) with { BeginsAnew = true },
        ["--port", var text, .. var rest] => Parse(rest) with { Port = ReadPort(text) },
        ["--listen", var text, .. var rest] => Parse(rest) with { Listen = ReadAddress(text) },
        ["--data", var folder, .. var rest] => Parse(rest) with { DataFolder = folder },
        ["--bundles", var folder, .. var rest] => Parse(rest) with { BundleFolder = folder },
        ["--port" or "--listen" or "--data" or "--bundles"] => throw new FormatException($"{arguments[0]} needs a value"),
        _ => throw new FormatException($"unknown option {arguments[0]}"),
    };

    private static IPAddress ReadAddress(string text) =>
        IPAddress.TryParse(text, out IPAddress? address)
            && address.AddressFamily == AddressFamily.InterNetwork
            && address.ToString() == text
            ? address
            : throw new FormatException($"--listen wants an IPv4 address of this machine, such as 192.168.1.5, or 0.0.0.0 for all, not {text}");

    private static int ReadPort(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int port) && port <= ServerAddresses.HighestPort
            ? port
            : throw new FormatException($"--port wants a number from 0 to {ServerAddresses.HighestPort}, not {text}");
}
