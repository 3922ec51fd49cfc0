namespace Vandrix;

/// <summary>What a stage must keep to that others are to play on. Clients and servers ask the same.</summary>
/// <param name="MostLands">as many as a stage can have</param>
/// <param name="Pieces">finds a piece's row by its id; none: what stands on the stage is not looked at</param>
/// <param name="MostCost">of all pieces together</param>
/// <param name="Reach">how far from the middle pieces may stand, along each axis</param>
public sealed record StageRules(int MostLands, Func<int, KyMasterDataStageMakerItemRecord?>? Pieces, int MostCost, GridPos Reach)
{
    private const int UsualLands = 5, LandsForFive = 7;

    /// <param name="parameter">finds a parameter by its name</param>
    public static StageRules Of(
        Func<string, KyMasterDataAllRecord?> parameter, Func<int, KyMasterDataStageMakerItemRecord?> pieces, int mostCost, GridPos reach)
    {
        bool isForFive = parameter(vdx_Param_All_ID.STAGEMAKER_ENABLED_NEW_FEATURE) is { param3: > 0 };
        bool checksPieces = parameter(vdx_Param_All_ID.STAGEMAKER_ENABLED) is { param2: > 0 };
        return new StageRules(isForFive ? LandsForFive : UsualLands, checksPieces ? pieces : null, mostCost, reach);
    }

    /// <returns>the first rule that is broken</returns>
    public KyStageMakerStageDataChecker.CheckResult Check(KyStageMakerStageSaveData stage)
    {
        foreach (MASTER_STAGEMAKER_ID start in (ReadOnlySpan<MASTER_STAGEMAKER_ID>)
            [MASTER_STAGEMAKER_ID.ITEM_RESPAWN_BLUE, MASTER_STAGEMAKER_ID.ITEM_RESPAWN_RED])
        {
            int count = stage.stageItem.Count(item => item.stageItemMastId == (int)start);
            if (count < 1) return KyStageMakerStageDataChecker.CheckResult.ErrorRespawnNotEnough;
            if (count > 1) return KyStageMakerStageDataChecker.CheckResult.ErrorRespawnTooMuch;
        }
        int lands = stage.stageItem.Count(static item => (MASTER_STAGEMAKER_ID)item.stageItemMastId
            is >= MASTER_STAGEMAKER_ID.ITEM_PORTAL_A and <= MASTER_STAGEMAKER_ID.ITEM_PORTAL_G);
        if (lands < 1) return KyStageMakerStageDataChecker.CheckResult.ErrorPortalNotEnough;
        if (lands > MostLands) return KyStageMakerStageDataChecker.CheckResult.ErrorPortalTooMuch;
        return Pieces is null ? KyStageMakerStageDataChecker.CheckResult.Ok : CheckPieces(stage.stageItem, Pieces);
    }

    private KyStageMakerStageDataChecker.CheckResult CheckPieces(
        KyStageMakerStageSaveData_StageItem[] items, Func<int, KyMasterDataStageMakerItemRecord?> pieces)
    {
        long cost = 0;
        foreach (KyStageMakerStageSaveData_StageItem item in items)
        {
            if (pieces(item.stageItemMastId) is not { } row) return KyStageMakerStageDataChecker.CheckResult.ErrorStageItemInvalid;
            if (!row.isDisplay) return KyStageMakerStageDataChecker.CheckResult.ErrorStageItemCanNotUse;
            bool isOutside = IsBeyond(item.gpos.x, Reach.x) || IsBeyond(item.gpos.y, Reach.y) || IsBeyond(item.gpos.z, Reach.z);
            if (isOutside) return KyStageMakerStageDataChecker.CheckResult.ErrorStageItemOutOfRange;
            cost += row.cost;
            if (cost > MostCost) return KyStageMakerStageDataChecker.CheckResult.ErrorStageItemTooMuch;
        }
        return KyStageMakerStageDataChecker.CheckResult.Ok;
    }

    // Without the absolute value, which the smallest number does not have.
    private static bool IsBeyond(int place, int limit) => place > limit || place < -limit;
}
