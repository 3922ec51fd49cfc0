using Servers.Content;
using Servers.Http;

namespace Servers;

/// <summary>All servers that the game needs, on this machine and for as long as it runs.</summary>
public sealed class LocalServers : IDisposable
{
    private readonly HttpServer _content;

    /// <param name="bundleFolder">none: the one beside the program, or where it runs out of the source tree the one that was made there</param>
    public LocalServers(string? bundleFolder = null) => _content = new HttpServer(new ContentServer(bundleFolder ?? FindBundles()));

    /// <summary>As the game server names it to its clients.</summary>
    public string ContentAddress => _content.Address + ContentServer.Root;

    public void Dispose() => _content.Dispose();

    private static string FindBundles()
    {
        for (string? folder = AppContext.BaseDirectory; folder is not null; folder = Path.GetDirectoryName(folder))
            if (Directory.Exists(Path.Combine(folder, "artifacts/bundles"))) return Path.Combine(folder, "artifacts/bundles");
        return Path.Combine(AppContext.BaseDirectory, "bundles");
    }
}
