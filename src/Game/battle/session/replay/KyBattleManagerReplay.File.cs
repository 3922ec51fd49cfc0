using System.Globalization;
using System.Reactive.Linq;
using common;
using Network.WebSocket;
using Protocol;

namespace Vandrix;

/// <summary>The replay's file is fetched from the content server.</summary>
public partial class KyBattleManagerReplay
{
    /// <summary>Bytes when unpacked: half an hour of six players.</summary>
    public const int LargestReplay = 48 << 20;

    /// <param name="registerDate">seconds since 1970; the folder is that of the server's day</param>
    public static string makeReplayUrl(string aBattleId, BattleType aBattleType, int registerDate)
    {
        string folder = aBattleType switch
        {
            BattleType.BATTLE_TYPE_RANKING or BattleType.BATTLE_TYPE_ENJOY or BattleType.BATTLE_TYPE_COMPETITION =>
                "/vdx_rank_replay_info/",
            BattleType.BATTLE_TYPE_CUSTOM => "/vdx_custom_replay_info/",
            _ => "/vdx_unknown_replay_info/",
        };
        string day = ServerDateTime.FromUnixTime(registerDate).ToString("yyyyMMdd", CultureInfo.InvariantCulture);
        return $"{KyMasterDataText.GetText(TEXT_ID_NETWORK.TX_NETWORK_URL_CDN)}{day}{folder}{aBattleId}.zip";
    }

    /// <summary>Empties the transport's records at once. Gives one value: whether it has those of this battle now.</summary>
    public static IObservable<bool> LoadReplayDataFromCdn(string aBattleId, BattleType aBattleType, int registerDate)
    {
        KyNetworkController.clearReplayData();
        return Observable.Defer(() => ObservableEngineWebRequest.GetBytes(makeReplayUrl(aBattleId, aBattleType, registerDate), false))
            .Select(Store)
            .Catch(static (EngineWebRequestException problem) => Observable.Return(Refuse(problem)));
    }

    private static bool Store(byte[] file)
    {
        try
        {
            byte[] content = GZipHelper.UncompressBuffer(file, LargestReplay);
            List<structure.BattleReplayData> records = ObservableSocket.Deserialize<structure.BattleReplayDataList>(content).list;
            KyNetworkController.SetReplayData(records, records.Count);
            return true;
        }
        catch (Exception problem) when (problem is InvalidDataException or WireException)
        {
            return Refuse(problem);
        }
    }

    private static bool Refuse(Exception problem)
    {
        Log.Warning($"A replay could not be loaded: {problem.Message}");
        return false;
    }
}
