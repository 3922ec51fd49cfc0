namespace Vandrix;

/// <summary>What a stage-maker piece needs around it to be put, or erased, somewhere.</summary>
[Flags]
public enum PutConditions
{
    /// <summary>It must overlap another piece. Without this mark it must not.</summary>
    PutConditions_PositionOverlap = 1,
    PutConditions_TouchItem = 2,

    /// <summary>A ground or something passable below it.</summary>
    PutConditions_OnGround = 8,

    /// <summary>Anything below it.</summary>
    PutConditions_OnItem = 16,

    /// <summary>Or else an empty stage.</summary>
    PutConditions_NoItemOnStage = 64,
    PutConditions_ConnnectorIsConnected = 128,

    PutConditions_Base = 0,
    PutConditions_Ground = PutConditions_ConnnectorIsConnected | PutConditions_NoItemOnStage | PutConditions_TouchItem,
    PutConditions_Wall = PutConditions_ConnnectorIsConnected | PutConditions_OnItem,
    PutConditions_Object = PutConditions_OnGround,
    PutConditions_Slope = PutConditions_ConnnectorIsConnected,
    PutConditions_Eraser = PutConditions_PositionOverlap,
    PutConditions_Passing = PutConditions_Ground,
}
