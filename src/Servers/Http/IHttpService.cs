using System.Net;
using Vandrix;

namespace Servers.Http;

/// <param name="Path">without its query, decoded</param>
/// <param name="ReachedAt">as the client says; none when it does not</param>
/// <param name="Origin">of the machine on which the client runs; none in memory</param>
public sealed record HttpCall(string Method, string Path, byte[] Body, ServerAddresses? ReachedAt = null, IPAddress? Origin = null)
{
    /// <param name="target">what follows the port in an address</param>
    public static string PathOf(string target) => Uri.UnescapeDataString(target.Split('?')[0]);
}

public sealed record HttpAnswer(int Code, byte[] Body)
{
    public static HttpAnswer BadRequest { get; } = new(400, []);
    public static HttpAnswer NotFound { get; } = new(404, []);
}

/// <summary>Answers web requests. It is called on any thread, and by several at a time.</summary>
public interface IHttpService
{
    HttpAnswer Answer(HttpCall call);
}
