using Protocol;

namespace packet;

public sealed partial class GamePacket : IPacket<Session, Rpc>;
