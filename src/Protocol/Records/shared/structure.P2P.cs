using System.Net;

namespace structure;

public sealed partial class P2P
{
    public static P2P Of(IPEndPoint endPoint) => new() { ip = common.P2P.Pack(endPoint.Address), port = endPoint.Port };

    public IPEndPoint ToEndPoint() => new(common.P2P.Unpack(ip), port);
}
