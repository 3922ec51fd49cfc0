namespace Vandrix;

/// <summary>The ripe cheese: the names of its looks, and the sign of the two heroes who have one for it.</summary>
public static class KyBattleSkillPoisonGuyArea
{
    public const string COMMON_AREA_EFFECT_NAME = "fx_skill_poison_01", CM00_AREA_EFFECT_NAME = "fx_skill_poison_02";
    public const string PG00_ICON_EFFECT_NAME = "fx_skill_poison_icon_01", CM00_ICON_EFFECT_NAME = "fx_skill_poison_icon_02";

    public static void PlayIconEffect(string name, Vector3 position) => SkillFx.At(position, Quaternion.Identity, name);

    public static void Setup(KyBattleHeroControl heroControl)
    {
        if (heroControl.Is(MASTER_HERO_ID.PG00)) ShowFx.AtChest(heroControl, PG00_ICON_EFFECT_NAME);
        else if (heroControl.Is(MASTER_HERO_ID.AT_CM00)) ShowFx.AtChest(heroControl, CM00_ICON_EFFECT_NAME);
    }
}
