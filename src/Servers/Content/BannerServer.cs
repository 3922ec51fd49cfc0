using Engine;
using Servers.Http;

namespace Servers.Content;

/// <summary>Hands out the pictures of banners and notices, which lie in a bundle of their own.</summary>
public sealed class BannerServer(ContentServer content) : IHttpService
{
    private const string Bundle = "web_banners";

    public HttpAnswer Answer(HttpCall call)
    {
        if (call.Method != "GET" || call.Path.Split('/') is not ["", "tw_web", "banners", var name]) return HttpAnswer.NotFound;
        var files = new BundleFiles(content.Read(Bundle));
        string file = "WebBanner/" + name;
        return files.Has(file) ? new HttpAnswer(200, files.Read(file)) : HttpAnswer.NotFound;
    }
}
