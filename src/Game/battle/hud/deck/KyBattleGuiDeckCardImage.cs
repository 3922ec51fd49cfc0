namespace Vandrix;

/// <summary>The picture of a card that is flicked. So far only its movements; each plays from its beginning.</summary>
public sealed class KyBattleGuiDeckCardImage : YbComponent
{
    public Tweener[] m_twListApear = [], m_twListSkillSetup = [], m_twListSkillExec = [], m_twListSelect = [], m_twListEquipSetup = [], m_twListEquipExec = [];
    private ESkillExecAnimationState m_skillExecAnimationState;

    private enum ESkillExecAnimationState { None, Running }

    public bool IsSkillExecAnimationRunning() => m_skillExecAnimationState == ESkillExecAnimationState.Running;

    public void PlayTweenApear(bool aIsForward) => KyGameUtility.PlayTweenListBegining(m_twListApear, aIsForward);
    public void PlayTweenSelect(bool aIsForward) => KyGameUtility.PlayTweenListBegining(m_twListSelect, aIsForward);
    public void PlayTweenSkillSetup(bool aIsForward) => KyGameUtility.PlayTweenListBegining(m_twListSkillSetup, aIsForward);
    public void PlayTweenEquipSetup(bool aIsForward) => KyGameUtility.PlayTweenListBegining(m_twListEquipSetup, aIsForward);
    public void PlayTweenSkillExec(bool aIsForward) => PlayExec(m_twListSkillExec, aIsForward);
    public void PlayTweenEquipExec(bool aIsForward) => PlayExec(m_twListEquipExec, aIsForward);

    /// <summary>The template calls it at the end of both flights: the card comes back in its place.</summary>
    public void CbPlayTweenSkillExec()
    {
        Transform.LocalPosition = Vector3.Zero;
        PlayTweenApear(true);
        m_skillExecAnimationState = ESkillExecAnimationState.None;
        KyGameUtility.SetIsEnableTweenList([.. m_twListSkillExec, .. m_twListSkillSetup, .. m_twListEquipExec, .. m_twListEquipSetup], false);
    }

    private void PlayExec(Tweener[] list, bool isForward)
    {
        KyGameUtility.PlayTweenListBegining(list, isForward);
        m_skillExecAnimationState = ESkillExecAnimationState.Running;
    }
}
