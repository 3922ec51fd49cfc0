using System.Text.Json.Serialization;

namespace Vandrix;

/// <summary>What a player has built. It is stored, sent and published as JSON with its members in this order.</summary>
public sealed class KyStageMakerStageSaveData
{
    public long stageUniqueId;

    /// <summary>The id that the piece put last has got.</summary>
    public long uniqueIdCounter;
    public int skyBoxId;
    public KyStageMakerStageSaveData_StageItem[] stageItem = [];

    /// <summary>The scenery around the stage is hidden.</summary>
    public bool isHideBgObject;
}

/// <summary>A piece of a stage.</summary>
public sealed class KyStageMakerStageSaveData_StageItem
{
    /// <summary>0 until the editor has given it one.</summary>
    public long stageItemUniqueId;
    public int stageItemMastId;
    public GridPos gpos;

    /// <summary>Quarter turns to the right, seen from above.</summary>
    public int dir;

    /// <summary>Kept for pieces with settings of their own.</summary>
    public string[] param_s = ["", "", ""];
}

[JsonSourceGenerationOptions(WriteIndented = true, IncludeFields = true, NewLine = "\n")]
[JsonSerializable(typeof(KyStageMakerStageSaveData))]
internal sealed partial class StageSaveJson : JsonSerializerContext;
