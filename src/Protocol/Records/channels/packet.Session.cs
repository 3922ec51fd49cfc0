using Protocol;

namespace packet;

public sealed partial class Session : ISession
{
    public Enum GetResult() => result;
}
