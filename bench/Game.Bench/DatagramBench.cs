using datagram;
using Engine.Bench;
using Protocol;
using Vandrix;

namespace Game.Bench;

/// <summary>What a battle's largest common datagram, the state of three heroes, costs on its way out and in.</summary>
internal static class DatagramBench
{
    /// <summary>A step is so many datagrams, so that its milliseconds are the microseconds of one.</summary>
    private const int Batch = 1000;

    public static void Run()
    {
        byte[] plain = File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "datagram.GameData.bin"));
        GameData packet = VdxSerializer.Decode<GameData>(plain);
        using var codec = new PacketCodec();
        byte[] bytes = codec.Encode(packet).ToArray();
        Time($"datagrams of {bytes.Length} bytes: encoded and encrypted", () => codec.Encode(packet));
        Time("datagrams: decrypted and decoded", () => codec.Decode<GameData>(bytes));
        Time("datagrams: only decoded", () => VdxSerializer.Decode<GameData>(plain));
    }

    private static void Time(string what, Action one) => Measure.Step($"{Batch} {what}", () =>
    {
        for (int i = 0; i < Batch; i++) one();
    }, times: 500, warmUps: 200);
}
