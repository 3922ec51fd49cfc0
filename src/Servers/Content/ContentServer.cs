using Servers.Http;

namespace Servers.Content;

/// <summary>Hands out the bundles of a folder. All platforms have the same ones.</summary>
public sealed class ContentServer(string folder) : IHttpService
{
    /// <summary>Where the game looks, before the platform's name.</summary>
    public const string Root = "/tw_assetbundles";

    private readonly string _folder = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;

    public HttpAnswer Answer(HttpCall call)
    {
        if (call.Method != "GET" || call.Path.Split('/', 4) is not ["", "tw_assetbundles", _, { Length: > 0 } name]) return HttpAnswer.NotFound;
        string file = Path.GetFullPath(Path.Combine(_folder, name));
        return file.StartsWith(_folder, StringComparison.Ordinal) && File.Exists(file) ? new HttpAnswer(200, File.ReadAllBytes(file)) : HttpAnswer.NotFound;
    }
}
