namespace Servers.Http;

/// <summary>Several services under one address: the first that knows the path answers.</summary>
public sealed class SharedPort(params IHttpService[] services) : IHttpService
{
    public HttpAnswer Answer(HttpCall call) =>
        services.Select(service => service.Answer(call))
            .FirstOrDefault(static answer => answer.Code != HttpAnswer.NotFound.Code, HttpAnswer.NotFound);
}
