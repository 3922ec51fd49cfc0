namespace Vandrix;

/// <summary>Shows the player where the beams of the hero's special will run, while it is aimed.</summary>
public sealed class KyBattleSkillDisplayMultipleBeamArea() : SpecialRangeDisplay(MASTER_CARD_ID.SP_SKILL67, "fx_bd00_special_skill_range")
{
    protected override float Ahead(KyMasterDataCardSkillRecord record) => record.area_param3;

    /// <summary>Each child is a lane of 1 by 1. They go to the right and the left in turn, each pair farther out.</summary>
    protected override void Fit(Transform parts, KySkillParamGrowth skill)
    {
        float width = skill.SkillParamLink!.area_param2, length = skill.SkillParamLink.area_length_min;
        for (int i = 0; i < parts.ChildCount; i++)
        {
            int pair = i / 2, side = i % 2 == 0 ? 1 : -1;
            parts.GetChild(i).LocalScale = new Vector3(width, length, 1);
            parts.GetChild(i).LocalPosition = new Vector3((width + skill.Skill01Param01) * (pair + 0.5f) * side, length / 2, 0);
        }
    }
}
