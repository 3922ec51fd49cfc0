namespace Vandrix;

/// <summary>Shows the player how the circle of the hero's special will grow on its way: two circles, joined by two bars.</summary>
public sealed class KyBattleSkillFrontExtendArea() : SpecialRangeDisplay(MASTER_CARD_ID.SP_SKILL65, "fx_sk00_special_skill_range")
{
    private const int PartCount = 5, AnchorCount = 4;
    private const float BarWidth = 0.25f, BarNudge = 0.015f;

    protected override float Ahead(KyMasterDataCardSkillRecord record) => record.area_param2;

    /// <summary>The children are the near circle, the four points between which the bars run, the far circle and the bars.</summary>
    protected override void Fit(Transform parts, KySkillParamGrowth skill)
    {
        if (parts.ChildCount < PartCount || parts.GetChild(1).ChildCount < AnchorCount) return;
        parts.GetChild(0).LocalScale = new Vector3(2 * skill.Skill01Param03);
        parts.GetChild(2).LocalScale = new Vector3(2 * skill.Skill01Param02);

        Vector3 Anchor(int index) => parts.GetChild(1).GetChild(index).Position;
        Vector3 way = Anchor(2) - Anchor(1);
        float angle = Maths.Angle(Transform.Forward, way);
        FitBar(parts.GetChild(3), (Anchor(1) + Anchor(2)) / 2, way.Length(), angle, BarNudge);
        FitBar(parts.GetChild(4), (Anchor(0) + Anchor(3)) / 2, way.Length(), -angle, -BarNudge);
    }

    private static void FitBar(Transform bar, Vector3 middle, float length, float angle, float nudge)
    {
        bar.Position = middle;
        bar.LocalScale = new Vector3(BarWidth, length, bar.LocalScale.Z);
        bar.LocalRotation = Maths.Euler(0, 0, angle);
        bar.LocalPosition += Vector3.UnitX * nudge;
    }
}
