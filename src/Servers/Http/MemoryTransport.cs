using Engine;

namespace Servers.Http;

/// <summary>Joins the game and services without a network: an answer is there before the next frame.</summary>
/// <param name="services">by the beginning of their addresses, as "http://content.test"</param>
public sealed class MemoryTransport(IReadOnlyDictionary<string, IHttpService> services) : IWebTransport
{
    public void Send(WebRequest request)
    {
        foreach ((string address, IHttpService service) in services)
        {
            if (!request.Url.StartsWith(address + "/", StringComparison.Ordinal)) continue;
            string path = HttpCall.PathOf(request.Url[address.Length..]);
            HttpAnswer answer = service.Answer(new HttpCall(request.Method, path, request.Body ?? []));
            request.Answer(answer.Code, answer.Body);
            return;
        }
        request.Fail($"{WebRequest.UnknownHost} of {request.Url}");
    }
}
