namespace Vandrix;

/// <summary>Shows the player where the spears of the hero's special will fly, while it is aimed.</summary>
public sealed class KyBattleSkillPodSpearArea : Component, IGuiSkillRangeEventHandler
{
    private const string Drawing = "fx_tb00_special_skill_range";
    private const int Spears = 8;
    private const float AboveGround = 0.02f;

    private SceneObject? guiAreaObj;

    public void Setup(KySkillParamGrowth skillParamGrowth, KyBattleHeroControl heroControl)
    {
        if (!KyBattleController.IsManualPlayer(heroControl)) return;
        Destroy(guiAreaObj);
        guiAreaObj = SkillFx.Under(Transform, Drawing, offset: Vector3.UnitY * AboveGround);
        if (guiAreaObj == null) return;
        guiAreaObj.SetActive(false);
        if (guiAreaObj.Transform.ChildCount > 0) FitLanes(guiAreaObj.Transform.GetChild(0), skillParamGrowth);
        heroControl.BattlePlayer.m_guiSkillRange!.AddEventHandler(this);
    }

    public void OnOpen(int id)
    {
        if (guiAreaObj != null) guiAreaObj.SetActive(id == (int)MASTER_CARD_ID.SP_SKILL70);
    }

    public void OnClose(int id)
    {
        if (guiAreaObj != null && id == (int)MASTER_CARD_ID.SP_SKILL70) guiAreaObj.SetActive(false);
    }

    /// <summary>Each spear is a turned child that holds a lane of 1 by 1, which runs along y.</summary>
    private static void FitLanes(Transform star, KySkillParamGrowth skill)
    {
        for (int i = 0; i < Math.Min(Spears, star.ChildCount); i++)
        {
            if (star.GetChild(i).ChildCount == 0) continue;
            Transform lane = star.GetChild(i).GetChild(0);
            lane.LocalPosition = Vector3.UnitY * (skill.AreaRange / 2);
            lane.LocalScale = new Vector3(skill.SkillParamLink!.area_param2, skill.AreaRange, lane.LocalScale.Z);
        }
    }
}
