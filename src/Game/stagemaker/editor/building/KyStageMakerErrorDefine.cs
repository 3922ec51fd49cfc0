/*
 * Names the outcomes of asking whether a piece can be put or erased, and turns them into Japanese
 * texts for logs. KyStageMakerBuildManager.canPut returns these values, and errorMsg only
 * describes them, so a new outcome needs a value here and an arm there.
 */
namespace Vandrix;

/// <summary>Why a piece can't be put or erased somewhere.</summary>
public static class KyStageMakerErrorDefine
{
    /// <summary>
    /// Values count up from 0 in this order, so one inserted in the middle shifts the numbers of
    /// those after it.
    /// </summary>
    public enum PutErrorType
    {
        /// <summary>
        /// No objection. Being 0, it is also what an unset PutErrorType holds, and errorMsg has no
        /// text of its own for it.
        /// </summary>
        PutErrorType_None,
        PutErrorType_Unknown,
        PutErrorType_PositionOverlap,
        /// <summary>
        /// Told to an eraser that meets no piece.
        /// </summary>
        PutErrorType_NotPositionOverlap,
        PutErrorType_NotTouchItem,
        PutErrorTYpe_NotTouchGround,
        PutErrorTYpe_NotOnGround,
        PutErrorTYpe_NotOnItem,
        PutErrorType_OnObject,
        PutErrorType_NotConnectorIsConnected,
        /// <summary>
        /// Concerns the summed cost, while the next one concerns the number of one item.
        /// </summary>
        PutErrorType_LimitPutMax,
        PutErrorType_LimitPutMaxOfStageItem,
        PutErrorType_LimitPutMaxOfStageItemType,
        PutErrorType_PutOutOfRange,
        PutErrorType_LastStageItem,
        PutErrorType_NoMasterData,
    }

    /// <summary>For developers. Players read the texts of the editor.</summary>
    public static string errorMsg(PutErrorType putErrorType) => putErrorType switch
    {
        PutErrorType.PutErrorType_Unknown => "設置条件を満たしていないため配置できません",
        PutErrorType.PutErrorType_PositionOverlap => "他アイテムと重なっているため配置できません",
        PutErrorType.PutErrorType_NotPositionOverlap => "他アイテムと重なっていないため配置できません",
        PutErrorType.PutErrorType_NotTouchItem => "アイテムに接していないため配置できません",
        PutErrorType.PutErrorTYpe_NotTouchGround => "地面に触れていないので設置できません",
        PutErrorType.PutErrorTYpe_NotOnGround => "地面上でないので設置できません",
        PutErrorType.PutErrorType_OnObject => "オブジェクト上には配置できません",
        PutErrorType.PutErrorType_NotConnectorIsConnected => "コネクターと接続していないため配置できません",
        PutErrorType.PutErrorType_LimitPutMax => "アイテムの配置可能最大数に到達しているため配置できません",
        PutErrorType.PutErrorType_LimitPutMaxOfStageItem => "アイテム毎の配置可能最大数に到達しているため配置できません",
        PutErrorType.PutErrorType_LimitPutMaxOfStageItemType => "アイテム種類毎の配置可能最大数に到達しているため配置できません",
        PutErrorType.PutErrorType_PutOutOfRange => "設置範囲外です",
        PutErrorType.PutErrorType_LastStageItem => "少なくとも1つのブロックを配置する必要があります",
        PutErrorType.PutErrorType_NoMasterData => "マスタデータがありません",
        _ => $"Unknown PutErrorType. putErrorType={putErrorType}",
    };
}
