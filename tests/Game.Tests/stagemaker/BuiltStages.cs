using Engine;
using Vandrix;

namespace Game.Tests;

/// <summary>Stages of pieces to fight on, by name: those with which players begin.</summary>
public static class BuiltStages
{
    /// <summary>The stage, and the id of what lies around it; none for the name of an arena.</summary>
    public static (KyStageMakerStageSaveData Stage, int Surroundings)? Find(string name)
    {
        if (KyMasterDataStageMakerStage.Instance.GetRecordList().Find(row => row.map_data_file.EndsWith("/" + name, StringComparison.Ordinal)) is not { } row)
            return null;
        TextAsset map = Resources.Load<TextAsset>(row.map_data_file)!;
        return (KyStageMakerUtility.ByteArrayToStageSaveData(map.Bytes)!, row.id);
    }
}
