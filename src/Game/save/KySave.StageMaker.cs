namespace Vandrix;

// The stage maker's bookkeeping.
public static partial class KySave
{
    /// <summary>The published stages that were fetched for play.</summary>
    public static bool SaveStageMakerBattleStageIdList(List<int> aStageIdList) =>
        SaveHomeValues(ESaveId.StageMakerBattleStageIdList, aStageIdList);
    public static List<int> LoadStageMakerBattleStageIdList() => LoadHomeValues<int>(ESaveId.StageMakerBattleStageIdList);

    public static bool SaveStageMakerEditDeviceId(string aEditDeviceId) => SaveHomeValue(ESaveId.StageMakerEditDeviceId, aEditDeviceId);
    public static string? LoadStageMakerEditDeviceId() => LoadHomeValue<string>(ESaveId.StageMakerEditDeviceId);
    public static void DeleteStageMakerEditDeviceId() => DeleteHomeValue(ESaveId.StageMakerEditDeviceId);

    public static bool SaveStageMakerLastPostDate(Dictionary<string, int> aValues) => SaveHomeMap(ESaveId.StageMakerLastPostDate, aValues);
    public static Dictionary<string, int> LoadStageMakerLastPostDate() => LoadHomeMap<string, int>(ESaveId.StageMakerLastPostDate);
}
