using Protocol;

namespace datagram;

public sealed partial class GameData : IDatagram<Header, Data>;
