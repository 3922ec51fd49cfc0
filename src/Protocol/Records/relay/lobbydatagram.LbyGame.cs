using Protocol;

namespace lobbydatagram;

public sealed partial class LbyGame : IDatagram<Header, LbyData>;
