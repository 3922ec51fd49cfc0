/*
 * Holds one row for each kind of piece, with the traits that its pieces share, and finds it by the
 * type number that a piece carries in stage_item_type. The record keeps the table's plain numbers
 * and turns them into yes-or-no properties and a set of PutConditions marks for its callers.
 * Nothing is derived at load; each property is worked out from the fields whenever it is read.
 */
using System.Reactive;

namespace Vandrix;

/// <summary>What all stage-maker pieces of a kind have in common.</summary>
public sealed class KyMasterDataStageMakerItemType : MasterTable<KyMasterDataStageMakerItemType, KyMasterDataStageMakerItemTypeList>
{
    public KyMasterDataStageMakerItemTypeRecord? GetRecordByType(int stageItemType) => Rows.Find(stageItemType);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_StageMaker_ItemType";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataStageMakerItemTypeList : MasterList<KyMasterDataStageMakerItemTypeRecord>
{
    /// <summary>
    /// The type number is the key, so a row is found by the same ITEM_TYPE_ number that the pieces
    /// refer to, and there is no separate id.
    /// </summary>
    private readonly RowIndex<int, KyMasterDataStageMakerItemTypeRecord> m_byType = new(static row => row.stage_item_type);

    public KyMasterDataStageMakerItemTypeRecord? Find(int type) => m_byType.Find(recordList, type);
}

public sealed class KyMasterDataStageMakerItemTypeRecord : MasterRecord
{
    [Id, Names(typeof(MASTER_STAGEMAKER_ID), "ITEM_TYPE_")] public int stage_item_type;
    [Names(typeof(MASTER_STAGEMAKER_ID), "PUT_CONDITIONS_")] public int put_conditions;

    /// <summary>Read by nobody.</summary>
    [TextOf(TEXT_GROUP_INDEX.STAGEMAKER)] public int name_text;
    public int display_order;

    /// <summary>What the editor does with the pieces.</summary>
    [Flag] public int is_register_block_map, is_register_block_group, is_combine_ground_collider, is_combine_wall_collider, is_combine_mesh;

    /// <summary>The pieces vanish while they stand between the camera and the hero.</summary>
    [Flag] public int is_hide_when_obstruct;

    /// <summary>The pieces' shape depends on their neighbours.</summary>
    [Flag] public int use_block_connection;

    /// <summary>Read by nobody: each piece has its own limit.</summary>
    public int put_max_num;

    /// <summary>
    /// Here and in the flags below only 1 means yes; any other number means no, unlike the piece's
    /// own isDisplay and canRotate, which take everything but 0 as yes.
    /// </summary>
    public bool isRegistOnBlockMap => is_register_block_map == 1;
    public bool isRegistOnBlockGroup => is_register_block_group == 1;
    public bool isTargetWhenCombineGroundCollider => is_combine_ground_collider == 1;
    public bool isTargetWhenCombineWallCollider => is_combine_wall_collider == 1;
    public bool isTargetWhenCombineMesh => is_combine_mesh == 1;
    public bool isHideWhenObstructView => is_hide_when_obstruct == 1;
    public bool isBlockConnectionStateBitEnabled => use_block_connection == 1;
    public bool isGround => stage_item_type == (int)MASTER_STAGEMAKER_ID.ITEM_TYPE_GROUND;
    public bool isWall => stage_item_type == (int)MASTER_STAGEMAKER_ID.ITEM_TYPE_WALL;
    public bool isObject => stage_item_type == (int)MASTER_STAGEMAKER_ID.ITEM_TYPE_OBJECT;
    public bool isSlope => stage_item_type == (int)MASTER_STAGEMAKER_ID.ITEM_TYPE_SLOPE;
    public bool isEraser => stage_item_type == (int)MASTER_STAGEMAKER_ID.ITEM_TYPE_ERASER;
    public bool isPassing => stage_item_type == (int)MASTER_STAGEMAKER_ID.ITEM_TYPE_PASSING;

    /// <summary>
    /// Translates the table's number, which is a choice of one, into the combined marks of
    /// PutConditions; the numbers themselves are not bits and must not be cast. Wall, for example,
    /// gives 128 + 16 = 144: a connected connector and something below. Numbers without a case, 0
    /// included if it has none, get the marks for ground, 128 + 64 + 2 = 194, which are also those
    /// of PutConditions_Passing.
    /// </summary>
    public PutConditions GetPutConditions() => (MASTER_STAGEMAKER_ID)put_conditions switch
    {
        MASTER_STAGEMAKER_ID.PUT_CONDITIONS_WALL => PutConditions.PutConditions_Wall,
        MASTER_STAGEMAKER_ID.PUT_CONDITIONS_OBJECT => PutConditions.PutConditions_Object,
        MASTER_STAGEMAKER_ID.PUT_CONDITIONS_SLOPE => PutConditions.PutConditions_Slope,
        MASTER_STAGEMAKER_ID.PUT_CONDITIONS_ERASER => PutConditions.PutConditions_Eraser,
        _ => PutConditions.PutConditions_Ground,
    };
}
