using System.Net;
using Vandrix;

namespace Servers.Http;

/// <param name="Path">without its query, decoded</param>
/// <param name="ReachedAt">as the client says; none when it does not</param>
/// <param name="Origin">of the machine on which the client runs; none in memory, and where nobody else is let in</param>
public sealed record HttpCall(string Method, string Path, byte[] Body, ServerAddresses? ReachedAt = null, IPAddress? Origin = null)
{
    /// <param name="target">what follows the port in an address</param>
    public static string PathOf(string target) => Uri.UnescapeDataString(target.Split('?')[0]);
}

public sealed class HttpAnswer(int code, byte[] content)
{
    private readonly string? _file;

    /// <summary>A file as it is. It is read no faster than the client takes it.</summary>
    public HttpAnswer(string file) : this(200, []) => _file = file;

    public static HttpAnswer BadRequest { get; } = new(400, []);
    public static HttpAnswer NotFound { get; } = new(404, []);

    public int Code => code;
    public byte[] Body => _file is null ? content : File.ReadAllBytes(_file);

    /// <summary>How much of it is in memory until it has been sent.</summary>
    public int Held => content.Length;

    public Stream Open() => _file is null
        ? new MemoryStream(content)
        : new FileStream(_file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
}

/// <summary>Answers web requests. It is called on any thread, and by several at a time.</summary>
public interface IHttpService
{
    HttpAnswer Answer(HttpCall call);
}
