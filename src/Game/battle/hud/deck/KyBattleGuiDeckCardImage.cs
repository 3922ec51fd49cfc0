namespace Vandrix;

/// <summary>The picture of a card that is flicked. Each of its movements plays from its beginning.</summary>
public sealed class KyBattleGuiDeckCardImage : YbComponent
{
    public KyUguiImage m_uguiImage = new();
    public Image? m_imgRarity;

    /// <summary>What comes and goes with the picture, such as its frame.</summary>
    public SceneObject[] m_goDressList = [];
    public Tweener[] m_twListApear = [], m_twListSelect = [];
    public Tweener[] m_twListSkillSetup = [], m_twListSkillExec = [], m_twListEquipSetup = [], m_twListEquipExec = [];
    private ESkillExecAnimationState m_skillExecAnimationState;
    private ELoadState m_loadState;

    private enum ESkillExecAnimationState { None, Running }

    public KyUguiImage UguiImage => m_uguiImage;

    public bool IsLoading() => m_loadState == ELoadState.Loading;

    /// <summary>Also when there is no such picture.</summary>
    public bool IsLoadComplete() => m_loadState == ELoadState.Complete;
    public bool IsSkillExecAnimationRunning() => m_skillExecAnimationState == ESkillExecAnimationState.Running;

    public void LoadImage(string aFileShortcutName, bool aIsHero)
    {
        m_loadState = ELoadState.Loading;
        if (aIsHero) KyBattleGuiResourceHolder.GetHeroDeckIcon(aFileShortcutName, OnLoaded);
        else KyBattleGuiResourceHolder.GetCard(aFileShortcutName, OnLoaded);
    }

    public void SetIsEnable(bool aIsEnable)
    {
        if (!m_uguiImage.IsValid()) return;
        m_uguiImage.SetIsEnable(aIsEnable);
        if (m_imgRarity != null) m_imgRarity.Enabled = aIsEnable;
        m_goDressList.SetActive(aIsEnable);
        if (aIsEnable) PlayTweenApear(true);
    }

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
        StopFlicks();
        PlayTweenApear(true);
        m_skillExecAnimationState = ESkillExecAnimationState.None;
    }

    public void StopAllTweener()
    {
        KyGameUtility.SetIsEnableTweenList(m_twListApear, false);
        KyGameUtility.SetIsEnableTweenList(m_twListSelect, false);
        StopFlicks();
    }

    protected override void _onAwake()
    {
        SetIsEnable(false);
        StopAllTweener();
        if (m_uguiImage.ImageLink != null) m_uguiImage.ImageLink.Transform.LocalScale = Vector3.Zero;
    }

    private void OnLoaded(Sprite? sprite)
    {
        m_uguiImage.SetSprite(sprite);
        m_loadState = ELoadState.Complete;
    }

    private void PlayExec(Tweener[] list, bool isForward)
    {
        StopFlicks();
        KyGameUtility.PlayTweenListBegining(list, isForward);
        m_skillExecAnimationState = ESkillExecAnimationState.Running;
    }

    private void StopFlicks()
    {
        KyGameUtility.SetIsEnableTweenList(m_twListSkillExec, false);
        KyGameUtility.SetIsEnableTweenList(m_twListSkillSetup, false);
        KyGameUtility.SetIsEnableTweenList(m_twListEquipExec, false);
        KyGameUtility.SetIsEnableTweenList(m_twListEquipSetup, false);
    }
}
