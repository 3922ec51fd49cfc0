namespace Vandrix;

/// <summary>Shows the player where the spears of the hero's special will fly, while it is aimed.</summary>
public sealed class KyBattleSkillPodSpearArea() : SpecialRangeDisplay(MASTER_CARD_ID.SP_SKILL70, "fx_tb00_special_skill_range")
{
    private const int Spears = 8;

    /// <summary>Each spear is a turned child that holds a lane of 1 by 1, which runs along y.</summary>
    protected override void Fit(Transform parts, KySkillParamGrowth skill)
    {
        for (int i = 0; i < Math.Min(Spears, parts.ChildCount); i++)
        {
            if (parts.GetChild(i).ChildCount == 0) continue;
            Transform lane = parts.GetChild(i).GetChild(0);
            lane.LocalPosition = Vector3.UnitY * (skill.AreaRange / 2);
            lane.LocalScale = new Vector3(skill.SkillParamLink!.area_param2, skill.AreaRange, lane.LocalScale.Z);
        }
    }
}
