using Servers.Http;

namespace Servers.Content;

/// <summary>Hands out the web pages and their pictures.</summary>
internal static class PageServer
{
    private const string Pages = "content/web";

    private static readonly Lazy<string> s_folder = new(static () => Path.GetFullPath(FindPages()) + Path.DirectorySeparatorChar);

    public static HttpAnswer Answer(HttpCall call)
    {
        if (call.Method != "GET" || call.Path.Split('/', 3) is not ["", "web" or "tw_web", var name]) return HttpAnswer.NotFound;
        if (name.Contains('\0')) return HttpAnswer.NotFound;
        string file = Path.GetFullPath(Path.Combine(s_folder.Value, name));
        return file.StartsWith(s_folder.Value, StringComparison.Ordinal) && File.Exists(file)
            ? new HttpAnswer(file)
            : HttpAnswer.NotFound;
    }

    private static string FindPages()
    {
        for (string? folder = AppContext.BaseDirectory; folder is not null; folder = Path.GetDirectoryName(folder))
            if (Directory.Exists(Path.Combine(folder, Pages))) return Path.Combine(folder, Pages);
        return Path.Combine(AppContext.BaseDirectory, Pages);
    }
}
