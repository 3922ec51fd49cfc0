using Protocol;

namespace lobbypacket;

public sealed partial class Session : ISession
{
    public Enum GetResult() => result;
}
