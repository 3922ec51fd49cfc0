namespace Vandrix;

/// <summary>The colours of heroes' outlines, of the aura of a full gauge and of the flash of a hero skill.</summary>
[TemplateRecord]
public sealed class KyBattleFxHeroExecSkillParam
{
    public Color SpecialExecHeroColor = YbUtility.StringToRgba("52542AFF");
    public float SpecialInDuration = 0.5f, SpecialKeepDuration = 1.5f, SpecialOutDuration = 0.5f;
    public Color SpecialAuraColorBlue = YbUtility.StringToRgba("4A28FFFF");
    public Color SpecialAuraColorRed = YbUtility.StringToRgba("FF3E28FF");
    public float SpecialAuraMagnitude = 0.02f, SpecialAuraColorScale = 2;
    public Color AddGroupColorBlue = YbUtility.StringToRgba("000010FF");
    public Color AddGroupColorRed = YbUtility.StringToRgba("080000FF");
    public Color GroupBlueOutlineColor = YbUtility.StringToRgba("2840FFFF");
    public Color GroupRedOutlineColor = YbUtility.StringToRgba("FF2828FF");
    public float DefaultOutlineColorScale = 4;
    public Color ShadowColor = YbUtility.StringToRgba("808080FF");
    public float OutlineWidth = 0.25f, BigOutlineWidth = 0.5f;
}
