namespace Vandrix;

/// <summary>What a card shows: its cool-down, whether it is equipped, and which flicks it takes.</summary>
public sealed partial class KyBattleGuiDeckCard
{
    private static readonly Color s_grey = new(0.5f, 0.5f, 0.5f);

    /// <summary>By tenths of a second, made when they are first shown.</summary>
    private static readonly string?[] s_coolDownTexts = new string?[1000];

    public Image m_imgCardGround = null!, m_imgRarity = null!, m_imgUseableArrowEquip = null!;
    public Image m_imgCdUnderlay = null!;
    public TextLabel m_txtCdTime = null!;

    /// <summary>Which attribute the card beats, and by how much.</summary>
    public KyUguiImage m_uguiImgAttribute = new();
    public TextLabel m_txtAttribute = null!;
    public Image m_imgIsEquip = null!;
    public SceneObject[] m_goEquipList = [];
    public Tweener[] m_twListEquip = [];
    public Image[] m_imgBlockTarget = [];

    /// <summary>The picture once more, dim, where the card lies while it cools down; and the sign of its own attribute.</summary>
    public Image m_imgGhost = null!, m_imgOwnAttribute = null!;
    public Image[] m_imgFrameList = [];
    public Sprite[] m_frameByRarity = [];

    private ECoolDownSyncState m_cdSyncState;
    private int m_lastCdTime_x_10;
    private Color m_defaultCardColor = Color.White;

    private enum ECoolDownSyncState { None, CoolDowning }

    /// <summary>2.97 seconds are "2.9".</summary>
    public static string CoolDownText(int tenths) =>
        tenths < s_coolDownTexts.Length ? s_coolDownTexts[tenths] ??= Tenths(tenths) : Tenths(tenths);

    public void SetIsEnable(bool aIsEnable, bool aIsEquip)
    {
        m_btn.Enabled = aIsEnable;
        m_imgRarity.Enabled = aIsEnable;
        ShowReady(aIsEnable);
        m_imgCdUnderlay.Enabled = false;
        m_txtCdTime.Enabled = false;
        ShowEquipped(aIsEnable && aIsEquip);
        ShowArrows(aIsEnable);
    }

    public void BlockInputSkill(bool aIsBlock)
    {
        m_isBlockSkill = aIsBlock;
        m_imgUseableArrow.SceneObject.SetActive(!aIsBlock);
        ResetCardColor();
    }

    public void BlockInputEquip(bool aIsBlock)
    {
        m_isBlockEquip = aIsBlock;
        m_imgIsEquip.SceneObject.SetActive(!aIsBlock);
        m_imgUseableArrowEquip.SceneObject.SetActive(!aIsBlock);
        ResetCardColor();
    }

    public void ResetCardColor()
    {
        bool isBlocked = m_isBlockSkill && m_isBlockEquip;
        foreach (Image image in m_imgBlockTarget) image.SetAlpha(isBlocked ? BlockedAlpha : 1);
        m_cardImage.UguiImage.SetColor(isBlocked ? s_grey : m_defaultCardColor);
    }

    private static string Tenths(int tenths) => $"{tenths / 10}.{tenths % 10}";

    private void Dress(KyMasterDataCardRecord record, Sprite? picture)
    {
        m_imgGhost.ShowSprite(picture);
        KyGameUtility.SetSpriteToImageList(m_imgFrameList, m_frameByRarity[Math.Clamp(record.star_max, 1, m_frameByRarity.Length) - 1]);
        KyBattleGuiResourceHolder.GetCardAtrributeSprite(Attribute, m_imgOwnAttribute.ShowSprite);
    }

    /// <summary>It begins when the card has flown off.</summary>
    private void ShowCoolDown()
    {
        bool isCooling = CardSystem.IsCoolDown();
        bool isShown = m_cdSyncState == ECoolDownSyncState.CoolDowning;
        if (isCooling != isShown)
        {
            if (isCooling && m_cardImage.IsSkillExecAnimationRunning()) return;
            m_cdSyncState = isCooling ? ECoolDownSyncState.CoolDowning : ECoolDownSyncState.None;
            m_txtCdTime.Enabled = m_imgCdUnderlay.Enabled = isCooling;
            m_lastCdTime_x_10 = -1;
            ShowReady(!isCooling);
        }
        if (!isCooling) return;
        m_imgCdUnderlay.FillAmount = CardSystem.GetCoolDownTimeRatio();
        int tenths = (int)(CardSystem.GetCoolDownTime() * 10);
        if (tenths == m_lastCdTime_x_10) return;
        m_lastCdTime_x_10 = tenths;
        m_txtCdTime.Text = CoolDownText(tenths);
    }

    private void ShowReady(bool isReady)
    {
        m_uguiImgAttribute.SetIsEnable(isReady);
        m_txtAttribute.Enabled = isReady;
        m_cardImage.SetIsEnable(isReady);
    }

    private void ShowEquipped(bool isEquipped)
    {
        m_imgIsEquip.Enabled = isEquipped;
        m_goEquipList.SetActive(isEquipped);
        bool isMoving = isEquipped && KyConfigParam.IsEnableQualityLevel(KyConfigQualityLevelDefine.ENABLE_GUI_CARD_EQUIP_TWEEN);
        KyGameUtility.SetIsEnableTweenList(m_twListEquip, isMoving);
    }

    private void ShowArrows(bool isShown) => m_imgUseableArrow.Enabled = m_imgUseableArrowEquip.Enabled = isShown;
}
