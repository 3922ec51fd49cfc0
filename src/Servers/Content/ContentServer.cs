using System.Text;
using Servers.Http;
using Vandrix;

namespace Servers.Content;

/// <summary>Hands out the bundles of a folder, the same for all platforms, and the web pages.</summary>
/// <param name="folder">none: the one beside the program, or where it runs out of the source tree the one that was made there</param>
public sealed class ContentServer(string? folder = null) : IHttpService
{
    /// <summary>Where the game looks, before the platform's name.</summary>
    public const string Root = ServerAddresses.ContentRoot;

    private readonly string _folder = Path.GetFullPath(folder ?? FindBundles()) + Path.DirectorySeparatorChar;

    /// <summary>The short text that changes with the content.</summary>
    public string ManifestCrc => Encoding.ASCII.GetString(Read(ContentPack.Manifest));

    /// <exception cref="IOException">there is no such bundle</exception>
    public byte[] Read(string name) => File.ReadAllBytes(Path.Combine(_folder, name));

    public HttpAnswer Answer(HttpCall call) =>
        call.Path.StartsWith(Root, StringComparison.Ordinal) ? Bundle(call) : PageServer.Answer(call);

    private HttpAnswer Bundle(HttpCall call)
    {
        if (call.Method != "GET" || call.Path.Split('/', 4) is not ["", var root, _, { Length: > 0 } name]) return HttpAnswer.NotFound;
        if ("/" + root != Root || name.Contains('\0')) return HttpAnswer.NotFound;
        string file = Path.GetFullPath(Path.Combine(_folder, name));
        return file.StartsWith(_folder, StringComparison.Ordinal) && File.Exists(file)
            ? new HttpAnswer(file)
            : HttpAnswer.NotFound;
    }

    private static string FindBundles()
    {
        for (string? folder = AppContext.BaseDirectory; folder is not null; folder = Path.GetDirectoryName(folder))
            if (Directory.Exists(Path.Combine(folder, "artifacts/bundles"))) return Path.Combine(folder, "artifacts/bundles");
        return Path.Combine(AppContext.BaseDirectory, "bundles");
    }
}
