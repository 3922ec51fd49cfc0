using System.Globalization;

namespace Vandrix;

/// <summary>Where a set of servers of this project listens: all of them on one host, and their ports follow from one.</summary>
/// <param name="Port">over TCP the game channel, the game's web requests and the content; over UDP the battle relay</param>
public sealed record ServerAddresses(string Host, int Port)
{
    /// <summary>The stage maker's server needs the next port.</summary>
    public const int HighestPort = ushort.MaxValue - 1;

    /// <summary>Where bundles lie, before the platform's name.</summary>
    public const string ContentRoot = "/tw_assetbundles";

    public int StageMakerPort => Port + 1;

    /// <summary>Over UDP, where heroes meet in lounges.</summary>
    public int LoungePort => Port + 1;

    /// <summary>Without a slash at the end.</summary>
    public string Web => $"http://{this}";
    public string Content => Web + ContentRoot;

    /// <summary>Reads "HOST:PORT". The host is a name or an IPv4 address.</summary>
    /// <returns>none for anything else</returns>
    public static ServerAddresses? Read(string text) =>
        text.Split(':') is [var host, var digits] && Uri.CheckHostName(host) is UriHostNameType.Dns or UriHostNameType.IPv4
        && int.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out int port) && port is >= 1 and <= HighestPort
            ? new ServerAddresses(host, port)
            : null;

    /// <summary>From now on the game talks to these servers. On the main thread, before the first scene or at any later time.</summary>
    public void Use()
    {
        ChosenServers.Choose(this);
        if (KyGameStatus.IsValid) KyGameStatus.Instance.SetAddresses(this);
        YbAssetBundleLoaderEx.Instance.ServerBaseUrl = Content;
        YbAssetBundleLoaderEx.Instance.BeginEarly();
    }

    public override string ToString() => $"{Host}:{Port}";
}
