namespace Vandrix;

/// <summary>The four cards that a player brings. One of them is equipped and gives the hero its element.</summary>
public sealed class KyCardDeck : YbDisposable
{
    public readonly KyCardReal?[] m_cardRealList = new KyCardReal?[KyGameDefine.CARD_DECK_SLOT_NUM];

    /// <summary>Seconds until another card can be equipped.</summary>
    public float EquipCoolDownTime { get; private set; }

    public void SetCardReal(int aSlotNo, KyCardReal? card)
    {
        if (KyGameDefine.IsRangeSlotNo(aSlotNo)) m_cardRealList[aSlotNo] = card;
    }

    public KyCardReal? GetCardReal(int aSlotNo, bool isOutputErrorLog = false)
    {
        KyCardReal? card = KyGameDefine.IsRangeSlotNo(aSlotNo) ? m_cardRealList[aSlotNo] : null;
        if (card is null && isOutputErrorLog) Log.Warning($"The deck has no card in slot {aSlotNo}.");
        return card;
    }

    /// <summary>Equipping the equipped card again succeeds and costs nothing: other clients repeat what they hold.</summary>
    public bool Equip(int slotNo, float coolTimeRatio)
    {
        if (GetCardReal(slotNo)?.BattleCardSystem is not { } chosen) return false;
        if (chosen.m_isEquip) return true;
        if (EquipCoolDownTime > 0) return false;
        foreach (KyCardReal? card in m_cardRealList)
            if (card?.BattleCardSystem is { } system) system.m_isEquip = system == chosen;
        EquipCoolDownTime = (KyMasterDataAll.GetById(vdx_Param_All_ID.HR_CARD_PARAM)?.param1 ?? 0) * coolTimeRatio;
        return true;
    }

    public void Update(float seconds)
    {
        EquipCoolDownTime = MathF.Max(0, EquipCoolDownTime - seconds);
        foreach (KyCardReal? card in m_cardRealList) card?.BattleCardSystem?.Update(seconds);
    }

    public void ResetEquipCoolDown() => EquipCoolDownTime = 0;

    public void ResetCoolDowns()
    {
        foreach (KyCardReal? card in m_cardRealList) card?.BattleCardSystem?.SetCoolDownTime(0);
    }

    protected override void _onDisposeManaged()
    {
        foreach (KyCardReal? card in m_cardRealList) card?.Dispose();
        Array.Clear(m_cardRealList);
    }
}
