using Protocol;

namespace lobbypacket;

public sealed partial class LobbyPacket : IPacket<Session, LbyRpc>;
