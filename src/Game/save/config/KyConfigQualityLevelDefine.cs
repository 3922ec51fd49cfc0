/*
 * Holds the thresholds that callers pass to KyConfigParam.IsEnableQualityLevel, which tests
 * whether the current level is at least that number. Features therefore add up as the level rises.
 * At level 2, ENABLE_SELF_IK (2) is on, while ENABLE_BLOOM (3) and ENABLE_DOF (5) are off.
 */
namespace Vandrix;

/// <summary>The lowest quality level at which each feature is on; see <see cref="KyConfigParam.IsEnableQualityLevel"/>.</summary>
public static class KyConfigQualityLevelDefine
{
    /// <summary>
    /// The range matches Lv1 to Lv5 of EQualityLevel. The default is where KyConfigParam's values
    /// start before the save is read.
    /// </summary>
    public const int MIN_LEVEL = 1, MAX_LEVEL = 5, DEFAULT_LEVEL = 2;

    public static readonly int ENABLE_FONT_OUTLINE = 3;
    public static readonly int ENABLE_FONT_SHADOW = 3;
    public static readonly int ENABLE_DECK_EFFECT_HIGH = 3;
    public static readonly int ENABLE_OTHER_IK = 3;
    public static readonly int ENABLE_SELF_IK = 2;
    public static readonly int ENABLE_LOOK_IK = 2;
    /// <summary>
    /// Each of the ITE pair asks for one level more than its plain counterpart: 3 instead of 2 for
    /// self, 4 instead of 3 for others.
    /// </summary>
    public static readonly int ENABLE_SELF_IK_ITE = 3;
    public static readonly int ENABLE_OTHER_IK_ITE = 4;
    public static readonly int ENABLE_HERO_HIGH_POLYGON = 3;
    public static readonly int ENABLE_LIGHTPROBE = 3;
    public static readonly int ENABLE_CAMERAFRINGE = 2;
    public static readonly int ENABLE_COLORFILTER = 2;
    public static readonly int ENABLE_BLOOM = 3;
    public static readonly int ENABLE_DOF = 5;
    public static readonly int ENABLE_VIGNETTING = 3;
    public static readonly int ENABLE_GLITCH = 3;
    /// <summary>
    /// These steps overlap: at level 3 the tests for MAX, MIDDLE and MIN all pass, so code that
    /// picks just one has to ask for MAX first.
    /// </summary>
    public static readonly int ENABLE_DEATH_VOXEL_MAX = 3;
    public static readonly int ENABLE_DEATH_VOXEL_MIDDLE = 2;
    public static readonly int ENABLE_DEATH_VOXEL_MIN = 1;
    public static readonly int ENABLE_DEATH_VOXEL = 1;
    public static readonly int ENABLE_LAND_AREA = 3;
    public static readonly int ENABLE_FX_BUFF_DEBUFF = 1;
    public static readonly int ENABLE_LENSABERRATIONS = 5;
    public static readonly int ENABLE_LENS_FLARE = 3;
    public static readonly int ENABLE_GUI_PLAYER_NAME_SORT = 1;
    public static readonly int ENABLE_GUI_PLAYER_NAME_SCALE = 1;
    public static readonly int ENABLE_GUI_CARD_EQUIP_TWEEN = 3;
    public static readonly int ENABLE_GUI_DAMAGE_TWEEN_SCALE = 2;
    public static readonly int ENABLE_GUI_DAMAGE_TWEEN_ALPHA = 3;
    public static readonly int ENABLE_MAP_SHADER_HIGH = 3;
    public static readonly int ENABLE_POINT_LIGHT = 4;
    public static readonly int ENABLE_MAP_PARTICLE = 3;
}
