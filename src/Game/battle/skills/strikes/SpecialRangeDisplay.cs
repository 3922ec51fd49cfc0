namespace Vandrix;

/// <summary>A drawing on the ground for a special whose range the common mark cannot show. Only the player who aims it sees it.</summary>
public abstract class SpecialRangeDisplay(MASTER_CARD_ID row, string drawing) : Component, IGuiSkillRangeEventHandler
{
    private const float AboveGround = 0.02f;

    private SceneObject? guiAreaObj;

    public void Setup(KySkillParamGrowth skillParamGrowth, KyBattleHeroControl heroControl)
    {
        if (!KyBattleController.IsManualPlayer(heroControl)) return;
        bool isFirst = guiAreaObj == null;
        Destroy(guiAreaObj);
        guiAreaObj = SkillFx.Under(Transform, drawing, offset: new Vector3(0, AboveGround, Ahead(skillParamGrowth.SkillParamLink!)));
        if (guiAreaObj == null) return;
        guiAreaObj.SetActive(false);
        if (guiAreaObj.Transform.ChildCount > 0) Fit(guiAreaObj.Transform.GetChild(0), skillParamGrowth);
        if (isFirst) heroControl.BattlePlayer.m_guiSkillRange!.AddEventHandler(this);
    }

    public void OnOpen(int id)
    {
        if (guiAreaObj != null) guiAreaObj.SetActive(id == (int)row);
    }

    public void OnClose(int id)
    {
        if (guiAreaObj != null && id == (int)row) guiAreaObj.SetActive(false);
    }

    /// <summary>How far before the hero the drawing begins.</summary>
    protected virtual float Ahead(KyMasterDataCardSkillRecord record) => 0;

    /// <param name="parts">the drawing's first child, in which y points ahead</param>
    protected abstract void Fit(Transform parts, KySkillParamGrowth skill);
}
