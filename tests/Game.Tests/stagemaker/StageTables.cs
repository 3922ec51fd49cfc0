namespace Game.Tests;

/// <summary>A small box of pieces: one of each kind that fills cells.</summary>
internal static class StageTables
{
    public const int Ground = 1, Marble = 2, Wall = 10, Fence = 11, Plate = 20, Cube = 21, Flowers = 30, Unregistered = 40;

    public static void Load()
    {
        TableStage.Ready<KyMasterDataStageMakerItemType, KyMasterDataStageMakerItemTypeList, KyMasterDataStageMakerItemTypeRecord>(
            Type(MASTER_STAGEMAKER_ID.ITEM_TYPE_GROUND, ground: 1), Type(MASTER_STAGEMAKER_ID.ITEM_TYPE_WALL, wall: 1),
            Type(MASTER_STAGEMAKER_ID.ITEM_TYPE_PASSING),
            new KyMasterDataStageMakerItemTypeRecord { stage_item_type = (int)MASTER_STAGEMAKER_ID.ITEM_TYPE_ERASER });
        TableStage.Ready<KyMasterDataStageMakerItem, KyMasterDataStageMakerItemList, KyMasterDataStageMakerItemRecord>(
            Item(Ground, MASTER_STAGEMAKER_ID.ITEM_TYPE_GROUND), Item(Marble, MASTER_STAGEMAKER_ID.ITEM_TYPE_GROUND),
            Item(Wall, MASTER_STAGEMAKER_ID.ITEM_TYPE_WALL), Item(Fence, MASTER_STAGEMAKER_ID.ITEM_TYPE_WALL),
            Item(Plate, MASTER_STAGEMAKER_ID.ITEM_TYPE_GROUND, 2, 1, 2), Item(Cube, MASTER_STAGEMAKER_ID.ITEM_TYPE_GROUND, 3, 3, 3),
            Item(Flowers, MASTER_STAGEMAKER_ID.ITEM_TYPE_PASSING), Item(Unregistered, MASTER_STAGEMAKER_ID.ITEM_TYPE_ERASER));
    }

    private static KyMasterDataStageMakerItemTypeRecord Type(MASTER_STAGEMAKER_ID type, int ground = 0, int wall = 0) => new()
    {
        stage_item_type = (int)type,
        is_register_block_map = 1,
        use_block_connection = 1,
        is_combine_ground_collider = ground,
        is_combine_wall_collider = wall,
    };

    private static KyMasterDataStageMakerItemRecord Item(int id, MASTER_STAGEMAKER_ID type, int width = 1, int height = 1, int depth = 1) =>
        new() { id = id, stage_item_type = (int)type, size_x = width, height = height, size_z = depth };
}
