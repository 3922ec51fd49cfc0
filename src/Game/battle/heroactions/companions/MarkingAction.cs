namespace Vandrix;

/// <summary>An action that marks a hero in its range while it is held, and sends a companion there.</summary>
/// <remarks>The client that runs the hero decides, for a person or a computer player; the copies learn it from the sync record.</remarks>
public abstract class MarkingAction : KyHeroAction
{
    protected const float AnyHeight = 50;
    private const float AllAround = 180;

    protected KyBattleObject? m_SkillTarget;

    /// <summary>The row whose circle about the hero's feet shows that the action is aimed.</summary>
    protected static KySkillParamGrowth NewAimDisplay()
    {
        const int Row = (int)MASTER_CARD_ID.CS_BUF_ME_ATTACK00;
        var display = new KySkillParamGrowth();
        display.SetParamAndCalcGrowth(KyMasterDataCardSkill.Instance.GetRecordById(Row), 1, 0, KySkillParamGrowth.Type.HeroAction, Row);
        return display;
    }

    protected void ShowAim(KySkillParamGrowth display, bool isShown)
    {
        if (!IsManual) return;
        if (isShown) KyBattleGuiUtility.OpenSkillRangeOwner(display.DataId, display);
        else KyBattleGuiUtility.CloseSkillRangeOwner(display.DataId, allowGameEnded: true);
    }

    /// <summary>Those in the action's range, however far above or below.</summary>
    protected List<KyBattleObject> FindAtAnyHeight() => heroControl.Search.GetSkillAttackRangeObject(
        Growth, Hero.Transform.Forward, Record.target, isArround: false, includeMuteki: true, isCheckHeight: false, AnyHeight,
        KyBattleHeroControl.Pivot.Center);

    protected KyBattleObject? NearestOf(List<KyBattleObject> candidates) =>
        heroControl.GetNearestSkillRangeObject(Growth, candidates, AllAround);

    protected void Mark(KyBattleObject? target)
    {
        m_SkillTarget = target;
        heroControl.SetSkillTargetObj(target, isRequiredSync: target == null);
    }
}
