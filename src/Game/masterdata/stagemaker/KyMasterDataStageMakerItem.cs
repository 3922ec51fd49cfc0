/*
 * Loads the table of stage-building pieces and answers questions about them by id. Once the rows
 * are parsed, _onCompleteLoad derives two things from them: an ordered list of shown pieces for
 * each display category, and the full asset paths in each row. The next and previous lookups walk
 * those lists through Place, while the other lookups go straight to Rows or on to
 * KyMasterDataStageMakerItemType. The derived data is built at load, so a row whose category,
 * order or asset name is changed afterwards keeps its old place and paths until the next load.
 */
using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>The pieces that players build their stages of.</summary>
public sealed class KyMasterDataStageMakerItem : MasterTable<KyMasterDataStageMakerItem, KyMasterDataStageMakerItemList>
{
    /// <summary>The pieces that players are offered, for each heading in the order of the list.</summary>
    private readonly Dictionary<int, LinkedList<KyMasterDataStageMakerItemRecord>> m_dictRecordsByDisplayCategory = [];

    public KyMasterDataStageMakerItemRecord? GetRecordById(int stageItemId) => Rows.Find(stageItemId);
    /// <summary>
    /// Hidden pieces are in it too, and display_order is not applied here; callers that offer
    /// pieces to players have to filter and sort for themselves.
    /// </summary>
    public List<KyMasterDataStageMakerItemRecord> GetRecordList() => Rows.recordList;

    /// <summary>
    /// Goes from the piece to the row of its kind. Null if the id is unknown, if the type table is
    /// not valid, or if that table has no such type; IsValid is asked before Instance is touched.
    /// </summary>
    public KyMasterDataStageMakerItemTypeRecord? GetStageItemTypeRecord(int stageItemId) =>
        GetRecordById(stageItemId) is { } item && KyMasterDataStageMakerItemType.IsValid
            ? KyMasterDataStageMakerItemType.Instance.GetRecordByType(item.stage_item_type)
            : null;

    /// <summary>
    /// The piece after this one under the same heading; after the last one comes the first. Hidden pieces have no neighbours.
    /// </summary>
    public KyMasterDataStageMakerItemRecord? GetNextRecordOfCategoryById(int stageItemMastId) =>
        Place(stageItemMastId) is { } place ? (place.Next ?? place.List!.First)!.Value : null;

    /// <summary>
    /// Wraps the other way round: with pieces 5, 7, 9 under a heading, the one before 5 is 9. A
    /// piece alone under its heading is its own neighbour. The node comes out of a list, so its
    /// List cannot be null here.
    /// </summary>
    public KyMasterDataStageMakerItemRecord? GetPrevRecordOfCategoryById(int stageItemMastId) =>
        Place(stageItemMastId) is { } place ? (place.Previous ?? place.List!.Last)!.Value : null;

    /// <summary>
    /// A number without a case of its own gets the heading for other things instead of an
    /// exception, so a new display category needs a line here to show its own name.
    /// </summary>
    public string GetCategoryName(int category) => KyMasterDataText.GetText((MASTER_STAGEMAKER_ID)category switch
    {
        MASTER_STAGEMAKER_ID.DISPLAY_TYPE_GROUND => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_ITEM_DISPLAY_TYPE_GROUND,
        MASTER_STAGEMAKER_ID.DISPLAY_TYPE_WALL => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_ITEM_DISPLAY_TYPE_WALL,
        MASTER_STAGEMAKER_ID.DISPLAY_TYPE_SLOPE => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_ITEM_DISPLAY_TYPE_SLOPE,
        MASTER_STAGEMAKER_ID.DISPLAY_TYPE_PORTAL => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_ITEM_DISPLAY_TYPE_PORTAL,
        MASTER_STAGEMAKER_ID.DISPLAY_TYPE_RESPAWN => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_ITEM_DISPLAY_TYPE_RESPAWN,
        MASTER_STAGEMAKER_ID.DISPLAY_TYPE_OBJECT => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_ITEM_DISPLAY_TYPE_OBJECT,
        MASTER_STAGEMAKER_ID.DISPLAY_TYPE_PASSING => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_ITEM_DISPLAY_TYPE_PASSING,
        MASTER_STAGEMAKER_ID.DISPLAY_TYPE_KEYBOARD => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_ITEM_DISPLAY_TYPE_KEYBOARD,
        _ => TEXT_ID_STAGEMAKER.TX_STAGEMAKER_ITEM_DISPLAY_TYPE_OTHER,
    });

    protected override string _getMasterDataName() => "MasterData/vdx_Param_StageMaker_Item";
    /// <summary>
    /// Do runs before the value is passed on, so whoever waits for the parsing finds the groups and
    /// paths already made.
    /// </summary>
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt).Do(_ => _onCompleteLoad(true));

    protected override void _onCompleteLoad(bool aIsSuccess)
    {
        // After a failure the groups and paths stay as they were.
        if (!aIsSuccess) return;
        // Without this, a heading whose pieces are all hidden after a reload would keep its old
        // list, because the loop only replaces headings that still have a shown piece.
        m_dictRecordsByDisplayCategory.Clear();
        // Sorting has to come before grouping: GroupBy keeps the order of its source inside each
        // group, so orders 30, 10, 20 under one heading end up as 10, 20, 30. OrderBy is stable,
        // so pieces with the same display_order stay in table order.
        foreach (IGrouping<int, KyMasterDataStageMakerItemRecord> category in
            Rows.recordList.Where(static row => row.isDisplay)
                .OrderBy(static row => row.display_order)
                .GroupBy(static row => row.display_category))
            m_dictRecordsByDisplayCategory[category.Key] = new LinkedList<KyMasterDataStageMakerItemRecord>(category);
        // Hidden rows get their paths as well, since GetRecordById hands them out like the others.
        Rows.recordList.ForEach(static row => row.MakePaths());
    }

    /// <summary>
    /// Finds the piece's node among its neighbours. Null for an unknown id, for a category without
    /// shown pieces, and for a hidden piece, which is in no list. The search runs through the
    /// category from its start, so it takes longer the more pieces stand there.
    /// </summary>
    private LinkedListNode<KyMasterDataStageMakerItemRecord>? Place(int id) =>
        GetRecordById(id) is { } item
            && m_dictRecordsByDisplayCategory.TryGetValue(item.display_category, out LinkedList<KyMasterDataStageMakerItemRecord>? category)
            ? category.Find(item)
            : null;
}

public sealed class KyMasterDataStageMakerItemList : MasterList<KyMasterDataStageMakerItemRecord>
{
    private readonly RowIndex<int, KyMasterDataStageMakerItemRecord> m_dictRecordById = new(static row => row.id);

    public KyMasterDataStageMakerItemRecord? Find(int id) => m_dictRecordById.Find(recordList, id);
}

public sealed class KyMasterDataStageMakerItemRecord : MasterRecord
{
    // Where the assets are; "" for those that the piece does not have.
    [NotInTemplate]
    public string stageItemTemplatePath =
        "", meshTemplatePathMorning = "", meshTemplatePathDaytime = "", meshTemplatePathEvening = "", meshTemplatePathNight = "",
        stageItemThumbnailPath = "";

    /// <summary>Stages are stored with it.</summary>
    [Id] public int id;
    [Names(typeof(MASTER_STAGEMAKER_ID), "ITEM_TYPE_")] public int stage_item_type;
    [TextOf(TEXT_GROUP_INDEX.STAGEMAKER)] public int name_text, detail_text;

    // The assets' names without their folders.
    [Asset("StageMaker/StageItem/{template_name}")] public string template_name = "";
    [Asset("StageMaker/StageItemMesh/{mesh_morning}")] public string mesh_morning = "";
    [Asset("StageMaker/StageItemMesh/{mesh_daytime}")] public string mesh_daytime = "";
    [Asset("StageMaker/StageItemMesh/{mesh_evening}")] public string mesh_evening = "";
    [Asset("StageMaker/StageItemMesh/{mesh_night}")] public string mesh_night = "";
    [Asset("StageMaker/Icon_Material_SM/{thumbnail}")] public string thumbnail = "";

    /// <summary>The heading that the piece stands under, and where.</summary>
    [Names(typeof(MASTER_STAGEMAKER_ID), "DISPLAY_TYPE_")] public int display_category;
    public int display_order;

    /// <summary>Players are offered the piece, and may publish stages with it.</summary>
    [Flag] public int is_display = 1;
    [Flag] public int can_rotate = 1;
    [Names(typeof(MASTER_STAGEMAKER_ID), "EFFECT_")] public int effect_type;

    /// <summary>Of the effect when the piece breaks.</summary>
    [Between(0, 1)] public float color_r = 1, color_g = 1, color_b = 1;

    /// <summary>In cells.</summary>
    public int size_x = 1, height = 1, size_z = 1;
    public int cost;

    /// <summary>While a hero carries the piece.</summary>
    public float scale_on_hand = 1;

    /// <summary>How many of them a stage can have; negative: as many as one likes.</summary>
    public int put_max_num = -1;

    /// <summary>Read by nobody.</summary>
    public int put_required_num;

    public string stageItemName => KyMasterDataText.GetText(TEXT_GROUP_INDEX.STAGEMAKER, name_text);
    public string stageItemDetails => KyMasterDataText.GetText(TEXT_GROUP_INDEX.STAGEMAKER, detail_text);
    public bool isDisplay => is_display != 0;
    public bool canRotate => can_rotate != 0;

    /// <summary>
    /// Compares axis by axis and does not consider turning: 1 x 1 x 2 and 2 x 1 x 1 are different
    /// sizes.
    /// </summary>
    public bool IsSameSize(KyMasterDataStageMakerItemRecord otherItem) =>
        (size_x, height, size_z) == (otherItem.size_x, otherItem.height, otherItem.size_z);
    public bool IsOneMeterCube() => (size_x, height, size_z) == (1, 1, 1);

    /// <param name="timeframe">by day for unknown ones</param>
    public string GetMeshTemplatePath(int timeframe) => (MASTER_STAGEMAKER_ID)timeframe switch
    {
        MASTER_STAGEMAKER_ID.TIMEFRAME_MORNING => meshTemplatePathMorning,
        MASTER_STAGEMAKER_ID.TIMEFRAME_EVENING => meshTemplatePathEvening,
        MASTER_STAGEMAKER_ID.TIMEFRAME_NIGHT => meshTemplatePathNight,
        _ => meshTemplatePathDaytime,
    };

    /// <summary>
    /// Limits start at 1: a put_max_num of 0 counts as no limit, just like the default -1.
    /// </summary>
    public bool HasPutLimit() => put_max_num > 0;
    public Color ItemColor() => new(color_r, color_g, color_b);

    /// <summary>
    /// Joins folders and names into the paths that GetMeshTemplatePath and others read; before it
    /// has run they are all "". The folders are also spelled out in the Asset attributes of the
    /// name fields, so a moved folder must be changed in both places. Running it again is harmless,
    /// as it reads the names and overwrites the paths.
    /// </summary>
    internal void MakePaths()
    {
        stageItemTemplatePath = Path("StageMaker/StageItem/", template_name);
        meshTemplatePathMorning = Path("StageMaker/StageItemMesh/", mesh_morning);
        meshTemplatePathDaytime = Path("StageMaker/StageItemMesh/", mesh_daytime);
        meshTemplatePathEvening = Path("StageMaker/StageItemMesh/", mesh_evening);
        meshTemplatePathNight = Path("StageMaker/StageItemMesh/", mesh_night);
        stageItemThumbnailPath = Path("StageMaker/Icon_Material_SM/", thumbnail);
    }

    /// <summary>
    /// An empty name stays "" instead of becoming the bare folder, so callers can tell a missing
    /// asset by the empty path. A missing night mesh therefore gives "" and not the daytime one.
    /// </summary>
    private static string Path(string folder, string name) => name.Length > 0 ? folder + name : "";
}
