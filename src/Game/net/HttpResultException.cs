namespace Network.Http;

/// <summary>The stage maker's server refused a request.</summary>
public class HttpResultException(httppacket.Result result) : Exception($"{result}")
{
    public httppacket.Result Result => result;
}
