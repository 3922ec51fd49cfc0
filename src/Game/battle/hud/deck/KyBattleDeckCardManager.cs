using System.Collections;

namespace Vandrix;

/// <summary>Fills the card buttons from the player's deck, and lets the rest of the battle work them.</summary>
public sealed class KyBattleDeckCardManager : Singleton<KyBattleDeckCardManager>
{
    /// <summary>In the order of their slots.</summary>
    public KyBattleGuiDeckCard[] m_deckCardList = [];
    private EReadyState m_readyState;
    private KyCardDeck? m_cardDeckLink;

    private enum EReadyState { Setup, Ready }

    private static KyBattleGuiDeckCard[] Buttons => IsValid ? Instance.m_deckCardList : [];

    public static bool IsReady() => IsValid && Instance.m_readyState == EReadyState.Ready;
    public static bool IsResourceLoadComplate() => IsValid && Array.TrueForAll(Buttons, static card => card.IsCompleteResourceLoadCard());

    public static bool SetDeck(KyCardDeck? aDeck)
    {
        if (!IsValid || aDeck is null) return false;
        Instance.m_cardDeckLink = aDeck;
        Instance.StartRoutine(Instance.SetUp(aDeck));
        return true;
    }

    public static void EquipCard(int aSlotNo)
    {
        if (HasSlot(aSlotNo)) Buttons[aSlotNo].EquipCard();
    }

    public static void ExecCard(int aSlotNo)
    {
        if (HasSlot(aSlotNo)) Buttons[aSlotNo].ExecCardSkill();
    }

    public static void CancelCard(int aSlotNo)
    {
        if (HasSlot(aSlotNo)) Buttons[aSlotNo].CancelCardSkill();
    }

    public static void ResetCardColor(int aSlotNo)
    {
        if (HasSlot(aSlotNo)) Buttons[aSlotNo].ResetCardColor();
    }

    public static void CancelCardAll()
    {
        foreach (KyBattleGuiDeckCard card in Buttons) card.CancelCardSkill();
    }

    public static void BlockCardEquip(bool aIsBlock)
    {
        foreach (KyBattleGuiDeckCard card in Buttons) card.BlockInputEquip(aIsBlock);
    }

    /// <param name="aSlotNo">below 0: all</param>
    public static void BlockCardSkill(bool aIsBlock, int aSlotNo)
    {
        foreach (KyBattleGuiDeckCard card in Buttons)
            if (aSlotNo < 0 || card.SlotNo == aSlotNo) card.BlockInputSkill(aIsBlock);
    }

    private static bool HasSlot(int slot) => IsValid && Instance.m_cardDeckLink is not null && KyGameDefine.IsRangeSlotNo(slot);

    /// <summary>Cards and hero appear together.</summary>
    private IEnumerator SetUp(KyCardDeck deck)
    {
        yield return null;
        foreach (KyBattleGuiDeckCard card in m_deckCardList)
            card.Setup(deck.GetCardReal(card.SlotNo, true), KyBattlePlayerManager.GetBattlePlayerOwnerGroupId());
        while (!IsResourceLoadComplate() || !KyBattleDeckHeroManager.IsResourceLoadComplate()) yield return null;
        foreach (KyBattleGuiDeckCard card in m_deckCardList)
            if (card.CardRealLink is not null) card.SetIsEnable(true, false);
        m_readyState = EReadyState.Ready;
    }
}
