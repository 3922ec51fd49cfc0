namespace Vandrix;

// The deck.
public partial class KyBattlePlayer
{
    private const int CurrentSlot = -1, NoSlot = -1;

    public KyCardReal? GetCardReal(int slot) => m_cardDeckLink?.GetCardReal(slot, false);
    public KySkillParamGrowth? GetSkillParamGrowth(int slot) => GetCardReal(slot)?.m_skillParamGrowth;
    public int GetCurrentEquipCardSlotNo() => IsValid() ? m_battleHeroReal.EquipCardSlotNo : 0;
    public EAttributeType GetCurrentEquipAttribute() => m_battleHeroReal.GetCurrentAttributeType();
    public Color GetCurrentEquipAttributeColor() => KyColorDefine.GetColorAttribute(GetCurrentEquipAttribute());
    public EAttributeType GetAttributeOfCard(int cardId) => FindCard(cardId)?.GetAttributeType() ?? GetCurrentEquipAttribute();
    public int GetCardLevelTotal() => m_cardDeckLink?.m_cardRealList.Sum(static card => card?.Level ?? 0) ?? 0;
    public float GetCooldownTime(int aSlotNo) => GetCardReal(aSlotNo)?.BattleCardSystem?.GetCoolDownTime() ?? 0;
    public void SyncCooldownTime(int aSlotNo, float time) => GetCardReal(aSlotNo)?.BattleCardSystem?.SetCoolDownTime(time);

    /// <param name="aSlotNo">-1 for the equipped card</param>
    public EAttributeType GetCardAttribute(int aSlotNo) =>
        aSlotNo == CurrentSlot ? GetCurrentEquipAttribute() : GetCardReal(aSlotNo)?.GetAttributeType() ?? EAttributeType.None;

    public KyCardReal? FindCard(int cardId)
    {
        for (int slot = 0; slot < KyGameDefine.CARD_DECK_SLOT_NUM; slot++)
            if (GetCardReal(slot) is { } card && card.Id == cardId) return card;
        return null;
    }

    public bool EquipCardFirst()
    {
        for (int slot = 0; slot < KyGameDefine.CARD_DECK_SLOT_NUM; slot++)
        {
            if (!EquipCard(slot)) continue;
            m_cardDeckLink!.ResetEquipCoolDown();
            return true;
        }
        return false;
    }

    public bool EquipCard(int aSlotNo)
    {
        if (m_cardDeckLink is null) return false;

        // Another client's hero has waited there; its message may come sooner after the last than it was sent.
        if (m_heroControlLink != null && !m_heroControlLink.IsLocalPlayer) m_cardDeckLink.ResetEquipCoolDown();
        return m_cardDeckLink.Equip(aSlotNo, m_battleHeroReal.TotalCoolTimeRatio)
            && m_battleHeroReal.EquipCard(GetCardReal(aSlotNo), aSlotNo);
    }

    /// <summary>The first card of that element that is ready; -1 when there is none.</summary>
    public int GetAttributeSlotNo(EAttributeType attribute)
    {
        for (int slot = 0; slot < KyGameDefine.CARD_DECK_SLOT_NUM; slot++)
            if (GetReadyCard(slot)?.GetAttributeType() == attribute) return slot;
        return NoSlot;
    }

    /// <summary>By chance one of the ready cards that fit; -1 when none does.</summary>
    /// <param name="areaShape">0 for any</param>
    /// <param name="isOverRange">its skill has to reach at least as far as the range, not at most</param>
    /// <param name="skillTypes">it needs one of these effects, if there are any</param>
    public int GetUsableCardSlotNoRandom(int areaShape, float range, bool isOverRange, List<int>? skillTypes)
    {
        Span<int> fitting = stackalloc int[KyGameDefine.CARD_DECK_SLOT_NUM];
        int count = 0;
        for (int slot = 0; slot < KyGameDefine.CARD_DECK_SLOT_NUM; slot++)
        {
            if (GetReadyCard(slot) is not { MdCardSkillRecordLink: { } skill } card) continue;
            if (areaShape != 0 && skill.area_shape != areaShape) continue;
            float reach = card.m_skillParamGrowth.AreaRange;
            if ((isOverRange ? reach >= range : reach <= range) && HasAnyEffect(card, skillTypes)) fitting[count++] = slot;
        }
        return count > 0 ? fitting[Randoms.Range(0, count)] : NoSlot;
    }

    private static bool HasAnyEffect(KyCardReal card, List<int>? skillTypes)
    {
        if (skillTypes is not { Count: > 0 }) return true;
        foreach (int type in skillTypes)
            if (card.HasSkillType(type)) return true;
        return false;
    }

    private KyCardReal? GetReadyCard(int slot) =>
        GetCardReal(slot) is { BattleCardSystem: { } system } card && !system.IsCoolDown() ? card : null;
}
