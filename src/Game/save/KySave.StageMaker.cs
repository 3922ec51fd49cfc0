using System.Globalization;
using Network.WebSocket;

namespace Vandrix;

// The stage maker's drafts, the published stages that were fetched for play, and its bookkeeping.
public static partial class KySave
{
    public static bool SaveStageMakerEditStageData(common.StageMakerClientStageInfo aStageInfo, int aEditNo) =>
        WriteStage(KeyOf(ESaveId.StageMakerEditStageData, aEditNo), ObservableSocket.Serialize(aStageInfo));

    /// <returns>null: there is none, or none that can be read, which is then deleted</returns>
    public static common.StageMakerClientStageInfo? LoadStageMakerEditStageData(int aEditNo)
    {
        string key = KeyOf(ESaveId.StageMakerEditStageData, aEditNo);
        if (ReadStage(key) is not { } plain) return null;
        try { return ObservableSocket.Deserialize<common.StageMakerClientStageInfo>(plain); }
        catch (InvalidDataException)
        {
            Delete(key);
            return null;
        }
    }

    /// <summary>With all that was kept for the draft.</summary>
    public static void DeleteStageMakerEditStageData(int aEditNo)
    {
        string key = KeyOf(ESaveId.StageMakerEditStageData, aEditNo);
        if (Find<byte[]>(key, out _) == Found.Nothing) return;
        Delete(key);
        DeleteStageMakerUseItemList(aEditNo);
        DeleteStageMakerLastPublishDate(aEditNo);
    }

    /// <summary>The pieces that the editor holds ready for the draft.</summary>
    public static bool SaveStageMakerUseItemList(ArrayIntWrapper aUseItemList, int aEditNo) =>
        Write(KeyOf(ESaveId.StageMakerUseItemList, aEditNo), aUseItemList);
    public static ArrayIntWrapper? LoadStageMakerUseItemList(int aEditNo) =>
        Read<ArrayIntWrapper?>(KeyOf(ESaveId.StageMakerUseItemList, aEditNo), null, null);
    public static void DeleteStageMakerUseItemList(int aEditNo) => Delete(KeyOf(ESaveId.StageMakerUseItemList, aEditNo));

    /// <param name="aLastPublishDate">in seconds</param>
    public static bool SaveStageMakerLastPublishDate(int aLastPublishDate, int aEditNo) =>
        Write(KeyOf(ESaveId.StageMakerLastPublishDate, aEditNo), aLastPublishDate);
    public static int LoadStageMakerLastPublishDate(int aEditNo) =>
        Read(KeyOf(ESaveId.StageMakerLastPublishDate, aEditNo), int.MinValue, int.MinValue);
    public static void DeleteStageMakerLastPublishDate(int aEditNo) => Delete(KeyOf(ESaveId.StageMakerLastPublishDate, aEditNo));

    public static bool SaveStageMakerBattleStageData(KyStageMakerStageSaveData aStageSaveData, int aStageId) =>
        WriteStage(KeyOf(ESaveId.StageMakerBattleStageData, aStageId), KyStageMakerUtility.StageSaveDataToByteArray(aStageSaveData));
    public static KyStageMakerStageSaveData? LoadStageMakerBattleStageData(int aStageId) =>
        KyStageMakerUtility.ByteArrayToStageSaveData(ReadStage(KeyOf(ESaveId.StageMakerBattleStageData, aStageId)));
    public static void DeleteStageMakerBattleStageData(int aStageId) => Delete(KeyOf(ESaveId.StageMakerBattleStageData, aStageId));

    /// <summary>The published stages that were fetched for play.</summary>
    public static bool SaveStageMakerBattleStageIdList(List<int> aStageIdList) =>
        SaveHomeValues(ESaveId.StageMakerBattleStageIdList, aStageIdList);
    public static List<int> LoadStageMakerBattleStageIdList() => LoadHomeValues<int>(ESaveId.StageMakerBattleStageIdList);

    /// <summary>The sums that their servers gave for them.</summary>
    public static bool SaveStageMakerBattleStageCrcs(Dictionary<int, string> aCrcs) =>
        SaveHomeMap(ESaveId.StageMakerBattleStageCrcs, aCrcs);
    public static Dictionary<int, string> LoadStageMakerBattleStageCrcs() =>
        LoadHomeMap<int, string>(ESaveId.StageMakerBattleStageCrcs);

    public static bool SaveStageMakerEditDeviceId(string aEditDeviceId) => SaveHomeValue(ESaveId.StageMakerEditDeviceId, aEditDeviceId);
    public static string? LoadStageMakerEditDeviceId() => LoadHomeValue<string>(ESaveId.StageMakerEditDeviceId);
    public static void DeleteStageMakerEditDeviceId() => DeleteHomeValue(ESaveId.StageMakerEditDeviceId);

    public static bool SaveStageMakerLastPostDate(Dictionary<string, int> aValues) => SaveHomeMap(ESaveId.StageMakerLastPostDate, aValues);
    public static Dictionary<string, int> LoadStageMakerLastPostDate() => LoadHomeMap<string, int>(ESaveId.StageMakerLastPostDate);

    private static string KeyOf(ESaveId id, int number) => string.Create(CultureInfo.InvariantCulture, $"{id}{number}");

    private static bool WriteStage(string key, byte[] plain) =>
        KyStageMakerUtility.EncryptAndCompress(plain) is { } packed && Write(key, packed);

    /// <summary>What can't be unpacked is deleted. What the disk does not hand out stays.</summary>
    private static byte[]? ReadStage(string key)
    {
        if (Read<byte[]?>(key, null, null) is not { } packed) return null;
        byte[]? plain = KyStageMakerUtility.TryRead(packed, KyStageMakerUtility.DecryptAndDecompress);
        if (plain is null) Delete(key);
        return plain;
    }
}
