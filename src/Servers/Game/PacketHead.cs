using Protocol;

namespace Servers.Game;

/// <summary>
/// The front of a packet whose body cannot be read, such as one with a value that a later version of the game has brought: enough to answer it.
/// </summary>
/// <typeparam name="TSession">its first field, on the game channel and on the lobby's</typeparam>
internal sealed class PacketHead<TSession> : Record where TSession : Record, new()
{
    private const int SessionField = 1;

    public TSession? Session { get; private set; }

    public override void Write(WireWriter writer) => throw new NotSupportedException();

    public override void Read(ref WireReader reader)
    {
        for (int field; (field = reader.Next()) != 0;)
        {
            if (field != SessionField)
            {
                reader.Keep(this);
                continue;
            }
            int end = reader.Enter(0);
            (Session ??= new TSession()).Read(ref reader);
            reader.Leave(end);
        }
    }
}
