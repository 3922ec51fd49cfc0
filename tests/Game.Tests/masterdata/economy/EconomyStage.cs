using Network.WebSocket;

namespace Game.Tests;

/// <summary>Tables at a fixed moment of the server.</summary>
internal sealed class EconomyStage : IDisposable
{
    private const int Moment = 1_790_000_000;
    private readonly TableStage _stage = new();

    public EconomyStage() => ServerDateTime.SetServerUnixTime(Moment);

    public static DateTime Now => ServerDateTime.FromUnixTime(Moment);

    /// <summary>A date in a table.</summary>
    public static long In(double hours) => Now.AddHours(hours).Ticks;

    public static void Wait(double hours) =>
        ServerDateTime.SetServerUnixTime(ServerDateTime.ServerUnixTime + (int)Math.Round(hours * 3600));

    /// <summary>Loads a group of texts: "1=name" has the key 1, "TX_NAME=name" that of the name.</summary>
    public void Texts(TEXT_GROUP_INDEX group, params string[] texts)
    {
        _stage.Put($"MasterData/vdx_Text_{KyMasterDataText.s_GroupName[(int)group]}_cn_t", new KyMasterDataTextList
        {
            recordList = [.. texts.Select(static text => text.Split('=')).Select(static pair => new KyMasterDataTextRecord
            {
                key = int.TryParse(pair[0], out int key) ? key : pair[0].GetHashCodeCompatible(), text = pair[1],
            })],
        });
        if (!KyMasterDataText.IsValid) _ = new SceneObject("Texts", typeof(KyMasterDataText));
        KyMasterDataText.RequestLoad(group);
        _stage.Step(3);
        ServerDateTime.SetServerUnixTime(Moment);       // frames have passed
    }

    public void Dispose()
    {
        ServerDateTime.SetServerUnixTime(0);
        _stage.Dispose();
    }
}
