using Engine;

namespace Servers.Http;

/// <summary>Joins the game and services without a network: an answer is there before the next frame.</summary>
/// <param name="services">by the beginning of their addresses, as "http://content.test"</param>
public sealed class MemoryTransport(IReadOnlyDictionary<string, IHttpService> services) : IWebTransport
{
    public void Send(WebRequest request)
    {
        if (Answer(request.Method, request.Url, request.Body ?? []) is { } answer) request.Answer(answer.Code, answer.Body);
        else request.Fail($"{WebRequest.UnknownHost} of {request.Url}");
    }

    /// <returns>none when no service has the address</returns>
    public HttpAnswer? Answer(string method, string url, byte[] body)
    {
        foreach ((string address, IHttpService service) in services)
            if (url.StartsWith(address + "/", StringComparison.Ordinal))
                return service.Answer(new HttpCall(method, HttpCall.PathOf(url[address.Length..]), body));
        return null;
    }
}
