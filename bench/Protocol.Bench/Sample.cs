/*
 * Ties the stored bytes of a message to the two decoders that understand it: Named picks both by a
 * fixed name, and New reads the file from the Golden folder beside the program.
 */
using Google.Protobuf;

namespace Protocol.Bench;

/// <summary>A message as it travels, with both codecs' ways to read and write it.</summary>
internal sealed record Sample(string Name, byte[] Message, Func<byte[], Record> Decode, Func<byte[], IMessage> DecodeOther)
{
    public static Sample Named(string name) => name switch
    {
        "hero sync" => New<battle.MltSyncHero>(name, "battle.MltSyncHero", Battle.MltSyncHero.Parser),
        "relay datagram" => New<datagram.GameData>(name, "datagram.GameData", Datagram.GameData.Parser),
        "login answer" => New<packet.GamePacket>(name, "packet.GamePacket-login-answer", Packet.GamePacket.Parser),
        _ => throw new ArgumentException(name),
    };

    /// <summary>
    /// T and parser must belong to the same message as the file, since both decoders are given the
    /// same bytes.
    /// </summary>
    private static Sample New<T>(string name, string file, MessageParser parser) where T : Record, new() =>
        new(
            name,
            File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "Golden", file + ".bin")),
            bytes => VdxSerializer.Decode<T>(bytes),
            parser.ParseFrom);
}
