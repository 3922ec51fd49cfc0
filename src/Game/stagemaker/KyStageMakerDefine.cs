using System.Text;

namespace Vandrix;

/// <summary>Numbers, names and limits of the stage maker.</summary>
public static class KyStageMakerDefine
{
    public const int
        STAGE_MAKER_HERO_ID = 320,
        CONTINUE_DATA_EDIT_NO = 100,
        INITIAL_CARD_ID_1 = 100001, INITIAL_CARD_ID_2 = 110001, INITIAL_CARD_ID_3 = 500006, INITIAL_CARD_ID_4 = 220001,
        ERASE_MOTION_TYPE_DEFAULT = 1, ERASE_MOTION_TYPE_NUM = 4,
        STAGE_ID_DIGITS = 8,
        TAG_ONE_LINE_COST = 6, TAG_MAX_RAW = 2, TAG_MAX_COST = TAG_ONE_LINE_COST * TAG_MAX_RAW,
        STAGE_MAKER_BGM_ID = 30010,
        LAYER_NUMBER_STAGE_ITEM = LayerId.UI_3D, LAYER_MASK_STAGE_ITEM = 1 << LAYER_NUMBER_STAGE_ITEM;

    /// <summary>Below it the hero who builds has fallen off the stage.</summary>
    public const float FALLING_HEIGHT = -20, RESPAWN_HEIGHT = 20;

    public const string
        STAGE_BANNER_WHEN_PREVIEW_ISNOT_DISPLAY = "StageMaker/Banner/banner_sm_00",
        EDIT_STAGE_BUTTON_IMAGE = "StageMaker/Banner/banner_sm_menu_00",
        EDIT_STAGE_LIST_BG_IMAGE = "StageMaker/Banner/banner_sm_menu_01",
        SE_PUT = "se_stagemaker_make_object00";

    public static readonly Color COLOR_OUTLINE_OF_CAN_PUT = new(0, 0.83f, 0), COLOR_OUTLINE_OF_NOT_PUT = new(0.53f, 0, 0.01f);

    private static bool m_isInitialized;
    private static int s_editSlots = 2, s_furtherEditSlots = 6;

    /// <summary>Where a battle on a player-made stage leads back to.</summary>
    public enum ReturnPlace { Main, StageMakerEditMode, StageMakerEditStageList }

    // These stand in the parameters.
    public static int STAGE_PUBLISH_SLOT_NUM { get; private set; } = 10;
    public static int STAGE_PUBLISH_INTERVAL_SEC { get; private set; } = 600;
    public static int STAGE_DELETE_WAIT_SEC { get; set; } = 10;
    public static int STAGE_NAME_LENGTH_LIMIT { get; private set; } = 19;
    public static int STAGE_COMMENT_LENGTH_LIMIT { get; private set; } = 132;

    /// <summary>What all pieces of a stage may cost together, and from where on the editor warns.</summary>
    public static int STAGE_ITEM_PUT_LIMIT { get; private set; } = 20000;
    public static int STAGE_ITEM_WARNING_PUT_NUM { get; private set; } = 10000;

    /// <summary>How far from the middle a piece may stand.</summary>
    public static int STAGE_ITEM_PUT_LIMIT_X_POS { get; private set; } = 100;
    public static int STAGE_ITEM_PUT_LIMIT_Y_POS { get; private set; } = 100;
    public static int STAGE_ITEM_PUT_LIMIT_Z_POS { get; private set; } = 100;

    /// <summary>The places for drafts, which count from 1.</summary>
    public static int TOTAL_STAGE_EDIT_SLOT_NUM => s_editSlots + s_furtherEditSlots;

    /// <summary>Of stored and published stages.</summary>
    internal static byte[] ENCRYPT_KEY { get; } = Encoding.UTF8.GetBytes(SharedSettings.Current.StageMakerKey);

    /// <summary>Takes the parameters over, once.</summary>
    public static void Initialize()
    {
        if (m_isInitialized) return;
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.STAGEMAKER_STAGE_SLOT_NUM) is { } slots)
        {
            s_editSlots = (int)slots.param1;
            s_furtherEditSlots = (int)slots.param2;
            STAGE_PUBLISH_SLOT_NUM = (int)slots.param3;
        }
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.STAGEMAKER_STAGE_INFO_LIMIT) is { } texts)
        {
            STAGE_NAME_LENGTH_LIMIT = (int)texts.param1;
            STAGE_COMMENT_LENGTH_LIMIT = (int)texts.param2;
        }
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.STAGEMAKER_STAGE_ITEM_LIMIT) is { } items)
        {
            STAGE_ITEM_PUT_LIMIT = (int)items.param1;
            STAGE_ITEM_PUT_LIMIT_X_POS = (int)items.param2;
            STAGE_ITEM_PUT_LIMIT_Y_POS = (int)items.param3;
            STAGE_ITEM_PUT_LIMIT_Z_POS = (int)items.param4;
            STAGE_ITEM_WARNING_PUT_NUM = (int)items.param5;
        }
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.STAGEMAKER_PUBLISH_INTERVAL_SEC) is { } interval)
            STAGE_PUBLISH_INTERVAL_SEC = (int)interval.param1;
        m_isInitialized = true;
    }
}
