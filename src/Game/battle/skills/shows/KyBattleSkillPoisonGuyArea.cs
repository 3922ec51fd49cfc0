namespace Vandrix;

/// <summary>The signs above a land that a card has spoiled.</summary>
public sealed class KyBattleSkillPoisonGuyArea : Component
{
    public const string COMMON_AREA_EFFECT_NAME = "fx_skill_poison_01", CM00_AREA_EFFECT_NAME = "fx_skill_poison_02";
    public const string PG00_ICON_EFFECT_NAME = "fx_skill_poison_icon_01", CM00_ICON_EFFECT_NAME = "fx_skill_poison_icon_02";
    public void Setup(KyBattleHeroControl owner, ref KySkillParamGrowth.Parameter skillParam) => throw new NotSupportedException();
}
