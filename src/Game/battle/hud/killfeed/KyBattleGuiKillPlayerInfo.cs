/*
 * Fills the panel in one pass of Setup, which looks the killer up by id and resets each part
 * before asking for its picture. The pictures come through callbacks from
 * KyBattleGuiResourceHolder, so a cleared part stays blank until its sprite is there, and for good
 * if that is null. ShowPicture serves the face and the cards, ShowSign the small marks, and
 * ShowRivalMark compares the deck levels at the end.
 */
namespace Vandrix;

/// <summary>The killer in the kill feed: name, face and deck, and a mark when that deck is far stronger than the player's.</summary>
public sealed class KyBattleGuiKillPlayerInfo : YbComponent
{
    private const int MostStars = 11;
    private const string FriendlyRivalIcon = "ui_icon_LeadeMark", RivalIcon = "ui_icon_DemonMark";

    /// <summary>They take the colour of the killer's team.</summary>
    public Image m_imgBg = null!, m_imgBg2 = null!;
    public TextLabel m_txtName = null!;
    public KyUguiImageBgFgPair m_imgBgFgHero = new();

    // One for each slot of the deck.
    public KyUguiImageBgFgPair[] m_cardList = [];
    public Image[] m_imgCardRarityList = [];
    public TextLabel[] m_txtCardAttributeList = [];
    public Image[] m_imgCardAttributeList = [];

    public SceneObject m_goDeamonIconRoot = null!;
    public Image m_imgDeamonIcon = null!;

    /// <param name="aPlayerId">0: nobody; the panel is cleared and hidden</param>
    public void Setup(int aPlayerId)
    {
        KyBattlePlayer? killer = aPlayerId == 0 ? null : KyBattlePlayerManager.GetBattlePlayerByUserId(aPlayerId);
        // An id that finds no player hides the panel just as 0 does. The rest still runs, so that
        // no old picture or text is left in it.
        SceneObject.SetActive(killer is not null);
        Color color = killer is null ? Color.Black : KyBattleUtility.GetTeamUINameColor(killer.m_groupId);
        m_imgBg.Color = m_imgBg2.Color = color;
        m_txtName.Text = killer?.GetName() ?? "";

        m_imgBgFgHero.Clear(Color.Clear, Color.Clear);
        if (killer is not null)
            KyBattleGuiResourceHolder.GetHeroDeckIcon(HeroFaces.NameOf(killer), sprite => ShowPicture(m_imgBgFgHero, sprite, color));

        for (int slot = 0; slot < m_cardList.Length; slot++)
        {
            ClearCard(slot);
            // An empty slot, or a card without its master record, stays as ClearCard left it;
            // _setCard relies on that record being there.
            if (killer?.GetCardReal(slot) is { MdCardRecordLink: not null } card) _setCard(slot, card);
        }
        ShowRivalMark(killer);
    }

    private static void ShowPicture(KyUguiImageBgFgPair pair, Sprite? sprite, Color ground)
    {
        if (sprite == null) return;
        pair.SetFgSprite(sprite);
        pair.SetBgColor(ground);
        pair.SetFgColor(Color.White);
        pair.m_uimgFg.SetIsSceneObjectActive(true);
    }

    private static void ShowSign(Image[] images, int slot, Sprite? sprite)
    {
        // The sign lists may be shorter than m_cardList or have gaps; such slots go without a
        // sign.
        if (slot >= images.Length || images[slot] == null) return;
        images[slot].Sprite = sprite;
        images[slot].SceneObject.SetActive(sprite != null);
    }

    private void ClearCard(int slot)
    {
        m_cardList[slot].Clear(Color.White, Color.Clear);
        ShowSign(m_imgCardRarityList, slot, null);
        ShowSign(m_imgCardAttributeList, slot, null);
        if (slot < m_txtCardAttributeList.Length) m_txtCardAttributeList[slot].Text = "";
    }

    private void _setCard(int slot, KyCardReal card)
    {
        KyMasterDataCardRecord row = card.MdCardRecordLink!;
        EAttributeType attribute = card.GetAttributeType();
        KyBattleGuiResourceHolder.GetCard(row.file, sprite =>
            ShowPicture(m_cardList[slot], sprite, KyColorDefine.GetColorAttribute(attribute)));
        // Only 1 to 11 are asked for: a star_max of 0 gives 1, and 12 gives 11.
        KyBattleGuiResourceHolder.GetCardRarity(Math.Clamp(row.star_max, 1, MostStars), sprite =>
            ShowSign(m_imgCardRarityList, slot, sprite));
        // The icon is for the attribute that GetAdvantageAttributeType returns, not for the card's
        // own. The text beside it is the factor, with one decimal even for whole numbers: 2 reads
        // "x 2.0".
        EAttributeType beaten = KyGameUtility.GetAdvantageAttributeType(attribute);
        KyBattleGuiResourceHolder.GetCardAttributeRatioBase(beaten, sprite => ShowSign(m_imgCardAttributeList, slot, sprite));
        if (slot < m_txtCardAttributeList.Length) m_txtCardAttributeList[slot].Text = $"x {row.at_attr_min:#0.0}";
    }

    private void ShowRivalMark(KyBattlePlayer? killer)
    {
        int rivalLead = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.BATTLE_RIVAL_CARD_LV).param1;
        // The lead must be exceeded: with a param1 of 10, 50 levels against 40 give no mark and 51
        // do. Without a killer the mark is hidden.
        bool isRival = killer is not null && killer.GetCardLevelTotal() - KyBattlePlayerManager.GetCardLevelTotalOwner() > rivalLead;
        m_goDeamonIconRoot.SetActive(isRival);
        if (!isRival) return;
        bool isFriend = killer!.m_groupId == KyBattlePlayerManager.GetBattlePlayerOwnerGroupId();
        KyBattleGuiResourceHolder.GetDeamonIcon(isFriend ? FriendlyRivalIcon : RivalIcon, sprite =>
        {
            if (sprite == null) return;
            m_imgDeamonIcon.Sprite = sprite;
            m_imgDeamonIcon.Color = KyColorDefine.GetTeamSideColorIcon((EGroupId)killer.m_groupId);
        });
    }
}
