using packet;
using Protocol;

namespace Game.Tests;

/// <summary>A game server, and a lobby server, that do only what the test tells them to.</summary>
internal sealed class ScriptedSockets : ISocketTransport
{
    public enum Door { Open, Refusing, Silent }

    public Door Entrance { get; set; }

    /// <summary>What is reported of each send; none for no report.</summary>
    public bool? SendReport { get; set; } = true;
    public List<Line> Lines { get; } = [];
    public Line Last => Lines[^1];

    /// <summary>All that the client has sent, on whichever connection.</summary>
    public List<GamePacket> Got { get; } = [];

    /// <summary>The same of the lobby's channel.</summary>
    public List<lobbypacket.LobbyPacket> LobbyGot { get; } = [];

    /// <summary>Called with each of those that come over the game's channel.</summary>
    public Action<GamePacket>? Arrived { get; set; }
    public IEnumerable<int> Ids => Got.Select(static packet => packet.session!.reqestId);

    public static byte[] Seal(Record packet) => YbAes.EncryptWithIV(VdxSerializer.Encode(packet))!;
    public static T Unseal<T>(byte[] message) where T : Record, new() => VdxSerializer.Decode<T>(YbAes.DecryptWithIV(message));

    public ISocketConnection Connect(string url, float waitSeconds, ISocketListener listener)
    {
        var line = new Line(this, url, listener) { IsAlive = Entrance == Door.Open };
        Lines.Add(line);
        if (Entrance == Door.Open) listener.Opened();
        else if (Entrance == Door.Refusing) line.Break();
        return line;
    }

    public sealed class Line(ScriptedSockets server, string url, ISocketListener listener) : ISocketConnection
    {
        public string Url => url;
        public ISocketListener Client => listener;
        public bool IsAlive { get; set; }

        public void Send(byte[] message, Action<bool> sent)
        {
            if (url.Contains("/proxy/", StringComparison.Ordinal)) server.LobbyGot.Add(Unseal<lobbypacket.LobbyPacket>(message));
            else server.Got.Add(Unseal<GamePacket>(message));
            if (server.SendReport is { } report) sent(report);
            if (server.Arrived is { } arrived && !url.Contains("/proxy/", StringComparison.Ordinal)) arrived(server.Got[^1]);
        }

        public void Break()
        {
            IsAlive = false;
            listener.Failed("broken");
            listener.Closed("broken");
        }

        public void Dispose() => IsAlive = false;
    }
}
