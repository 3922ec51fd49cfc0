using System.Collections;
using System.Globalization;

namespace Vandrix;

/// <summary>A card of the player's deck: flicked up it is used, flicked down it is equipped.</summary>
public sealed partial class KyBattleGuiDeckCard() : DeckButton(THRESHOLD_SKILL_USE)
{
    private const float THRESHOLD_SKILL_USE = 20;
    private const int MostStars = 11;

    public int m_slotNo;
    private KyCardReal? m_cardRealLink;
    private ELoadState m_resourceLoadCardState;
    private bool m_isBlockSkill, m_isBlockEquip;

    public int SlotNo => m_slotNo;

    /// <summary>None for an empty slot.</summary>
    public KyCardReal? CardRealLink => m_cardRealLink;

    protected override int RangeId => m_cardRealLink?.CardInfo?.cardId ?? -1;
    protected override bool CanPress => IsUsable && !(m_isBlockSkill && m_isBlockEquip);
    protected override bool CanDrag => IsUsable && !m_isBlockSkill;
    protected override bool CanFlickDown => !m_isBlockEquip;

    private KyBattleCardSystem CardSystem => m_cardRealLink!.BattleCardSystem!;
    private bool IsUsable => m_cardRealLink is not null && !CardSystem.IsCoolDown();
    private EAttributeType Attribute => m_cardRealLink!.GetAttributeType();
    private string AttributeRatio => m_cardRealLink!.MdCardRecordLink!.at_attr_min.ToString("#0.0", CultureInfo.InvariantCulture);

    public bool IsCompleteResourceLoadCard() => m_resourceLoadCardState == ELoadState.Complete;

    public bool Setup(KyCardReal? aCardReal, int aGroupId)
    {
        m_cardRealLink = aCardReal is not null && aCardReal.UseBattleSystem() ? aCardReal : null;
        if (m_cardRealLink is null)
        {
            SetIsEnable(false, false);
            m_imgCardGround.Color = s_grey;
            m_resourceLoadCardState = ELoadState.Complete;
            return false;
        }
        m_resourceLoadCardState = ELoadState.Loading;
        StartRoutine(Load(m_cardRealLink.MdCardRecordLink!));
        return true;
    }

    /// <summary>The card flies off: its skill has begun.</summary>
    public void ExecCardSkill()
    {
        m_cardImage.PlayTweenSkillExec(true);
        m_cardOperationState = ECardOperationState.SkillRunning;
    }

    /// <returns>false while the last change of cards still cools down</returns>
    public bool EquipCard()
    {
        if (m_cardRealLink is null || KyBattlePlayerManager.GetBattlePlayerOwner()?.EquipCard(m_slotNo) != true) return false;
        KyBattleDispatchSkill.EquipCard(m_slotNo);
        KyBattleGuiDeciAttributeChange.Open(Attribute);
        return true;
    }

    protected override void _onAwake() => SetIsEnable(false, false);

    protected override void FrameStep()
    {
        if (m_cardRealLink is null) return;
        if (KyBattleUtility.IsBattleEnded()) Interrupt();
        if (!KyBattleUtility.IsBattleRunning()) return;
        ShowCoolDown();
        bool isSilent = KyBattlePlayerManager.IsForcusPlayerSilent();
        ShowArrows(!isSilent && m_cdSyncState == ECoolDownSyncState.None);
        if (isSilent || KyBattlePlayerManager.IsBattlePlayerOwnerDead()) Interrupt();
        if (CardSystem.m_isEquip != m_imgIsEquip.Enabled) ShowEquipped(CardSystem.m_isEquip);
        if (m_cardOperationState == ECardOperationState.SkillRunning && !IsOwnerSkillAttacking())
        {
            CloseRange();
            m_cardOperationState = ECardOperationState.None;
        }
    }

    protected override void PrepareSkill()
    {
        KyBattleGuiSkillInfoWindow.Open(m_cardRealLink!.MdCardSkillRecordLink, false, EAttributeType.None);
        KyBattleGuiUtility.OpenSkillRangeOwner(RangeId, m_cardRealLink.m_skillParamGrowth);
        KyBattleDispatchSkill.PrepareSkill(this);
    }

    protected override void AbortSkill() => KyBattleDispatchSkill.AbortSkill(this);

    protected override void OpenDownWindow()
    {
        string pattern = KyMasterDataText.GetText(TEXT_ID_BATTLE.TX_BATTLE_UI_CARD_EQUIP_ATTRIBUTE_RATIO);
        string text = string.Format(CultureInfo.InvariantCulture, pattern, KyGameUtility.GetAttributeText(Attribute), AttributeRatio);
        KyBattleGuiSkillInfoWindow.Open("", text, false, Attribute);
    }

    protected override void ReleaseUp()
    {
        CloseRange();
        if (CanDrag && KyBattleDispatchSkill.ExecSkill(this)) ExecCardSkill();
        else TakeSkillBack();
    }

    protected override void ReleaseDown()
    {
        if (m_isBlockEquip || !EquipCard())
        {
            m_cardImage.PlayTweenEquipSetup(false);
            return;
        }
        KyBattleGuiPlayerNameManager.ClearLastEquipCardSlotNoOwner();
        m_cardImage.PlayTweenEquipExec(true);
        KyBattleGuiAttributeChangeNaviEffect.Play(Attribute, Transform);
    }

    private static bool IsOwnerSkillAttacking() =>
        KyBattlePlayerManager.GetBattlePlayerOwner() is { } owner && owner.IsHeroControllerLinked() && owner.m_heroLink.IsSkillAttacking();

    private IEnumerator Load(KyMasterDataCardRecord record)
    {
        m_cardImage.LoadImage(record.file, false);
        m_imgCardGround.Color = KyColorDefine.GetColorAttribute(Attribute);
        KyBattleGuiResourceHolder.GetCardAttributeRatioBase(KyGameUtility.GetAdvantageAttributeType(Attribute),
            m_uguiImgAttribute.SetSprite);
        while (!m_cardImage.IsLoadComplete()) yield return null;
        m_cardImage.SetIsEnable(true);
        Image picture = m_cardImage.UguiImage.ImageLink!;
        m_defaultCardColor = picture.Color with { A = 1 };
        m_txtAttribute.Text = "x " + AttributeRatio;
        KyBattleGuiResourceHolder.GetCardRarity(Math.Clamp(record.star_max, 1, MostStars), sprite => m_imgRarity.Sprite = sprite);
        Dress(record, picture.Sprite);
        m_resourceLoadCardState = ELoadState.Complete;
    }
}
