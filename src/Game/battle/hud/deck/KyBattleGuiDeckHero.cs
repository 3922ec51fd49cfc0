namespace Vandrix;

/// <summary>The hero's face in the gauge of its special skill: flicked up it fires that, flicked down the hero taunts.</summary>
public sealed class KyBattleGuiDeckHero() : DeckButton(KyBattleUiDeckCardDrag.THRESHOLD_SKILL_USE_UP)
{
    public Image m_imgButtonBg = null!, m_imgPowerGauge = null!;
    public TextLabel m_txtName = null!;

    /// <summary>Shown while the gauge is full.</summary>
    public SceneObject[] m_goUsableList = [];
    public Image[] m_imgBlockList = [];
    public Graphic[] m_imgTeamColor = [];

    /// <summary>For blue, and for any other side.</summary>
    public Color[] m_teamColor = [];
    private KyBattlePlayer? m_battlePlayerLink;

    protected override int RangeId => m_battlePlayerLink?.GetSpecialSkillParamGrowth().SkillParamLink?.id ?? -1;
    protected override bool CanDrag => m_btn.Interactable && m_battlePlayerLink is not null;
    protected override bool CanPress =>
        CanDrag && m_cardOperationState is not (ECardOperationState.SkillExec or ECardOperationState.SkillRunning);

    public bool IsCompleteResourceLoadHero() => m_cardImage.IsLoadComplete();

    /// <summary>The special's range goes when it starts, and not when it ends.</summary>
    public bool CheckHSStartSkillRangeClose() => (MASTER_CARD_ID)RangeId
        is MASTER_CARD_ID.SP_SKILL24 or MASTER_CARD_ID.SP_SKILL42 or MASTER_CARD_ID.SP_SKILL54 or MASTER_CARD_ID.SP_SKILL65
        or MASTER_CARD_ID.SP_SKILL66 or MASTER_CARD_ID.SP_SKILL67 or MASTER_CARD_ID.SP_SKILL69;

    public bool Setup(KyBattlePlayer? aPlayer)
    {
        if (aPlayer is null || !aPlayer.IsValid()) return false;
        m_battlePlayerLink = aPlayer;
        LoadFace(aPlayer, 0);
        m_txtName.Text = aPlayer.GetName();
        m_imgButtonBg.Color = KyBattleUtility.GetTeamColor(aPlayer.m_groupId);
        foreach (Graphic graphic in m_imgTeamColor) graphic.Dye(m_teamColor[aPlayer.IsGroupId((int)EGroupId.Blue) ? 0 : 1]);
        return true;
    }

    public void UpdateFaceIcon(KyBattlePlayer aPlayer) => LoadFace(aPlayer, aPlayer.m_id);

    public void SetIsEnable(bool aIsEnable)
    {
        m_btn.Enabled = aIsEnable;
        m_cardImage.SetIsEnable(aIsEnable);
    }

    public void SetIsEnableSpecialSkill(bool aIsEnable)
    {
        if (m_btn.Interactable == aIsEnable) return;
        Image face = m_cardImage.UguiImage.ImageLink!;
        face.Dye(face.Color * (aIsEnable ? 2 : 0.5f));
        foreach (Image image in m_imgBlockList) image.SetAlpha(aIsEnable ? 1 : BlockedAlpha);
        m_btn.Interactable = aIsEnable;
    }

    /// <summary>The special attack has begun.</summary>
    public void ExecSkill()
    {
        if (m_battlePlayerLink is null) return;
        m_cardImage.PlayTweenSkillExec(true);
        ShowGauge(0);
        m_cardOperationState = ECardOperationState.SkillRunning;
        if (CheckHSStartSkillRangeClose()) CloseRange();
    }

    protected override void _onAwake()
    {
        SetIsEnable(false);
        ShowGauge(0);
    }

    protected override void FrameStep()
    {
        if (m_battlePlayerLink is not { } player) return;
        if (KyBattleUtility.IsBattleEnded()) Interrupt();
        if (!KyBattleUtility.IsBattleRunning()) return;
        if (m_btn.Interactable) ShowGauge(player.m_battlePlayerSkillGauge.GetFillRatio());
        if (KyBattlePlayerManager.IsForcusPlayerSilent())
        {
            Interrupt();
            m_imgUseableArrow.Enabled = false;
        }
        if (m_cardOperationState == ECardOperationState.SkillRunning
            && !(player.IsHeroControllerLinked() && player.m_heroLink.IsSpecialAttaking()))
        {
            if (!CheckHSStartSkillRangeClose()) CloseRange();
            m_cardOperationState = ECardOperationState.None;
        }

        // A special that a hit has forestalled never begins.
        bool isForestalled = m_cardOperationState == ECardOperationState.SkillExec
            && !(player.IsHeroControllerLinked() && player.m_heroControlLink.IsInputSpecialAttack());
        if (isForestalled || player.IsDead()) Interrupt();
    }

    protected override void _onDestroy() => m_battlePlayerLink = null;

    protected override void PrepareSkill()
    {
        KySkillParamGrowth special = m_battlePlayerLink!.GetSpecialSkillParamGrowth();
        KyBattleGuiSkillInfoWindow.Open(special.SkillParamLink, false, EAttributeType.None);
        KyBattleGuiUtility.OpenSkillRangeOwner(RangeId, special);
        KyBattleDispatchSkill.PrepareHeroSkill();
    }

    protected override void AbortSkill() => KyBattleDispatchSkill.AbortHeroSkill();

    protected override void OpenDownWindow() =>
        KyBattleGuiSkillInfoWindow.Open("", KyMasterDataText.GetText(TEXT_ID_BATTLE.TX_BATTLE_UI_TAUNT), false, EAttributeType.None);

    /// <summary>An accepted special keeps its range on the ground.</summary>
    protected override void ReleaseUp()
    {
        if (!CanDrag || m_imgPowerGauge.FillAmount < 1 || !KyBattleDispatchSkill.ExecHeroSkill(m_battlePlayerLink)) TakeSkillBack();
        else if (m_cardOperationState != ECardOperationState.SkillRunning) m_cardOperationState = ECardOperationState.SkillExec;
    }

    protected override void ReleaseDown()
    {
        KyBattleHeroControl hero = m_battlePlayerLink!.m_heroControlLink;
        if (CanDrag && hero.IsLocalPlayer && hero.Taunt()) KyNetworkController.SendActionTaunt(m_battlePlayerLink.m_id);
        m_cardImage.PlayTweenEquipSetup(false);
    }

    private void LoadFace(KyBattlePlayer player, int userId) =>
        m_cardImage.LoadImage(KyBattleGuiResourceHolder.GetHeroFaceName(player.HeroFile, player.CostumeNo, userId), true);

    private void ShowGauge(float ratio)
    {
        m_imgPowerGauge.FillAmount = ratio;
        m_imgUseableArrow.Enabled = ratio >= 1;
        m_goUsableList.SetActive(ratio >= 1);
    }
}
