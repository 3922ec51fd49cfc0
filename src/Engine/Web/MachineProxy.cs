using System.Net;

namespace Engine;

/// <summary>The machine's proxy, but not for servers on the machine itself.</summary>
internal sealed class MachineProxy : IWebProxy
{
    private readonly IWebProxy _machines = HttpClient.DefaultProxy;

    public ICredentials? Credentials { get => _machines.Credentials; set => _machines.Credentials = value; }
    public Uri? GetProxy(Uri destination) => _machines.GetProxy(destination);
    public bool IsBypassed(Uri host) => host.IsLoopback || _machines.IsBypassed(host);
}
